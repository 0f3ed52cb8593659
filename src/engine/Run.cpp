#include "engine/Run.h"

#include "engine/audio/Mixer.h"
#include "engine/platform/Application.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/prefs/Prefs.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"

#include <thread>

namespace engine {

namespace {

void RunFrames() {
    using namespace std::chrono;
    auto next = steady_clock::now();
    while (!Application::IsQuitting()) {
        Application::Update();
        if (!Application::IsPaused()) {
            Clock::BeginFrame();
            RunFrame();
            Prefs::SaveInTime();
        }
        // A late frame does not make the following ones hurry.
        next = std::max(next + nanoseconds(1s) / Application::FrameRate(), steady_clock::now());
        std::this_thread::sleep_until(next);
    }
}

}  // namespace

void Run(const RunOptions& options, const Action<>& start) {
    Application::StayOpen();
    if (!options.IsShown || !Window::Open(options.Title, options.Size)) Screen::Set(options.Size);
    if (options.IsShown) Mixer::OpenDevice();
    Application::RunBeforeFirstScene();
    Guard("Run", "start", start);
    RunFrames();

    Application::Quitting.Raise();
    World::Clear();
    Prefs::Save();
    Mixer::CloseDevice();
    Window::Close();
}

}  // namespace engine
