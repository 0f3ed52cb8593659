/*
 * Drives the sprint window of a new player through a test client and its test server. A typical
 * test prepares the server or the quests, opens the window, presses widgets by label or field
 * name, and then checks what the screen shows together with what the server received or recorded.
 * The rule for a gift's state is tested on its own, without a client. Changes made directly on the
 * server are followed by a settling step before the window opens, so that the client works with
 * the new state.
 */
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/Account.h"
#include "rules/account/LoginGiftRows.h"
#include "rules/quests/QuestRows.h"
#include "state/managers/QuestManager.h"
#include "tests/client/PressTwice.h"
#include "tests/client/TestClient.h"
#include "tests/ui/draw/DrawSteps.h"
#include "tests/ui/passes/FinishQuests.h"
#include "tests/ui/shop/Wares.h"
#include "ui/equipment/EquipSelectWnd.h"
#include "ui/passes/sprint/DayQuestPage.h"
#include "ui/passes/sprint/LoginGiftPage.h"
#include "ui/passes/sprint/NoviceSprintWnd.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/widgets/rewards/AwardOneGet.h"

using namespace game;

namespace {

constexpr uint32_t kWeek = 1;

/// The player is on the sixth day.
struct NoviceSprint : HomeClient {
    // Empties the request list after opening, so that a count taken later covers only what the
    // test itself pressed.
    void Open(const char* tab = nullptr) {
        NoviceSprintWnd::Create();
        if (tab) Press(tab);
        Server.TakeRequests();
    }
};

}  // namespace

TEST(GiftCalendar, ADayWaitsFromItsLoginUntilItIsClaimed) {
    using enum GiftCalendar::State;
    const LoginGiftSetting third {.GetOrder = 3};
    // The gift belongs to day 3. With 2 login days it is locked even if 5 were taken; with 3 or 7
    // login days and 2 taken it waits; once 3 are taken it is claimed.
    for (auto [loginDays, taken, state] : {std::tuple {2, 0, Locked}, {2, 5, Locked}, {3, 2, CanGet}, {7, 2, CanGet}, {3, 3, Claimed}})
        EXPECT_EQ((GiftCalendar {.LoginDays = loginDays, .Taken = taken}.StateOf(third)), state) << loginDays << " " << taken;
}

TEST_F(NoviceSprint, OneClaimTakesAllGiftsThatWait) {
    Open();
    EXPECT_TRUE(Sees("Left: 54d"));
    // The second press must not send a second request, which the count of 1 below checks.
    PressTwice(*this, Widget<NoviceSprintWnd>("_allGetBtn"));
    EXPECT_EQ(Server.TakeRequests().Count(), 1u);
    EXPECT_EQ(Server.Last<C2M_LoginDaysLoginGiftGet>()->GroupId, kWeek);
    // The record ends at the sixth day, where the player stands, so the single request covered the
    // waiting days together.
    EXPECT_EQ(Server.Player().Extension().LoginDays_7_DayLoginGiftGet, 6u);
    PressBack();
    EXPECT_FALSE(CanPress(Widget<NoviceSprintWnd>("_allGetBtn")));
}

TEST_F(NoviceSprint, ARefusedClaimSaysWhyAndLeavesTheGifts) {
    Server.Reply<C2M_LoginDaysLoginGiftGet>({.Result = M2C_LoginDaysLoginGiftGet::ResultType::OverDay});
    Open();
    Press("Claim All");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(18255));
    Press("OK");
    EXPECT_TRUE(CanPress("Claim All"));
}

TEST_F(NoviceSprint, HeroesAmongTheGiftsAreShownInPlaceOfTheWindow) {
    // The reply brings an opened offer, a drawn hero and a result to show. They must come in turn:
    // the draw, then the offer, and only after that is closed the window again with the award on
    // top.
    Server.Reply<C2M_LoginDaysLoginGiftGet>(
        {.CreateItemUpdateData = New<CreateItemUpdateData>({.UpdateIAPOpenTimes = {OpenOffer(*this, kLevelOffer)}}),
         .DrawResults = {DrawnHero(kAnSR, true)},
         .ShowResult = {New<ShowGetResult>({.ShowType = ShowGetType::Hero, .ShowId = kAnSR, .ShowAmount = 1})}});
    Open();
    Press("Claim All");
    EXPECT_FALSE(Shown<NoviceSprintWnd>());
    PassDraw(*this);
    EXPECT_FALSE(Shown<NoviceSprintWnd>());
    Click<IAPBuyConfirmWnd>("_closeBtn");
    EXPECT_TRUE(Shown<NoviceSprintWnd>() && Shown<AwardOneGet>());
}

TEST_F(NoviceSprint, AfterItsTimeACalendarCanOnlyBeLookedAt) {
    // On the sixth day 54 days were left, which puts the end about 60 days after the role was
    // made; 61 days lie past it.
    Server.Change([](server::Player& player) { player.Account()->CreateRoleTime = player.Now.AddDays(-61); });
    Settle();
    Open();
    EXPECT_EQ(TextOf<NoviceSprintWnd>("_timeText"), "-");
    EXPECT_FALSE(CanPress("Claim All"));
}

TEST_F(NoviceSprint, ClaimAllTakesTheQuestsOfTheDaysSoFarAndReachesTheirAward) {
    // Quest 4071 is finished too, but it must stay out of the request, as day 7 cannot be opened
    // yet.
    FinishQuests(*this, {4011, 4012, 4021, 4031, 4071});
    Open("Daily Steps");
    EXPECT_FALSE(CanPress("Day 7"));
    Press("Claim All");
    const Array<uint32_t> ids = Server.Last<C2M_GetQuestReward>()->QuestIds;
    EXPECT_TRUE(std::ranges::is_sorted(ids));
    EXPECT_TRUE(ids.Contains(4011) && ids.Contains(4031) && !ids.Contains(4071));
    EXPECT_GE(Service<QuestManager>().QuestNoviceSprintGetIndex(), 1);
}

TEST_F(NoviceSprint, ADayThatIsDoneSaysSo) {
    FinishQuests(*this, {4011, 4012, 4013}, true);
    // This quest still needs its claim, unlike the three above, so the day counts as done only
    // after the press on the claim button.
    FinishQuests(*this, {4014});
    Open("Daily Steps");
    EXPECT_FALSE(Sees("All done!"));
    Press(GetString(TextId("QuestRow.Claim")));
    Pass(2);
    PressBack();
    EXPECT_TRUE(Sees("All done!"));
}

TEST_F(NoviceSprint, AQuestLeadsToWhereItIsDone) {
    Open("Daily Steps");
    Press("Day 2");
    Press("NoviceSprintWnd/0/_goBtn");
    EXPECT_TRUE(Shown<EquipSelectWnd>());
    EXPECT_FALSE(Shown<NoviceSprintWnd>());
}
