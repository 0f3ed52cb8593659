#include "engine/routine/RoutineRun.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace Detail {
namespace {

std::vector<std::shared_ptr<RoutineRun>>& Runs() {
    // Oldest first. Only `GoOn` takes ended ones out, so the loops below may go by index while scope guards start others.
    static auto& runs = *new std::vector<std::shared_ptr<RoutineRun>>;
    return runs;
}

}  // namespace

RoutineHandle RoutineRun::Start(Component& host, Routine routine, std::string_view name) {
    auto run = std::make_shared<RoutineRun>();
    RoutineHandle handle;
    handle._run = run;
    run->Host = &host;
    run->HostLife = host.GetLife();
    run->Name = name;
    if (!routine._frame) {
        run->Outcome = RoutineOutcome::Ended;
    } else if (!run->HasHost()) {
        run->Outcome = RoutineOutcome::Stopped;
        Log::Warning(host.ClassName() + " is hidden and cannot start a routine. Show it first.");
    } else {
        run->Root = std::move(routine);
        run->Current = &run->Root._frame.promise();
        run->Current->Run = run.get();
        Runs().push_back(run);
        run->Resume();
    }
    return handle;
}

void RoutineRun::StopAllOf(const Component& host) {
    for (size_t i = 0; i < Runs().size(); ++i) {
        if (Runs()[i]->Host == &host) Runs()[i]->Stop();
    }
}

void RoutineRun::EndOrphans() {
    for (size_t i = 0; i < Runs().size(); ++i) Runs()[i]->EndOrphanedParts();
}

void RoutineRun::GoOn(bool endOfFrame) {
    auto& runs = Runs();
    // What starts meanwhile has nothing to do yet.
    for (size_t i = 0, count = runs.size(); i < count; ++i) runs[i]->Visit(endOfFrame);
    std::erase_if(runs, [](auto& run) { return run->Outcome != RoutineOutcome::Running && !run->IsBusy; });
}

bool RoutineRun::HasHost() const {
    return HostLife.IsAlive() && Host->Object().IsVisible();
}

void RoutineRun::Visit(bool endOfFrame) {
    EndOrphanedParts();  // only components and scene objects tell when they go
    if (Outcome != RoutineOutcome::Running || IsBusy) return;
    Wait::Kind kind = At ? At->_kind : Wait::Frame;
    if ((kind == Wait::FrameEnd) != endOfFrame) return;
    if (endOfFrame) return Resume();
    if (Since == Clock::FrameCount()) return;
    if (kind == Wait::Tick) {
        for (int ticks = Clock::FixedTicks(); ticks > 0 && At && At->_kind == Wait::Tick; --ticks) Resume();
        return;
    }
    bool isOver = true;
    try {
        isOver = !At || At->IsOver();
    } catch (...) {
        At->_error = std::current_exception();
    }
    if (isOver) Resume();
}

void RoutineRun::Resume() {
    At = nullptr;
    IsBusy = true;
    std::coroutine_handle<Routine::promise_type>::from_promise(*Current).resume();
    IsBusy = false;
    if (Root._frame.done()) {
        std::exception_ptr error = Root._frame.promise().Error;
        if (error) Guard(Host->ClassName(), Name, [&] { std::rethrow_exception(error); });
        Finish(error ? RoutineOutcome::Failed : RoutineOutcome::Ended);
    } else if (StopsNext) {
        Finish(RoutineOutcome::Stopped);
    } else {
        EndOrphanedParts();
    }
}

void RoutineRun::Stop() {
    if (Outcome != RoutineOutcome::Running) return;
    if (IsBusy) {
        StopsNext = true;
    } else {
        Finish(RoutineOutcome::Stopped);
    }
}

void RoutineRun::Finish(RoutineOutcome outcome) {
    Outcome = outcome;
    Current = nullptr;
    At = nullptr;
    Routine root = std::move(Root);  // its scope guards run now and may look at this
}

void RoutineRun::EndOrphanedParts() {
    if (Outcome != RoutineOutcome::Running) return;
    if (!HasHost()) return Stop();
    if (IsBusy) return;  // looked at again when it waits
    Routine::promise_type* orphan = nullptr;
    for (auto* part = Current; part; part = part->Caller) {
        if (part->IsMember && !part->Self.IsAlive()) orphan = part;
    }
    if (!orphan) return;
    if (!orphan->Caller) return Stop();
    // The caller goes on as if that part had ended.
    Current = orphan->Caller;
    At = nullptr;
    Since = Clock::FrameCount();
    IsBusy = true;
    orphan->Holder->Drop();
    IsBusy = false;
    if (StopsNext) Finish(RoutineOutcome::Stopped);
}

bool InnerRoutine::await_ready() {
    return !Inner._frame;
}

std::coroutine_handle<> InnerRoutine::await_suspend(std::coroutine_handle<Routine::promise_type> caller) {
    Routine::promise_type& inner = Inner._frame.promise();
    inner.Run = caller.promise().Run;
    inner.Caller = &caller.promise();
    inner.Holder = &Inner;
    inner.Run->Current = &inner;
    return Inner._frame;
}

void InnerRoutine::await_resume() {
    if (!Inner._frame) return;
    if (std::exception_ptr error = Inner._frame.promise().Error) std::rethrow_exception(error);
}

}  // namespace Detail

std::coroutine_handle<> Routine::promise_type::Return::await_suspend(std::coroutine_handle<promise_type> frame) noexcept {
    promise_type& ended = frame.promise();
    if (!ended.Caller) return std::noop_coroutine();
    ended.Run->Current = ended.Caller;
    return std::coroutine_handle<promise_type>::from_promise(*ended.Caller);
}

void Wait::await_suspend(std::coroutine_handle<Routine::promise_type> frame) {
    Detail::RoutineRun& run = *frame.promise().Run;
    run.At = this;
    run.Since = Clock::FrameCount();
}

RoutineOutcome RoutineHandle::Outcome() const {
    return _run ? _run->Outcome : RoutineOutcome::Stopped;
}

void RoutineHandle::Stop() {
    if (_run) _run->Stop();
}

}  // namespace engine
