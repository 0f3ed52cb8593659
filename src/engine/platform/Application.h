#pragma once

#include "engine/Event.h"

namespace engine {

/// The running program as the system sees it. engine/Run.h has its main loop.
class Application {
public:
    /// Runs once, before the first scene is loaded.
    static void BeforeFirstScene(Action<> run);
    static void RunBeforeFirstScene();
    /// Ends the program after this frame.
    static void Quit() { _isQuitting = true; }
    /// Ends the program after this frame, and shows the player the reason when the game's window has closed.
    static void Fail(const Text& reason) {
        _failure = reason;
        Quit();
    }
    /// Empty unless `Fail` was called.
    static const Text& Failure() { return _failure; }
    /// Takes back a `Quit` or `Fail`.
    static void StayOpen() {
        _isQuitting = false;
        _failure = "";
    }
    static bool IsQuitting() { return _isQuitting; }

    /// Frames a second at most.
    static void SetFrameRate(int frames) { _frameRate = std::clamp(frames, 1, 240); }
    static int FrameRate() { return _frameRate; }
    /// Whether frames go on while the player is in another program.
    static void SetRunInBackground(bool run) { _runInBackground = run; }
    /// Whether the screen must not go dark by itself.
    static void SetKeepAwake(bool awake);

    static Event<> Paused, Resumed, Quitting;
    /// Raised when the system or a browser hands an address to the program.
    static Event<Text> LinkOpened;

    /// True while no frames run, since the player is in another program.
    static bool IsPaused() { return _isPaused; }
    /// Takes the system's events and raises `Paused` and `Resumed`; once before each frame.
    static void Update();

private:
    static std::atomic<bool> _isQuitting;  // a signal sets it too
    static Text _failure;
    static bool _isPaused, _runInBackground;
    static int _frameRate;
};

}  // namespace engine
