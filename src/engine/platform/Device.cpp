#include "engine/platform/Device.h"

#include "engine/log/Log.h"
#include "engine/platform/Browser.h"
#include "libs/utilities/Format.h"

#include <SDL2/SDL.h>
#include <glib.h>

namespace engine {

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
    if ((Browser::Instead && Browser::Instead(url)) || isCaptured) return;
    // Everybody on this machine can read how the browser is started, and a query may hold the player's login.
    const Text shown = Browser::Detour && WithoutQuery(url) != url ? Browser::Detour(url) : url;
    // Without our open files: the browser outlives the program, and would keep its connections.
    std::string opener = "xdg-open", address(shown);
    char* arguments[] {opener.data(), address.data(), nullptr};
    if (g_spawn_async(nullptr, arguments, nullptr, G_SPAWN_SEARCH_PATH, nullptr, nullptr, nullptr, nullptr)) return;
    Log::Warning("Cannot open " + WithoutQuery(url));
    if (Browser::Failed) Browser::Failed(shown);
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
