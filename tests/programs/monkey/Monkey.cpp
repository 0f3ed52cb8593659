/*
 * Decides line by line what a monkey does to the client. NextLine hands out the front of a queue
 * and, when that is empty, lets FollowTrail or Decide fill it. Decide looks at the screen afresh,
 * lets a battle play and learns routes. While moves are left it then runs an errand or roams;
 * after that it goes home, where BeginOuting deals out new moves. Handle presses a chosen target,
 * after NotePress has entered it in the shared experience and in the step that Learn credits with
 * what appears.
 */
#include "tests/programs/monkey/Monkey.h"

#include "engine/platform/Application.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "tests/client/HomeCheck.h"
#include "ui/battle/BattleWnd.h"
#include "ui/battle/commands/ActionUnits.h"
#include "ui/battle/commands/AutoBattleControl.h"
#include "ui/draw/perform/DrawCardPerform.h"

namespace game {

namespace {

constexpr int kMostMovesOfAnOuting = 160, kMovesAfterATrail = 60;
constexpr int kMostMovesAtAGoal = 12, kMovesOnNewGround = 12;
constexpr size_t kGoalsToCompare = 3;  // by how sure their routes are
constexpr int kMostMovesOfABattle = 80;
constexpr int kMostSetbacks = 9;      // of an errand, one after the other
constexpr int kOutingsOfATrail = 10;  // what following one counts as, so that such rounds are short and many
constexpr int kPatience = 250;        // moves that bring nothing new, after which there is no way home

// Names that are repeated are drawn more often. Each has to be in Experience::kPlayers, or
// RoutesOf throws.
constexpr const char* kPlayers[] {"fresh", "new", "mid", "mid", "mid", "late", "late", "late", "late", "large"};
constexpr const char* kTexts[] {
    "", " ", "0", "7", "-1", "99999999999", "Ann", "<b>{0}</color>", "月の森🌙", "a name that is far too long for any field"};
constexpr int kDaysAway[] {1, 1, 2, 8, 40};
constexpr int kMinutesOfAYear = 365 * 24 * 60;
constexpr double kWaits[] {0.1, 0.1, 0.3, 0.3, 0.6, 1, 1, 3, 11};
constexpr std::string_view kWaysOut[] {"close", "cancel", "sure", "skip", "exit", "leave", "back", "return", "mainwndselect", "mask",
                                       "gamestart",
                                       // The tutorial's battles have no exit.
                                       "_autobtn", "_unitskills",
                                       // Many of its steps go on only when their frame is pressed.
                                       "_sltbtn"};

bool LeadsOut(const Target& target) {
    const Text name = target.Name.ToLower();
    return std::ranges::any_of(kWaysOut, [&](std::string_view word) { return name.Contains(word); });
}

/// Whether the line would leave the screen as it is.
bool OnlyLooks(const Text& line) {
    constexpr std::string_view kVerbs[] {"wait", "gone", "expect", "settle", "pass", "check"};
    return std::ranges::any_of(kVerbs, [&](std::string_view verb) { return line.StartsWith(verb); });
}

const Choice* FindNamed(const Array<Choice>& choices, std::string_view part) {
    auto found = std::ranges::find_if(choices, [&](const Choice& choice) { return choice.Name.Contains(part); });
    return found == choices.end() ? nullptr : &*found;
}

Text PlaceText(Vector2 place) {
    return Format("{0} {1}", static_cast<int>(place.X), static_cast<int>(place.Y));
}

}  // namespace

Monkey::Monkey(int seed, Experience& experience, const Text& parts, const Array<Trail>& trails, std::function<bool(int)> isEnough)
    : _random(seed), _experience(experience), _isEnough(std::move(isEnough)) {
    // Once followed to its end, a trail has only 1/16 of a new one's appeal.
    const bool takesTrail = !trails.IsEmpty() && Chance(0.7);
    auto appeal = [&](const Trail& trail) { return experience.AppealOfTrail(trail.Name); };
    _trail = takesTrail ? Pick(trails, appeal) : Trail {.Player = OneOf(kPlayers)};
    _routes = &experience.RoutesOf(_trail.Player);
    // A trail begins at the time of its walk: at others something may be closed, or a boss stronger.
    if (!takesTrail) Say("begin on {0}", DateTime(2026, 1, 1).AddMinutes(_random.Next(kMinutesOfAYear)).ToText("yyyy-MM-dd at HH:mm"));
    Say("player {0}", _trail.Player);
    if (takesTrail) {
        _outings = kOutingsOfATrail;
        _movesLeft = kMovesAfterATrail;
        _movesToStay = kMovesAfterATrail / 2;
    } else if (_trail.Player == "fresh" || _trail.Player == "new") {
        Say("settle");  // a new player finds its own way in
    } else {
        Say("follow {0}/start.walk", parts);
    }
}

std::optional<Text> Monkey::NextLine() {
    if (_hasEnded && _lines.empty()) return std::nullopt;
    // When the client quits after the trail is over, the waiting lines are dropped, and the way
    // home begins anew after the restart.
    if (Application::IsQuitting() && _trail.Lines.empty()) {
        _lines = {"start again"};
        _movesLeft = 0;
        _metOnTheWay.clear();
    }
    // FollowTrail may drop the trail without adding a line; Decide then takes over in the same
    // call. When Decide returns true it must have queued a line, because the front is taken next.
    if (_lines.empty() && !_trail.Lines.empty()) FollowTrail();
    if (_lines.empty() && !Decide()) return std::nullopt;
    const Text line = _lines.front();
    _lines.pop_front();
    return line;
}

/// It leaves the trail at a window that nobody has seen, now and then where there is something untried, or else at its end.
void Monkey::FollowTrail() {
    if (_experience.IsUnseenWindowOpen()) return _trail.Lines.clear();
    if (!OnlyLooks(_trail.Lines.front()) && Chance(0.25)) {
        auto isUntried = [&](const Choice& choice) { return _experience.TriesOf(choice.Family) == 0; };
        // The trail's own presses are not noted, so 0 is passed as the opener of a pop-up.
        if (std::ranges::any_of(_finder.Find(Sight(), 0), isUntried)) return _trail.Lines.clear();
    }
    _lines.push_back(_trail.Lines.front());
    _trail.Lines.pop_front();
    if (_trail.Lines.empty()) _experience.NoteEndOfTrail(_trail.Name);
}

// A watched battle returns before Learn and costs no move. Learn comes before the test for 0, so
// the way home teaches routes too. Moves go down one at a time, which is why that test can ask for
// exactly 0.
bool Monkey::Decide() {
    _experience.NoteOpenWindows();
    const Sight sight;
    const Array<Choice> choices = _finder.Find(sight, _last.Family);
    if (WatchBattle(sight, choices)) return true;
    Learn(choices);
    if (_movesLeft == 0) return GoHome(sight, choices);
    if (Chance(0.03)) CauseMishap();
    if (!RunErrand(sight, choices)) Roam(sight, choices);
    --_movesLeft;
    return true;
}

// Credits the last step with the kinds that were not on the screen before. An empty screen does
// not replace the remembered one, so what returns after it does not count as new.
void Monkey::Learn(const Array<Choice>& choices) {
    if (choices.IsEmpty()) return;
    std::set<Mark> screen;
    for (const Choice& choice : choices) {
        screen.insert(choice.Kind);
        if (_lastScreen.contains(choice.Kind)) continue;
        _routes->NoteAppeared(choice, _lastStep);
        // An untried family keeps the monkey here for at least 12 moves, but neither interrupts an
        // errand nor delays the way home.
        if (_movesLeft > 0 && !_errand && _experience.TriesOf(choice.Family) == 0) {
            _movesToStay = std::max(_movesToStay, kMovesOnNewGround);
            _movesLeft = std::max(_movesLeft, kMovesOnNewGround);
        }
    }
    _lastScreen = std::move(screen);
}

/// Every other battle plays itself to its end, for what comes after it. To the routes that is one long step.
bool Monkey::WatchBattle(const Sight& sight, const Array<Choice>& choices) {
    if (!World::FindFirst<AutoBattleControl>()) {
        _movesToWatch.reset();
        return false;
    }
    // Decided once per battle: unset means that there is none, 0 that it is played like any other
    // screen, and a higher number counts the moves still to be watched.
    if (!_movesToWatch) _movesToWatch = Chance(0.5) ? kMostMovesOfABattle : 0;
    const Choice* automatic = FindNamed(choices, "/_autoBtn");
    // Targets without the automatic button mean that something else is on the screen, which is
    // left to the usual choice. Without any targets it just waits.
    if (*_movesToWatch == 0 || !(automatic || choices.IsEmpty())) return false;
    --*_movesToWatch;
    if (automatic && FindNamed(choices, "/_unitSkills"))
        Say("tap {0}  # {1}", PlaceText(*sight.Reach(*automatic->Object)), automatic->Name);
    Say("pass 2");
    return true;
}

void Monkey::ChooseErrand() {
    const std::vector<Routes::Goal> goals = _routes->Goals();
    if (goals.empty() || !_trail.HasHome) return;
    // Draws three goals by appeal, then weighs them by how often their routes have failed: 1 for
    // never, 1/4 for once, 1/9 for twice.
    std::array<Routes::Goal, kGoalsToCompare> drawn;
    for (Routes::Goal& goal : drawn) goal = Pick(goals, [&](const Routes::Goal& goal) { return _experience.AppealOf(goal); });
    const Routes::Goal goal = Pick(drawn, [&](const Routes::Goal& goal) { return std::pow(1 + _routes->FailuresTo(goal.Kind), -2); });
    _experience.NoteErrand(goal);
    _errand = Errand {_routes->To(goal.Kind)};
    // A route of 5 steps gets at least 2 * 5 + 12 = 22 moves, which leaves room for detours.
    _movesLeft = std::max(_movesLeft, 2 * int(_errand->Route.size()) + kMostMovesAtAGoal);
}

/// It presses the latest step of the route that is on the screen. Without a new one it waits, tries the last again, or backs out.
bool Monkey::RunErrand(const Sight& sight, const Array<Choice>& choices) {
    if (!_errand) {
        --_movesToStay;
        if (_movesToStay < 0 && _movesLeft > kMostMovesAtAGoal) ChooseErrand();
    }
    if (!_errand) return false;
    // These refer into the errand, so nothing may use them after its reset. `done` is how far
    // along the route it has come, and stays below the route's size, since arriving ends the
    // errand.
    auto& [route, done, setbacks] = *_errand;
    auto find = [&](Mark kind) {
        auto found = std::ranges::find(choices, kind, &Choice::Kind);
        return found == choices.end() ? nullptr : &*found;
    };
    // Searching from the end skips steps that are no longer needed. `reach` is one more than the
    // index found, or 0 if nothing of the route is on the screen.
    size_t reach = route.size();
    while (reach > 0 && !find(route[reach - 1].Last)) --reach;

    if (reach > done) {
        Routes::Step& step = route[reach - 1];
        const Choice *first = find(step.First), *second = find(step.Second);
        // The presses before the last are made at most once each. With A, B and C on the screen,
        // pressing A leaves 0, B, C; pressing B leaves 0, 0, C; then C is pressed below. A 0 finds
        // nothing, since no mark is 0.
        step = {.Second = first ? Mark(step.Second) : 0, .Last = step.Last};
        if (const Choice* next = first ? first : second) {
            Handle(sight, *next);
            Say("settle");
            return true;
        }
        done = reach;
        setbacks = 0;
    } else if (++setbacks > kMostSetbacks) {
        // The tenth setback in a row ends the errand. If any step was reached, the one after it is
        // noted as missing.
        if (done > 0) _routes->NoteMissing(route[done].Last);
        _errand.reset();
        return false;
    } else if (done > 0 && setbacks % 3 != 0) {
        // Of every three setbacks the first waits 0.5, the second 1.5, and the third acts. Waiting
        // is free: the move added here is the one that Decide takes off.
        Say("pass {0}", setbacks % 3 == 1 ? 0.5 : 1.5);
        ++_movesLeft;
        return true;
    }
    if (reach == 0) {
        StepOut(sight, choices);
        return true;
    }
    Handle(sight, *find(route[reach - 1].Last));
    Say("settle");
    if (reach == route.size()) {
        _errand.reset();
        _movesToStay = 1 + _random.Next(kMostMovesAtAGoal);
    }
    return true;
}

void Monkey::Roam(const Sight& sight, const Array<Choice>& choices) {
    if (choices.IsEmpty() || Chance(0.04)) {
        if (Chance(0.6)) {
            PressBack(choices);
        } else {  // also where nothing should take a press
            Say("tap {0} {1}", _random.Next(int(Screen::Size().X)), _random.Next(int(Screen::Size().Y)));
        }
        return Wait();
    }
    // What has turned a page is worth another press.
    auto again = std::ranges::find(choices, _last.Kind, &Choice::Kind);
    // Another case under the same kind means that texts on the screen have changed, and not just
    // their numbers.
    const bool goesOn = again != choices.end() && again->Case != _last.Case && Chance(0.4);
    Handle(sight, goesOn ? *again : Pick(choices, [&](const Choice& choice) { return _experience.AppealOf(choice); }));
    if (Chance(0.85)) Say("settle");
    if (Chance(0.5)) Wait();
}

bool Monkey::GoHome(const Sight& sight, const Array<Choice>& choices) {
    if (!_trail.HasHome) {
        _trail.HasHome = true;  // as soon as the client has started again
        Say("start again");
        return true;
    }
    const bool isAtHome = HomeCheck::IsAtHome();
    // Home counts only when two calls in a row find it, with a pass between them, so a brief
    // glimpse of it is not enough.
    const bool hasStayed = isAtHome && _wasAtHome;
    _wasAtHome = isAtHome;
    if (hasStayed && _isEnough(_outings)) {
        _hasEnded = true;
        Say("check home");
        return true;
    }
    for (const Choice& choice : choices) {
        if (hasStayed) _routes->NoteAtHome(choice);
        // Only a name not yet met on this way home restores the patience; going round in circles
        // uses it up.
        if (_metOnTheWay.insert(choice.Name).second) _movesWithoutNews = 0;
    }
    // A pile of tickets brings hundreds of heroes, who cannot be skipped. Each is news.
    const auto perform = World::FindFirst<DrawCardPerform>();
    if (perform && _metOnTheWay.insert(Format("{0} heroes to come", perform->HeroesToCome())).second) _movesWithoutNews = 0;
    // So is each round, and each hero who is chosen in it: the tutorial's battles can only be won, and by hand. A frozen hero stays chosen
    // until another one is tapped.
    if (const auto battle = World::FindFirst<BattleWnd>()) {
        Text turn = Format("round {0}", battle->Model().Round);
        for (const auto& hero : World::FindAll<BattleActionUnit>()) {
            if (hero->Select()) turn += Format(", {0}", hero->UniqueId());
        }
        if (_metOnTheWay.insert(turn).second) _movesWithoutNews = 0;
    }
    if (hasStayed || ++_movesWithoutNews > kPatience) {
        Say("check home");
        BeginOuting();
    } else if (isAtHome) {
        Say("pass 2");
    } else {
        StepOut(sight, choices);
    }
    return true;
}

// With no stay left, the next move may already choose an errand. Clearing what was met also renews
// the patience, because the first choice on the next way home is news again.
void Monkey::BeginOuting() {
    ++_outings;
    _movesLeft = 1 + _random.Next(kMostMovesOfAnOuting);
    _movesToStay = 0;
    _errand.reset();
    _metOnTheWay.clear();
    _wasAtHome = false;
    _last = {};
    _lastStep = {};
    if (Chance(0.04)) {
        Say("start again in {0} days", OneOf(kDaysAway));
        // Both numbers go down together, so the stay lasts as long as the moves and no errand is
        // chosen.
        _movesLeft = _movesToStay = _random.Next(kMostMovesAtAGoal);
    }
}

void Monkey::StepOut(const Sight& sight, const Array<Choice>& choices) {
    if (choices.IsEmpty() || Chance(0.5)) {
        PressBack(choices);
    } else {
        // A way out weighs 12 times as much as another target, but the others keep a chance for
        // screens where no name matches.
        Handle(sight, Pick(choices, [](const Choice& choice) { return LeadsOut(choice) ? 12 : 1; }));
    }
    Say("settle");
    Say("pass {0}", choices.IsEmpty() ? 2 : 0.5);
}

// The target has to be within reach in this very sight. One that takes both gestures is dragged in
// 3 of 10 cases.
void Monkey::Handle(const Sight& sight, const Choice& target) {
    NotePress(target);
    const bool drags = target.TakesDrag && (!target.TakesPress || Chance(0.3));
    const Vector2 place = *sight.Reach(*target.Object, drags ? Gesture::Drag : Gesture::Press);
    const Text where = Format("{0}  # {1}", PlaceText(place), target.Name);
    if (drags || Chance(0.08)) {
        // Each touch ends with a release, so nothing stays held for the next move. Without a drag
        // this is a long press, which always waits.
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
    if (!target.TakesText) return;
    // On the way home the name has to be a valid one.
    if (_movesLeft == 0 || Chance(0.5)) Say("erase");
    Say("keys \"{0}\"", Text(_movesLeft == 0 ? "Ann" : OneOf(kTexts)));
}

void Monkey::NotePress(const Choice& target) {
    // On an errand only the press on its goal counts as a try; those before it just raise the
    // total.
    const bool isPassing = _errand && !_errand->Route.empty() && _errand->Route.back().Last != target.Kind;
    if (isPassing) {
        _experience.NotePassing();
    } else {
        _experience.NoteTry(target);
    }
    const bool goesOn = _last.Object && &Sight::WindowOf(*_last.Object) == &Sight::WindowOf(*target.Object);
    // Within one window the presses move up: after A, B, C, a press on D leaves B, C, D. In
    // another window the step starts again with D alone.
    _lastStep = goesOn ? Routes::Step {_lastStep.Second, _lastStep.Last, target.Kind} : Routes::Step {.Last = target.Kind};
    _last = target;
}

/// No route leads through the back key.
void Monkey::PressBack(const Array<Choice>& choices) {
    Say("escape");
    // Where nothing could be pressed the last step is kept, so that what appears next is still
    // credited to it.
    if (choices.IsEmpty()) return;
    _last = {};
    _lastStep = {};
}

void Monkey::CauseMishap() {
    constexpr const char* kMishaps[] {"delay reply 2",
                                      "delay reply 2",
                                      "delay reply 6",
                                      "delay reply 12",
                                      "lose reply",
                                      "lose request",
                                      "refuse request {0}",
                                      "refuse request {0}",
                                      "refuse request {0}",
                                      "drop connection",
                                      "fail archive after {0}",
                                      "next day",
                                      "drop connection for 20",
                                      "charge player",
                                      "new tables",
                                      "new tables with \"Login failed. Please try once more.\" for \"Login failed. Please try again.\"",
                                      "end session",
                                      "break records",
                                      "break records",
                                      "new archive"};
    const std::string_view mishap = OneOf(kMishaps);
    // A mishap without a placeholder has no use for the number.
    Say(mishap, _random.Next(mishap.starts_with("fail archive") ? 4 : 100));
}

void Monkey::Wait() {
    Say("pass {0}", OneOf(kWaits));
}

}  // namespace game
