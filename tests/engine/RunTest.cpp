#include "engine/Run.h"
#include "engine/platform/Application.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/prefs/Prefs.h"
#include "engine/scene/World.h"
#include "engine/testing/TestEngine.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/libs/utilities/TemporaryVariable.h"

#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace engine;

namespace {

// Ends the program in its second frame, and stores a preference when it is destroyed.
class Leaver final : public Component {
    COMPONENT(Leaver)
protected:
    Routine OnStart() override {
        co_await NextFrame();
        Application::Quit();
    }
    void OnDestroyed() override { Prefs::SetText("last", "bye"); }
};
COMPONENT_FIELDS(Leaver)

}  // namespace

TEST(Run, EndsEverythingInOrder) {
    TemporaryFolder folder;
    Prefs::Reload();
    static Text order;
    order = "";
    Application::BeforeFirstScene([] { order += "before "; });
    Subscription quitting = Application::Quitting.Add([] { order += "quitting"; });
    engine::Run({.IsShown = false}, [] {
        order += "start ";
        World::Make("Object")->Add<Leaver>();
    });
    Application::Quitting.Remove(quitting);
    EXPECT_EQ(order, "before start quitting");
    EXPECT_TRUE(World::Roots().IsEmpty());
    Prefs::Reload();
    EXPECT_EQ(Prefs::GetText("last"), "bye");
    Prefs::Reload();
}

namespace {

/// Lets this script run in place of xdg-open.
class FakeBrowser {
    // Beside this program, since the system may let none run in its temporary folder.
    const TemporaryVariable _place {"TMPDIR", std::filesystem::read_symlink("/proc/self/exe").parent_path()};

public:
    const TemporaryFolder Folder;

    explicit FakeBrowser(const std::string& script) {
        const std::string file(Folder.Path + "/xdg-open");
        WriteFile(file, AsBytes("#!/bin/sh\ncd \"${0%/*}\"\n" + script));
        std::filesystem::permissions(file, std::filesystem::perms::owner_all);
    }

private:
    const TemporaryVariable _path {"PATH", std::string(Folder.Path) + ":" + std::getenv("PATH")};
};

}  // namespace

TEST(Device, TheBrowserInheritsNoConnectionOfOurs) {
    const FakeBrowser browser("ls -l /proc/$$/fd > part\nmv part files");
    const int connection = socket(AF_INET, SOCK_STREAM, 0);
    Device::OpenAddress("http://a/");
    const Text files = browser.Folder.Path + "/files";
    while (!std::filesystem::exists(std::string(files))) std::this_thread::yield();
    const std::string name = std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(connection));
    EXPECT_TRUE(name.starts_with("socket:"));
    EXPECT_EQ(AsText(ReadFile(files)).find(name), std::string::npos);
    close(connection);
}

TEST(Device, TellsWhenNoBrowserHasOpened) {
    struct Case {
        const char* End;   // of the script
        double Seconds;    // until the script ends
        const char* Told;  // the address that the player is told
    };
    const Log::Capture log;
    Clock::DriveByHand(DateTime(2024, 1, 1));
    for (const Case& at : {Case {"exit 3", 1, "http://a/"}, Case {"exit 0", 1, ""}, Case {"exit 3", 60, ""}}) {
        const FakeBrowser browser(std::string("while [ ! -e closed ]; do sleep 0.01; done\n") + at.End);
        Text told = "";
        Browser::Failed = [&](const Text& address) { told = told + address; };
        Device::OpenAddress("http://a/");
        Device::WatchBrowser();
        EXPECT_EQ(told, "");
        Clock::BeginFrame(0, at.Seconds);
        WriteFile(browser.Folder.Path + "/closed", {});
        // Until no child is left.
        for (siginfo_t child; waitid(P_ALL, 0, &child, WEXITED | WNOHANG | WNOWAIT) == 0;) Device::WatchBrowser();
        EXPECT_EQ(told, at.Told) << at.End << " after " << at.Seconds;
    }
    Browser::Failed = {};
    Clock::Restart();
}

TEST(Device, OpensOnlyWebAddresses) {
    TestEngine engine;
    Device::Capture device;
    for (const char* url : {"https://a.b/?c d", "HTTP://a", "file:///etc/passwd", "--help", ""}) Device::OpenAddress(url);
    Device::Notify(1, DateTime(2024, 5, 6, 7, 8, 9), "AP", "full", "APFull");
    EXPECT_EQ(device.Take(),
              (Array<Text> {"OpenAddress https://a.b/?c d", "OpenAddress HTTP://a", "Notify 1 APFull 2024-05-06 07:08:09: AP | full"}));
    Device::SetClipboard("copied");
    EXPECT_EQ(Device::Clipboard(), "copied");
}
