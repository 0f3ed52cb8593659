#include "engine/Run.h"

#include "engine/audio/Mixer.h"
#include "engine/platform/Application.h"
#include "engine/platform/Screen.h"
#include "engine/prefs/Prefs.h"
#include "engine/render/Surface.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"

#include <thread>

namespace engine {

namespace {

void RunFrames() {
    using namespace std::chrono;
    auto next = steady_clock::now();
    while (!Application::IsQuitting()) {
        Application::TakeEvents();
        PixelRect area = ScreenArea();
        Screen::Set({static_cast<float>(area.Width()), static_cast<float>(area.Height())});
        if (!Application::IsPaused()) {
            Clock::BeginFrame();
            RunFrame();
        }
        // A late frame does not make the following ones hurry.
        next = std::max(next + nanoseconds(1s) / Application::FrameRate(), steady_clock::now());
        std::this_thread::sleep_until(next);
    }
}

}  // namespace

void Run(const RunOptions& options, const Action<>& start) {
    std::unique_ptr<Surface> surface = options.ShowsWindow ? Surface::OpenWindow(options.Title, options.Width, options.Height) : nullptr;
    Surface::SetCurrent(surface ? std::move(surface) : Surface::InMemory(options.Width, options.Height));
    Mixer::OpenDevice();
    Application::RunBeforeFirstScene();
    Guard("Run", "start", start);
    RunFrames();

    Application::Quitting.Raise();
    World::Clear();
    Prefs::Save();
    Mixer::CloseDevice();
    Surface::SetCurrent(nullptr);
}

}  // namespace engine
