#pragma once

#include "engine/Geometry.h"

struct SDL_Window;
union SDL_Event;

namespace engine {

/// The program's one window and what the system tells through it.
class Window {
public:
    /// Throws `IoError` when no window can be opened.
    static void Open(const Text& title, Vector2 size);
    static void Close();
    /// For drawing; null while there is no window.
    static SDL_Window* Get() { return _window; }
    /// False without a window, and while it is minimized or hidden.
    static bool IsSeen();
    /// True once after the system has lost what was drawn.
    static bool TakeExposed() { return std::exchange(_isExposed, false); }

    /// Handles size, focus and quitting, and hands every event of the system on to the function of `HandInputTo`.
    static void TakeEvents();
    static void HandInputTo(void (*take)(const SDL_Event& event)) { _takeInput = take; }
    /// Runs when the display is gone, just before this ends the program.
    static void OnLost(void (*run)()) { _lost = run; }
    /// True while the player is in another program or has minimized the window.
    static bool IsInBackground() { return _isInBackground; }

private:
    static SDL_Window* _window;
    static void (*_takeInput)(const SDL_Event& event);
    static void (*_lost)();
    static bool _isInBackground, _isExposed;

    static void WatchDisplay();
};

}  // namespace engine
