#include "engine/Run.h"
#include "engine/platform/Application.h"
#include "engine/platform/Device.h"
#include "engine/prefs/Prefs.h"
#include "engine/scene/World.h"
#include "engine/testing/TestEngine.h"
#include "tests/engine/TemporaryFolder.h"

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
