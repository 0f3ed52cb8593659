/*
 * Tests the event hub and the story list and album behind it, with the "late" player on the sample
 * server. Tests open the hub with Open, go on through PressEntry and compare what is seen with the
 * tables. The rules for locks and hints are also asked directly of ArriveEntries and
 * ArriveStoryWnd::CheckStory, without a window. A test that replaces a table with Fill does so
 * before it opens the hub, which then shows the changed rows.
 */
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "protocol/Arrives.h"
#include "protocol/DamageBattles.h"
#include "protocol/Raids.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/stages/StageRows.h"
#include "server/GameServer.h"
#include "state/managers/ArriveStoryManager.h"
#include "tests/client/LedTo.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/LateReply.h"
#include "tests/ui/Stories.h"
#include "ui/arrive/ArriveBookWnd.h"
#include "ui/arrive/ArriveEntries.h"
#include "ui/arrive/ArriveStoryWnd.h"
#include "ui/arrive/ArriveWnd.h"
#include "ui/home/MainWnd.h"
#include "ui/story/DialogScreen.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

using namespace game;

namespace {

constexpr uint32_t kFestivalHub = 1, kDummyChallenge = 2, kGiantsHub = 3, kPicnic = 7;

class EventHub : public HomeClient {
protected:
    EventHub() : HomeClient("late") {}

    void Open(uint32_t event) {
        ArriveWnd::Create(Tables().Arrive.Find(event));
        Settle();
    }
    void PressEntry(const Text& name) { Press("ArriveWnd/" + name); }
    // Works out the entry anew from the table and the server's time, so it gives the state of the
    // moment whether or not the hub is open.
    static ArriveEntryState Entry(uint32_t event, ArriveEntryKind kind) {
        return ArriveEntries {*Tables().Arrive.Find(event), GData::ServerTime()}.Of(kind);
    }
};

}  // namespace

TEST_F(EventHub, AnEpisodeNamesTheLastThingThatIsMissing) {
    constexpr uint32_t kSet = 900, kStage = 97101, kBoss = 2;
    // Episode 1 counts as read. In the cases below, 2 is therefore listed as the next one, and 3
    // is not listed yet.
    Service<ArriveStoryManager>().UpdateData({New<ArriveStroyData>({.SettingId = kSet, .SerialNo = 1})});
    const struct {
        ArriveType Type;
        ArriveStorySetting Story;
        // LockText holds the bare name here and is put into string 21085 for the comparison. If a
        // stage and a boss are both missing, the boss is named; if a stage and a quest are, the
        // quest. An id without a row appears in brackets, as in [Quest9].
        ArriveStoryState State;
    } cases[] {
        {ArriveType::活動, {.SerialNo = 1}, {.IsListed = true, .IsClear = true}},
        {ArriveType::活動, {.SerialNo = 2}, {.IsListed = true}},
        {ArriveType::活動, {.SerialNo = 3}, {}},
        {ArriveType::活動, {.SerialNo = 2, .PreStage = kStage}, {.IsListed = true, .LockText = Tables().Stage.Find(kStage)->Name}},
        {ArriveType::活動,
         {.SerialNo = 2, .PreStage = kStage, .PreBoss = kBoss},
         {.IsListed = true, .LockText = Tables().ArriveBoss.Find(kBoss)->Name}},
        {ArriveType::活動, {.SerialNo = 2, .PreStage = 9, .PreQuest = 9}, {.IsListed = true, .LockText = "[Quest9]"}},
        {ArriveType::活動, {.SerialNo = 1, .PreStage = 9}, {.IsListed = true, .IsClear = true, .LockText = "[Stage9]"}},
        {ArriveType::活動封印戰, {.SerialNo = 2, .PreBoss = kBoss}, {.IsListed = true}},
        {ArriveType::活動RAID, {.SerialNo = 2, .PreBoss = 999}, {.IsListed = true, .LockText = "[RaidBoss999]"}},
    };
    for (auto [type, story, expected] : cases) {
        // The loop works on copies, so the set that holds the read episode can be filled in here.
        story.Id = kSet;
        const ArriveStoryState state = ArriveStoryWnd::CheckStory({.Type = type}, story, GData::ServerTime());
        EXPECT_EQ(state.IsListed, expected.IsListed);
        EXPECT_EQ(state.IsClear, expected.IsClear);
        EXPECT_EQ(state.LockText, expected.LockText.IsEmpty() ? Text("") : FormatString(21085, expected.LockText));
    }
}

TEST_F(EventHub, AnEpisodePlaysAndBringsItsRewardAndTheNextOne) {
    Open(kFestivalHub);
    PressEntry("Story");
    const Text third = Tables().ArriveStoryGroup.GetArriveStory(kFestivalHub, 3)->Title;
    EXPECT_FALSE(Sees(third));
    // Cells count from 0, so this is episode 2.
    Press(CellOf<ArriveStoryWnd>("_scroller", 1));
    EXPECT_EQ(Server.Last<C2M_ArriveStory>()->SerialNo, 2u);
    SkipStory(*this);
    ASSERT_TRUE(Shown<MutiShowInfoWnd>());
    PressBack();
    EXPECT_TRUE(Sees(third));

    // Empties the list of requests, so that the check below sees just what the second reading
    // sends, which must be nothing.
    Server.TakeRequests();
    Press(CellOf<ArriveStoryWnd>("_scroller", 1));
    SkipStory(*this);
    EXPECT_FALSE(Shown<MutiShowInfoWnd>());
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());

    // A refusal by the server must keep the story from starting and leave the list open.
    Server.Reply<C2M_ArriveStory>({.result = M2C_ArriveStory::ResultType::PreBoss});
    Press(CellOf<ArriveStoryWnd>("_scroller", 2));
    EXPECT_FALSE(World::FindFirst<DialogScreen>());
    EXPECT_TRUE(Shown<ArriveStoryWnd>());
}

TEST_F(EventHub, AnEpisodeCountsAsReadAlsoWhenItsReplyComesTooLate) {
    Open(kFestivalHub);
    PressEntry("Story");
    // The client gives up waiting for the reply, yet episode 3 must be listed once the session is
    // resumed, because 2 then counts as read.
    AnswerLate(*this, [&] { Press(CellOf<ArriveStoryWnd>("_scroller", 1)); });
    EXPECT_TRUE(Sees(Tables().ArriveStoryGroup.GetArriveStory(kFestivalHub, 3)->Title));
}

TEST_F(EventHub, AFullAlbumPaysOnce) {
    const uint32_t hero = Tables().Arrive.Find(kFestivalHub)->HeroId;
    // With a single line in the table, the hero's words are known beforehand.
    game::Fill(Service<GameSettingContext>().Voice, {{.GroupId = hero, .Use = VoiceUse::Dialog, .VoicePlay1 = 600, .VoiceText_1 = "Hum"}});
    Open(kFestivalHub);
    EXPECT_TRUE(Entry(kFestivalHub, ArriveEntryKind::Book).HasHint);
    Press("ArriveWnd/_herpPicBtn");
    Pass(1);
    EXPECT_TRUE(Sees("Hum"));
    // Outdating the windows must not cut off a line that is being spoken.
    Window::Outdate();
    Pass(0.5);
    EXPECT_TRUE(Sees("Hum")) << "the hero fell silent";
    PressEntry("Album");
    EXPECT_EQ(TextOf<ArriveBookWnd>("_progressText"), "6/6");
    Click<ArriveBookWnd>("_claimBtn");
    ASSERT_TRUE(Shown<MutiShowInfoWnd>());
    PressBack();
    EXPECT_TRUE(Sees(GetString(TextId("EventHub.Claimed"))));
    // Compares the whole state, so the hint seen before the claim must be gone as well.
    EXPECT_EQ(Entry(kFestivalHub, ArriveEntryKind::Book), (ArriveEntryState {.IsClear = true}));
    PressBack();
    EXPECT_TRUE(CanPress("ArriveWnd/Album"));
    EXPECT_FALSE(Sees("Hum"));  // the album has updated the hub, which silences the hero
}

TEST_F(EventHub, LinkedEventsShareAWindow) {
    ArriveSetting withoutCaption = *Tables().Arrive.Find(kPicnic);
    // The picnic gets no boss caption, so the festival's caption would still be seen if it stayed
    // behind after the switch.
    withoutCaption.BossBtnText = "";
    game::Fill(Service<GameSettingContext>().Arrive,
               {*Tables().Arrive.Find(kFestivalHub), *Tables().Arrive.Find(kDummyChallenge), withoutCaption});
    Open(kFestivalHub);
    const Text picnic = Tables().Arrive.Find(kPicnic)->Name, festival = Tables().Arrive.Find(kFestivalHub)->Name,
               caption = Tables().Arrive.Find(kFestivalHub)->BossBtnText;
    EXPECT_TRUE(Sees(caption));
    Press(picnic);
    EXPECT_EQ(TextOf<ArriveWnd>("_title"), picnic);
    EXPECT_FALSE(Sees(caption));
    Press(festival);
    EXPECT_EQ(TextOf<ArriveWnd>("_title"), festival);
    // This event is not linked with the others, so its window must not offer the picnic.
    Open(kDummyChallenge);
    EXPECT_FALSE(Sees(picnic));
}

TEST_F(EventHub, EntriesLeadBackToTheHub) {
    const struct {
        const char *Entry, *Back;
    } cases[] {{"Stages", "ArriveStageWnd/_closeBtn"},
               {"Boss", "ArriveBossWnd/_closeBtn"},
               {"Quests", "ArriveQuestWnd/_closeBtn"},
               {"Recruit", "DrawCardWnd/_backBtn"},
               {"Exchange", "ShopWnd/_closeBtn"}};
    for (const auto& [entry, back] : cases) {
        // Both ways out must close the entry's window and leave the hub beneath it open.
        for (bool byKey : {false, true}) {
            Open(kFestivalHub);
            PressEntry(entry);
            Settle();
            byKey ? PressBack() : Press(back);
            Settle();
            EXPECT_TRUE(CanPress("ArriveWnd/Story")) << entry << (byKey ? " by the back key" : "");
        }
    }
    Open(kFestivalHub);
    PressBack();
    EXPECT_TRUE(Shown<MainWnd>());
}

TEST_F(EventHub, TellsOfRaidRewardsAndOfAClosedTrial) {
    Server.Reply<C2M_GetRaidList>({.NotGetRewardCount = 2});
    Open(kGiantsHub);
    // The second pair of parentheses keeps the macro from taking the commas in the braces as
    // separators of its arguments.
    EXPECT_TRUE((ArriveEntries {*Tables().Arrive.Find(kGiantsHub), GData::ServerTime(), true}.Of(ArriveEntryKind::Boss).HasHint));

    Server.Reply<C2M_LoadDamageBattleSelfRanking>({.settingId = 1, .state = DamageBattleState::Closing});
    Open(kDummyChallenge);
    Press(Tables().Arrive.Find(kDummyChallenge)->BossBtnText);
    EXPECT_TRUE(Sees(GetString(25004)));
}

TEST_F(EventHub, LocksItsEntriesOnceTheEventIsOver) {
    const DateTime now = GData::ServerTime();
    ArriveSetting event {.Id = 900, .DrawId = 1, .EndTime = now};
    for (auto kind : {ArriveEntryKind::Boss, ArriveEntryKind::Story, ArriveEntryKind::Draw}) {
        EXPECT_FALSE((ArriveEntries {event, now}.Of(kind).IsLocked));
        // The end time itself still belongs to the event; one second later the entries are locked.
        EXPECT_TRUE((ArriveEntries {event, now.AddSeconds(1)}.Of(kind).IsLocked));
    }
    // The event has no bosses, stages or album. Without bosses, all are beaten.
    EXPECT_TRUE((ArriveEntries {event, now}.Of(ArriveEntryKind::Boss).IsClear));
    EXPECT_FALSE((ArriveEntries {event, now}.Of(ArriveEntryKind::Stage).IsThere));
    EXPECT_FALSE((ArriveEntries {event, now}.Of(ArriveEntryKind::Book).IsThere));

    ArriveSetting festival = *Tables().Arrive.Find(kFestivalHub);
    // The event ended a day ago: its story is closed, while its quests can still be opened.
    festival.EndTime = now.AddDays(-1);
    game::Fill(Service<GameSettingContext>().Arrive, {festival});
    Open(kFestivalHub);
    EXPECT_FALSE(CanPress("ArriveWnd/Story"));
    EXPECT_TRUE(CanPress("ArriveWnd/Quests"));
}
