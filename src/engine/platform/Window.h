#pragma once

#include "engine/Geometry.h"

struct SDL_Window;
union SDL_Event;

namespace engine {

/// The program's one window and what the system tells through it.
class Window {
public:
    /// Throws `IoError` where there is no display, or none of that size.
    static void Open(const Text& title, Vector2 size);
    static void Close();
    /// For drawing; null while there is no window.
    static SDL_Window* Get() { return _window; }
    /// False where nobody sees what is drawn: without a window, and while it is put away.
    static bool IsSeen();
    /// True once after the system has lost what was drawn.
    static bool TakeExposed() { return std::exchange(_isExposed, false); }

    /// Takes what the system has to say since the last call. Size, focus and quitting are dealt with here, keys and touches are
    /// handed on.
    static void TakeEvents();
    static void HandInputTo(void (*take)(const SDL_Event& event)) { _takeInput = take; }
    /// What remains to be done when the system takes the display away, which ends the program.
    static void OnLost(void (*run)()) { _lost = run; }
    /// True while the player is in another program or has put the window away.
    static bool IsInBackground() { return _isInBackground; }

private:
    static SDL_Window* _window;
    static void (*_takeInput)(const SDL_Event& event);
    static void (*_lost)();
    static bool _isInBackground, _isExposed;

    static void WatchDisplay();
};

}  // namespace engine
