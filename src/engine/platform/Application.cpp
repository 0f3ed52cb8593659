#include "engine/platform/Application.h"

#include "engine/platform/Window.h"
#include "engine/time/Clock.h"

#include <SDL2/SDL.h>

namespace engine {

Event<> Application::Paused, Application::Resumed, Application::Quitting;
Event<Text> Application::LinkOpened;
std::atomic<bool> Application::_isQuitting = false;
Text Application::_failure = "";
bool Application::_isPaused = false, Application::_runInBackground = false;
int Application::_frameRate = 60;

static std::vector<Action<>> beforeFirstScene;

void Application::BeforeFirstScene(Action<> run) {
    beforeFirstScene.push_back(std::move(run));
}

void Application::RunBeforeFirstScene() {
    for (const Action<>& run : std::exchange(beforeFirstScene, {})) Guard("Application", "BeforeFirstScene", run);
}

void Application::SetKeepAwake(bool awake) {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    if (awake) return SDL_DisableScreenSaver();
    SDL_EnableScreenSaver();
}

void Application::Update() {
    Window::TakeEvents();
    bool pauses = Window::IsInBackground() && !_runInBackground;
    if (pauses == _isPaused) return;
    _isPaused = pauses;
    Clock::SetPaused(pauses);
    (pauses ? Paused : Resumed).Raise();
}

}  // namespace engine
