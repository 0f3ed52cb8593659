#include "engine/platform/Window.h"

#include "engine/platform/Application.h"
#include "engine/platform/Screen.h"
#include "libs/utilities/Format.h"

#include <SDL2/SDL.h>

namespace engine {

ENUM_NAMES("engine.ScreenOrientation", ScreenOrientation, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight)

Event<> Screen::Changed;
Vector2 Screen::_size {1280, 720};
Rect Screen::_safeArea {0, 0, 1280, 720};
ScreenOrientation Screen::_orientation = ScreenOrientation::LandscapeLeft;

void Screen::Set(Vector2 size, std::optional<Rect> safeArea, std::optional<ScreenOrientation> orientation) {
    Rect safe = safeArea.value_or(Rect {0, 0, size.X, size.Y});
    ScreenOrientation turned = orientation.value_or(size.X >= size.Y ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait);
    if (size == _size && safe == _safeArea && turned == _orientation) return;
    _size = size;
    _safeArea = safe;
    _orientation = turned;
    Changed.Raise();
}

Event<> Application::Paused, Application::Resumed, Application::Quitting;
Event<Text> Application::LinkOpened;
bool Application::_isQuitting = false, Application::_runInBackground = false;
int Application::_frameRate = 60, Application::_verticalSync = 0;
Array<Action<>> Application::_beforeFirstScene;

void Application::BeforeFirstScene(Action<> run) {
    _beforeFirstScene.Add(std::move(run));
}

void Application::SetKeepAwake(bool awake) {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

SDL_Window* Window::_window = nullptr;
void (*Window::_takeInput)(const SDL_Event&) = nullptr;
bool Window::_isInBackground = false, Window::_isExposed = false;

namespace {

void ReadSize(SDL_Window* window) {
    int width = 0, height = 0;
    SDL_GetWindowSizeInPixels(window, &width, &height);
    if (width > 0 && height > 0) Screen::Set({static_cast<float>(width), static_cast<float>(height)});
}

}  // namespace

bool Window::Open(const Text& title, Vector2 size) {
    if (_window) return true;
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
        _window = SDL_CreateWindow(std::string(title).c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(size.X),
                                   static_cast<int>(size.Y), SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    }
    if (!_window) {
        Log::Warning(Format("There is no window: {0}", SDL_GetError()));
        return false;
    }
    SDL_EventState(SDL_DROPFILE, SDL_DISABLE);
    SDL_EventState(SDL_DROPTEXT, SDL_DISABLE);
    ReadSize(_window);
    return true;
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
                    case SDL_WINDOWEVENT_SIZE_CHANGED: ReadSize(_window); break;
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
