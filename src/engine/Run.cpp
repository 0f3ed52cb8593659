#include "engine/Run.h"

#include "engine/audio/Mixer.h"
#include "engine/platform/Application.h"
#include "engine/platform/Device.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/prefs/Prefs.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"

#include <csignal>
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
            if (Window::Get()) Mixer::KeepDevice();
            Device::WatchBrowser();
            RunFrame();
            Prefs::SaveInTime();
        }
        // A late frame does not make the following ones hurry.
        next = std::max(next + nanoseconds(1s) / Application::FrameRate(), steady_clock::now());
        std::this_thread::sleep_until(next);
    }
}

std::atomic<bool> hasToEnd = false;  // set by a signal; also keeps the game from starting after a notice

// A signal lets the program save before it ends; the same signal again ends it at once. A closed pipe on its output does not end it.
void TakeSignals() {
    std::signal(SIGPIPE, [](int) {});  // programs that this one starts would inherit that it is ignored
    struct sigaction quit {};
    quit.sa_handler = [](int) {
        hasToEnd = true;
        Application::Quit();
    };
    quit.sa_flags = static_cast<int>(SA_RESTART | SA_RESETHAND);
    for (const int signal : {SIGHUP, SIGINT, SIGTERM}) {
        struct sigaction now {};
        sigaction(signal, nullptr, &now);
        if (now.sa_handler != SIG_IGN) sigaction(signal, &quit, nullptr);  // what `nohup` ignores stays ignored
    }
}

void OpenWindow(const RunOptions& options) {
    try {
        Window::Open(options.Title, options.Size);
    } catch (const IoError&) {
        if (options.NeedsWindow) throw;
    }
}

}  // namespace

void Run(const RunOptions& options, const Action<>& start) {
    Application::StayOpen();
    TakeSignals();
    if (hasToEnd) return;
    Screen::Set(options.Size);
    if (options.IsShown) OpenWindow(options);
    Window::OnLost(&Prefs::Save);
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
