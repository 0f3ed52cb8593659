#pragma once

#include "engine/scene/Event.h"

namespace engine {

/// The running program.
class Application {
public:
    /// Runs once, before the first scene is loaded.
    static void BeforeFirstScene(Action<> run);
    /// Ends the program after this frame.
    static void Quit() { _isQuitting = true; }
    static bool IsQuitting() { return _isQuitting; }

    static int FrameRate() { return _frameRate; }
    /// Frames a second at most.
    static void SetFrameRate(int frames) { _frameRate = std::clamp(frames, 1, 240); }
    /// Screen refreshes a frame; 0 does not wait for the screen.
    static void SetVerticalSync(int refreshes) { _verticalSync = std::max(refreshes, 0); }
    static int VerticalSync() { return _verticalSync; }
    /// Whether frames go on while the player is in another program.
    static void SetRunInBackground(bool run) { _runInBackground = run; }
    /// Whether the screen may not go dark by itself.
    static void SetKeepAwake(bool awake);

    static Event<> Paused, Resumed, Quitting;
    /// The system hands the running program an address.
    static Event<Text> LinkOpened;

private:
    friend class MainLoop;
    static bool _isQuitting, _runInBackground;
    static int _frameRate, _verticalSync;
    static Array<Action<>> _beforeFirstScene;
};

}  // namespace engine
