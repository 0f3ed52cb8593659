#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "protocol/Quests.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "state/managers/MonthlyActivityManager.h"
#include "tests/client/PressTwice.h"
#include "tests/client/TestClient.h"
#include "tests/ui/passes/season/PassSamples.h"
#include "ui/passes/season/MonthlyActivityBuyLvWnd.h"
#include "ui/passes/season/PassAwardPage.h"
#include "ui/passes/season/PassResultWnd.h"
#include "ui/passes/season/PassTiersWnd.h"
#include "ui/widgets/icons/ItemObj.h"

using namespace game;

namespace {

constexpr uint32_t kDiary = 211;  // both passes bring five by the third level

struct PassWindows : HomeClient {
    static void Open(uint32_t id) { id == kMonthlyPass ? OpenMonthly() : EventActivityWnd::Create(id); }

    /// The server does as it is asked, but its reply is lost.
    template <class Request>
    void LoseReplies() {
        Server.On<Request>([this](const auto&, const Ref<Request>& request) {
            Server.Ask(request);
            return nullptr;
        });
    }
    int Sent(std::string_view request) {
        const Array<Text> requests = Server.TakeRequests();
        return static_cast<int>(std::ranges::count_if(requests, [&](const Text& name) { return name.EndsWith(request); }));
    }
};

}  // namespace

TEST_F(PassWindows, WhatIsClaimedArrivesOnceWhateverTheLineDoes) {
    for (uint32_t id : {kMonthlyPass, kEventPass}) {
        HavePass(*this, id, 3, 0);
        const uint32_t before = Server.Player().AmountOf(kDiary);
        Open(id);
        Settle();
        LoseReplies<C2M_GetMonthlyActivityReward>();
        Press("Claim All");
        Pass(30);
        Press("OK");
        EXPECT_TRUE(Widget<PassWindow>("_getAllBtnBlack")->IsVisible()) << id;
        EXPECT_EQ(Server.Player().AmountOf(kDiary), before + 5) << id;
    }
}

TEST_F(PassWindows, AQuestClaimAddsTheBonusOfItsWeekAndShowsBothAsOne) {
    for (auto [id, week, total] : {std::tuple {kMonthlyPass, 5111u, "200"}, {kEventPass, 5041u, "400"}}) {
        FinishQuests(*this, {week, week + 1, week + 2});
        Open(id);
        Press("Quests");
        Press("Weekly");
        Server.TakeRequests();
        PressTwice(*this, Widget<PassWindow>("_getAllBtn"));
        EXPECT_EQ(Sent("C2M_GetQuestReward"), 1) << id;
        EXPECT_TRUE(Sees(total)) << id;
        Pass(2);
        PressBack();
        EXPECT_EQ(Service<MonthlyActivityManager>().GetData(id)->QuestAllFins.Count(), 1u);
    }
}

TEST_F(PassWindows, TheQuestsRewardsShowAlsoWhenTheBonusStaysOut) {
    FinishQuests(*this, {5111, 5112, 5113});
    OpenMonthly();
    Press("Quests");
    Press("Weekly");
    Server.Ignore<C2M_GetMonthlyActivityQuestAllFin>();
    Press("Claim All");
    Pass(30);
    EXPECT_TRUE(Sees("150"));
    PressBack();
    Press("OK");
    Server.Restore<C2M_GetMonthlyActivityQuestAllFin>();
    // Now the bonus waits in its own row.
    Click(CellOf<PassQuestPage>("_scroller", 0), "_getAwardBtn");
    EXPECT_TRUE(Sees("50"));
}

TEST_F(PassWindows, EachPeriodOfQuestsBeginsAtItsTop) {
    OpenMonthly();
    Press("Quests");
    ScrollList& list = *Widget<PassQuestPage>("_scroller")->Get<ScrollList>();
    list.spacing = 200;  // the sample's few quests would all have room
    Press("Weekly");
    list.SetPosition(list.ScrollSize());
    EXPECT_GT(list.FirstVisible(), 0);
    Press("Season");
    EXPECT_EQ(list.Position(), 0);
}

TEST_F(PassWindows, BoughtLevelsCountFromTheOneThatThePlayerSaw) {
    HavePass(*this, kMonthlyPass, 7, 30);
    Server.Change([](server::Player& player) { player.Coins().FreePoint = 120; });
    Settle();
    OpenMonthly();
    Press("Buy Levels");
    Press("Max");
    EXPECT_EQ(TextOf<MonthlyActivityBuyLvWnd>("_contentText"), "Raise to Lv.20");
    Press("OK");  // the gems do not suffice
    EXPECT_TRUE(Shown<MonthlyActivityBuyLvWnd>() && !Server.Last<C2M_BuyMonthlyActivityLevel>());
    Press("Min");
    Press("_addBtn");
    Press("OK");
    EXPECT_EQ(Server.Last<C2M_BuyMonthlyActivityLevel>()->Level, 9u);
    EXPECT_EQ(TextOf<PassWindow>("_lvText"), "Lv.9");
    EXPECT_EQ(TextOf<PassWindow>("_expText"), "30/100");
    EXPECT_EQ(Server.Player().Coins().FreePoint, 20u);
}

TEST_F(PassWindows, LevelsWonWhileTheWindowIsOpenCount) {
    HavePass(*this, kMonthlyPass, 7, 30);
    OpenMonthly();
    HavePass(*this, kMonthlyPass, 9, 30);
    Window::Outdate();
    Pass(1);
    EXPECT_EQ(TextOf<PassWindow>("_lvText"), "Lv.9");
    Press("Buy Levels");
    EXPECT_EQ(TextOf<MonthlyActivityBuyLvWnd>("_contentText"), "Raise to Lv.10");
}

TEST_F(PassWindows, ATierThatIsBoughtOpensItsRewards) {
    HavePass(*this, kMonthlyPass, 2, 0, 2);
    OpenMonthly();
    Press("Get the Pass");
    Press("_elder/_buyBtn");
    if (Shown<AlertYesNoWnd>()) Click<AlertYesNoWnd>("_sureBtn");
    Settle();
    PressBack();
    EXPECT_TRUE(Shown<MonthlyActivityBuyConfirmWnd>());
    EXPECT_FALSE(CanPress("_all/_buyBtn"));
    PressBack();
    Press("Claim All");
    EXPECT_TRUE(Shown<MonthlyActivityResultWnd>());
    EXPECT_EQ(Server.Last<C2M_GetMonthlyActivityReward>()->SettingId, kMonthlyPass);
    EXPECT_TRUE(Service<MonthlyActivityManager>().GetData(kMonthlyPass)->Rewards.First()->GetElder);
}

TEST_F(PassWindows, AfterItsEndAPassOnlySaysThatItHasEnded) {
    HavePass(*this, kMonthlyPass, 3, 0);
    HavePass(*this, kEventPass, 3, 0);
    EndPasses();
    for (uint32_t id : {kMonthlyPass, kEventPass}) {
        Open(id);
        Settle();
        Server.TakeRequests();
        for (const char* button : {"Claim All", "Buy Levels"}) {
            Press(button);
            EXPECT_TRUE(Sees("ended")) << id << button;
            Pass(5);
        }
        EXPECT_EQ(Sent("MonthlyActivityReward") + Sent("MonthlyActivityLevel"), 0);
    }
}

TEST_F(PassWindows, AtTheLastLevelPointsEarnARewardThatRepeats) {
    HavePass(*this, kMonthlyPass, 20, 250, 20);
    OpenMonthly();
    EXPECT_EQ(TextOf<PassWindow>("_bonusExpText"), "250/100");
    Click<PassWindow>("_getBonusOnlyBtn");
    EXPECT_FALSE(Shown<MonthlyActivityResultWnd>());
    EXPECT_TRUE(Sees("2000"));
    PressBack();
    EXPECT_EQ(TextOf<PassWindow>("_bonusExpText"), "50/100");
}

TEST_F(PassWindows, TheDaysBonusCanBeHadAgainTheNextDay) {
    using enum QuestPeriodType;
    const auto passes = [&]() -> auto& { return Server.Player().Get<M2C_LoadMonthlyActivity>()->Datas; };
    const auto takenPeriods = [&] { return server::Find(passes(), &MonthlyActivityClient::SettingId, kMonthlyPass)->QuestAllFins; };
    const auto claimWeek = [&](uint32_t week) {
        Server.Change([&](server::Player& player) {
            for (uint32_t id : player.Tables.MonthlyActivityQuests.Find({kMonthlyPass, 周期間, week})->Quests)
                player.Quest(*player.Tables.Quest.Find(id))->IsGetAward = true;
        });
        auto index = New<GetMonthlyActivityQuestAllFinIndex>({.Id = kMonthlyPass, .PeriodType = 周期間, .PeriodTarget = week});
        Server.Ask(New<C2M_GetMonthlyActivityQuestAllFin>({.QuestIndexs = {index}}));
    };
    HavePass(*this, kMonthlyPass, 1, 0);
    Server.Change([&](server::Player& player) {
        auto& datas = player.Get<M2C_LoadMonthlyActivity>()->Datas;
        server::Find(datas, &MonthlyActivityClient::SettingId, kMonthlyPass)->QuestAllFins.Add(New<MonthlyActivityQuestAllFin>({每日}));
    });
    claimWeek(1);
    EXPECT_EQ(takenPeriods().Count(), 2u);
    Server.Advance(TimeSpan::Days(1));
    claimWeek(2);
    EXPECT_EQ(takenPeriods().Count(), 2u);
    for (const auto& period : takenPeriods()) EXPECT_EQ(period->PeriodType, 周期間);
}

TEST_F(PassWindows, AClaimAlsoTellsWhatTheLockedTiersHold) {
    constexpr uint32_t kRecipe = 342;  // in the higher tier alone
    HavePass(*this, kMonthlyPass, 2, 0);
    const uint32_t before = Server.Player().AmountOf(kRecipe);
    OpenMonthly();
    const auto icons = CellOf<PassAwardPage>("_scroller", 0)->Object().AllBelow<ItemObj>();
    EXPECT_TRUE(std::ranges::any_of(icons, [](const auto& icon) { return icon->ItemXml && icon->ItemXml->Id == kRecipe; }));
    Press("Claim All");
    EXPECT_TRUE(CanPress("_higher/_buyBtn"));
    EXPECT_FALSE(Widget(Widget<MonthlyActivityResultWnd>("_higher")->Get<PassResultColumn>(), "_noDataTip")->IsShown());
    EXPECT_EQ(Server.Player().AmountOf(kRecipe), before);
}
