#pragma once

#include "libs/utilities/Array.h"
#include "libs/utilities/SlotList.h"

#include <unordered_map>

namespace NX::AStar {

/// What the search asks about the nodes. The path is sure to be the cheapest only if no step lowers the estimate by more than its cost.
template <class TNode>
class INodeTable {
public:
    virtual ~INodeTable() = default;

    virtual Array<TNode> All() const = 0;
    virtual int H(const TNode& from, const TNode& to) const = 0;  // estimated cost to the goal
    virtual int G(const TNode& from, const TNode& to) const = 0;  // cost of the step to a neighbour
    virtual Array<TNode> GetNeighbors(const TNode& current) const = 0;

    virtual bool Equals(const TNode& a, const TNode& b) const { return a == b; }
    virtual size_t GetHashCode(const TNode& node) const { return std::hash<TNode>()(node); }
};

/// The cheapest path, both ends included; the start alone when there is none. Which of two equally cheap paths it finds depends on
/// the order of the neighbours alone.
template <class TNode>
Array<TNode> F(const INodeTable<TNode>& table, const TNode& start, const TNode& goal) {
    struct State {
        int Cost = 0;      // from the start to here
        int Estimate = 0;  // of the whole path through here
        std::optional<TNode> CameFrom;
        bool IsOpen = true;
        size_t Slot = 0;
    };
    auto hash = [&](const TNode& node) { return table.GetHashCode(node); };
    auto equal = [&](const TNode& a, const TNode& b) { return table.Equals(a, b); };
    std::unordered_map<TNode, State, decltype(hash), decltype(equal)> states(16, hash, equal);
    SlotList<TNode> open;

    ThrowIfNull(start, "start");
    ThrowIfNull(goal, "goal");
    Array<TNode> all = table.All();
    if (!all.Contains(start)) throw ArgumentError("start node not in data table.", "start");
    if (!all.Contains(goal)) throw ArgumentError("goal node not in data table.", "goal");

    states[start] = {.Estimate = table.H(start, goal), .Slot = open.Add(start)};
    while (!open.IsEmpty()) {
        const TNode* found = nullptr;
        State* state = nullptr;
        open.ForEach([&](size_t, const TNode& node) {
            State& other = states.at(node);
            if (state && state->Estimate < other.Estimate) return;  // of equal ones the last wins
            found = &node;
            state = &other;
        });
        TNode current = *found;
        if (table.Equals(current, goal)) {
            Array<TNode> path {current};
            while (states.at(path.Last()).CameFrom) path.Add(*states.at(path.Last()).CameFrom);
            std::ranges::reverse(path);
            return path;
        }
        open.RemoveAt(state->Slot);
        state->IsOpen = false;
        const int cost = state->Cost;
        for (const TNode& next : table.GetNeighbors(current)) {
            auto known = states.find(next);
            int through = cost + table.G(current, next);
            if (known == states.end()) {
                known = states.emplace(next, State {.Slot = open.Add(next)}).first;
            } else if (!known->second.IsOpen || through >= known->second.Cost) {
                continue;
            }
            known->second.CameFrom = current;
            known->second.Cost = through;
            known->second.Estimate = through + table.H(next, goal);
        }
    }
    return {start};
}

}  // namespace NX::AStar
