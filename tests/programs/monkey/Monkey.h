#pragma once

#include "libs/utilities/Format.h"
#include "libs/utilities/Random.h"
#include "tests/driver/Sight.h"
#include "tests/programs/monkey/Experience.h"

#include <deque>
#include <set>

namespace game {

/// Makes up a walk while it is played: it roams from the home screen, presses whatever there is and lets things go wrong, then finds its
/// way back and has everything checked. It acts only through its lines, so the walk repeats all that it has done.
class Monkey {
public:
    /// `parts` leads from the walk's folder to tests/walks/parts. It ends at home, once `isEnough` says so.
    Monkey(int seed, Experience& experience, const Text& parts, std::function<bool(int outings)> isEnough);

    std::optional<Text> NextLine();

private:
    MersenneTwister _random;
    Experience& _experience;
    std::function<bool(int outings)> _isEnough;
    std::deque<Text> _lines;

    int _outings = 0, _movesLeft = 0;  // no moves: it is on its way home
    bool _wasAtHome = false;
    std::set<Text> _metOnTheWay;
    int _movesWithoutNews = 0;

    Text _lastTarget;
    std::set<Text> _lastScreen;

    /// False at the end.
    bool Decide();
    void Learn(const Array<Target>& targets);
    void Roam(const Sight& sight, const Array<Target>& targets);
    bool GoHome(const Sight& sight, const Array<Target>& targets);
    void Handle(const Sight& sight, const Target& target);
    void CauseMishap();
    void Wait();

    const Target& Pick(const Array<Target>& targets, const std::function<double(const Target&)>& weigh);
    bool Chance(double share) { return _random.NextDouble() < share; }
    template <class T, size_t N>
    const T& OneOf(const T (&choices)[N]) {
        return choices[_random.Next(N)];
    }
    template <class... A>
    void Say(const char* line, const A&... arguments) {
        _lines.push_back(Format(line, arguments...));
    }
};

}  // namespace game
