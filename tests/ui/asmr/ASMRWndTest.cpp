#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/ASMR.h"
#include "rules/asmr/ASMRRows.h"
#include "rules/battle/BattleUnit.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "server/GameServer.h"
#include "state/managers/ASMRItemManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ItemManager.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/LateReply.h"
#include "ui/asmr/ASMRDetailedWnd.h"
#include "ui/asmr/ASMRWnd.h"
#include "ui/items/ItemExpiry.h"
#include "ui/passes/season/EventActivityWnd.h"
#include "ui/story/DialogScreen.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/time/Countdown.h"

using namespace game;

namespace {

struct AtBedtime : HomeClient {
    AtBedtime() : HomeClient("late") {}

    void Unlock(uint32_t drama) {
        if (Shown<ASMRDetailedWnd>()) PressBack();
        ASMRWnd::Create(drama);
        Click(Shown<ASMRDetailedWnd>()->Object().AllBelow<UnlockBtnObj>()[0], "_btn");
        Click<AlertCostWnd>("_sureBtn");
        Click<AlertWnd>("_sureBtn");
    }
};

}  // namespace

TEST_F(AtBedtime, UnlockingOpensTheEpisodesAndTheLastUnlockConvertsSpareItems) {
    ASMRWnd::Create(1);
    const Handle<Component> episode = CellOf<ASMRDetailedWnd>("_scroller", 0);
    EXPECT_TRUE(Widget(episode, "_sample_play")->IsShown());
    Unlock(1);
    EXPECT_TRUE(Service<ASMRItemManager>().IsUnlock(1));
    EXPECT_TRUE(Widget(CellOf<ASMRDetailedWnd>("_scroller", 0), "_all_play")->IsShown());
    EXPECT_TRUE(Shown<ASMRDetailedWnd>()->Object().AllBelow<UnlockBtnObj>().IsEmpty());
    EXPECT_FALSE(Shown<AlertItemExpireConversionWnd>());  // the others still take the capsules
    Unlock(2);
    Unlock(3);
    EXPECT_TRUE(Shown<AlertItemExpireConversionWnd>());
    EXPECT_EQ(Service<ItemManager>().GetItemAmount(611), 0u);
}

TEST_F(AtBedtime, AnUnlockedDramaMakesItsHeroStronger) {
    auto power = [] { return BattleUnit(Tables(), Service<HeroManager>().GetHero(10001)).BattlePower; };
    const int64_t before = power();
    Unlock(1);
    EXPECT_GT(power(), before);
}

TEST_F(AtBedtime, AReplyThatComesTooLateOpensTheEpisodesToo) {
    ASMRWnd::Create(1);
    Click(Shown<ASMRDetailedWnd>()->Object().AllBelow<UnlockBtnObj>()[0], "_btn");
    AnswerLate(*this, [&] { Click<AlertCostWnd>("_sureBtn"); });
    EXPECT_TRUE(Widget(CellOf<ASMRDetailedWnd>("_scroller", 0), "_all_play")->IsShown());
}

TEST_F(AtBedtime, TheListCanShowOnlyWhatIsUnlocked) {
    ASMRWnd::Create();
    Click<ASMRWnd>("_allBtn");
    EXPECT_TRUE(Sees("Nothing unlocked yet"));
    Click<ASMRWnd>("_allBtn");
    EXPECT_FALSE(Sees("Nothing unlocked yet"));
}

TEST_F(AtBedtime, ThePassLeadsBackToTheDrama) {
    ASMRWnd::Create(1);
    Click(Shown<ASMRDetailedWnd>()->Object().Below<PassBtnObj>(), "_btn");
    EXPECT_TRUE(Shown<EventActivityWnd>());
    PressBack();
    EXPECT_TRUE(Shown<ASMRDetailedWnd>());
}

TEST_F(AtBedtime, RefusalsAreExplained) {
    using Result = M2C_UnlockASMR::ResultType;
    Server.Reply<C2M_UnlockASMR>({.Result = Result::ASMRXmlNotOpen});
    ASMRWnd::Create(1);
    Click(Shown<ASMRDetailedWnd>()->Object().AllBelow<UnlockBtnObj>()[0], "_btn");
    Click<AlertCostWnd>("_sureBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(34225));
}

// The sample world has no special episodes, and none whose preview ends.
TEST_F(AtBedtime, EpisodesTellWhatCanBeHeard) {
    const DateTime now = Server.Now();
    game::Fill(
        Service<GameSettingContext>().ASMRItemDialogSettings,
        {{.Id = 1, .ASMRItemId = 1, .DialogName = "Past", .SampleDialogId = 63511, .SampleDialogEndTime = now},
         {.Id = 2,
          .ASMRItemId = 1,
          .DialogName = "Soon",
          .SampleDialogId = 63511,
          .SampleDialogEndTimeInfo = "tomorrow",
          .SampleDialogEndTime = now.AddDays(1)},
         {.Id = 3, .ASMRItemId = 1, .DialogName = "Special", .SpDialog = Solution::Yes, .DialogId = 63011, .SampleDialogId = 63511}});
    ASMRWnd::Create(1);
    auto episode = [&](int index) { return CellOf<ASMRDetailedWnd>("_scroller", index); };
    EXPECT_EQ(TextOf(episode(0), "_content"), GetString(34110));
    EXPECT_EQ(TextOf(episode(1), "_content"), FormatString(34111, "tomorrow"));
    Click(episode(0), "_btn");
    Pass(2);
    EXPECT_FALSE(Shown<DialogScreen>());
    EXPECT_EQ(CanPress(Widget(episode(2), "_btn")), GameDefine::IsR18);
    Click(episode(1), "_btn");
    Pass(2);
    EXPECT_TRUE(Shown<DialogScreen>());
}
