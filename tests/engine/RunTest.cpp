#include "engine/Run.h"
#include "engine/platform/Application.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/prefs/Prefs.h"
#include "engine/scene/World.h"
#include "engine/testing/TestEngine.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/libs/utilities/TemporaryVariable.h"

#include <sys/socket.h>
#include <unistd.h>

using namespace engine;

namespace {

// Ends the program in its second frame and leaves a last word.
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

TEST(Device, TheBrowserKeepsNoConnectionOfOurs) {
    const TemporaryFolder folder;
    const std::string browser(folder.Path + "/xdg-open"), files(folder.Path + "/files");
    WriteFile(browser, AsBytes("#!/bin/sh\nls -l /proc/$$/fd > " + files + ".part\nmv " + files + ".part " + files));
    std::filesystem::permissions(browser, std::filesystem::perms::owner_all);
    const TemporaryVariable path("PATH", std::string(folder.Path) + ":" + std::getenv("PATH"));
    const int connection = socket(AF_INET, SOCK_STREAM, 0);
    Device::OpenAddress("http://a/");
    while (!std::filesystem::exists(files)) std::this_thread::yield();
    const std::string name = std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(connection));
    EXPECT_TRUE(name.starts_with("socket:"));
    EXPECT_EQ(AsText(ReadFile(files)).find(name), std::string::npos);
    close(connection);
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
