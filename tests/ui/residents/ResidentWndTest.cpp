#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/Residents.h"
#include "rules/residents/ResidentRows.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "state/managers/CoinManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ResidentManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/Alerts.h"
#include "tests/ui/LateReply.h"
#include "ui/home/MainWnd.h"
#include "ui/residents/ResidentObj.h"
#include "ui/residents/ResidentResultWnd.h"
#include "ui/residents/ResidentSelectHeroWnd.h"
#include "ui/residents/ResidentTitle.h"
#include "ui/residents/ResidentWnd.h"
#include "ui/story/DialogScreen.h"
#include "ui/widgets/costs/AlertCostWnd.h"

using namespace game;

namespace {

struct InTheRooms : HomeClient {
    explicit InTheRooms(const Text& player = "mid") : HomeClient(player) { ResidentWnd::Create(); }

    Handle<ResidentObj> Room(uint32_t id) {
        for (const Handle<ResidentObj>& room : Shown<ResidentWnd>()->Object().AllBelow<ResidentObj>(true)) {
            if (room->Xml->Id == id) return room;
        }
        return {};
    }
    static Ref<ResidentData> StayIn(uint32_t room) { return Service<ResidentManager>().GetData(room); }
    int HeroesSeenIn(uint32_t room) { return static_cast<int>(Room(room)->Object().AllBelow<SdAniSet>().Count()); }
    void SendHeroes() {
        Press("_selectHeroBtn");
        Press("Suggest");
        Click<ResidentSelectHeroWnd>("_sureBtn");
        Click<ResidentAlertWnd>("_sureBtn");
    }
};
struct InTheFullRooms : InTheRooms {
    InTheFullRooms() : InTheRooms("late") {}

    // The button of a hero with something to tell.
    Handle<Button> FindTeller() {
        for (int i = 0; i < 50; ++i) {
            Room(3)->SetData();  // everybody draws a new mood
            for (const Handle<SdAniSet>& hero : Room(3)->Object().AllBelow<SdAniSet>()) {
                if (auto button = hero->Object().Below<Button>()) return button;
            }
        }
        return {};
    }
};

}  // namespace

TEST_F(InTheRooms, BackLeadsToTheMapThenToTheHallThenHome) {
    EXPECT_TRUE(Sees("Hall"));
    PressBack();
    EXPECT_TRUE(Shown<MainWnd>());

    ResidentWnd::Create();
    Press("_mapBtn");
    Pass(1);
    EXPECT_TRUE(Sees("Opens at Keeper level 20"));
    EXPECT_FALSE(CanPress("_selectHeroBtn"));
    PressBack();
    Pass(1);
    EXPECT_TRUE(CanPress("_selectHeroBtn"));
}

TEST_F(InTheRooms, HeroesMoveInAndEarn) {
    SendHeroes();
    EXPECT_FALSE(Shown<ResidentSelectHeroWnd>());
    ASSERT_TRUE(StayIn(1));
    EXPECT_EQ(StayIn(1)->HeroIds.Count(), 5u);
    EXPECT_EQ(HeroesSeenIn(1), 6);  // with the player's own
    EXPECT_FALSE(CanPress(Widget<ResidentButtons>("_getAwardBtn")));

    Engine.Advance(0, 3 * 3600 + 60);
    Pass(1);
    const int64_t money = Service<CoinManager>().Money();
    EXPECT_FALSE(CanPress(Widget<ResidentButtons>("_selectHeroBtn")));  // or what they have earned would be lost
    Press("_getAwardBtn");
    EXPECT_TRUE(Shown<ResidentResultWnd>());
    EXPECT_TRUE(Sees("3:00:00"));
    EXPECT_GT(Service<CoinManager>().Money(), money);
    Click<ResidentResultWnd>("_closeBtn");

    Press("_selectHeroBtn");
    Press("Reset");
    Click<ResidentSelectHeroWnd>("_sureBtn");  // nobody: the stay ends without a question
    EXPECT_FALSE(Shown<ResidentSelectHeroWnd>());
    EXPECT_EQ(Service<ResidentManager>().GetInNum(1), 0);
}

TEST_F(InTheRooms, ARoomIsBoughtOnTheMap) {
    Press("_mapBtn");
    Pass(1);
    const Text price = FormatString(27312, Tables().Resident.Find(2)->OpenNeedMoney, "Leaf Coin");
    Press(price);
    EXPECT_TRUE(Sees("Kitchen\nEvery 30 min: Leaf Coin ×200 · EXP ×100"));
    Click<AlertCostWnd>("_sureBtn");
    EXPECT_TRUE(StayIn(2));
    EXPECT_FALSE(Sees(price));
    Press("ResidentWnd/_roomBtn#2");
    Pass(1);
    SendHeroes();
    EXPECT_EQ(Service<ResidentManager>().GetInNum(2), 3);
}

TEST_F(InTheRooms, MoveAllInTellsWhenNobodyIsLeftForTheOtherRooms) {
    Server.Change([](server::Player& player) {
        for (uint32_t room : {2, 3, 4, 6}) player.FindOrAdd(player.Get<M2C_LoadResident>()->Datas, &ResidentData::ResidentId, room);
        player.FindOrAdd(player.Get<M2C_LoadStage>()->Datas, &StageData::StageId, Tables().Resident.Find(6)->OpenCondPar)->WinTimes = 1;
    });
    Settle();
    ResidentWnd::Create();
    Press("Move All In");
    EXPECT_FALSE(Sees(GetString(TextId("Roster.NobodyCanGo"))));
    Press("Move All In");
    EXPECT_TRUE(Sees(GetString(TextId("Roster.NobodyCanGo"))));
}

TEST_F(InTheRooms, ARefusalShowsItsNameAndLeavesTheChoiceOpen) {
    Server.Reply<C2M_ResidentStart>({.Result = ResidentProtocolResultType::HeroInOtherResident});
    SendHeroes();
    EXPECT_EQ(TakeAlert(*this), "HeroInOtherResident");
    EXPECT_TRUE(Shown<ResidentAlertWnd>());
    EXPECT_TRUE(Shown<ResidentSelectHeroWnd>());
}

TEST_F(InTheRooms, ThePopupsCloseWhenTheHeroesHaveMovedLate) {
    AnswerLate(*this, [this] { SendHeroes(); });
    EXPECT_FALSE(Shown<ResidentAlertWnd>() || Shown<ResidentSelectHeroWnd>());
    EXPECT_EQ(HeroesSeenIn(1), 6);

    Engine.Advance(0, 1800);
    Pass(1);
    Press("_getAwardBtn");
    Click<ResidentResultWnd>("_closeBtn");
    Press("_selectHeroBtn");
    Press("Reset");
    AnswerLate(*this, [this] { Click<ResidentSelectHeroWnd>("_sureBtn"); });
    EXPECT_FALSE(Shown<ResidentSelectHeroWnd>());
}

TEST_F(InTheFullRooms, AllIsClaimedFromTheListAndCountsOn) {
    Press("_managerListBtn");
    Click<ResidentRoomInfoWnd>("_getAllBtn");
    EXPECT_TRUE(Shown<ResidentResultAllWnd>());
    Click<ResidentResultAllWnd>("_closeBtn");
    EXPECT_FALSE(CanPress(Widget<ResidentRoomInfoWnd>("_getAllBtn")));
    Engine.Advance(0, 1800);
    Pass(1);
    EXPECT_TRUE(CanPress(Widget<ResidentRoomInfoWnd>("_getAllBtn")));  // without being opened anew
}

TEST_F(InTheFullRooms, NobodyWalksThroughFurniture) {
    Press("_mapBtn");
    for (int second = 0; second < 120; ++second) {
        Engine.Step(2, 0.5);
        for (const Handle<SdAniSet>& hero : Shown<ResidentWnd>()->Object().AllBelow<SdAniSet>()) {
            const Vector3 feet = hero->Object().Position();
            const auto room = hero->Object().Parent();
            const bool works = std::ranges::any_of(room->AllBelow<WorkPosAniSet>(),
                                                   [&](const Handle<WorkPosAniSet>& work) { return work->Object().Position() == feet; });
            if (works) continue;
            for (const auto& child : room->RawChildren()) {
                if (!child->Get<Image>() || child->Position().Z == 0) continue;
                const Vector3 thing = child->Position();  // its foot; it is some 25 deep
                const bool isIn = std::abs(feet.X - thing.X) < child->Width() / 2 && feet.Y > thing.Y && feet.Y < thing.Y + 25;
                ASSERT_FALSE(isIn) << room->Parent()->Name() << " at " << feet.X << " " << feet.Y;
            }
        }
    }
}

TEST_F(InTheFullRooms, AHeroWithSomethingToTellTellsItOnce) {
    const auto teller = FindTeller();
    ASSERT_TRUE(teller);
    teller->Click.Raise();
    teller->Click.Raise();
    Pass(2);
    EXPECT_TRUE(Shown<DialogScreen>());
    EXPECT_EQ(World::FindAll<DialogScreen>().Count(), 1u);
}

TEST_F(InTheFullRooms, AStoryDoesNotBeginBeneathAPopup) {
    const auto teller = FindTeller();
    ASSERT_TRUE(teller);
    teller->Click.Raise();
    Press("All Rooms");
    Pass(3);
    EXPECT_FALSE(Shown<DialogScreen>());
    PressBack();
    Pass(2);
    EXPECT_TRUE(Shown<DialogScreen>());
}
