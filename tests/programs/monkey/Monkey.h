#pragma once

#include "libs/utilities/Format.h"
#include "libs/utilities/Random.h"
#include "tests/programs/monkey/Experience.h"
#include "tests/programs/monkey/Trail.h"

#include <set>

namespace game {

/// Makes up a walk while it is played. On an outing it takes known routes to what was seldom tried, presses whatever there is and lets
/// things go wrong; then it finds its way back and has everything checked. It acts only through its lines, so the walk repeats all that
/// it has done.
class Monkey {
public:
    /// `parts` leads from the walk's folder to tests/walks/parts. It may begin on one of the `trails`, and ends at home, once `isEnough`
    /// says so.
    Monkey(int seed, Experience& experience, const Text& parts, const Array<Trail>& trails, std::function<bool(int outings)> isEnough);

    std::optional<Text> NextLine();

private:
    struct Errand {
        std::vector<Routes::Step> Route;
        size_t Done = 0;  // steps
        int Setbacks = 0;
    };

    MersenneTwister _random;
    Experience& _experience;
    std::function<bool(int outings)> _isEnough;
    std::deque<Text> _lines;
    Trail _trail;  // what is left of it
    Routes* _routes = nullptr;
    ChoiceFinder _finder;

    int _outings = 0, _movesLeft = 0;  // no moves: it is on its way home
    std::optional<Errand> _errand;
    int _movesToStay = 0;  // before the next errand
    /// In a battle: for how many more moves it only looks on.
    std::optional<int> _movesToWatch;

    bool _wasAtHome = false, _hasEnded = false;
    std::set<Text> _metOnTheWay;
    int _movesWithoutNews = 0;

    Choice _last;
    Routes::Step _lastStep {};
    std::set<Mark> _lastScreen;

    /// False at the end.
    bool Decide();
    void FollowTrail();
    void BeginOuting();
    void Learn(const Array<Choice>& choices);
    /// This and `RunErrand` return false when they have made no move.
    bool WatchBattle(const Sight& sight, const Array<Choice>& choices);
    bool RunErrand(const Sight& sight, const Array<Choice>& choices);
    void ChooseErrand();
    void Roam(const Sight& sight, const Array<Choice>& choices);
    bool GoHome(const Sight& sight, const Array<Choice>& choices);
    void StepOut(const Sight& sight, const Array<Choice>& choices);
    void Handle(const Sight& sight, const Choice& target);
    void NotePress(const Choice& target);
    void PressBack(const Array<Choice>& choices);
    void CauseMishap();
    void Wait();

    template <class Items>
    const auto& Pick(const Items& items, const auto& weigh) {
        std::vector<double> sums;
        for (const auto& item : items) sums.push_back((sums.empty() ? 0 : sums.back()) + weigh(item));
        return items.begin()[std::ranges::lower_bound(sums, _random.NextDouble() * sums.back()) - sums.begin()];
    }
    bool Chance(double share) { return _random.NextDouble() < share; }
    template <class T, size_t N>
    const T& OneOf(const T (&choices)[N]) {
        return choices[_random.Next(N)];
    }
    template <class... A>
    void Say(std::string_view line, const A&... arguments) {
        _lines.push_back(Format(line, arguments...));
    }
};

}  // namespace game
