#include "engine/platform/Device.h"

#include "engine/log/Log.h"
#include "engine/platform/Browser.h"
#include "engine/time/Clock.h"
#include "libs/utilities/Format.h"

#include <SDL2/SDL.h>
#include <glib.h>
#include <sys/wait.h>

namespace engine {

namespace {

/// xdg-open at work on a page. It may run for as long as the browser does.
struct Opening {
    Text Page;     // without its query, for the log
    Text Address;  // as the browser got it
    GPid Program = 0;
    double Begun = Clock::RealNow();

    void TellFailure() const {
        Log::Warning("Cannot open " + Page);
        if (Browser::Failed) Browser::Failed(Address);
    }
};
std::vector<Opening> openings;

}  // namespace

Device::Capture* Device::_capture = nullptr;
Text Device::_clipboard;

Device::Capture::Capture() : _outer(std::exchange(_capture, this)) {
    _clipboard = {};
}

Device::Capture::~Capture() {
    _capture = _outer;
}

bool Device::Captures(const Text& call) {
    if (_capture) _capture->_calls.Add(call);
    return _capture;
}

void Device::OpenAddress(const Text& url) {
    Text lower = url.ToLower();
    if (!lower.StartsWith("http://") && !lower.StartsWith("https://"))
        return Log::Warning(Format("Not opened, as it is no web address: {0}", WithoutQuery(url)));
    const bool isCaptured = Captures("OpenAddress " + url);
    const bool isTaken = Browser::Instead && Browser::Instead(url);
    if (isCaptured || isTaken) return;
    // Everybody on this machine can read how the browser is started, and a query may hold the player's login.
    const Text shown = Browser::Detour && WithoutQuery(url) != url ? Browser::Detour(url) : url;
    // The browser does not inherit our open files. It outlives the program, and would keep its connections open.
    std::string opener = "xdg-open", address(shown);
    char* arguments[] {opener.data(), address.data(), nullptr};
    constexpr auto kFlags = static_cast<GSpawnFlags>(G_SPAWN_SEARCH_PATH | G_SPAWN_DO_NOT_REAP_CHILD);
    Opening opening {.Page = WithoutQuery(url), .Address = shown};
    if (!g_spawn_async(nullptr, arguments, nullptr, kFlags, nullptr, nullptr, &opening.Program, nullptr)) return opening.TellFailure();
    openings.push_back(std::move(opening));
}

void Device::WatchBrowser() {
    // xdg-open ends with another code than 0 when nothing has opened. If that comes late, a browser was open and has crashed.
    constexpr double kLongestSearch = 10;
    for (Opening& opening : std::exchange(openings, {})) {
        int status = 0;
        const pid_t ended = waitpid(opening.Program, &status, WNOHANG);
        if (ended == 0) {
            openings.push_back(std::move(opening));
        } else if (ended > 0 && status != 0 && Clock::RealNow() < opening.Begun + kLongestSearch) {
            Guard("Device", "WatchBrowser", [&] { opening.TellFailure(); });
        }
    }
}

Text Device::Clipboard() {
    if (_capture || !SDL_WasInit(SDL_INIT_VIDEO)) return _clipboard;
    std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), &SDL_free);
    return text.get();
}

void Device::SetClipboard(const Text& text) {
    _clipboard = text;
    if (!Captures("SetClipboard " + text) && SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(std::string(text).c_str());
}

// A desktop has nobody who would show a notification after the program has ended, so these are only logged.

void Device::AddNotificationChannel(const Text& channel, const Text& name, const Text& description) {
    Text call = Format("AddNotificationChannel {0}: {1} | {2}", channel, name, description);
    if (!Captures(call)) Log::Info(call);
}

void Device::Notify(int32_t id, const DateTime& utc, const Text& title, const Text& text, const Text& channel) {
    Text call = Format("Notify {0} {1} {2}: {3} | {4}", id, channel, utc.ToText("yyyy-MM-dd HH:mm:ss"), title, text);
    if (!Captures(call)) Log::Info(call);
}

void Device::CancelNotification(int32_t id) {
    Text call = Format("CancelNotification {0}", id);
    if (!Captures(call)) Log::Info(call);
}

}  // namespace engine
