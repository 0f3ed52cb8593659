#pragma once

#include "engine/Prelude.h"

namespace engine {

/// The one clock of the client. What is scaled, `AwakeNow` and `RealFrameSeconds` change once a frame; the rest is read live.
class Clock {
public:
    /// Scaled seconds since the start. They stand still while the scale is 0 or the application is paused.
    static double Now();
    /// Scaled seconds that the current frame took.
    static double FrameSeconds();
    static double RealNow();
    /// Like `RealNow`, but without the time that the computer slept: a frame counts for a second at most.
    static double AwakeNow();
    static double RealFrameSeconds();
    static DateTime UtcNow();
    /// Real time since the start; wraps after 49 days.
    static uint32_t Milliseconds();

    static double Scale();
    /// Counts from the next frame on and outlives a scene change, so put it back with a scope guard.
    static void SetScale(double scale);

    static constexpr double FixedStep() { return 0.02; }
    static uint64_t FrameCount();
    /// Whether a moment has come. Sums of frame times miss it by a hair, which must not cost a whole frame.
    static bool HasPassed(double moment, double now) { return now > moment - 1e-7; }

    // The frame loop and tests drive the clock with these.

    /// Begins a frame that took the real time since the last one.
    static void BeginFrame();
    static void BeginFrame(double scaled, double real);
    /// The first frame after a pause counts as one of normal length.
    static void SetPaused(bool paused);
    /// From now on only `BeginFrame(scaled, real)` moves the time. Seconds start at 0, the date at `utc`.
    static void DriveByHand(DateTime utc);
    static void SetUtc(DateTime utc);
    /// Goes back to the machine's time. Seconds start at 0.
    static void Restart();
    /// How many fixed steps ended with this frame.
    static int FixedTicks();
};

}  // namespace engine
