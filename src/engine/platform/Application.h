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
    /// The same, for what the player can be told only when the game has gone.
    static void Fail(const Text& reason) {
        _failure = reason;
        Quit();
    }
    /// Empty when all is well.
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
    /// The system hands the running program an address.
    static Event<Text> LinkOpened;

    /// No frames run while the player is in another program, unless they may.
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
