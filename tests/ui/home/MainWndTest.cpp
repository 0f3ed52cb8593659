/*
 * Plays the home window through a test client and compares what the player can see and press, and
 * what the server is asked, with what is expected. A typical test changes the sample player or
 * prepares a server reply, opens the window, then presses, drags or lets time pass. Changes come
 * before the opening, because its first settling brings them to the client. Some tests reach into
 * services, tables and the clock directly to create states that presses alone would not give. The
 * last few use a second kind of client that loads its tables anew.
 */
#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/audio/AudioManager.h"
#include "core/loading/SettingLoadScreen.h"
#include "core/platform/PlatformNative.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/platform/Window.h"
#include "engine/skeleton/RigView.h"
#include "protocol/Account.h"
#include "protocol/Banners.h"
#include "protocol/Heroes.h"
#include "protocol/Login.h"
#include "protocol/LoginGifts.h"
#include "protocol/MonthlyActivities.h"
#include "protocol/NewReturnCalls.h"
#include "protocol/Purchases.h"
#include "protocol/Quests.h"
#include "rules/heroes/HeroRows.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "rules/purchases/IAPRows.h"
#include "rules/quests/QuestRows.h"
#include "rules/shops/ShopRows.h"
#include "settings/EnvironmentVariableSetting.h"
#include "state/managers/BannerManager.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "state/managers/LoginGiftManager.h"
#include "state/managers/MarqueeManager.h"
#include "state/managers/MonthlyActivityManager.h"
#include "state/managers/ShopManager.h"
#include "tests/client/TestClient.h"
#include "tests/driver/Glimpses.h"
#include "tests/libs/utilities/TemporaryVariable.h"
#include "tests/rules/Tables.h"
#include "tests/ui/Alerts.h"
#include "tests/ui/home/HomeSamples.h"
#include "ui/gifts/LoginGiftWnd.h"
#include "ui/home/MainWnd.h"
#include "ui/home/banners/MarqueeObj.h"
#include "ui/home/bar/TabPrompts.h"
#include "ui/home/events/Passes.h"
#include "ui/home/events/ShowAllEventActivityWnd.h"
#include "ui/home/hero/HeroPicShowObj.h"
#include "ui/home/offers/IAPBuyNoteWnd.h"
#include "ui/home/offers/MainIAPLimitTimeBtn.h"
#include "ui/shared/banners/BannerCarousel.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/shared/screens/VideoPlayerWnd.h"
#include "ui/shop/ShopAreaWnd.h"
#include "ui/widgets/figures/HeroPicObj.h"

#include <SDL2/SDL.h>

using namespace game;

namespace {

struct Home : HomeClient {
    // The first Settle brings pending server changes to the client before the window reads them,
    // the second waits for what the window itself has set off. A test may call this again to get a
    // new window and see what outlives the old one.
    void Open() {
        Settle();
        MainWnd::Create();
        Settle();
        Pass(0.2);
    }
    // Changes the value of one row. The table can be filled just as a whole here, so the other
    // rows are copied with their old values. An id without a row changes nothing.
    void SetEnvironment(EnvironmentVariableDefine id, const Text& value) {
        Array<EnvironmentVariableSetting> rows;
        for (Row<EnvironmentVariableSetting> row : Tables().EnvironmentVariable) rows.Add({row->Id, row->Id == id ? value : row->Value});
        game::Fill(Service<GameSettingContext>().EnvironmentVariable, rows);
    }
    // Waits half a second first, because the heroes of the set just left stay on screen for a
    // moment and would be listed too. Pictures without a hero are passed over.
    Array<uint32_t> HeroesShown() {
        Pass(0.5);
        Array<uint32_t> ids;
        for (const Handle<HeroPicObj>& picture : World::FindAll<HeroPicObj>()) {
            if (picture->HeroBookXml()) ids.Add(picture->HeroBookXml()->Id);
        }
        return ids;
    }
};

}  // namespace

TEST_F(Home, ATouchRaisesAffinityWhileTheDayHasTouchesLeft) {
    Open();
    auto affinity = [] {
        Ref<HeroData> hero = Service<HeroManager>().GetHero(10001);
        // Pairs compare by level first, so a new level counts as a rise even if the experience
        // drops: (2, 5) is greater than (1, 90).
        return std::pair(hero->FavorabilityLevel, hero->FavorabilityExp);
    };
    const auto before = affinity();
    Press("_touchTemp");
    Glimpses seen;
    // The comma expression takes a look at each check and then tests what has been seen so far, so
    // a heart that is gone again before the time is up still counts.
    PassUntil([&] { return seen.Look(), seen.Lacks({"_hartPar02"}).IsEmpty(); }, 0.5);
    EXPECT_EQ(seen.Lacks({"_hartPar02"}), Array<Text>());
    EXPECT_TRUE(Server.Last<C2M_HeroMainFavorability>()->SpTouch);
    EXPECT_GT(affinity(), before);
    // After these four touches and the one above, the day has none left. The requests are cleared
    // so that the check below sees nothing but the last touch, which must ask nothing of the
    // server while the hero still speaks.
    for (int i = 0; i < 4; ++i) Press("_touchTemp");
    Server.TakeRequests();
    Pass(8);
    Press("_touchTemp");
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
    EXPECT_TRUE(Sees("Liese Hazlitt"));
}

TEST_F(Home, TheHeroAlsoAnswersARefusedTouch) {
    Server.Reply<C2M_HeroMainFavorability>({.Result = M2C_HeroMainFavorability::ResultType::Hero_Not_Find});
    Open();
    // Gives a line spoken on opening the time to end, so that the one seen below belongs to the
    // touch.
    Pass(10);
    Press("_touchTemp");
    EXPECT_EQ(TakeAlert(*this), GetString(2103));
    EXPECT_TRUE(Sees("Hm"));
}

TEST(HomeVoices, ReadsTouchAreas) {
    // The four numbers are the middle and then the size, and different separators may stand
    // between them. It takes exactly four whole numbers: three, five, a fraction or an empty text
    // give no area.
    const auto area = HomeVoices::AreaOf("10/-20;30#40");
    EXPECT_TRUE(area && area->Middle == Vector2(10, -20) && area->Size == Vector2(30, 40));
    for (Text broken : {"10/20/30", "10/20/30/4.5", "1/2/3/4/5", ""}) EXPECT_FALSE(HomeVoices::AreaOf(broken)) << broken;
}

TEST_F(Home, TheGreetingPrefersTheRarestOccasion) {
    using enum VoiceUse;
    // Replaces the whole voice table. The sample day is 6/10, so the special day applies while the
    // period from 7/1 to 7/9 does not.
    game::Fill(Service<GameSettingContext>().Voice, {{.GroupId = 10001, .Use = Login},
                                                     {.GroupId = 10001, .Use = SpecialDay, .UseParameter = "6/10"},
                                                     {.GroupId = 10001, .Use = SpecialPeriod, .UseParameter = "7/1-7/9"},
                                                     {.GroupId = 10001, .Use = Birthday}});
    std::set<VoiceUse> greetings, returns;
    // The greeting is drawn at random, so the results of many draws are gathered. If both kinds
    // are equally likely, the chance that 30 draws miss one of them is about one in 500 million.
    for (int i = 0; i < 30; ++i) {
        greetings.insert(HomeVoices::Greeting(10001, /*isOfTheDay=*/true)->Use);
        returns.insert(HomeVoices::Greeting(10001, /*isOfTheDay=*/false)->Use);
    }
    EXPECT_EQ(greetings, std::set {SpecialDay});
    EXPECT_EQ(returns, (std::set {Login, SpecialDay}));
}

TEST_F(Home, TheRoomIsNotSeenBeforeItsHero) {
    // The dummy driver needs no display, yet its window has a surface whose pixels can be read.
    // SDL reads the variable when its video part starts, so it must be set before the window
    // opens.
    const TemporaryVariable driver {"SDL_VIDEODRIVER", "dummy"};
    engine::Window::Open("Test", {640, 360});
    const auto shown = [] {
        const SDL_Surface* screen = SDL_GetWindowSurface(engine::Window::Get());
        const auto* bytes = static_cast<const char*>(screen->pixels);
        // Copies the pixels, as the surface is drawn over later. A row takes `pitch` bytes, which
        // can be more than the width needs.
        return std::string(bytes, bytes + screen->h * screen->pitch);
    };
    Pass(1);
    const std::string before = shown();
    MainWnd::Create();
    // Stops at the first frame that differs from the empty screen. If the hero's picture were
    // still loading then, the room would have come up without her.
    EXPECT_TRUE(PassUntil([&] { return shown() != before; }, 1));
    EXPECT_FALSE(World::FindFirst<HeroPicObj>()->isLoading());
    engine::Window::Close();
}

TEST_F(Home, DisplaySetsGoRoundAndAreRemembered) {
    Server.Change(AddDisplaySets);
    // An index of -3 lies outside the three sets, yet a set must be shown, here set 0. LastSet
    // then goes backwards and round the end: sets 0, 2, 1 and 0 again.
    PlayerPrefsManager::MainWndAniSetIndex.Set(-3);
    Open();
    EXPECT_EQ(HeroesShown(), Array<uint32_t> {10001});
    Press("LastSet");
    EXPECT_EQ(HeroesShown(), Array<uint32_t> {10002}) << "A scene of the other edition shows its hero.";
    Press("LastSet");
    // A new window has to start with set 2 left behind and set 1 on show, since the last press
    // chose it.
    Open();
    EXPECT_EQ(HeroesShown(), (Array<uint32_t> {10003, 10007, 10009}));
    Press("LastSet");
    EXPECT_EQ(HeroesShown(), Array<uint32_t> {10001});
}

TEST_F(Home, TheHeroesOfTheLastSetAreSeenLeaving) {
    Server.Change(AddDisplaySets);
    Open();
    auto pictures = [&] {
        return std::ranges::count_if(Shown<MainWnd>()->Object().AllBelow<Image>(), [](const Handle<Image>& image) {
            return image->Object().Name() == "_heroBody" && image->IsEnabled();
        });
    };
    ASSERT_EQ(pictures(), 1);
    Press("LastSet");
    // Straight after the press the old hero is still drawn beside the new one. HeroesShown would
    // not do here, as it waits until the old one is gone.
    EXPECT_EQ(pictures(), 2);
}

TEST_F(Home, EffectsThatOneSetHidesAreBackInTheNext) {
    Server.Change([](server::Player& player) {
        player.Hero(10001)->RankLevel = HeroManager::HeroMaxRankLevel();
        auto plain = New<MainWndAniSetData>({.SetId = 1, .MainBgId = 1, .HeroId = 10001, .AniSetType = MainAniSetType::Skeleton});
        // A copy for the same hero, so that the two sets differ in little more than
        // CloseSkeletonPar. Being first in the list, it is the one on show when the window opens.
        auto hiding = New(*plain);
        hiding->SetId = 0;
        hiding->HeroSets = {New<MainWndAniSetHeroData>({.SetNum = 1, .HeroId = 10001, .CloseSkeletonPar = true, .Size = 1})};
        player.Get<M2C_LoadAccountExtension>()->MainWndAniSets = {hiding, plain};
    });
    Open();
    Pass(0.5);
    Handle<RigView> model;
    for (const Handle<HeroPicObj>& picture : World::FindAll<HeroPicObj>()) {
        if (picture->HeroSkeleton()) model = picture->HeroSkeleton();
    }
    ASSERT_TRUE(model);
    // The effect is made by the test after the first set has been applied, so it has to be hidden
    // by hand. The first press leads to the plain set, which must show it, and the second back to
    // the hiding set, which must hide it again.
    Handle<SceneObject> effect = World::Make("Glow", model);
    effect->Hide();
    for (bool isShown : {true, false}) {
        Press("NextSet");
        EXPECT_EQ(effect->IsShown(), isShown);
    }
}

TEST_F(Home, AHerosLineEndsWhenAnotherTakesHerPlace) {
    Server.Change(AddDisplaySets);
    Open();
    Press("_touchTemp");
    EXPECT_TRUE(Sees("Liese Hazlitt"));
    const Handle<HeroPicObj> picture = Shown<HeroPicObj>();
    // The same picture object goes on to show the next hero. The face is changed here so that one
    // carried over could be told from 011, the face the next hero has to start with.
    picture->ChangeFace("", "031");
    Press("NextSet");
    EXPECT_FALSE(Sees("Liese Hazlitt"));
    EXPECT_NE(picture->HeroBookXml()->Id, 10001u);
    EXPECT_EQ(picture->FacePic(), "011");
}

TEST_F(Home, TheNextScreensHeroIsNotSilencedWithTheHomeScreen) {
    // Leaves a single line in the voice table, so whatever is heard below is this one.
    game::Fill(Service<GameSettingContext>().Voice,
               {{.GroupId = 10001, .Use = VoiceUse::Dialog, .VoiceFile = "Clear/DrawCard", .VoiceText_1 = "Hm?"}});
    SetEnvironment(EnvironmentVariableDefine::Shop_Out_Bg, "10001#Shop/out");
    Open();
    Press("_herpPicBtn");
    const AudioPlayer& voice = *Service<AudioManager>().VoicePlayer();
    EXPECT_TRUE(PassUntil([&] { return voice.IsPlaying(); }, 1));
    ShopAreaWnd::Create();
    EXPECT_TRUE(PassUntil([&] { return Shown<ShopAreaWnd>() != nullptr; }, 3));
    // The shop is already shown, so these three seconds cover the time in which the home screen
    // goes away. Both screens speak through one voice player, and the leaving one must not stop
    // it.
    Engine.Step(3);
    EXPECT_TRUE(voice.IsPlaying());
}

TEST_F(Home, TheBarTakesPressesAlsoWhenTheClockWasSetBack) {
    Open();
    Press("_heroWndSelectBtn");
    // A pause between presses that is measured by the clock would now seem to last a whole day,
    // and the next press would be lost.
    Engine.SetUtc(Clock::UtcNow().AddDays(-1));
    Pass(1);
    Press("_shopWndSelectBtn");
    EXPECT_TRUE(Sees("Trade what you have earned"));
}

TEST_F(Home, FoldedButtonsStayFoldedInANewWindowAndAfterTheHideMode) {
    Open();
    Press("_funUpDownBtns");
    // A new window, so the folded state must be kept outside the window itself.
    Open();
    Press("_hideBtn");
    EXPECT_FALSE(CanPress("_menuBtn"));
    // Back ends the hide mode. The menu button returns with it, but the quest button stays away
    // until the fold is opened again.
    PressBack();
    Pass(0.5);
    EXPECT_TRUE(CanPress("_menuBtn"));
    EXPECT_FALSE(CanPress("_questBtn"));
    Press("_funUpDownBtns");
    Pass(0.5);
    EXPECT_TRUE(CanPress("_questBtn"));
}

TEST_F(Home, TheMenuCoversLoginGiftsOnlyWhileThereAreNone) {
    Open();
    auto& gifts = Service<LoginGiftManager>();
    const Array<Ref<LoginGiftOpenData>> calendars = gifts.GetLoginGiftOpenDatas();
    for (bool isOpen : {false, true}) {
        // With no calendars the login gift button is covered and its press must open nothing; with
        // the old ones put back the same press opens the window.
        gifts.LoadData(isOpen ? calendars : Empty, {});
        Press("_menuBtn");
        Press("_loginGiftBtn");
        EXPECT_EQ(bool(Shown<LoginGiftWnd>()), isOpen);
        // The covered press leaves the menu open, and it has to be closed before the next round
        // opens it again.
        if (!isOpen) PressBack();
    }
}

TEST_F(Home, BannersTurnByThemselvesAndByDragsButNotUnderAFinger) {
    Open();
    const Handle<MainBannerObj> banners = Shown<MainBannerObj>();
    int clicks = 0;
    // Takes the place of the window's own callback, so that clicks are counted and lead nowhere.
    banners->ClickCallBack = {banners.Get(), [&](Ref<BannerActivityListData>) { ++clicks; }};
    Pass(3);
    EXPECT_EQ(TextOf(banners, "_num"), "2/5");
    // Each drag to the right goes one banner back: from index 1 to 0, then round the end to 4. A
    // drag must not count as a click.
    Drag("Banner", {80, 0});
    Drag("Banner", {80, 0});
    EXPECT_EQ(banners->dataIndex(), 4);
    EXPECT_EQ(clicks, 0);
    // The finger rests for five seconds, longer than it took the first banner to turn, and the
    // index stays at 4. Letting go without a move is a click, and the turning goes on from 5/5 to
    // 1/5.
    Engine.Press(Engine.PlaceOf(banners));
    Pass(5);
    EXPECT_EQ(banners->dataIndex(), 4);
    Engine.Release();
    Pass(0.5);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(TextOf(banners, "_num"), "1/5");
    Engine.Click(Widget(banners, "_pageLayOut")->Child(3));  // a page dot lets the press through
    EXPECT_EQ(clicks, 2);
}

TEST_F(Home, ABannerShowsThePictureThatItGets) {
    Open();
    const auto shown = [this] { return Shown<MainBannerObj>()->Object().Find("ShowBannerPic")->Get<Image>()->SpriteName(); };
    const Array<Ref<BannerActivityListData>> banners = Service<BannerManager>().GetActivityListDatas();
    const auto first = std::ranges::find(banners, shown(), &BannerActivityListData::BannerPic);
    ASSERT_NE(first, banners.end());
    // The copy keeps the id and all else but the picture. The record in use is left as it is, so
    // that the new picture can come from nowhere but the update.
    const auto changed = New(**first);
    changed->BannerPic = "banner_raid";
    ASSERT_NE(shown(), changed->BannerPic);
    Service<BannerManager>().UpdateData(false, Array {changed});
    // The update goes straight to the service, so the windows have to be told that what they show
    // is out of date.
    game::Window::Outdate();
    Pass(0.1);
    EXPECT_EQ(shown(), changed->BannerPic);
}

TEST_F(Home, TheMarqueeDropsAMessageThatEndsAsAnotherBegins) {
    // Old ends at the very moment New begins, four seconds from now.
    const DateTime now = Server.Now(), change = now.AddSeconds(4);
    Service<MarqueeManager>().LoadData(
        {New<MarqueeData>({.Id = Guid::NewGuid(), .Content = "Old", .StartTime = now, .EndTime = change}),
         New<MarqueeData>({.Id = Guid::NewGuid(), .Content = "New", .StartTime = change, .EndTime = now.AddSeconds(12)}),
         New<MarqueeData>({.Id = Guid::NewGuid(), .Content = "Late", .StartTime = now.AddSeconds(21), .EndTime = now.AddDays(1)})});
    Open();
    const auto marquee = Shown<MainWnd::MarqueeObj>();
    // At about 10 seconds New is running, from 4 to 12. At 18 nothing is due and the marquee
    // hides. At 23 Late has begun, which starts at 21.
    Pass(10);
    EXPECT_EQ(TextOf(marquee, "_content"), "New");
    Pass(8);
    EXPECT_FALSE(marquee->IsShown());
    Pass(5);
    EXPECT_EQ(TextOf(marquee, "_content"), "Late");
}

TEST_F(Home, ANewDayReconnectsOnceAndTellsOfARefusedRefresh) {
    Server.Change([](server::Player& player) {
        // Half a day is left, so the card has run out once the clock is three days on. Login gifts
        // are cleared so that their window does not come up in between.
        AddMonthCard(player, 0.5);
        player.Get<M2C_LoadLoginGift>()->OpenDatas.Clear();
    });
    Server.Reply<C2M_CrossDayRefreshVIP>({.Result = M2C_CrossDayRefreshVIP::ResultType::Account_Not_Find});
    Open();
    EXPECT_FALSE(Server.Last<C2M_ClientReconnect>());
    MainScreen::ReleaseResource();
    Engine.Advance(0, 3 * 86400);
    Open();
    Pass(2);
    const auto resume = Server.Last<C2M_ClientReconnect>();
    EXPECT_TRUE(resume);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(5052));
    EXPECT_TRUE(GData::EscapeManager->Lock);
    // From now on a refresh gets no answer. If the window sent another one, the wait would end in
    // an alert, which the checks after eleven seconds would find.
    Server.Ignore<C2M_CrossDayRefreshVIP>();
    Click<AlertWnd>("_sureBtn");
    Open();
    Engine.Step(11, 1);
    // The last reconnect is still the one seen before, so the second opening has not sent another.
    EXPECT_EQ(Server.Last<C2M_ClientReconnect>(), resume);
    EXPECT_FALSE(Shown<AlertWnd>());
    PressBack();
    EXPECT_TRUE(Shown<AlertYesNoWnd>());
}

TEST_F(Home, WaitingForABadgeCoversNothing) {
    // The request goes unanswered. After 3 seconds buttons can still be pressed, so the wait does
    // not block the window; after 13 its failure is told in an alert.
    Server.Ignore<C2M_LoadNewReturnCallHelp>();
    Open();
    Pass(3);
    EXPECT_TRUE(CanPress("_questBtn"));
    Pass(10);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(1006));
}

TEST_F(Home, WithoutAConnectionTheNewDaysResumeCanBeCancelled) {
    // Connecting now yields nothing, while the day that passes next makes the window want to
    // resume. Cancelling must free both the back key and the bar, or the player would be stuck.
    PlatformNative::ConnectInstead = [] { return nullptr; };
    Engine.Advance(0, 86400);
    Open();
    Click<AlertYesNoWnd>("_cancelBtn");
    EXPECT_FALSE(GData::EscapeManager->Lock);
    EXPECT_TRUE(CanPress("_shopWndSelectBtn"));
}

TEST_F(Home, LoginsRemindOfAMonthCardThatEndsSoonUntilThatIsSwitchedOff) {
    auto reminds = [&](double daysLeft) {
        Server.Change([&](server::Player& player) { AddMonthCard(player, daysLeft); });
        // Opening the window uses this flag up, so it is set again for each try.
        GData::Arrival.IsLoginIn = true;
        Open();
        return static_cast<bool>(Shown<IAPBuyNoteWnd>());
    };
    EXPECT_FALSE(reminds(3.5));
    ASSERT_TRUE(reminds(2.9));
    // Whole days are counted, so 2.9 days are told as 2.
    EXPECT_EQ(TextOf<IAPBuyNoteWnd>("_content"), FormatString(2031, SampleMonthCard()->Name, 2));
    // Ticks the box that switches the reminder off. The last try then has the same 2.9 days that
    // brought it up before.
    Click<IAPBuyNoteWnd>("_selectBtn");
    PressBack();
    EXPECT_FALSE(reminds(2.9));
}

TEST_F(Home, AnOffersButtonCountsDownAndDisappears) {
    Server.Change(TurnEverythingOn);
    Open();
    const Handle<MainIAPLimitTimeBtn> timed = Shown<MainIAPLimitTimeBtn>();
    const uint32_t buttons = World::FindAll<MainIAPLimitTimeBtn>().Count();
    // The offer began just before the window opened, so a limit of full hours has lost a few
    // seconds: two hours would read 01:59:57. The check holds for the first ten seconds.
    EXPECT_TRUE(TextOf(timed, "_tiemText").Contains(":59:5"));
    // Eight days are past the offer's limit. One button fewer means that this one went and the
    // others stayed.
    Engine.Advance(0, 8 * 86400);
    Pass(1);
    EXPECT_EQ(World::FindAll<MainIAPLimitTimeBtn>().Count(), buttons - 1);
}

TEST_F(Home, ThePassIsTheOpenOneElseTheNextElseTheLast) {
    const DateTime now = Server.Now();
    auto pass = [&](uint32_t id, int from, int to) {
        return MonthlyActivitySetting {.Id = id,
                                       .Icon = "pass_1",
                                       .ElderShowItemIds = Empty,
                                       .ElderShowItemNums = Empty,
                                       .HigherShowItemIds = Empty,
                                       .HigherShowItemNums = Empty,
                                       .StartTime = now.AddDays(from),
                                       .EndTime = now.AddDays(to)};
    };
    // The passes are not listed in order of time, so their place in the table cannot decide the
    // choice.
    game::Fill(Service<GameSettingContext>().MonthlyActivities, {pass(1, -40, -30), pass(2, 20, 30), pass(3, 7, 10), pass(4, -20, -10)});
    // On day 0 none is open and pass 3 starts next. Day -35 lies within pass 1. On day 12 pass 3
    // is over and pass 2 comes next. By day 50 all have ended, and pass 2 ended last.
    for (auto [day, id] : {std::pair {0, 3u}, {-35, 1u}, {12, 2u}, {50, 2u}}) EXPECT_EQ(Passes::Chosen(now.AddDays(day))->Id, id) << day;
    Open();
    Click<MainWnd>("_battlePassBtn");
    // Pass 3 is chosen and starts seven days from the sample day 6/10, which gives this date.
    EXPECT_TRUE(Sees("2026/06/17 12:00"));
}

TEST_F(Home, ClaimingAllAsksForFinishedQuestsAndShowsTheirRewardsTogether) {
    Open();
    const uint32_t questId = Tables().MonthlyActivityQuestGroup.GetMonthlyActivityQuest(1, QuestPeriodType::期間).First()->Quests.First();
    Server.Change([&](server::Player& player) {
        const QuestSetting& quest = *player.Tables.Quest.Find(questId);
        player.Quest(quest)->FinCount = static_cast<int32_t>(quest.FinishNum);
    });
    // Makes a new record at each call, so the reply holds two separate rewards of the same item.
    // Shown together they must add up: 617 + 617 = 1234.
    auto tea = [] { return New<ShowGetResult>({.ShowType = ShowGetType::Item, .ShowId = 201, .ShowAmount = 617}); };
    Server.Reply<C2M_GetQuestReward>({.ShowResult = {tea(), tea()}});
    Press("Show All");
    Click<ShowAllEventActivityWnd>("_sureBtn");
    EXPECT_TRUE(Server.Last<C2M_GetQuestReward>()->QuestIds.Contains(questId));
    Pass(1);
    EXPECT_TRUE(Sees("1234"));
    EXPECT_FALSE(GData::EscapeManager->Lock);
}

TEST_F(Home, ClaimingAllPaysQuestsBonusesAndLevelsOnce) {
    constexpr uint32_t kEvent = 1, kPass = 2;
    Server.Change([](server::Player& player) {
        for (uint32_t id : {5011, 5012, 5013}) player.Quest(*player.Tables.Quest.Find(id))->FinCount = 50;
    });
    // The server itself must refuse a quest that is not finished, otherwise the claims below would
    // prove little.
    EXPECT_EQ(Server.Ask(New<C2M_GetQuestReward>({.QuestIds = {5002}}))->Result, M2C_GetQuestReward::ResultType::NotComplete);
    Open();
    EXPECT_TRUE(std::ranges::all_of(Passes::Covered(), &Passes::HasReward));
    Press("Claim All");
    EXPECT_FALSE(Shown<AlertWnd>());
    // Today's login counts for both. The event also gets three quests and their week's bonus; a level takes 100.
    const auto& passes = Service<MonthlyActivityManager>();
    EXPECT_EQ(passes.GetData(kPass)->Rewards.Count(), 1u);
    EXPECT_EQ(passes.GetData(kEvent)->Rewards.Count(), 4u);
    // That makes 420 points, of which four levels take 400 and 20 remain, in line with the four
    // rewards above.
    EXPECT_EQ(passes.GetData(kEvent)->Activity, 20u + 300 + 100 - 4 * 100);
    EXPECT_TRUE(std::ranges::none_of(Passes::Covered(), &Passes::HasReward));

    // The same claims are sent again past the window. The server has to turn down the quest, the
    // bonus and the levels, so nothing is paid twice.
    EXPECT_EQ(Server.Ask(New<C2M_GetQuestReward>({.QuestIds = {5011}}))->Result, M2C_GetQuestReward::ResultType::DataError);
    EXPECT_EQ(Server.Ask(New(*Server.Last<C2M_GetMonthlyActivityQuestAllFin>()))->Result,
              M2C_GetMonthlyActivityQuestAllFin::ResultType::IsGet);
    EXPECT_EQ(Server.Ask(New<C2M_GetMonthlyActivityReward>({.SettingId = kEvent}))->Result,
              M2C_GetMonthlyActivityReward::ResultType::NoReward);
    // The shown rewards lie on top and must be closed before the next button can be reached.
    Pass(2);
    PressBack();
    Press("Show All");
    EXPECT_FALSE(CanPress(Widget<ShowAllEventActivityWnd>("_sureBtn")));
}

TEST_F(Home, ClaimingAllShowsTheRewardsThatCameWhenTheRestIsLost) {
    Server.Change([](server::Player& player) {
        for (uint32_t id : {5011, 5012, 5013}) {
            const Ref<QuestData> quest = player.Quest(*player.Tables.Quest.Find(id));
            quest->FinCount = 50;
            // The quests are finished and already paid, so what is left of them to claim is the
            // bonus for having done them all.
            quest->IsGetAward = true;
        }
    });
    Open();
    // The first request brings a reward, while the one for the bonus gets no answer. After 12
    // seconds the alert about the lost answer is up, and the reward that did arrive must still be
    // shown once it is closed.
    Server.Reply<C2M_GetQuestReward>(
        {.ShowResult = {New<ShowGetResult>({.ShowType = ShowGetType::Item, .ShowId = 201, .ShowAmount = 617})}});
    Server.Ignore<C2M_GetMonthlyActivityQuestAllFin>();
    Press("Claim All");
    Pass(12);
    EXPECT_EQ(TakeAlert(*this), GetString(1006));
    EXPECT_TRUE(PassUntil([this] { return Sees("617"); }, 3));
}

TEST_F(Home, ClaimingAllSaysThereIsNothingOnlyWhenTheServerHasAnswered) {
    Server.Change([](server::Player& player) {
        const auto pass = player.Get<M2C_LoadMonthlyActivity>()->Datas.Emplace(New<MonthlyActivityClient>());
        // Level 1 with no reward claimed gives the client something to ask the server for.
        pass->SettingId = pass->Level = 1;
    });
    Open();
    // The quests bring nothing and the answer about the levels is lost, so the client cannot know
    // whether there was something to claim. It must tell of the lost answer and not say that there
    // is nothing.
    Server.Reply<C2M_GetQuestReward>({});
    Server.Ignore<C2M_GetMonthlyActivityReward>();
    Press("Claim All");
    EXPECT_FALSE(PassUntil([this] { return Sees(GetString(2061)); }, 25));
    EXPECT_EQ(TakeAlert(*this), GetString(1006));
}

TEST_F(Home, TheBarTellsOfTheNewDaysFreeDrawByItself) {
    Open();
    const Text freeDraw = GetString(2045);
    EXPECT_TRUE(Sees(freeDraw));
    Array<Ref<ShopData>> used;
    for (Row<ShopSetting> good : Tables().Shop) {
        if (good->Price == 0)
            used.Add(New<ShopData>({.ShopId = good->Id, .RefreshAmount = good->LimitAmount, .RefreshTime = GData::ServerTime()}));
    }
    Service<ShopManager>().UpdateData(used);
    // The data went straight to the service, so the bar is told to look again. After the next day
    // begins it gets no such call and must notice by itself.
    MainScreen::UpdateMainBarDrawCardPrompt();
    EXPECT_FALSE(Sees(freeDraw));
    Engine.Advance(0, 86400);
    Pass(1);
    EXPECT_TRUE(Sees(freeDraw));
}

TEST_F(Home, ABrokenListOfStageTagsIsLoggedAndLeftOut) {
    EXPECT_EQ(TabPrompts::StageTags(), Array<Text> {"Festival on now"});
    // The first text breaks off and is no valid JSON. The second is valid but holds a time that
    // cannot be read. Both must give an empty list and a logged error.
    for (Text broken : {"[{", R"([{"Text": "A", "StartTimeStr": "soon", "EndTimeStr": "2045/1/1"}])"}) {
        SetEnvironment(EnvironmentVariableDefine::MainBarStageTagShow, broken);
        EXPECT_TRUE(TabPrompts::StageTags().IsEmpty());
        EXPECT_TRUE(TakeError().StartsWith("MainBarStageTagShow cannot be read. "));
    }
}

TEST_F(Home, VideosComeOnceAfterALoginAndOneThatFailsIsSkipped) {
    SetEnvironment(EnvironmentVariableDefine::MainWndPlayerVideos, "seen;demo1;missing;" + kTestVideo);
    VideoPlayerWnd::AddMainVideoNames({"seen"});
    // The video named as seen is left out, while a missing file stays in the list, since its
    // absence shows only when it is to be played.
    EXPECT_EQ(VideoPlayerWnd::GetMainVideoNames(), (Array<Text> {"missing", kTestVideo}));
    GData::Arrival.IsLoginIn = true;
    Open();
    EXPECT_FALSE(Shown<MainWnd>());
    // The missing video has been skipped by now and the real one is playing. Back asks first, and
    // agreeing leads home. The list is empty afterwards, so the failed video is not tried again
    // either.
    PressBack();
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_TRUE(Shown<MainWnd>());
    EXPECT_TRUE(VideoPlayerWnd::GetMainVideoNames().IsEmpty());
}

// Without a packed data file, only the tables' own language can be loaded.
struct Reloading : TestClient {
    Reloading() : TestClient({.Language = "tw", .HasMainBar = true}) {}
};

TEST_F(Reloading, NewTablesAreLoadedBeforeTheDaysPopUps) {
    Service<Character>().ReloadXML = GData::Arrival.IsLoginIn = true;
    MainWnd::Create();
    Settle();
    // The flag is still set while the alert waits, so the pop-ups of the day have not been spent
    // on the old tables. It is cleared after the reload.
    EXPECT_TRUE(GData::Arrival.IsLoginIn);
    Click<AlertWnd>("_sureBtn");
    EXPECT_TRUE(PassUntil([] { return !GData::Arrival.IsLoginIn; }, 30));
    EXPECT_FALSE(Service<Character>().ReloadXML);
}

TEST_F(Reloading, NobodyReadsTablesThatAreStillLoading) {
    MainWnd::Create();
    Settle();
    MainScreen::GoChangeLanguage();
    EXPECT_TRUE(PassUntil([] { return static_cast<bool>(World::FindFirst<SettingLoadScreen>()); }, 3));
    // While tables load, Back must open no question and the menu must take no press, as both could
    // read rows that are not there.
    PressBack();
    EXPECT_FALSE(CanPress("_menuBtn"));
    EXPECT_FALSE(Shown<AlertYesNoWnd>());
    // Arrives in the middle of loading. It has to be held until the tables are ready and then
    // applied: the first check fails if it is handled too early, the last if it is dropped.
    Server.Send(New<M2C_UpdateBannerAnnouncement>({.AnnouncementDatas = {New<BannerAnnouncementData>({.UniqueId = 7777})}}));
    Engine.Step(3);
    EXPECT_FALSE(Service<BannerManager>().AnnouncementContainsKey(7777));

    EXPECT_TRUE(PassUntil(&MainScreen::IsMainWinOpen, 30));
    Settle();
    EXPECT_TRUE(Service<BannerManager>().AnnouncementContainsKey(7777));
    EXPECT_TRUE(CanPress("_menuBtn"));
}

TEST_F(Reloading, AChangeOfLanguageEndsAtHome) {
    // No home window has been created before, so it is the change of language that has to open it.
    MainScreen::GoChangeLanguage();
    EXPECT_TRUE(PassUntil(&MainScreen::IsMainWinOpen, 30));
    EXPECT_TRUE(CanPress("_menuBtn"));
}
