#include "tests/programs/monkey/Routes.h"

namespace game {

namespace {

constexpr int kCostOfAFailure = 3, kEndless = 100'000;

Mark MarkOfStep(Mark kind, Routes::Step after) {
    return MarkOf(std::to_string(kind), std::bit_cast<uint64_t>(after));
}

}  // namespace

void Routes::NoteAtHome(const Choice& choice) {
    Link(choice, {.Last = kHome});
}

void Routes::NoteAppeared(const Choice& choice, Step after) {
    if (CostOf(choice.Kind, after) < CostOf(choice.Kind, _before[choice.Kind])) Link(choice, after);
}

void Routes::NoteMissing(Mark kind) {
    std::atomic<uint8_t>& failures = _failures[MarkOfStep(kind, _before[kind])];
    if (failures < 100) ++failures;
}

std::vector<Routes::Step> Routes::To(Mark goal) const {
    std::vector<Step> route;
    for (Step step {.Last = goal}; step.Last != kHome; step = _before[step.Last]) {
        if (step.Last == 0 || route.size() == kLongest) return {};
        route.insert(route.begin(), step);
    }
    return route;
}

int Routes::FailuresTo(Mark goal) const {
    int failures = 0;
    for (const Step& step : To(goal)) failures += _failures[MarkOfStep(step.Last, _before[step.Last])];
    return failures;
}

std::vector<Routes::Goal> Routes::Goals() const {
    return {_goals.begin(), _goals.begin() + std::min<size_t>(_goalCount, kMostGoals)};
}

void Routes::Link(const Choice& choice, Step after) {
    if (_before[choice.Kind].exchange(after).Last != 0) return;
    if (const uint32_t place = _goalCount++; place < kMostGoals) _goals[place] = {choice.Kind, choice.Family};
}

int Routes::CostOf(Mark kind, Step after) const {
    int cost = 0;
    for (size_t steps = 0; after.Last != 0 && steps < kLongest; ++steps) {
        if (after.Last == kHome) return cost;
        cost += 1 + (after.First != 0) + (after.Second != 0) + kCostOfAFailure * _failures[MarkOfStep(kind, after)];
        kind = after.Last;
        after = _before[kind];
    }
    return kEndless;
}

}  // namespace game
