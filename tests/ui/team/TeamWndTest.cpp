#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "rules/battle/BattleUnit.h"
#include "server/GameServer.h"
#include "state/managers/EquipManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/team/TeamSamples.h"
#include "ui/equipment/EquipSetInfoWnd.h"
#include "ui/team/TeamWnd.h"
#include "ui/team/pickers/EditEquipWnd.h"
#include "ui/team/pickers/TeamSelectHeroWnd.h"
#include "ui/team/suggest/EditTeamSuggestWnd.h"

using namespace game;

namespace {

struct StageTeams : TestClient {
    const Members Before = StageTeam(1);

    StageTeams() { TeamWnd::Create(1, 0, {}); }
    Members Slots() {
        Members members;
        for (int position = 1; position <= MaxPosition; ++position)
            members.Add(Shown<TeamWnd>()->Object().Find(Format("Member{0}", position))->Get<TeamMember>()->Data());
        return members;
    }
};

}  // namespace

TEST_F(StageTeams, SavesWhatWasPickedDraggedAndDressed) {
    Press("Save");
    EXPECT_FALSE(Server.Last<C2M_EditTeam>()) << "nothing has changed";

    PickHero(*this, "Member1", OwnHero(2).UniqueId);  // moving is no swap
    EXPECT_EQ(Slots()[0].HeroId, OwnHero(2).UniqueId);
    EXPECT_EQ(Slots()[0].EquipId2, Before[0].EquipId2);
    EXPECT_EQ(Slots()[0].EquipId1.IsEmpty(), OwnUnit(Before[0].HeroId)->Arms != OwnUnit(Before[2].HeroId)->Arms);
    EXPECT_EQ(Slots()[2], Before[2].Emptied());

    PickEquip(*this, "Member1", "Accessories", Before[1].EquipId2);
    EXPECT_EQ(Slots()[0].EquipId2, Before[1].EquipId2);
    EXPECT_TRUE(Slots()[1].EquipId2.IsEmpty());

    Press("Reorder");
    DragTo("Member5", "Member3");
    Drag("Member4", {0, 260});  // onto nothing
    Press("Member2");
    Press("Done");
    EXPECT_EQ(Slots()[2].Worn().HeroId, Before[4].HeroId);
    EXPECT_EQ(Slots()[2].EquipId3, Before[4].EquipId3);
    EXPECT_EQ(Slots()[3], Before[3]);
    EXPECT_TRUE(Slots()[4].IsEmptyData());

    const Members edited = Slots();
    Press("Save");
    EXPECT_TRUE(Server.Last<C2M_EditTeam>()->TeamName.IsNull());
    EXPECT_EQ(StageTeam(1), edited);
    Press("_backBtn");
    EXPECT_FALSE(Shown<TeamWnd>());
}

TEST_F(StageTeams, TheBackKeyInADragLeavesEachSlotInItsPlace) {
    Press("Reorder");
    Engine.Press(Widget<TeamWnd>("Member5"));
    Engine.DragTo(Widget<TeamWnd>("Member3"));
    PressBack();
    Engine.Release();
    Press("Reorder");
    DragTo("Member1", "Member2");
    EXPECT_EQ(Slots()[0].HeroId, Before[1].HeroId);
    EXPECT_EQ(Slots()[4], Before[4]);
    Press("Done");
    Press("Member5");
    EXPECT_TRUE(Shown<TeamSelectHeroWnd>());
}

TEST_F(StageTeams, KeepsEditsThroughRefusalAndTimeOut) {
    PickHero(*this, "Member2", OwnHero(7).UniqueId);
    const Members edited = Slots();
    Server.Reply<C2M_EditTeam>({.Result = M2C_EditTeam::ResultType::EquipRepeat});
    Press("_nextBtn");
    Press("OK");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(11431));
    PressBack();

    Server.Ignore<C2M_EditTeam>();
    Press("Save");
    Pass(11);
    EXPECT_FALSE(Shown<AlertWnd>());
    EXPECT_EQ(Slots(), edited);

    Press("_previousBtn");
    Press("Don't Save");
    EXPECT_EQ(TextOf<TeamWnd>("_teamNameText"), "Team 10");
    EXPECT_TRUE(Sees("Page 2"));
    EXPECT_EQ(StageTeam(1), Before);
}

TEST_F(StageTeams, FollowsWhatWasSavedWithoutATimelyReply) {
    const auto answerLate = [this](const Text& button) {
        HoldReplies(12);
        Press(button);
        Pass(14);
    };
    PickHero(*this, "Member2", OwnHero(7).UniqueId);
    Press("_changeNameBtn");
    Type("_nameInput", "Moths");
    answerLate("OK");
    EXPECT_FALSE(Shown<EditTeamNameWnd>());
    EXPECT_EQ(TextOf<TeamWnd>("_teamNameText"), "Moths");
    answerLate("Save");
    EXPECT_EQ(StageTeam(1)[1].HeroId, OwnHero(7).UniqueId);
    Press("_backBtn");
    EXPECT_FALSE(Shown<TeamWnd>()) << "nothing is left to be saved";
}

TEST_F(StageTeams, TheBackKeyLeavesOnlyTheWindowOnTop) {
    Hold("Member1", 0.6);
    EXPECT_FALSE(Shown<TeamSelectHeroWnd>()) << "a long press is no click";
    for (const char* opener : {"_changeNameBtn", "Member1/_equipBtn", "Member1"}) {
        Press(opener);
        PressBack();
        EXPECT_TRUE(CanPress("Reorder")) << opener;
    }
    Press("Member1/_equipBtn");
    Press("_removeBtn");
    PressBack();
    Press("Discard");
    Press("Member2");
    Press("_removeBtn");
    PressBack();
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_EQ(Slots()[0], Before[0]);
    EXPECT_TRUE(Slots()[1].IsEmptyData());
    PressBack();
    EXPECT_FALSE(Shown<TeamWnd>());
}

TEST_F(StageTeams, RenamesWithoutTouchingEdits) {
    Press("Clear");
    EXPECT_EQ(TextOf<TeamWnd>("_battlePowerText"), "0");
    EXPECT_FALSE(CanPress("Clear"));
    Press("_changeNameBtn");
    Type("_nameInput", "Thirteen long");
    Press("OK");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(6014));
    EXPECT_FALSE(Server.Last<C2M_EditTeamName>());
    PressBack();
    Type("_nameInput", "Moths");
    Press("OK");
    EXPECT_FALSE(Shown<EditTeamNameWnd>());
    EXPECT_EQ(TextOf<TeamWnd>("_teamNameText"), "Moths");
    EXPECT_TRUE(Slots()[0].IsEmptyData());
}

TEST_F(StageTeams, CopiesOwnTeamsAlsoAnEmptyOne) {
    auto copy = [&](int row) {
        Press("Copy a Team");
        Press(Format("PassNormalTeamWnd/_scroller/{0}/_useBtn", row));
        Press("OK");
    };
    copy(1);
    EXPECT_EQ(TextOf<TeamWnd>("_battlePowerText"), "0");
    copy(0);
    EXPECT_EQ(Slots(), Before);
}

TEST_F(StageTeams, SuggestsByTheChoicesThatWereSaved) {
    using Data = EditTeamSuggestData;
    Press("_recommonSetBtn");
    Press("Critical");
    PressBack();
    EXPECT_EQ(Data(EditTeamUse::Normail).EquipArmsValue, Data::EquipArmsValueType::All);

    Press("_recommonSetBtn");
    Press("Water");
    Press("Health");
    Press("Save and Suggest");
    EXPECT_EQ(static_cast<int>(Data(EditTeamUse::Normail).EquipAccessoryValue), 19);
    EXPECT_EQ(Data(EditTeamUse::Tower).HeroElement, Data::HeroElementType::All);
    ASSERT_FALSE(Slots()[0].IsEmptyData());
    for (const HpTeamMemberData& member : Slots())
        EXPECT_TRUE(member.IsEmptyData() || OwnUnit(member.HeroId)->Element == ElementType::Water);
}

TEST_F(StageTeams, LocksAPieceAndTellsOfTheSet) {
    Press("Member1/_equipBtn");
    Press("_lockBtn");
    EXPECT_TRUE(Service<EquipManager>().GetData(Before[0].EquipId1)->IsLock);
    Press("_removeBtn");
    Press("Charms");
    Press("_removeBtn");
    Press("Set Bonus");
    EXPECT_TRUE(Sees(GetString(5462)));
}

TEST_F(StageTeams, ServesTheTutorial) {
    const Handle<TeamWnd> wnd = Shown<TeamWnd>();
    Array<Ref<BattleUnit>> units;
    for (uint32_t i = 7; i > 0; --i) units.Add(OwnUnit(OwnHero(i).UniqueId));
    wnd->TeamWnd_ReUpdateHero_ForGuide({});
    EXPECT_EQ(TextOf<TeamWnd>("_battlePowerText"), "0");
    wnd->TeamWnd_AutoEditTeam_ForGuide(units);
    wnd->TeamWnd_SaveTeam_ForGuide();
    Settle();
    EXPECT_EQ(StageTeam(1)[4].HeroId, OwnHero(3).UniqueId);
}

TEST_F(TestClient, AStageTeamKeepsTheIdOfAHeroWhoIsGone) {
    const Guid gone = OwnHero(0).UniqueId;
    Service<HeroManager>().RemoveHeroData({gone});
    TeamWnd::Create(1, 0, {});
    Press("Save");
    EXPECT_EQ(StageTeam(1)[0], (HpTeamMemberData {.Position = 1, .HeroId = gone}));
}
