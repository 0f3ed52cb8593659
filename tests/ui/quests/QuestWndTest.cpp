#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/platform/PlatformNative.h"
#include "network/Network.h"
#include "protocol/Guilds.h"
#include "protocol/Purchases.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/events/VoteRows.h"
#include "rules/guilds/GuildRows.h"
#include "server/GameServer.h"
#include "state/managers/CoinManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/draw/DrawSteps.h"
#include "ui/quests/ArriveQuestWnd.h"
#include "ui/quests/DailyCount.h"
#include "ui/quests/QuestWnd.h"
#include "ui/quests/VoteQuestWnd.h"
#include "ui/shared/quests/QuestLists.h"
#include "ui/shared/titles/AchievementSortFilterData.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

using namespace game;

namespace {

using Result = M2C_GetQuestReward::ResultType;
using Ids = Array<uint32_t>;

void Finish(server::Player& player, const Ids& quests) {
    for (uint32_t id : quests) {
        const QuestSetting& quest = *player.Tables.Quest.Find(id);
        *player.Quest(quest) = {.AccountId = player.Id(), .QuestId = id, .FinCount = quest.FinishNum, .UpdateTime = player.Now};
    }
}

TEST_F(HomeClient, ClaimAllTakesThreeTabsAndMovesTheDailyCount) {
    Server.Change([](server::Player& player) { Finish(player, {1002, 1003, 1004}); });
    Settle();
    QuestWnd::Create();
    Press("Claim All");
    const Ids ids = Server.Last<C2M_GetQuestReward>()->QuestIds;
    EXPECT_LT(ids.IndexOf(2101), ids.IndexOf(1001));
    EXPECT_LT(ids.IndexOf(1001), ids.IndexOf(6301));
    EXPECT_TRUE(ids.Contains(2101) && !ids.Contains(3004));
    PressBack();
    EXPECT_EQ(Widget<QuestWnd>("_heroPicObj")->Get<HeroPicObj>()->FacePic(), "041");
    EXPECT_NEAR(Widget<QuestWnd>("_dailyCountShow")->Find("_bar")->Get<Image>()->fill, 4.0 / 9, 0.01);
    EXPECT_TRUE(Widget<QuestWnd>("_getAllLock")->IsVisible());
    Press("_dailyCountShow/_btn");
    EXPECT_EQ(TextOf<QuestDailyCountShowAwardWnd>("_noteText"), FormatString(18109, 4, Text("5:00")));
}

TEST(Quests, DailyCountAwardIsPaidOnceADay) {
    server::GameServer server({.Player = server::Sample::Mid});
    auto gemsFor = [&](const Ids& quests) {
        server.Change([&](server::Player& player) { Finish(player, quests); });
        const auto reply = server.Ask(New<C2M_GetQuestReward>({.QuestIds = quests}));
        const Ref<ShowGetResult> gems = server::Find(reply->ShowResult, &ShowGetResult::ShowId, 102);
        return gems ? gems->ShowAmount : 0;
    };
    EXPECT_EQ(gemsFor({1001, 1002}), 0u);
    EXPECT_EQ(gemsFor({1003, 1004}), 10u);
    EXPECT_EQ(gemsFor({1005}), 0u);
    EXPECT_EQ(server.Ask(New<C2M_GetQuestReward>({.QuestIds = {1005}}))->Result, Result::DataError);
    server.Advance(TimeSpan::Days(1));
    EXPECT_EQ(gemsFor({1001, 1002, 1003, 1004, 1005, 1006, 1007, 1008, 1009}), 40u);
}

TEST_F(LatePlayer, ServerPaysJustWhatTheClientCallsComplete) {
    QuestCal::Memo memo;
    const auto listed = Service<QuestCal>().GetShowXml(QuestWnd::Tab::Achievement, GData::ServerTime(), memo);
    for (const QuestCal::Listed& quest : listed) {
        if (!quest.CanGet) EXPECT_EQ(Server.Ask(New<C2M_GetQuestReward>({.QuestIds = {quest.Xml->Id}}))->Result, Result::NotComplete);
    }
    const Ids ids = ClaimableIds(listed);
    ASSERT_TRUE(ids.Contains(3004) && ids.Contains(3008) && ids.Contains(3009));
    EXPECT_EQ(Server.Ask(New<C2M_GetQuestReward>({.QuestIds = ids}))->Result, Result::Success);
    Server.Change(
        [](server::Player& player) { EXPECT_TRUE(server::Find(player.Get<M2C_LoadGuild>()->Stickers, &GuildSticker::StickersId, 5)); });
}

TEST_F(HomeClient, GrowthFundHasItsTabUntilAllIsClaimed) {
    QuestWnd::Create(QuestWnd::Tab::GrowthFund);
    EXPECT_TRUE(Sees("Spend 60 Stamina"));
    EXPECT_FALSE(Sees("Growth Fund"));
    EXPECT_EQ(Server.Ask(New<C2M_GetQuestReward>({.QuestIds = {4201}}))->Result, Result::NotComplete);

    Server.Change([](server::Player& player) {
        player.FindOrAdd(player.Get<M2C_LoadIAPShop>()->Datas, &IAPShopData::IAPId, player.Parameter(ParameterDefine::IAPShop_GrowthFund));
        Finish(player, {4202, 4203, 4204, 4205});
    });
    Settle();
    QuestWnd::Create(QuestWnd::Tab::GrowthFund);
    Press("Claim All");
    Pass(2);
    PressBack();
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(18126));
    Press("OK");
    EXPECT_TRUE(Sees("Spend 60 Stamina"));
    EXPECT_FALSE(Sees("Growth Fund"));
}

TEST_F(HomeClient, QuestsOfANewDayAreFetchedFirst) {
    Engine.Advance(0, 86400);
    QuestWnd::Create();
    Pass(5);
    Press("Claim All");
    EXPECT_EQ(DailyCountNow(), 1);
}

TEST_F(HomeClient, ALoginQuestThatCompletesInTheOpenWindowCanBeClaimed) {
    static constexpr uint32_t kTwentyDays = 1201;
    Server.Change([](server::Player& player) {
        Finish(player, {kTwentyDays});
        --player.Quest(*player.Tables.Quest.Find(kTwentyDays))->FinCount;
    });
    Settle();
    QuestWnd::Create();
    Pass(1);
    Engine.Advance(0, 86400);
    Pass(1);
    Press("Claim All");
    EXPECT_TRUE(Server.Player().Quest(*Tables().Quest.Find(kTwentyDays))->IsGetAward);
}

TEST_F(HomeClient, TheLoginOfADayThatBeginsInTheOpenWindowCounts) {
    QuestWnd::Create();
    Pass(1);
    Engine.Advance(0, 86400);
    Pass(5);
    Press("Claim All");
    EXPECT_EQ(DailyCountNow(), 1);
}

TEST_F(HomeClient, AnOpenWindowAsksOnceForTheConnectionOfANewDay) {
    const auto claimedToday = [this] { return Widget<QuestWnd>("_dailyCountShow")->Find("_bar")->Get<Image>()->fill; };
    QuestWnd::Create();
    Press("Claim All");
    PressBack();
    EXPECT_GT(claimedToday(), 0);
    PlatformNative::ConnectInstead = [] { return nullptr; };
    Engine.Advance(0, 86400);
    Pass(1);
    Click<AlertYesNoWnd>("_cancelBtn");
    Pass(2);
    EXPECT_TRUE(Shown<QuestWnd>() && !Shown<AlertYesNoWnd>());
    EXPECT_EQ(claimedToday(), 0);
}

TEST_F(HomeClient, WithoutAConnectionTheNewDaysQuestsCanBeCancelled) {
    PlatformNative::ConnectInstead = [] { return nullptr; };
    Engine.Advance(0, 86400);
    QuestWnd::Create();
    Pass(1);
    Click<AlertYesNoWnd>("_cancelBtn");
    Pass(1);
    EXPECT_FALSE(GData::PermanentControl->IsWndOpening);
    EXPECT_FALSE(Shown<QuestWnd>());
}

TEST_F(HomeClient, ClaimWhoseReplyIsLostIsPaidOnce) {
    const uint32_t before = Service<CoinManager>().Money();
    Server.On<C2M_GetQuestReward>([&](auto&, const auto& request) { return Server.Ask(request), nullptr; });
    QuestWnd::Create();
    Press("Claim All");
    Pass(30);
    const uint32_t paid = Server.Player().Coins().Money;
    EXPECT_GT(paid, before);
    PressBack();
    EXPECT_FALSE(CanPress("Claim All"));
    EXPECT_EQ(Service<CoinManager>().Money(), paid);
}

TEST_F(HomeClient, ClaimCanBeRepeatedAfterATimeOut) {
    QuestWnd::Create();
    Server.Ignore<C2M_GetQuestReward>();
    Press("Claim All");
    Pass(30);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(1006));
    PressBack();
    Server.Reply<C2M_GetQuestReward>({.Result = Result::NoMonthlyActivityXmlData});
    Press("Claim All");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), "NoMonthlyActivityXmlData");
}

TEST_F(HomeClient, EventQuestsCloseWhileDrawnHeroesAreShown) {
    Owner caller;
    int refreshes = 0;
    VoteQuestWnd::Create(Tables().VoteSetSettings.Find(1), {&caller, [&] { ++refreshes; }});
    Server.Reply<C2M_GetQuestReward>(
        {.DrawResults = {DrawnHero(kAnR)},
         .ShowResult = {New<ShowGetResult>({.ShowId = 101, .ShowAmount = 1}), New<ShowGetResult>({.ShowId = 102, .ShowAmount = 1})}});
    Press("Claim All");
    EXPECT_EQ(Server.Last<C2M_GetQuestReward>()->QuestIds, Ids {6301});
    EXPECT_EQ(refreshes, 1);
    EXPECT_FALSE(Shown<VoteQuestWnd>());
    PassDraw(*this);
    EXPECT_TRUE(Shown<MutiShowInfoWnd>());
    PressBack();
    EXPECT_TRUE(Shown<VoteQuestWnd>());
    PressBack();
    EXPECT_FALSE(Shown<VoteQuestWnd>());
}

TEST_F(HomeClient, EventListsItsOwnQuests) {
    ArriveQuestWnd::Create(Tables().Arrive.Find(1), {});
    EXPECT_TRUE(Sees("Summer Festival: raffle draws ×10"));
    EXPECT_FALSE(Sees("Log in for today's ballots"));
    EXPECT_EQ(TextOf<ArriveQuestWnd>("_timeText"), "Always open");
}

TEST_F(TestClient, StickersAreFilteredByClassAndPossession) {
    using Filter = AchievementSortFilterData;
    auto ids = [](const Filter& filter) {
        Ids shown;
        for (auto sticker : filter.GetGuildStickersShowData(GData::ServerTime(), [](Row<GuildStickersSetting> row) { return row->Id > 5; }))
            shown.Add(sticker->Id);
        return shown;
    };
    EXPECT_EQ(ids({.ClassifyType = Filter::StickersClassifyType::角色, .IsPositive = false}), (Ids {6, 5}));
    EXPECT_EQ(ids({.HaveType = Filter::AchievementHaveType::持有, .ClassifyType = Filter::StickersClassifyType(3)}), (Ids {1, 2, 3, 4, 5}));
    EXPECT_EQ(ids({.HaveType = Filter::AchievementHaveType::未持有, .ClassifyType = Filter::StickersClassifyType::角色}), Ids {6});
}

}  // namespace
