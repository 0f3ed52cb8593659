#include "tests/programs/monkey/Routes.h"

namespace game {

namespace {

constexpr int kCostOfAFailure = 2, kEndless = 100'000;

}  // namespace

void Routes::NoteAtHome(const Choice& choice) {
    Link(choice, kHome);
}

void Routes::NoteAppeared(const Choice& choice, Mark after) {
    if (CostOf(choice.Kind, after) < CostOf(choice.Kind, _before[choice.Kind])) Link(choice, after);
}

void Routes::NoteMissing(Mark kind) {
    std::atomic<uint8_t>& failures = _failures[StepOf(kind, _before[kind])];
    if (failures < 100) ++failures;
}

std::vector<Mark> Routes::To(Mark goal) const {
    std::vector<Mark> route;
    for (Mark kind = goal; kind != kHome; kind = _before[kind]) {
        if (kind == 0 || route.size() == kLongest) return {};
        route.insert(route.begin(), kind);
    }
    return route;
}

std::vector<Routes::Goal> Routes::Goals() const {
    return {_goals.begin(), _goals.begin() + std::min<size_t>(_goalCount, kMostGoals)};
}

void Routes::Link(const Choice& choice, Mark after) {
    if (_before[choice.Kind].exchange(after) != 0) return;
    if (const uint32_t place = _goalCount++; place < kMostGoals) _goals[place] = {choice.Kind, choice.Family};
}

int Routes::CostOf(Mark kind, Mark after) const {
    int cost = 0;
    for (size_t steps = 0; after != 0 && steps < kLongest; ++steps) {
        if (after == kHome) return cost;
        cost += 1 + kCostOfAFailure * _failures[StepOf(kind, after)];
        kind = std::exchange(after, _before[after]);
    }
    return kEndless;
}

}  // namespace game
