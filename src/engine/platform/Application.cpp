#include "engine/platform/Application.h"

#include "engine/time/Clock.h"

#include <SDL2/SDL.h>

namespace engine {

Event<> Application::Paused, Application::Resumed, Application::Quitting;
Event<Text> Application::LinkOpened;
bool Application::_isQuitting = false, Application::_isPaused = false, Application::_isInBackground = false;
bool Application::_runInBackground = false;
int Application::_frameRate = 60, Application::_verticalSync = 0;

namespace {

std::vector<Action<>> beforeFirstScene;
std::vector<void (*)(const SDL_Event&)> takers;

}  // namespace

void Application::BeforeFirstScene(Action<> run) {
    beforeFirstScene.push_back(std::move(run));
}

void Application::RunBeforeFirstScene() {
    for (const Action<>& run : std::exchange(beforeFirstScene, {})) Guard("Application", "BeforeFirstScene", run);
}

void Application::SetKeepAwake(bool awake) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void Application::HandEventsTo(void (*take)(const SDL_Event& event)) {
    takers.push_back(take);
}

void Application::TakeEvents() {
    SDL_Event event;
    while (SDL_WasInit(SDL_INIT_VIDEO) && SDL_PollEvent(&event)) {
        if (event.type == SDL_QUIT) {
            Quit();
        } else if (event.type == SDL_APP_DIDENTERBACKGROUND || event.type == SDL_APP_WILLENTERFOREGROUND) {
            _isInBackground = event.type == SDL_APP_DIDENTERBACKGROUND;
        } else if (event.type == SDL_WINDOWEVENT) {
            uint8_t change = event.window.event;
            if (change == SDL_WINDOWEVENT_FOCUS_LOST || change == SDL_WINDOWEVENT_MINIMIZED) _isInBackground = true;
            if (change == SDL_WINDOWEVENT_FOCUS_GAINED || change == SDL_WINDOWEVENT_RESTORED) _isInBackground = false;
        }
        for (auto take : takers) take(event);
    }
    bool pauses = _isInBackground && !_runInBackground;
    if (std::exchange(_isPaused, pauses) == pauses) return;
    Clock::SetPaused(pauses);
    (pauses ? Paused : Resumed).Raise();
}

}  // namespace engine
