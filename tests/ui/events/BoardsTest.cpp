#include "core/Widgets.h"
#include "engine/time/Clock.h"
#include "rules/arrive/ArriveRows.h"
#include "tests/client/TestClient.h"
#include "tests/driver/Glimpses.h"
#include "tests/ui/Stock.h"
#include "tests/ui/Stories.h"
#include "tests/ui/events/EventSamples.h"
#include "ui/events/bingo/CostBingoWnd.h"
#include "ui/events/bingo/QuestBingoPages.h"
#include "ui/events/bingo/QuestBingoWnd.h"
#include "ui/events/monopoly/MonopolyPopups.h"
#include "ui/events/monopoly/MonopolyWnd.h"
#include "ui/story/DialogScreen.h"
#include "ui/widgets/rewards/AwardOneGet.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"
#include "ui/widgets/time/PeriodText.h"

using namespace game;

namespace {

constexpr uint32_t kQuestBingo = 6, kCostBingo = 7, kBalls = 606, kDice = 651;

class EventBoardGames : public HomeClient {
protected:
    EventBoardGames() : HomeClient("late") {}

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

    static Handle<SceneObject> ButtonOf(const Handle<MonopolyPiece>& piece) { return piece->Object().Below<Button>()->Object(); }
    Handle<MonopolyNodeObj> Square(uint32_t nodeNo) {
        for (const auto& node : Shown<MonopolyWnd>()->Object().AllBelow<MonopolyNodeObj>()) {
            if (node->Xml->NodeNo == nodeNo) return node;
        }
        return {};
    }
    Handle<MonopolyTouchObj> Figure(uint32_t serialNo) {
        for (const auto& figure : Shown<MonopolyWnd>()->Object().AllBelow<MonopolyTouchObj>()) {
            if (figure->Xml->SerialNo == serialNo) return figure;
        }
        return {};
    }

    Ref<ActivityRewardData> Record(uint32_t event) {
        Ref<ActivityRewardData> found;
        ChangeRecord(event, [&](ActivityRewardData& record) { found = New(record); });
        return found;
    }
};

}  // namespace

TEST_F(EventBoardGames, ABallOpensItsCellAndPaysWhatTheReplySays) {
    CostBingoWnd::Create(EventRow(kCostBingo));
    const int64_t balls = Held(kBalls);
    Click<CostBingoWnd>("_goBtn");
    Server.TakeRequests();
    Click<CostBingoWnd>("_goBtn");  // the crystal is still turning
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
    CloseRewards();
    EXPECT_EQ(Held(kBalls), balls - 2);
}

TEST_F(EventBoardGames, EachBallAndEachRollIsHeard) {
    Engine.TakeSounds();
    CostBingoWnd::Create(EventRow(kCostBingo));
    for (int draw = 0; draw < 2; ++draw) {
        Click<CostBingoWnd>("_goBtn");
        CloseRewards();
    }
    const Array<Text> ofBalls = Engine.TakeSounds();
    EXPECT_EQ(std::ranges::count(ofBalls, Text("ball")), 2);
    EXPECT_FALSE(ofBalls.Contains("levelup"));  // that is for a line

    OpenBoardGame(*this);
    Server.Reply<C2M_ActivityRewardMonopolyGo>(
        {.NodeMoves = {New<MonopolyNodeMove>({.Paths = {2}}), New<MonopolyNodeMove>({.Paths = {-1, 1}})}});
    Click<MonopolyWnd>("_goBtn");
    EXPECT_TRUE(PassUntil([&] { return CanPress(Widget<MonopolyWnd>("_skipBtn")); }, 60));
    const Array<Text> ofRolls = Engine.TakeSounds();
    EXPECT_EQ(std::ranges::count(ofRolls, Text("die")), 2);
    EXPECT_EQ(std::ranges::count(ofRolls, Text("coin")), 3);  // of a square, the one before, and the first again
}

TEST_F(EventBoardGames, ACardThatIsNeverDealtIsAskedForOnce) {
    ChangeRecord(kCostBingo, [](ActivityRewardData& record) { record.BingoNodeNos.Clear(); });
    Server.Reply<C2M_ActivityRewardCostBingoInit>({});
    Server.TakeRequests();
    CostBingoWnd::Create(EventRow(kCostBingo));
    EXPECT_TRUE(Sees(GetString(24019)));
    Pass(3);
    EXPECT_EQ(std::ranges::count(Server.TakeRequests(), Text(TypeOf<C2M_ActivityRewardCostBingoInit>().Name)), 1);
}

TEST_F(EventBoardGames, TheLastBallsFillTheCardAndAllIsClaimedAtOnce) {
    const Array<Text> lights {"_openAni", "_lightAni"};
    Glimpses seen;
    CostBingoWnd::Create(EventRow(kCostBingo));
    for (int draws = 0; CanPress(Widget<CostBingoWnd>("_goBtn")) && draws < 30; ++draws) {
        if (Sees("Every ball is out!")) break;
        Click<CostBingoWnd>("_goBtn");
        for (int look = 0; look < 15 && !seen.Lacks(lights).IsEmpty(); ++look) {
            Pass(0.2);
            seen.Look();
        }
        ASSERT_NO_FATAL_FAILURE(CloseRewards());
    }
    EXPECT_EQ(seen.Lacks(lights), Array<Text>());
    EXPECT_EQ(TextOf<BingoPage>("_linkNum"), "12");
    Click<CostBingoWnd>("_getBtn");
    CloseRewards();
    ASSERT_TRUE(PassUntil([&] { return bool(Shown<DialogScreen>()); }, 10));
    EXPECT_EQ(Record(kCostBingo)->LinkNos.Count(), 12u);
    EXPECT_EQ(Record(kCostBingo)->LinkNums, Array<uint32_t> {12});
}

TEST_F(EventBoardGames, AClaimedQuestOpensItsCell) {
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

TEST_F(EventBoardGames, TheQuestsStayWhereTheyAreUntilOneIsClaimed) {
    QuestBingoWnd::Create(EventRow(kQuestBingo));
    Press("Quests");
    const Handle<ScrollList> list = Widget<QuestPage>("_scroller")->Get<ScrollList>();
    list->JumpTo(5);
    const float place = list->Position();
    ASSERT_GT(place, 0);
    Window::Outdate();
    Pass(0.5);
    EXPECT_EQ(list->Position(), place);
    Click<QuestBingoWnd>("_getBtn");
    CloseRewards();
    EXPECT_EQ(list->Position(), 0);
}

TEST_F(EventBoardGames, ARollWalksToWhereTheServerSays) {
    OpenBoardGame(*this);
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

TEST_F(EventBoardGames, LeavingDuringManyRollsRestoresTheSpeedAndStillPays) {
    OpenBoardGame(*this);
    const auto steps = New<MonopolyNodeMove>({.Paths = {6}});
    Server.Reply<C2M_ActivityRewardMonopolyGo>(
        {.NodeMoves = {steps, steps}, .ShowResult = {New<ShowGetResult>({.ShowId = 101, .ShowAmount = 5})}});
    Click<MonopolyWnd>("_skipBtn");
    Click<MonopolyWnd>("_goBtn");
    Press("MonopolySkipWnd/_addBtn");
    Press("MonopolySkipWnd/_sureBtn");
    EXPECT_TRUE(PassUntil([&] { return Clock::Scale() == 3; }, 3));
    EXPECT_EQ(Server.Last<C2M_ActivityRewardMonopolyGo>()->SkipTimes, 2u);
    PressBack();
    CloseRewards();
    EXPECT_EQ(Clock::Scale(), 1);
    EXPECT_FALSE(Shown<MonopolyWnd>());
}

TEST_F(EventBoardGames, AWalkThatIsCutShortLeavesNoSmallSquares) {
    ChangeRecord(kBoardGame, [](ActivityRewardData& record) { record.MonopolyNode = 1; });
    OpenBoardGame(*this);
    const auto sign = Square(4)->Object().Find("_unknownArea");
    Server.Reply<C2M_ActivityRewardMonopolyGo>(
        {.UpdateActivityReward = New<ActivityRewardData>({.ActivityId = kBoardGame, .MonopolyNode = 1}),
         .NodeMoves = {New<MonopolyNodeMove>({.Paths = {3}}), New<MonopolyNodeMove>({.Paths = {-1}})}});
    Click<MonopolyWnd>("_skipBtn");
    Click<MonopolyWnd>("_goBtn");
    Press("MonopolySkipWnd/_sureBtn");
    ASSERT_TRUE(PassUntil([&] { return sign->Scale().X == 0.5f; }, 10));
    Click<MonopolyWnd>("_endBtn");
    Pass(1);
    EXPECT_EQ(sign->Scale().X, 1);
}

TEST_F(EventBoardGames, AMoveOfAbsurdLengthEndsToo) {
    OpenBoardGame(*this);
    for (const int32_t steps : {INT32_MAX, INT32_MIN}) {
        Server.Reply<C2M_ActivityRewardMonopolyGo>({.NodeMoves = {New<MonopolyNodeMove>({.Paths = {steps}})}});
        Click<MonopolyWnd>("_goBtn");
        EXPECT_TRUE(PassUntil([&] { return CanPress(Widget<MonopolyWnd>("_skipBtn")); }, 60));
    }
}

TEST_F(EventBoardGames, AllDiceCanBeRolledAtOnce) {
    OpenBoardGame(*this);
    ASSERT_GT(Held(kDice), 100);
    Click<MonopolyWnd>("_skipBtn");
    Click<MonopolyWnd>("_goBtn");
    Press("MonopolySkipWnd/_maxBtn");
    Press("MonopolySkipWnd/_sureBtn");
    EXPECT_TRUE(PassUntil([&] { return Clock::Scale() == 3; }, 3));
}

TEST_F(EventBoardGames, APeriodTellsWhatIsKnownOfIt) {
    EXPECT_EQ(EventPeriodText(DateTime(2024, 1, 1), {}), "From 2024/01/01 08:00 (UTC+8)");
    EXPECT_EQ(EventPeriodText({}, {}), "Always open");
    EXPECT_EQ(EventPeriodText(*Tables().Arrive.Find(6)), "Open: Friday Saturday Sunday ");
}

TEST_F(EventBoardGames, AFreeRollCanBeChosenOnce) {
    MonopolySkipWnd::Create(Tables().Item.Find(kDice), 0, true, {});
    EXPECT_TRUE(CanPress("_sureBtn"));
    Press("_maxBtn");
    EXPECT_TRUE(Sees("1"));
}

TEST_F(EventBoardGames, ATouchedFigureTellsItsStoryAndGoes) {
    OpenBoardGame(*this);
    Press(ButtonOf(Figure(2)));
    SkipStory(*this);
    EXPECT_TRUE(PassUntil([&] { return !Figure(2); }, 10));
    EXPECT_TRUE(Figure(1));
}

TEST_F(EventBoardGames, TheMainHeroDecidesWhatASquareHolds) {
    for (const auto& [hero, tip] : {std::pair(10001u, "Back 2"), {10011u, "Forward 2"}}) {
        Server.Change([&](server::Player& player) { player.Account()->MainHeroBookId = hero; });
        Settle();
        OpenBoardGame(*this);
        Press(ButtonOf(Square(12)));
        EXPECT_TRUE(Sees(tip));
    }
}
