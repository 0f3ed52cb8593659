#pragma once

#include "engine/time/Clock.h"

#include <coroutine>
#include <exception>

namespace engine {

class RoutineHandle;
namespace Detail {
struct RoutineRun;
struct InnerRoutine;
}  // namespace Detail

/// A function that can wait. It does nothing until a component starts it or another routine awaits it.
///
///     Routine MyWnd::OnStart() {
///         co_await Seconds {0.5};
///         co_await CountUp(_gold, _amount);      // another routine, as a part of this one
///         RoutineHandle fade = Start(FadeIn());  // beside this one
///         co_await load;                         // anything with IsDone()
///         co_await fade;
///         auto rows = co_await Work {[bytes] { return Parse(bytes); }};  // on another thread, see Work.h
///     }
///
/// It ends when its host is hidden or destroyed; a member function also ends with its own object. Take parameters by
/// value, since what a reference names may be gone after the first wait; for the same reason a lambda with captures must not be a routine.
class [[nodiscard]] Routine {
public:
    struct promise_type;

    Routine() noexcept = default;
    Routine(Routine&& other) noexcept : _frame(std::exchange(other._frame, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(_frame, other._frame);
        return *this;
    }
    ~Routine() { Drop(); }

private:
    friend struct Detail::RoutineRun;
    friend struct Detail::InnerRoutine;
    std::coroutine_handle<promise_type> _frame;

    explicit Routine(std::coroutine_handle<promise_type> frame) noexcept : _frame(frame) {}
    void Drop() {
        if (auto frame = std::exchange(_frame, nullptr)) frame.destroy();
    }
};

enum class RoutineOutcome : uint8_t { Running, Ended, Stopped, Failed };

/// A routine that was started. Letting go of the handle changes nothing.
class RoutineHandle {
public:
    /// `Stopped` for an empty handle.
    RoutineOutcome Outcome() const;
    bool IsRunning() const { return Outcome() == RoutineOutcome::Running; }
    bool IsDone() const { return !IsRunning(); }
    /// Ends it at once and runs its scope guards; a routine that stops itself runs on to its next wait. Harmless at any time.
    void Stop();

private:
    friend struct Detail::RoutineRun;
    std::shared_ptr<Detail::RoutineRun> _run;
};

/// The base of what a routine can wait for. It lives in the routine while that waits.
class Wait {
public:
    bool await_ready() { return false; }
    void await_suspend(std::coroutine_handle<Routine::promise_type> frame);
    void await_resume() {
        if (_error) std::rethrow_exception(_error);
    }

protected:
    enum Kind : uint8_t { Frame, Tick, FrameEnd };

    explicit Wait(Kind kind = Frame) : _kind(kind) {}
    ~Wait() = default;
    /// Asked once a frame, first in the frame after the one in which the wait began.
    virtual bool IsOver() { return true; }

private:
    friend struct Detail::RoutineRun;
    Kind _kind;
    std::exception_ptr _error;  // what IsOver threw; it belongs to the routine
};

/// Goes on in the next frame.
class NextFrame : public Wait {};

/// Goes on when everything in this frame has moved and been laid out.
class EndOfFrame : public Wait {
public:
    EndOfFrame() : Wait(FrameEnd) {}
};

/// Goes on once for every `Clock::FixedStep()` of scaled time, so also twice in one frame.
class FixedTick : public Wait {
public:
    FixedTick() : Wait(Tick) {}
};

/// Seconds of one of the clocks; at least one frame.
template <double (*Now)()>
class SecondsOf : public Wait {
public:
    explicit SecondsOf(double length) : _end(Now() + length) {}

protected:
    bool IsOver() override { return Clock::HasPassed(_end, Now()); }

private:
    double _end;
};

/// Scaled seconds.
using Seconds = SecondsOf<&Clock::Now>;
/// Real seconds, whatever the scale.
using RealSeconds = SecondsOf<&Clock::RealNow>;
/// Real seconds in which the computer was awake: for replies that the server owes in time.
using AwakeSeconds = SecondsOf<&Clock::AwakeNow>;

/// Asks the function at once, then once a frame, until it gives true: `co_await Until {[&] { return ready; }}`.
template <class F>
class Until : public Wait {
public:
    explicit Until(F isTrue) : _isTrue(std::move(isTrue)) {}
    bool await_ready() { return _isTrue(); }

protected:
    bool IsOver() override { return _isTrue(); }

private:
    F _isTrue;
};

namespace Detail {

/// `co_await load` waits until the load is done, and returns it.
template <class T>
class DoneWait : public Wait {
public:
    explicit DoneWait(T load) : _load(std::move(load)) {}
    bool await_ready() { return IsOver(); }
    T await_resume() {
        Wait::await_resume();
        return std::move(_load);
    }

protected:
    bool IsOver() override {
        if constexpr (requires { _load.IsDone(); }) {
            return _load.IsDone();
        } else {
            return _load->IsDone();
        }
    }

private:
    T _load;
};

/// `co_await Other()` runs the other routine as a part of this one.
struct InnerRoutine {
    Routine Inner;
    bool await_ready();
    std::coroutine_handle<> await_suspend(std::coroutine_handle<Routine::promise_type> caller);
    void await_resume();
};

}  // namespace Detail

struct Routine::promise_type {
    Detail::RoutineRun* Run = nullptr;
    promise_type* Caller = nullptr;  // the routine that awaits this one
    Routine* Holder = nullptr;       // where the caller keeps it
    std::exception_ptr Error;
    Life Self;  // of the object whose member function it is
    bool IsMember = false;

    promise_type() = default;
    template <class T, class... A>
        requires std::derived_from<T, Owner>
    explicit promise_type(T& self, A&...) : Self(self.GetLife()), IsMember(true) {}

    struct Return {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> frame) noexcept;
        void await_resume() noexcept {}
    };
    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    Return final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { Error = std::current_exception(); }

    template <std::derived_from<Wait> W>
    W&& await_transform(W&& wait) {
        return std::move(wait);
    }
    Detail::InnerRoutine await_transform(Routine other) { return {std::move(other)}; }
    template <class T>
        requires requires(T load) { load.IsDone(); } || requires(T load) { load->IsDone(); }
    Detail::DoneWait<T> await_transform(T load) {
        return Detail::DoneWait<T>(std::move(load));
    }
};

}  // namespace engine
