#pragma once

#include "engine/Prelude.h"

namespace engine {

/// What the machine does for the player outside the program.
class Device {
public:
    /// Shows a web page; any other kind of address is refused with a warning.
    static void OpenAddress(const Text& url);
    /// Called each frame: tells the player when no browser has opened.
    static void WatchBrowser();
    static Text Clipboard();
    static void SetClipboard(const Text& text);
    /// Phones let the player silence each channel by its name.
    static void AddNotificationChannel(const Text& channel, const Text& name, const Text& description);
    /// Shows a notification at that time, also when the program does not run. It replaces one with the same id.
    static void Notify(int32_t id, const DateTime& utc, const Text& title, const Text& text, const Text& channel);
    static void CancelNotification(int32_t id);

    /// Collects the calls while it lives, in place of doing them: "OpenAddress https://...".
    class Capture {
    public:
        Capture();
        ~Capture();
        Capture(const Capture&) = delete;
        Capture& operator=(const Capture&) = delete;

        /// Returns the calls so far and forgets them.
        Array<Text> Take() { return std::exchange(_calls, {}); }

    private:
        friend class Device;
        Array<Text> _calls;
        Capture* _outer;
    };

private:
    static Capture* _capture;
    static Text _clipboard;
    /// Adds the call to the present `Capture`. False when there is none.
    static bool Captures(const Text& call);
};

}  // namespace engine
