#pragma once

#include "engine/scene/Component.h"

namespace engine::Detail {

/// A running routine. Those that it awaits are its parts. Only the frame and `RoutineHandle` use it.
struct RoutineRun {
    Routine Root;
    Routine::promise_type* Current = nullptr;  // the innermost part
    Wait* At = nullptr;                        // what `Current` waits for; null to go on at the next visit
    uint64_t Since = 0;                        // the frame in which the wait began
    Component* Host = nullptr;
    Life HostLife;
    std::string_view Name;  // for its errors
    RoutineOutcome Outcome = RoutineOutcome::Running;
    bool IsBusy = false;     // its code runs now
    bool StopsNext = false;  // at its next wait

    static RoutineHandle Start(Component& host, Routine routine, std::string_view name);
    static void StopAllOf(const Component& host);
    /// Ends the routines whose host was hidden or destroyed, and the parts whose own object is gone.
    static void EndOrphans();
    /// Resumes what has waited long enough: with `endOfFrame` the waits for `EndOfFrame`, else all others.
    static void GoOn(bool endOfFrame);

    void Stop();

private:
    bool HasHost() const;
    void Visit(bool endOfFrame);
    void Resume();
    void Finish(RoutineOutcome outcome);
    /// Ends the routine if its host is gone. If only the object of a part is gone, that part ends and its caller goes on.
    void EndOrphanedParts();
};

}  // namespace engine::Detail
