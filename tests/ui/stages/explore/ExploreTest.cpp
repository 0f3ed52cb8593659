/*
 * Tests explorations from choosing heroes to claiming rewards, together with the texts and sums of
 * ExploreFacts. Tests either send heroes through the window, with ChooseHeroes and Depart, or use
 * SendOut to write a run that began some minutes ago, and then move the clock. Results are read
 * from the client's ExploreManager, the window's cells and the last request the server received.
 * The later tests cover refused, missing and late replies and animations whose window goes away.
 */
#include "core/Tables.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/ExploreManager.h"
#include "state/managers/HeroManager.h"
#include "tests/ui/Shows.h"
#include "tests/ui/stages/explore/ExploreSamples.h"
#include "ui/shared/explores/ExplorePickers.h"
#include "ui/shared/explores/ExploreResults.h"
#include "ui/shared/heroes/HeroChoiceBox.h"
#include "ui/stages/explore/ExploreWnd.h"
#include "ui/widgets/time/Countdown.h"

using namespace game;

namespace {

struct Exploring : HomeClient {
    Handle<Component> Slot(int index) { return CellOf<ExploreWnd>("_scroller", index); }
    static Ref<ExploreData> RecordOf(uint32_t id) { return Service<ExploreManager>().GetData(id); }
    // The suggestion fills the party but sends nobody: the choice lives in the window until a
    // start is confirmed.
    void ChooseHeroes(int slot) {
        Click(Slot(slot), "_btnSelectHero");
        Press("Suggest");
        Click<ExploreSelectHeroWnd>("_sureBtn");
    }
    // Returns right after the confirmation, so a test can still catch the animation or wait for a
    // reply that doesn't come.
    void Depart() {
        ExploreWnd::Create();
        ChooseHeroes(0);
        Click(Slot(0), "_btnExplore_start");
        Click<ExploreSelectAmountWnd>("_sureBtn");
    }
};

}  // namespace

TEST_F(Exploring, WritesTimesAndBonusesAndCountsSkips) {
    for (auto [minutes, text] : {std::pair {45u, "45 min"}, {90u, "1h 30 min"}, {1440u, "24h"}})
        EXPECT_EQ(ExploreFacts::GetShowCostTime(minutes), text);
    // Hours are not carried into days: 1505 minutes are 25 hours and 5 minutes.
    EXPECT_EQ(ClockText(TimeSpan::Minutes(1505)), "25:05:00");
    EXPECT_EQ(ExploreFacts::BonusText({.ConformsElement = ElementType::Fire, .Features = {1}}), "Fire or Lindenhall");
    EXPECT_EQ(ExploreFacts::BonusText({}), GetString(9537));
    // A part of a skip counts as a whole one: 95 / 30 is a little over 3, so 4 are needed, and 10
    // are held. A skip worth no minutes gives 1 instead of dividing by zero, and with none held
    // the result is 0.
    EXPECT_EQ(ExploreFacts::MostSkips(TimeSpan::Minutes(95), 30, 10), 4);
    EXPECT_EQ(ExploreFacts::MostSkips(TimeSpan::Minutes(95), 0, 10), 1);
    EXPECT_EQ(ExploreFacts::MostSkips(TimeSpan::Minutes(95), 30, 0), 0);
}

TEST_F(Exploring, AnAbsurdNumberOfPlacesDoesNoHarm) {
    Service<ExploreManager>().LoadData(std::numeric_limits<int32_t>::max(), {});
    ExploreWnd::Create();
    EXPECT_TRUE(Shown<ExploreWnd>());
}

TEST_F(Exploring, ThePickerKeepsToItsLimitAndPassesOverThoseWhoAreAway) {
    Owner caller;
    Array<Guid> chosen;
    const Guid away = Service<HeroManager>().Datas()[0]->UniqueId;
    const ExploreBonusTest fits = [](ElementType element, const Array<uint32_t>&) { return element == ElementType::Water; };
    ExploreSelectHeroWnd::Create(2, HeroSortFilterData::WndUseType::HeroSelectWnd, {},
                                 {&caller, [&](Array<Guid> heroes) { chosen = heroes; }}, fits,
                                 {&caller, [&](const Guid& hero) { return hero == away; }});
    Settle();
    auto cards = Shown<ExploreSelectHeroWnd>()->Object().AllBelow<HeroChoiceCell>();
    // Five cards are pressed against a limit of two, so the count must stop at 2.
    for (int i = 0; i < 5; ++i) Press(Handle<SceneObject>(cards[i]->Object().Below<Button>()->Object()));
    EXPECT_TRUE(TextOf<HeroChoiceBox>("_countText").StartsWith("2"));
    Press("Reset");
    EXPECT_TRUE(TextOf<HeroChoiceBox>("_countText").StartsWith("0"));
    // No hero passes this filter, so the list has to say so. It is reset afterwards, or the
    // suggestion would have nobody to choose from.
    for (const char* press : {"_sortBtn", "R", "Dark", "HeroSortFilterWnd/_sureBtn"}) Press(press);
    EXPECT_TRUE(Sees(GetString(TextId("Roster.Nobody"))));
    for (const char* press : {"_sortBtn", "HeroSortFilterWnd/_resetBtn", "HeroSortFilterWnd/_sureBtn"}) Press(press);
    Press("Suggest");
    Click<ExploreSelectHeroWnd>("_sureBtn");
    ASSERT_EQ(chosen.Count(), 2u);
    EXPECT_FALSE(chosen.Contains(away));
    for (uint32_t id : ExploreFacts::HeroIdsOf(chosen)) EXPECT_TRUE(ExploreFacts::EarnsBonus(id, fits));
}

TEST_F(Exploring, HeroesWhoAreChosenButNotSentAreAskedAbout) {
    ExploreWnd::Create();
    ChooseHeroes(0);
    // Leaving with a party that is chosen but not sent raises a question, and its yes goes on to
    // the choice of the amount.
    PressBack();
    EXPECT_EQ(TextOf<AlertYesNoWnd>("_commentText"), FormatString(9546, Tables().Explore.Find(1)->Name));
    Click<AlertYesNoWnd>("_sureBtn");
    Click<ExploreSelectAmountWnd>("_sureBtn");
    Pass(3);
    EXPECT_EQ(RecordOf(1)->HeroIds.Count(), 3u);

    Click(Slot(0), "_btnAddAmount");
    Click<ExploreSelectAmountWnd>("_sureBtn");
    EXPECT_EQ(RecordOf(1)->ReservationsAmount, 2);
    Click(Slot(0), "_btnExplore_runing");
    Press("Recall");
    // After the recall no choice is left open, so back closes the window without asking.
    PressBack();
    EXPECT_FALSE(Shown<ExploreWnd>());
}

TEST_F(Exploring, FinishedRunsArePagesAndTheRestGoesOn) {
    // A run of exploration 1 takes 60 minutes. After 150, two of the three are done and the third
    // has 30 left, which a few seconds later reads as 0:29.
    SendOut(*this, 1, 3, 150);
    ExploreWnd::Create();
    EXPECT_EQ(TextOf(Slot(0), "_btnExplore_end_Text"), "Claim\n(2/3)");
    Click(Slot(0), "_btnExplore_end");
    Pass(4);
    EXPECT_EQ(TextOf<ExploreResultWnd>("_titleText"), GetString(9551) + " (1/2)");
    // Empties the sounds played so far, so that the check below hears only what turning the page
    // plays.
    Engine.TakeSounds();
    PressBack();
    EXPECT_TRUE(Engine.TakeSounds().Contains("reward"));
    EXPECT_TRUE(Sees("Recall") && !Sees("Explore Again"));
    Press("Keep Waiting");
    EXPECT_EQ(RecordOf(1)->ReservationsAmount, 1);
    EXPECT_TRUE(TextOf(Slot(0), "_countdownTime").StartsWith("0:29:"));
}

TEST_F(Exploring, ASkipThatEndsTheRunCollectsIt) {
    SendOut(*this, 2, 1, 30);
    ExploreWnd::Create();
    // While its heroes are out, exploration 2 stands in the first cell, which belongs to
    // exploration 1 when nobody has been sent.
    Click(Slot(0), "_btnSkip");
    Click<ExploreSkipWnd>("_sureBtn");
    Pass(4);
    EXPECT_EQ(Server.Last<C2M_ExploreSkip>()->Amount, 2u);
    Press("Explore Again");
    EXPECT_TRUE(Shown<ExploreSelectAmountWnd>());
}

TEST_F(Exploring, TheSkipPickerClosesWhenTheLastRunEnds) {
    SendOut(*this, 1, 1, 59);
    ExploreWnd::Create();
    Click(Slot(0), "_btnSkip");
    ASSERT_TRUE(Shown<ExploreSkipWnd>());
    // 59 minutes and 61 seconds are just past the hour that the run takes, so it ends while the
    // picker is open.
    Engine.Advance(0, 61);
    Pass(1);
    EXPECT_FALSE(Shown<ExploreSkipWnd>());
    EXPECT_TRUE(Sees("Returned"));
}

TEST_F(Exploring, AllGoAtOnceButNotToALockedPlace) {
    ExploreWnd::Create();
    Press("Send All");
    Array<uint32_t> ids;
    for (const auto& party : Server.Last<C2M_ExploreGoAll>()->Datas) ids.Add(party->ExploreId);
    // Place 4 is still locked and is left out of the request.
    EXPECT_EQ(ids, (Array<uint32_t> {1, 2, 3, 5}));
    Engine.Advance(0, 86400);
    Pass(1);
    Press("Claim All");
    for (uint32_t id : ids) EXPECT_TRUE(RecordOf(id)->HeroIds.IsEmpty());
}

TEST_F(Exploring, SendAllTellsWhenNobodyIsLeftForTheLastPlace) {
    Server.Change([](server::Player& player) {
        // One win on the stage that place 4 asks for unlocks it, which makes five open places.
        player.FindOrAdd(player.Get<M2C_LoadStage>()->Datas, &StageData::StageId, Tables().Explore.Find(4)->OpenCondPar1)->WinTimes = 1;
    });
    Settle();
    ExploreWnd::Create();
    Press("Send All");  // twelve heroes fill four of the five places
    EXPECT_FALSE(Sees(GetString(TextId("Roster.NobodyCanGo"))));
    // A place is still free but no hero is, so only this second press brings the message.
    Press("Send All");
    EXPECT_TRUE(Sees(GetString(TextId("Roster.NobodyCanGo"))));
}

TEST_F(Exploring, APlaceThatAsksForAQuestStaysLocked) {
    const ExploreSetting place {{.OpenCond1 = ExploreOpenCond::ClearQuest, .OpenCondPar1 = 2014}};
    // True means that the place is locked.
    EXPECT_TRUE(ExploreFacts::CheckExploreLock(place));
    EXPECT_TRUE(ExploreFacts::LockText(place).StartsWith("Finish the quest: "));
}

TEST_F(Exploring, ARefusalIsTold) {
    Server.Reply<C2M_ExploreStart>({.Result = ExploreProtocolResultType::OverMaxReservationsAmount});
    Depart();
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(9586));
}

TEST_F(Exploring, AStartWithoutAnAnswerKeepsTheChoice) {
    Server.Ignore<C2M_ExploreStart>();
    Depart();
    Pass(11);
    Click<AlertWnd>("_sureBtn");
    Server.Restore<C2M_ExploreStart>();
    // The heroes are not chosen again: the party has to survive the request that got no answer.
    Click(Slot(0), "_btnExplore_start");
    Click<ExploreSelectAmountWnd>("_sureBtn");
    EXPECT_EQ(RecordOf(1)->HeroIds.Count(), 3u);
}

TEST_F(Exploring, ALateStartShowsWhoIsOutAndKeepsWhoIsChosenElsewhere) {
    ExploreWnd::Create();
    ChooseHeroes(0);
    Click(Slot(0), "_btnExplore_start");
    // The reply comes after 12, later than the alert that is up at 11. The start therefore
    // succeeds on the server after the client has given up on it, and the cell must still change
    // to running.
    HoldReplies(12);
    Click<ExploreSelectAmountWnd>("_sureBtn");
    Pass(11);
    Click<AlertWnd>("_sureBtn");
    Pass(1);
    EXPECT_TRUE(CanPress(Widget(Slot(0), "_btnExplore_runing")));

    ChooseHeroes(1);
    // Makes the window refresh itself, which must not drop the party chosen for the second cell.
    Window::Outdate();
    Pass(0.1);
    EXPECT_TRUE(CanPress(Widget(Slot(1), "_btnExplore_start")));
}

// An empty reply is a success without a record, so there is nothing to animate, and the cell must
// not offer "Set Out" for the old choice.
TEST_F(Exploring, ASuccessWithoutARecordOnlyReloads) {
    Server.Reply<C2M_ExploreStart>({});
    Depart();
    EXPECT_FALSE(Shown<ExploreShowStart>() || Sees("Set Out"));
}

TEST_F(Exploring, AShowEndsWithItsWindow) {
    Depart();
    ASSERT_TRUE(PassUntil([&] { return static_cast<bool>(Shown<ExploreShowStart>()); }, 1));
    Shown<ExploreWnd>()->WndDestory();
    Pass(0.2);
    // The animation holds the lock on the back button. If it ended without giving it up, back
    // would stay dead after the window is gone.
    EXPECT_FALSE(Shown<ExploreShowStart>() || GData::EscapeManager->Lock);
}

TEST_F(Exploring, AShowIsSeenOnlyWithItsHeroes) {
    const Array<Guid> heroes {Service<HeroManager>().Datas().First()->UniqueId};
    const auto left = Server.Ask(New<C2M_ExploreStart>({.ExploreId = 1, .ReservationsAmount = 1, .HeroIds = heroes}));
    // The animation is started from the server's reply alone, without ExploreWnd.
    GData::StartRoutine(ExploreShowStart::CreateToPlay(left));
    ExpectWordsOnlyWithHeroes(*this, GetString(TextId("Explore.Off")));
}
