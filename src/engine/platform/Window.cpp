#include "engine/platform/Window.h"

#include "engine/platform/Application.h"
#include "engine/platform/Screen.h"
#include "libs/utilities/Format.h"

#include <SDL2/SDL.h>

namespace engine {

SDL_Window* Window::_window = nullptr;
void (*Window::_takeInput)(const SDL_Event&) = nullptr;
void (*Window::_lost)() = nullptr;
bool Window::_isInBackground = false, Window::_isExposed = false;

namespace {

void ReadSize(SDL_Window* window) {
    // Not the window's pixels: on a scaled display, older versions of SDL enlarge a smaller surface to them.
    const SDL_Surface* surface = SDL_GetWindowSurface(window);
    if (surface && surface->w > 0 && surface->h > 0) Screen::Set({static_cast<float>(surface->w), static_cast<float>(surface->h)});
}

/// Shrinks and centers the window if the screen has too little room for it, with its frame and beside the system's bars.
void FitIntoScreen(SDL_Window* window) {
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room) != 0) return;
    SDL_PumpEvents();  // brings the size of the frame
    int top = 0, left = 0, bottom = 0, right = 0, width = 0, height = 0;
    SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
    SDL_GetWindowSize(window, &width, &height);
    room = {room.x + left, room.y + top, room.w - left - right, room.h - top - bottom};
    if (width <= room.w && height <= room.h) return;
    width = std::min(width, room.w);
    height = std::min(height, room.h);
    SDL_SetWindowSize(window, width, height);
    SDL_SetWindowPosition(window, room.x + (room.w - width) / 2, room.y + (room.h - height) / 2);
}

}  // namespace

// Left alone, the library of X calls `exit` when its connection breaks, and destroys what our other threads still use.
void Window::WatchDisplay() {
    using Handler = int (*)(void* display);
    void* library = SDL_LoadObject("libX11.so.6");
    void* set = library ? SDL_LoadFunction(library, "XSetIOErrorHandler") : nullptr;
    if (!set) return;
    reinterpret_cast<Handler (*)(Handler)>(set)([](void*) -> int {
        Log::Error("The display is gone.");
        if (_lost) _lost();
        std::_Exit(1);
    });
}

void Window::Open(const Text& title, Vector2 size) {
    if (_window) return;
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // else what is composed comes in pieces of ten letters
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
        const std::string_view driver = SDL_GetCurrentVideoDriver();
        if (driver == "x11") {
            // X takes finished pixels as they are; the way through OpenGL would only add a driver's memory and a copy.
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
            WatchDisplay();
        }
        // Where there is no display, SDL falls back on windows that nobody sees.
        if (driver == "offscreen") {
            SDL_SetError("no display");
        } else {
            _window = SDL_CreateWindow(std::string(title).c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(size.X),
                                       static_cast<int>(size.Y), SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        }
    }
    if (!_window) throw IoError(Format("There is no window: {0}", SDL_GetError()));
    SDL_EventState(SDL_DROPFILE, SDL_DISABLE);
    SDL_EventState(SDL_DROPTEXT, SDL_DISABLE);
    SDL_StopTextInput();  // SDL begins with it, and an input method would take the keys where there is no text field
    FitIntoScreen(_window);
    ReadSize(_window);
}

bool Window::IsSeen() {
    return _window && !(SDL_GetWindowFlags(_window) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED));
}

void Window::Close() {
    if (!_window) return;
    SDL_DestroyWindow(std::exchange(_window, nullptr));
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::TakeEvents() {
    SDL_Event event;
    while (_window && SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_QUIT: Application::Quit(); break;
            case SDL_APP_DIDENTERBACKGROUND: _isInBackground = true; break;
            case SDL_APP_WILLENTERFOREGROUND: _isInBackground = false; break;
            case SDL_WINDOWEVENT:
                switch (event.window.event) {
                    case SDL_WINDOWEVENT_SIZE_CHANGED: ReadSize(_window); [[fallthrough]];  // its new surface is empty
                    case SDL_WINDOWEVENT_EXPOSED: _isExposed = true; break;
                    case SDL_WINDOWEVENT_MINIMIZED:
                    case SDL_WINDOWEVENT_FOCUS_LOST: _isInBackground = true; break;
                    case SDL_WINDOWEVENT_RESTORED:
                    case SDL_WINDOWEVENT_FOCUS_GAINED: _isInBackground = false; break;
                }
                break;
        }
        if (_takeInput) _takeInput(event);
    }
}

}  // namespace engine
