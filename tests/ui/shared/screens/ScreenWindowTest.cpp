#include "core/Tables.h"
#include "settings/SmallRows.h"
#include "tests/client/TestClient.h"
#include "tests/driver/BareClient.h"
#include "ui/shared/screens/ScreenWindow.h"

using namespace game;

namespace {

std::string way;  // what was opened, in this order

class HubWnd final : public ScreenWindow {
    COMPONENT(HubWnd)

public:
    static const WindowSetup Setup;
    static void Create() { Make("hub", nullptr); }
    static void Make(Text name, Ref<ReturnTarget> from) {
        static const Asset<Template> layout = Template::Parse("<HubWnd/>");
        way += name + " ";
        OpenFrom(layout->Root()->Get<HubWnd>(), name, from);
    }
    void SetData(Text name, Ref<ReturnTarget> from) {
        Object().SetName(name);
        SetWayBack(from);
    }

protected:
    void Back() override { Create(); }
};
COMPONENT_FIELDS(HubWnd)
const WindowSetup HubWnd::Setup {.Template = "", .On = Layer::Main};

void OpenAfterBattle(const BattleOutcome& outcome, uint32_t id) {
    way += Format("{0}{1} ", outcome.Battle ? "battle" : "plain", id);
}

}  // namespace

TEST_F(BareClient, ScreensReplaceEachOtherAndLeadBack) {
    HubWnd::Make("map", nullptr);
    HubWnd::Make("shop", ReturnTo(&HubWnd::Make, Text("map"), Ref<ReturnTarget>()));
    Engine.Step();
    EXPECT_EQ(World::FindAll<HubWnd>().Count(), 1u);
    Engine.PressBack();
    EXPECT_EQ(ScreenWindow::NowOpenWnd()->Object().Name(), "map");
    Engine.PressBack();
    Engine.PressBack();
    EXPECT_EQ(way, "map shop map hub hub ");
    EXPECT_EQ(World::FindAll<HubWnd>().Count(), 1u);

    way = "";
    ReturnTo(&OpenAfterBattle, 7u)->Reopen();
    EXPECT_EQ(way, "plain7 ");
}

TEST_F(TestClient, MusicIsOnlyGivenToScreens) {
    for (Row<WndBgmSetting> music : Tables().WndBgmSettings) {
        const ComponentInfo* window = ComponentInfo::Find(music->TarType);
        EXPECT_TRUE(window && window->IsA(ScreenWindow::StaticInfo())) << music->TarType << " of wnd_bgm.xml";
    }
}
