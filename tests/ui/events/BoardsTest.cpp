#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "engine/time/Clock.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/Stock.h"
#include "tests/ui/events/EventSamples.h"
#include "ui/events/bingo/CostBingoWnd.h"
#include "ui/events/bingo/QuestBingoPages.h"
#include "ui/events/bingo/QuestBingoWnd.h"
#include "ui/events/monopoly/MonopolyPopups.h"
#include "ui/events/monopoly/MonopolyWnd.h"
#include "ui/story/DialogScreen.h"
#include "ui/widgets/rewards/AwardOneGet.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

using namespace game;

namespace {

constexpr uint32_t kBoardGame = 5, kQuestBingo = 6, kCostBingo = 7, kBalls = 606, kDice = 651;

class EventBoards : public TestClient {
protected:
    EventBoards() : TestClient({.Player = "late", .HasMainBar = true}) {}

    static Row<ActivityRewardGroupSetting> EventRow(uint32_t id) { return Tables().ActivityRewardGroups.Find(id); }

    void CloseRewards() {
        ASSERT_TRUE(PassUntil([&] { return Shown<AwardOneGet>() || Shown<MutiShowInfoWnd>(); }, 12));
        Pass(3);
        PressBack();
    }

    void ChangeRecord(uint32_t event, const std::function<void(ActivityRewardData&)>& change) {
        Server.Change([&](server::Player& player) {
            change(*player.FindOrAdd(player.Get<M2C_LoadActivityReward>()->Datas, &ActivityRewardData::ActivityId, event));
        });
        Settle();
    }

    void OpenBoardGame() {
        Server.Change([](server::Player& player) {
            player.Get<M2C_LoadActivityDialogRecord>()->Datas.Add(
                New<ActivityDialogRecordData>({.DialogType = MonopolyWnd::Door.Story, .SettingId = kBoardGame, .StartTag = true}));
        });
        Settle();
        MonopolyWnd::Create(EventRow(kBoardGame));
        Settle();
    }

    Ref<ActivityRewardData> Record(uint32_t event) {
        Ref<ActivityRewardData> found;
        ChangeRecord(event, [&](ActivityRewardData& record) { found = New(record); });
        return found;
    }
};

}  // namespace

TEST_F(EventBoards, ABallOpensItsCellAndPaysWhatTheReplySays) {
    CostBingoWnd::Create(EventRow(kCostBingo));
    const int64_t balls = Held(kBalls);
    Click<CostBingoWnd>("_goBtn");
    Server.TakeRequests();
    Click<CostBingoWnd>("_goBtn");  // the crystal is still turning
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
    CloseRewards();
    EXPECT_EQ(Held(kBalls), balls - 2);
}

TEST_F(EventBoards, ACardThatIsNeverDealtIsAskedForOnce) {
    ChangeRecord(kCostBingo, [](ActivityRewardData& record) { record.BingoNodeNos.Clear(); });
    Server.Reply<C2M_ActivityRewardCostBingoInit>({});
    Server.TakeRequests();
    CostBingoWnd::Create(EventRow(kCostBingo));
    EXPECT_TRUE(Sees(GetString(24019)));
    Pass(3);
    EXPECT_EQ(std::ranges::count(Server.TakeRequests(), Text(TypeOf<C2M_ActivityRewardCostBingoInit>().Name)), 1);
}

TEST_F(EventBoards, TheLastBallsFillTheCardAndAllIsClaimedAtOnce) {
    CostBingoWnd::Create(EventRow(kCostBingo));
    for (int draws = 0; CanPress(Widget<CostBingoWnd>("_goBtn")) && draws < 30; ++draws) {
        if (Sees("Every ball is out!")) break;
        Click<CostBingoWnd>("_goBtn");
        ASSERT_NO_FATAL_FAILURE(CloseRewards());
    }
    EXPECT_EQ(TextOf<BingoPage>("_linkNum"), "12");
    Click<CostBingoWnd>("_getBtn");
    CloseRewards();
    ASSERT_TRUE(PassUntil([&] { return bool(Shown<DialogScreen>()); }, 10));
    EXPECT_EQ(Record(kCostBingo)->LinkNos.Count(), 12u);
    EXPECT_EQ(Record(kCostBingo)->LinkNums, Array<uint32_t> {12});
}

TEST_F(EventBoards, AClaimedQuestOpensItsCell) {
    QuestBingoWnd::Create(EventRow(kQuestBingo));
    const Text lines = TextOf<BingoPage>("_linkNum");
    Press("Quests");
    Click(CellOf<QuestPage>("_scroller", 0), "_getAwardBtn");
    CloseRewards();
    Click<QuestBingoWnd>("_getBtn");
    CloseRewards();
    Press("Board");
    EXPECT_NE(TextOf<BingoPage>("_linkNum"), lines);
    Click<QuestBingoWnd>("_getBtn");
    CloseRewards();
    EXPECT_FALSE(CanPress(Widget<QuestBingoWnd>("_getBtn")));
}

TEST_F(EventBoards, ARollWalksToWhereTheServerSays) {
    OpenBoardGame();
    Server.Reply<C2M_ActivityRewardMonopolyGo>(
        {.UpdateActivityReward = New<ActivityRewardData>({.ActivityId = kBoardGame, .MonopolyCycle = 1, .MonopolyNode = 2}),
         .NodeMoves = {New<MonopolyNodeMove>({.Paths = {4, -2}}), nullptr, New<MonopolyNodeMove>({.Paths = {23}})},
         .ShowResult = {New<ShowGetResult>({.ShowId = 101, .ShowAmount = 5})}});
    Click<MonopolyWnd>("_goBtn");
    EXPECT_TRUE(PassUntil([&] { return TextOf<MonopolyWnd>("_goNum") == "4"; }, 3));
    EXPECT_TRUE(PassUntil([&] { return Sees("Lap"); }, 30));
    CloseRewards();
    Server.TakeRequests();
    Click<MonopolyWnd>("_goBtn");
    EXPECT_EQ(Server.Last<C2M_ActivityRewardMonopolyGo>()->Cycle, 1u);
    EXPECT_EQ(Server.Last<C2M_ActivityRewardMonopolyGo>()->Node, 2u);
}

TEST_F(EventBoards, LeavingDuringManyRollsSlowsTheGameDownAndStillPays) {
    OpenBoardGame();
    const int64_t dice = Held(kDice);
    Click<MonopolyWnd>("_skipBtn");
    Click<MonopolyWnd>("_goBtn");
    Press("MonopolySkipWnd/_addBtn");
    Press("MonopolySkipWnd/_sureBtn");
    EXPECT_TRUE(PassUntil([&] { return Clock::Scale() == 3; }, 3));
    EXPECT_LT(Held(kDice), dice);
    PressBack();
    CloseRewards();
    EXPECT_EQ(Clock::Scale(), 1);
    EXPECT_FALSE(Shown<MonopolyWnd>());
}

TEST_F(EventBoards, AFreeRollCanBeChosenOnce) {
    MonopolySkipWnd::Create(Tables().Item.Find(kDice), 0, true, {});
    EXPECT_TRUE(CanPress("_sureBtn"));
    EXPECT_FALSE(CanPress("_addBtn"));
}

TEST_F(EventBoards, ATouchedFigureTellsItsStoryAndGoes) {
    OpenBoardGame();
    auto figures = [&] { return Shown<MonopolyWnd>()->Object().AllBelow<MonopolyTouchObj>(); };
    const size_t before = figures().Count();
    ASSERT_GE(before, 2u);
    figures()[1]->OnTouch(*figures()[1]);
    ASSERT_TRUE(PassUntil([&] { return bool(Shown<DialogScreen>()); }, 10));
    Pass(1);
    Press("Skip");
    ASSERT_TRUE(PassUntil([&] { return figures().Count() == before - 1; }, 10));
}

TEST_F(EventBoards, TheMainHeroDecidesWhatASquareHolds) {
    game::Fill(Game::GetRequiredService<GameSettingContext>().ActivityRewardMonopolyNode, {{.Id = 1,
                                                                                            .NodeNo = 1,
                                                                                            .NodeType = MonopolyNodeType::事件,
                                                                                            .EventType = MonopolyEventType::移動,
                                                                                            .EventParam1 = -3,
                                                                                            .SpEventHero = "10002",
                                                                                            .SpEventParam1 = 5}});
    OpenBoardGame();
    Press("_backwardArea/_tipBtns");
    EXPECT_TRUE(Sees("Back 3"));
    Server.Change([](server::Player& player) { player.Account()->MainHeroBookId = 10002; });
    Settle();
    MonopolyWnd::Create(EventRow(kBoardGame));
    Press("_forwardArea/_tipBtns");
    EXPECT_TRUE(Sees("Forward 5"));
}
