#include "tests/programs/monkey/Monkey.h"

#include "engine/platform/Application.h"
#include "engine/platform/Screen.h"
#include "tests/client/HomeCheck.h"

namespace game {

namespace {

constexpr int kMostMovesOfAnOuting = 120;
constexpr int kPatience = 250;  // moves that bring nothing new, after which there is no way home

constexpr const char* kPlayers[] {"fresh", "new", "mid", "mid", "mid", "late", "late", "late", "late", "large"};
constexpr const char* kTexts[] {
    "", " ", "0", "7", "-1", "99999999999", "Ann", "<b>{0}</color>", "月の森🌙", "a name that is far too long for any field"};
constexpr double kWaits[] {0.1, 0.1, 0.3, 0.3, 0.6, 1, 1, 3, 11};
constexpr std::string_view kWaysOut[] {"close", "cancel", "sure", "skip", "exit", "leave", "back", "return", "mainwndselect", "mask",
                                       // The tutorial's battles have no exit.
                                       "_autobtn", "_unitskills"};

/// The entries of a list are much alike: after the first few they count as one.
Text KindOf(const Target& target) {
    constexpr int kDistinctEntries = 6;
    const Array<Text> steps = target.Name.Split("/");
    int entry = 0;
    return steps.Count() == 3 && TryParse(steps[1], entry) && entry > kDistinctEntries ? steps[0] + "//" + steps[2] : target.Name;
}

bool LeadsOut(const Target& target) {
    const Text name = target.Name.ToLower();
    return std::ranges::any_of(kWaysOut, [&](std::string_view word) { return name.Contains(word); });
}

Text PlaceText(Vector2 place) {
    return Format("{0} {1}", static_cast<int>(place.X), static_cast<int>(place.Y));
}

}  // namespace

Monkey::Monkey(int seed, Experience& experience, const Text& parts, std::function<bool(int)> isEnough)
    : _random(seed), _experience(experience), _isEnough(std::move(isEnough)) {
    const Text player = OneOf(kPlayers);
    Say("player {0}", player);
    // A new player finds its own way in.
    player == "fresh" || player == "new" ? Say("settle") : Say("follow {0}/start.walk", parts);
}

std::optional<Text> Monkey::NextLine() {
    if (Application::IsQuitting()) {
        _lines = {"start again"};
        _movesLeft = 0;
        _metOnTheWay.clear();
    }
    if (_lines.empty() && !Decide()) return std::nullopt;
    const Text line = _lines.front();
    _lines.pop_front();
    return line;
}

bool Monkey::Decide() {
    const Sight sight;
    const Array<Target> targets = sight.Targets();
    Learn(targets);
    if (_movesLeft == 0) return GoHome(sight, targets);
    --_movesLeft;
    Roam(sight, targets);
    return true;
}

void Monkey::Learn(const Array<Target>& targets) {
    _experience.NoteOpenWindows();
    if (targets.IsEmpty()) return;
    std::set<Text> screen;
    float best = 0;
    for (const Target& target : targets) {
        const Text& kind = *screen.insert(KindOf(target)).first;
        if (!_lastScreen.contains(kind)) best = std::max(best, _experience.AppealOf(kind));
    }
    if (!_lastTarget.IsEmpty()) _experience.NoteOutcome(std::exchange(_lastTarget, {}), best);
    _lastScreen = std::move(screen);
}

void Monkey::Roam(const Sight& sight, const Array<Target>& targets) {
    if (Chance(0.03)) CauseMishap();
    if (targets.IsEmpty() || Chance(0.04)) {
        // Also where nothing should take a press.
        Chance(0.6) ? Say("escape") : Say("tap {0} {1}", _random.Next(int(Screen::Size().X)), _random.Next(int(Screen::Size().Y)));
        return Wait();
    }
    Handle(sight, Pick(targets, [&](const Target& target) { return std::pow(_experience.AppealOf(KindOf(target)), 2); }));
    if (Chance(0.85)) Say("settle");
    if (Chance(0.5)) Wait();
}

bool Monkey::GoHome(const Sight& sight, const Array<Target>& targets) {
    const bool isAtHome = HomeCheck::IsAtHome(), hasStayed = std::exchange(_wasAtHome, isAtHome) && isAtHome;
    if (hasStayed && _isEnough(_outings)) return false;
    for (const Target& target : targets) {
        if (_metOnTheWay.insert(target.Name).second) _movesWithoutNews = 0;
    }
    if (hasStayed || ++_movesWithoutNews > kPatience) {
        Say("check home");
        ++_outings;
        _movesLeft = 1 + _random.Next(kMostMovesOfAnOuting);
        _metOnTheWay.clear();
        _wasAtHome = false;
    } else if (isAtHome) {
        Say("pass 2");
    } else {
        if (targets.IsEmpty() || Chance(0.4)) {
            Say("escape");
        } else {
            Handle(sight, Pick(targets, [](const Target& target) { return LeadsOut(target) ? 6 : 1; }));
        }
        Say("settle");
        Say("pass {0}", targets.IsEmpty() ? 2 : 0.5);
    }
    return true;
}

void Monkey::Handle(const Sight& sight, const Target& target) {
    _experience.NoteTry(_lastTarget = KindOf(target));
    const bool drags = target.TakesDrag && (!target.TakesPress || Chance(0.3));
    const Vector2 place = *sight.Reach(*target.Object, drags ? Gesture::Drag : Gesture::Press);
    const Text where = Format("{0}  # {1}", PlaceText(place), target.Name);
    if (drags || Chance(0.08)) {
        Say("touch {0}", where);
        if (!drags || Chance(0.3)) Wait();
        if (drags) Say("move {0}", PlaceText(place + Vector2 {float(_random.Next(-500, 500)), float(_random.Next(-300, 300))}));
        if (Chance(0.1)) Say("escape");
        return Say("release");
    }
    const bool twice = Chance(0.1);
    // The second press then comes before the reply to the first.
    if (twice) Say("delay reply 0.3");
    Say("tap {0}", where);
    if (twice) Say("tap {0}", where);
    if (target.TakesText) Say("keys \"{0}\"", Text(_movesLeft == 0 ? "Ann" : OneOf(kTexts)));
}

void Monkey::CauseMishap() {
    constexpr const char* kMishaps[] {"delay reply 2",      "delay reply 2",   "delay reply 6",      "delay reply 12",
                                      "lose reply",         "lose request",    "refuse request {0}", "refuse request {0}",
                                      "refuse request {0}", "drop connection", "fail archive",       "next day"};
    Say(OneOf(kMishaps), _random.Next(100));
}

void Monkey::Wait() {
    Say("pass {0}", OneOf(kWaits));
}

const Target& Monkey::Pick(const Array<Target>& targets, const std::function<double(const Target&)>& weigh) {
    std::vector<double> sums;
    for (const Target& target : targets) sums.push_back((sums.empty() ? 0 : sums.back()) + weigh(target));
    return targets[uint32_t(std::ranges::lower_bound(sums, _random.NextDouble() * sums.back()) - sums.begin())];
}

}  // namespace game
