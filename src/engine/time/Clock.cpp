/*
 * Keeps several kinds of time side by side in the one `state` that the static methods share.
 * `BeginFrame()` measures the real length of a frame, scales it and hands both to
 * `BeginFrame(scaled, real)`, which moves the per-frame values on. Real time and the date come
 * straight from the machine unless the clock is driven by hand; then that second overload moves
 * them too.
 */
#include "engine/time/Clock.h"

#include <chrono>
#include <ctime>

namespace engine {
namespace {

using Steady = std::chrono::steady_clock;

/// In seconds. It goes on while the computer sleeps, unlike the clock of the frames.
double Uptime() {
#ifdef CLOCK_BOOTTIME
    if (timespec now {}; clock_gettime(CLOCK_BOOTTIME, &now) == 0) return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
#endif
    return std::chrono::duration<double>(Steady::now().time_since_epoch()).count();
}

struct State {
    double Now = 0, AwakeNow = 0, FrameSeconds = 0, RealFrameSeconds = 0, Scale = 1;
    uint64_t FrameCount = 0;
    int FixedTicks = 0;
    bool IsPaused = false, SkipGap = false;
    double Start = Uptime();
    Steady::time_point LastFrame = Steady::now();

    // While driven by hand:
    bool ByHand = false;
    double HandReal = 0;
    DateTime HandUtc;
} state;

}  // namespace

double Clock::Now() {
    return state.Now;
}

double Clock::FrameSeconds() {
    return state.FrameSeconds;
}

double Clock::RealNow() {
    return state.ByHand ? state.HandReal : Uptime() - state.Start;
}

double Clock::AwakeNow() {
    return state.AwakeNow;
}

double Clock::RealFrameSeconds() {
    return state.RealFrameSeconds;
}

DateTime Clock::UtcNow() {
    return state.ByHand ? state.HandUtc : DateTime::UtcNow();
}

uint32_t Clock::Milliseconds() {
    // Goes through 64 bits because a double too large for `uint32_t` has no defined conversion,
    // while narrowing from `uint64_t` wraps.
    return static_cast<uint32_t>(static_cast<uint64_t>(RealNow() * 1000));
}

double Clock::Scale() {
    return state.Scale;
}

void Clock::SetScale(double scale) {
    // Written so that a negative scale and NaN both become 0.
    state.Scale = scale > 0 ? scale : 0;
}

uint64_t Clock::FrameCount() {
    return state.FrameCount;
}

void Clock::BeginFrame() {
    constexpr double normal = 1.0 / 30;
    auto now = Steady::now();
    double real = state.SkipGap ? normal : std::chrono::duration<double>(now - state.LastFrame).count();
    state.SkipGap = false;
    state.LastFrame = now;
    BeginFrame(real * state.Scale, real);
}

void Clock::BeginFrame(double scaled, double real) {
    // A pause holds back scaled time only; the frame count, `AwakeNow` and the real frame time go
    // on.
    if (state.IsPaused) scaled = 0;
    ++state.FrameCount;
    double before = state.Now;
    state.Now += scaled;
    state.AwakeNow += std::min(real, 1.0);
    state.FrameSeconds = scaled;
    state.RealFrameSeconds = real;
    // The same hair as in `HasPassed`, so that 0.02 + 0.02 is two steps.
    auto ticks = [](double now) { return static_cast<int64_t>((now + 1e-7) / FixedStep()); };
    // Counts the step borders crossed: from 0.03 to 0.05 is from 1.5 to 2.5 steps, so one tick.
    state.FixedTicks = static_cast<int>(ticks(state.Now) - ticks(before));
    if (!state.ByHand) return;
    state.HandReal += real;
    state.HandUtc.Ticks += static_cast<int64_t>(real * TimeSpan::TicksPerSecond + 0.5);
}

void Clock::SetPaused(bool paused) {
    if (state.IsPaused && !paused) state.SkipGap = true;
    state.IsPaused = paused;
}

void Clock::DriveByHand(DateTime utc) {
    // The default initialisers run again, so the start and the last frame become this moment, and
    // scale, pause and counters are reset.
    state = {};
    state.ByHand = true;
    state.HandUtc = utc;
}

void Clock::SetUtc(DateTime utc) {
    state.HandUtc = utc;
}

void Clock::Restart() {
    state = {};
}

int Clock::FixedTicks() {
    return state.FixedTicks;
}

}  // namespace engine
