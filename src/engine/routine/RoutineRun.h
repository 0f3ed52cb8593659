#pragma once

#include "engine/scene/Component.h"

namespace engine::Detail {

/// A routine under way, with those that it awaits as its parts. Only the frame and `RoutineHandle` use it.
struct RoutineRun {
    Routine Root;
    Routine::promise_type* Current = nullptr;  // the innermost part
    Wait* At = nullptr;                        // what that waits for; null: it goes on at the next visit
    uint64_t Since = 0;                        // the frame in which the wait began
    Component* Host = nullptr;
    Life HostLife;
    std::string_view Name;  // for its errors
    RoutineOutcome Outcome = RoutineOutcome::Running;
    bool IsBusy = false;  // its own code runs
    bool StopsNext = false;

    static RoutineHandle Start(Component& host, Routine routine, std::string_view name);
    static void StopAllOf(const Component& host);
    /// Ends what lost its host: one that was hidden or destroyed.
    static void EndOrphans();
    /// Resumes what has waited long enough; `endOfFrame` tells which kind of wait is looked at.
    static void GoOn(bool endOfFrame);

    void Stop();

private:
    bool HasHost() const;
    void Visit(bool endOfFrame);
    void Resume();
    void Finish(RoutineOutcome outcome);
    void EndOrphanedParts();
};

}  // namespace engine::Detail
