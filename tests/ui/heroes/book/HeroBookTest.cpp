#include "core/GData.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/render/Camera.h"
#include "engine/skeleton/RigView.h"
#include "protocol/records/Stages.h"
#include "rules/equips/EquipRows.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/quests/QuestRows.h"
#include "rules/stages/StageRows.h"
#include "rules/towers/TowerRows.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "settings/RowSearch.h"
#include "settings/SmallRows.h"
#include "state/managers/ActivityDialogRecordManager.h"
#include "state/managers/Character.h"
#include "state/managers/EquipManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/StageManager.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/Alerts.h"
#include "tests/ui/Stories.h"
#include "tests/ui/home/display/Stored.h"
#include "ui/draw/perform/DrawCardPerform.h"
#include "ui/equipment/EquipIntactInfoWnd.h"
#include "ui/equipment/EquipSetInfoWnd.h"
#include "ui/heroes/HeroStrengthenWnd.h"
#include "ui/heroes/book/HeroBookCgViewWnd.h"
#include "ui/heroes/book/HeroBookEquipObj.h"
#include "ui/heroes/book/HeroBookRecordObj.h"
#include "ui/heroes/book/HeroBookStoryObj.h"
#include "ui/heroes/book/HeroBookWnd.h"
#include "ui/heroes/book/HeroBookWndChangeHeroWnd.h"
#include "ui/heroes/book/HeroBookWorldInfoContentWnd.h"
#include "ui/heroes/book/HeroDialogAwardBatchGetWnd.h"
#include "ui/heroes/info/HeroViewWnd.h"
#include "ui/heroes/strengthen/UnlockHeroSkeletonShow.h"
#include "ui/story/DialogScreen.h"
#include "ui/titles/DesignationGetWnd.h"
#include "ui/titles/GuildDesignationGetWnd.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/icons/EquipObj.h"
#include "ui/widgets/rewards/AwardOneGet.h"

using namespace game;

namespace {

constexpr uint32_t kLiese = 10001, kHibana = 10003, kStranger = 10020, kAfternoon = 100011;

/// The tables, for a test that changes them.
GameSettingContext& Edited() {
    return Service<GameSettingContext>();
}

Text IdsOf(const auto& rows) {
    Text ids = "";
    for (auto row : rows) ids += Format("{0} ", row->Id);
    return ids;
}

struct HeroBook : HomeClient {
    using HomeClient::HomeClient;

    void OpenOn(HeroInfoTabType tab, uint32_t hero = kLiese) { HeroBookWnd::Create({.Parameter = hero, .HeroInfoTabType = tab}); }
    Handle<Component> Dialog(int index) { return CellOf<HeroBookHeroInfoObj>("_dialogScroller", index); }
    Handle<Component> Voice(int index) { return CellOf<HeroBookHeroInfoObj>("_voiceScroller", index); }
    /// A slot in the first line of a grid.
    template <class Page>
    Handle<SceneObject> Slot(std::string_view grid, int place) {
        return CellOf<Page>(grid, 0)->Object().Child(place);
    }
    uint32_t ShownHero() {
        Settle();
        return Shown<HeroPicObj>()->HeroBookXml()->Id;
    }
    uint32_t Gems() {
        uint32_t gems = 0;
        Server.Change([&](server::Player& player) { gems = player.AmountOf(102); });
        return gems;
    }
    /// Presses a button whose request gets no reply. The player is told, and the next press is answered again.
    template <class Request>
    void PressInVain(const Aim& button) {
        Server.Ignore<Request>();
        Press(button);
        ASSERT_TRUE(PassUntil([&] { return bool(Shown<AlertWnd>()); }, 60));
        EXPECT_EQ(TakeAlert(*this), GetString(1006));
        Server.Restore<Request>();
    }
    int Badges(std::string_view name = "tip") {
        Settle();
        const auto all = Shown<HeroBookWnd>()->Object().AllBelow<Image>();
        return int(std::ranges::count_if(all, [&](const Handle<Image>& image) { return image->Object().Parent()->Name() == name; }));
    }
};

struct LateHeroBook : HeroBook {
    LateHeroBook() : HeroBook("late") {}
};

// The hero

TEST_F(HeroBook, OpensOnTheMainHeroUnlessAnOpenOneIsNamed) {
    const uint32_t main = Service<Character>().MainHeroBookId();
    for (auto [asked, shown] : {std::pair(0u, main), {kHibana, kHibana}, {99u, main}}) {
        OpenOn(HeroInfoTabType::Info, asked);
        EXPECT_EQ(ShownHero(), shown);
    }
}

TEST_F(HeroBook, ArrowsGoAroundTheOwnedHeroesAndKeepTheSubTab) {
    OpenOn(HeroInfoTabType::Dialog);
    Click<HeroBookWnd>("_leftBtn");
    EXPECT_EQ(ShownHero(), OpenHeroBooks(true).Last()->Id);
    Click<HeroBookWnd>("_rightBtn");
    Click<HeroBookWnd>("_rightBtn");
    EXPECT_TRUE(Sees("Blaze's Afternoon"));

    OpenOn(HeroInfoTabType::Info, kStranger);
    EXPECT_TRUE(Sees("Unlocks at Affinity 5"));
    Click<HeroBookWnd>("_rightBtn");
    EXPECT_EQ(ShownHero(), kLiese);
}

TEST_F(HeroBook, BackgroundStoriesKeepTheirNumbersAndTheProfileLosesItsMark) {
    HeroBookSetting liese = *Tables().HeroBook.Find(kLiese);
    liese.HeroStory = {"first", "second", "third"};
    liese.HeroStoryUnlockStageIds = {10104, 10308};
    liese.FamiliarUnlockLevel = 0;
    game::Fill(Edited().HeroBook, {liese});
    PlayerPrefsManager::SetGameNewTagForStageEnd(10104);
    ASSERT_FALSE(PlayerPrefsManager::HadReadHeroBook_HeroInfo(kLiese));

    OpenOn(HeroInfoTabType::Info);
    EXPECT_TRUE(Sees("Unlocks at Affinity 0"));
    Text numbers = "";
    for (const auto& block : Shown<HeroBookWnd>()->Object().AllBelow<HeroStoryObj>()) numbers += block->Object().Below<Label>()->text;
    EXPECT_EQ(numbers, "Memory 1Memory 3");
    EXPECT_TRUE(PlayerPrefsManager::HadReadHeroBook_HeroInfo(kLiese));
}

TEST_F(HeroBook, TheFirstReadingBringsTheRewardAfterTheStory) {
    const uint32_t before = Gems();
    OpenOn(HeroInfoTabType::Dialog);
    Server.TakeRequests();
    Click(Dialog(1), "_btn");
    EXPECT_EQ(TakeAlert(*this), GetString(9305));
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());

    Click(Dialog(0), "_btn");
    EXPECT_FALSE(Shown<AwardOneGet>());
    SkipStory(*this);
    EXPECT_TRUE(Shown<AwardOneGet>());
    EXPECT_EQ(Gems(), before + 20);
    Pass(2);
    PressBack();
    EXPECT_TRUE(Widget(Dialog(0), "_readMark")->IsShown());

    Server.TakeRequests();
    Click(Dialog(0), "_btn");
    SkipStory(*this);
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
    EXPECT_FALSE(Shown<AwardOneGet>());
}

TEST_F(HeroBook, ReadingSurvivesARefusalSilenceAndAnEmptyReply) {
    OpenOn(HeroInfoTabType::Dialog);
    Server.Reply<C2M_GetHeroDialogRead>({.Result = M2C_GetHeroDialogRead::ResultType::IsRead});
    Click(Dialog(0), "_btn");
    EXPECT_EQ(TakeAlert(*this), GetString(9306));

    PressInVain<C2M_GetHeroDialogRead>(Widget(Dialog(0), "_btn"));

    Server.Reply<C2M_GetHeroDialogRead>({});
    Click(Dialog(0), "_btn");
    EXPECT_TRUE(PassUntil([&] { return Sees("polishing"); }, 10));
}

TEST_F(HeroBook, TheEditionDecidesWhichStoriesAndVoicesAreListed) {
    game::Fill(Edited().HeroDialog,
               {{.Id = 3, .HeroId = kLiese}, {.Id = 2, .SpDialog = Solution::Yes, .HeroId = kLiese}, {.Id = 1, .HeroId = kStranger}});
    game::Fill(Edited().Voice,
               {{.GroupId = kLiese, .R18_Only = Solution::Yes}, {.GroupId = kLiese, .Show = Solution::No}, {.GroupId = kLiese}});
    EXPECT_EQ(IdsOf(DialogsOf(kLiese)) + IdsOf(ClaimableDialogs()), "3 3 ");
    EXPECT_EQ(VoicesOf(kLiese).Count(), 1u);
    GameDefine::IsR18 = true;
    EXPECT_EQ(IdsOf(DialogsOf(kLiese)) + IdsOf(ClaimableDialogs()), "2 3 3 2 ");
    EXPECT_EQ(VoicesOf(kLiese).Count(), 2u);
}

TEST_F(HeroBook, ShowsThePicturesOfAClaimedSpecialStoryAndCoversAComingOne) {
    MountNeutralCgs();
    GameDefine::IsR18 = true;
    game::Fill(Edited().HeroDialog, {{.Id = kAfternoon, .SpDialog = Solution::Yes, .HeroId = kLiese, .DialogId = 777},
                                     {.Id = kAfternoon + 1, .HeroId = kLiese, .OpenTime = GData::ServerTime().AddDays(2)}});
    Service<HeroManager>().UpdateData({New<HeroGetDialogAwardData>({.HeroDialogId = kAfternoon})});
    OpenOn(HeroInfoTabType::Dialog);
    EXPECT_FALSE(CanPress(Widget(Dialog(1), "_btn")));
    Click(Dialog(0), "_lookBtn");
    EXPECT_EQ(TextOf<HeroBookCgViewWnd>("_actionText"), "1/2");
    EXPECT_TRUE(CanPress(Widget<HeroBookCgViewWnd>("_rightBtn")));
}

TEST_F(HeroBook, NamesAndLocksOfVoices) {
    // Liese has Affinity 5 and Ascension 3.
    auto lock = [](uint32_t favorability, uint32_t rank, uint32_t hero = kLiese) {
        return VoiceLockText({.GroupId = hero, .FavorabilityLevelOpen = favorability, .RankLevelOpen = rank});
    };
    EXPECT_EQ(lock(5, 3) + lock(0, 0, kStranger), "");
    EXPECT_EQ(lock(6, 0), "Unlocks at Affinity 6");
    EXPECT_EQ(lock(0, 4), "Unlocks at Ascension 4");
    EXPECT_EQ(lock(5, 4), "Unlocks at Affinity 5 and Ascension 4");
    EXPECT_EQ(lock(1, 0, kStranger), "Unlocks at Affinity 1");
    using enum VoiceUse;
    for (auto [use, text] :
         {std::pair(None, 9199), {Halloween, 9107}, {SpecialDay, 9106}, {SpecialPeriod, 9131}, {RelationalVoice, 9130}, {Special, 9199}}) {
        EXPECT_EQ(VoiceName({.Use = use}), GetString(text));
    }
}

TEST_F(HeroBook, ALineEndsWithItsTabOrItsHeroAndCoversRefusePresses) {
    game::Fill(Edited().Voice, {{.GroupId = kLiese, .Use = VoiceUse::StrengthenRank, .VoiceText_1 = "A line that takes a while to type."},
                                {.GroupId = kLiese, .Use = VoiceUse::StrengthenRank},
                                {.GroupId = kLiese, .RankLevelOpen = 4, .Use = VoiceUse::Battle}});
    OpenOn(HeroInfoTabType::Voice);
    EXPECT_FALSE(Widget(Voice(0), "_infoArea")->IsShown());
    EXPECT_TRUE(Widget(Voice(1), "_infoArea")->IsShown());
    EXPECT_FALSE(CanPress(Widget(Voice(1), "_infoBtn")) || CanPress(Widget(Voice(2), "_btn")));

    const Handle<Label> line = Widget<HeroBookWnd>("_voiceText")->Get<Label>();
    Click(Voice(0), "_btn");
    Pass(0.5);
    EXPECT_TRUE(Sees("A li"));
    Press("Stories");
    Pass(5);
    EXPECT_LT(line->text.View().size(), 20u);

    OpenOn(HeroInfoTabType::Voice);
    Click(Voice(0), "_btn");
    Click<HeroBookWnd>("_rightBtn");
    Pass(5);
    EXPECT_LT(Widget<HeroBookWnd>("_voiceText")->Get<Label>()->text.View().size(), 20u);
}

TEST_F(HeroBook, TheNextHeroLooksCalm) {
    OpenOn(HeroInfoTabType::Info);
    Shown<HeroPicObj>()->ChangeFace("", "031");
    Click<HeroBookWnd>("_rightBtn");
    EXPECT_EQ(Shown<HeroPicObj>()->FacePic(), "011");
}

TEST_F(HeroBook, TheFaceMaskIsStoredAndShown) {
    OpenOn(HeroInfoTabType::Info);
    EXPECT_FALSE(CanPress(Widget<HeroBookWnd>("_faceMaskBtn")));
    OpenOn(HeroInfoTabType::Info, kHibana);
    PressInVain<C2M_HeroUseFaceMask>("_faceMaskBtn");
    for (bool worn : {true, false}) {
        Click<HeroBookWnd>("_faceMaskBtn");
        EXPECT_EQ(Service<HeroManager>().GetHero(kHibana)->FaceMaskUse, worn);
        EXPECT_EQ(Shown<HeroPicObj>()->UseFaceMask, worn);
        EXPECT_EQ(Widget<HeroBookWnd>("_faceMaskSelect")->IsShown(), worn);
    }
    Server.Reply<C2M_HeroUseFaceMask>({.Result = M2C_HeroUseFaceMask::ResultType::DataError});
    Click<HeroBookWnd>("_faceMaskBtn");
    EXPECT_EQ(TakeAlert(*this), "DataError");
}

TEST_F(HeroBook, ComesBackFromAffinityOnTheHeroShownThereAndItsOwnSubTab) {
    OpenOn(HeroInfoTabType::Dialog, kHibana);
    Click<HeroBookWnd>("_favorabilityBtn");
    ASSERT_TRUE(Shown<HeroStrengthenWnd>());
    EXPECT_EQ(ShownHero(), kHibana);
    Click<HeroStrengthenWnd>("_rightArrow");
    const uint32_t next = ShownHero();
    EXPECT_NE(next, kHibana);
    PressBack();
    ASSERT_TRUE(Shown<HeroBookWnd>());
    EXPECT_EQ(ShownHero(), next);
    EXPECT_EQ(Shown<HeroBookHeroInfoObj>()->NowSelectType, HeroInfoTabType::Dialog);
}

TEST_F(HeroBook, ShowsTheViewerTheDebutAndTheUnlockShowWithoutTheServer) {
    Server.Change([](server::Player& player) { player.Hero(kHibana)->RankLevel = HeroManager::HeroMaxRankLevel(); });
    Settle();
    OpenOn(HeroInfoTabType::Voice, kHibana);
    Click<HeroBookWnd>("_viewBtn");
    Server.TakeRequests();
    Click<HeroViewWnd>("_closeBtn");

    Click(Voice(0), "_infoBtn");
    ASSERT_TRUE(Shown<DrawCardPerform>());
    for (int taps = 0; taps < 20 && Shown<DrawCardPerform>(); ++taps) {
        if (CanPress("_screenBtn")) Press("_screenBtn");
        Pass(1);
    }
    EXPECT_FALSE(Shown<DrawCardPerform>());

    const auto lastRank = Service<HeroManager>().GetVoiceXmls(kHibana, {VoiceUse::StrengthenRank})[1];
    Click(Voice(VoicesOf(kHibana).IndexOf(lastRank)), "_infoBtn");
    Click<UnlockHeroSkeletonShow>("_sureBtn");
    ASSERT_TRUE(Shown<HeroViewWnd>());
    PressBack();
    EXPECT_TRUE(CanPress("_changeHeroBtn"));
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
}

TEST_F(HeroBook, TheTutorialsStoryNeedsNoRequest) {
    OpenOn(HeroInfoTabType::Info);
    Settle();
    Server.TakeRequests();
    Shown<HeroBookWnd>()->HeroBookWnd_ChangeTab_ForGuide();
    EXPECT_TRUE(Sees("Liese's Afternoon"));
    Shown<HeroBookWnd>()->HeroBookWnd_OpenHeroDialog_Rver_ForGuide();
    EXPECT_FALSE(PassUntil([&] { return bool(Shown<DialogScreen>()); }, 1));
    Shown<HeroBookWnd>()->HeroBookWnd_OpenHeroDialog_ForGuide();
    EXPECT_TRUE(PassUntil([&] { return Sees("polishing"); }, 10));
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
}

// The picker

TEST_F(HeroBook, PicksOnlyOwnedHeroes) {
    OpenOn(HeroInfoTabType::Info, kStranger);
    Click<HeroBookWnd>("_changeHeroBtn");
    Click<HeroBookWndChangeHeroWnd>("_sureBtn");
    ASSERT_TRUE(Shown<HeroBookWndChangeHeroWnd>());
    Press("Hibana");
    Press("Roving Librarian");
    EXPECT_TRUE(Sees("???"));
    Click<HeroBookWndChangeHeroWnd>("_noHaveBtn");
    EXPECT_FALSE(Sees("???"));
    Click<HeroBookWndChangeHeroWnd>("_sureBtn");
    EXPECT_EQ(ShownHero(), kHibana);
}

TEST_F(HeroBook, ClaimsAllRewardsOnceAndLeavesTheStoriesUnread) {
    const uint32_t before = Gems(), stories = ClaimableDialogs().Count();
    OpenOn(HeroInfoTabType::Dialog);
    Click<HeroBookWnd>("_changeHeroBtn");
    Click<HeroBookWndChangeHeroWnd>("_batchGetBtn");
    Server.Reply<C2M_GetHeroDialogAward>({.Result = M2C_GetHeroDialogAward::ResultType::NoHero});
    Click<HeroDialogAwardBatchGetWnd>("_sureBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(9325));

    PressInVain<C2M_GetHeroDialogAward>("Claim All");
    Click<HeroDialogAwardBatchGetWnd>("_sureBtn");
    EXPECT_EQ(Gems(), before + 20 * stories);
    Pass(2);
    PressBack();
    EXPECT_FALSE(CanPress(Widget<HeroBookWndChangeHeroWnd>("_batchGetBtn")));
    PressBack();
    EXPECT_EQ(Badges() + Badges("_changeHeroTip"), 0);
    EXPECT_TRUE(Widget(Dialog(0), "_clearTag")->IsShown() && Widget(Dialog(0), "_unreadMark")->IsShown());

    Click(Dialog(0), "_btn");
    SkipStory(*this);
    EXPECT_EQ(Gems(), before + 20 * stories);
    EXPECT_EQ(Server.Ask(New<C2M_GetHeroDialogAward>({.HeroDialogIds = {kAfternoon}}))->Result,
              M2C_GetHeroDialogAward::ResultType::DataError);
    EXPECT_EQ(Server.Ask(New<C2M_GetHeroDialogRead>({.HeroDialogId = kAfternoon + 1}))->Result,
              M2C_GetHeroDialogRead::ResultType::FavorabilityLevelNotReached);
}

// Stories

TEST_F(HeroBook, WhichScenesCanBeSeenAgain) {
    using enum ReviewDialogOpenCondType;
    using Type = ActivityDialogRecordData::ActivityDialogType;
    game::Fill(Edited().TowerStage, {{.Id = 1, .TowerId = 7},
                                     {.Id = 2, .TowerId = 7},
                                     {.Id = 3, .TowerId = 7},
                                     {.Id = 4, .TowerId = 7, .DiffType = DifficultType::EX}});
    Service<ActivityDialogRecordManager>().LoadData(
        {New<ActivityDialogRecordData>({.DialogType = Type::Tower, .SettingId = 7, .StartTag = true, .Parameter1 = 1, .Parameter4 = 1}),
         New<ActivityDialogRecordData>({.DialogType = Type::Expedition, .SettingId = 8, .StartTag = true}),
         New<ActivityDialogRecordData>({.DialogType = Type::ActivityReward_Monopoly, .SettingId = 9, .FinishTag = true, .Parameter1 = 3})});
    const std::tuple<ReviewDialogOpenCondType, uint32_t, uint32_t, bool> cases[] {{None, 0, 0, true},
                                                                                  {ClearStage, 10101, 0, true},
                                                                                  {ClearStage, 10308, 0, false},
                                                                                  {TowerStart, 7, 0, true},
                                                                                  {TowerStart, 7, 1, false},
                                                                                  {TowerStageId_Star, 7, 2, true},
                                                                                  {TowerStageId_Star, 7, 3, false},
                                                                                  {TowerStageId_Clear, 7, 1, true},
                                                                                  {TowerStageId_Clear, 7, 2, false},
                                                                                  {TowerStageId_Clear, 7, 4, true},
                                                                                  {TowerStageId_Star, 7, 5, false},
                                                                                  {Expedition, 8, 1, true},
                                                                                  {Expedition, 8, 2, false},
                                                                                  {Expedition, 8, 3, false},
                                                                                  {ActivityRewardGroup, 9, 1, false},
                                                                                  {ActivityRewardGroup, 9, 2, true},
                                                                                  {ActivityRewardMonopolyCycle, 9, 2, true},
                                                                                  {ActivityRewardMonopolyCycle, 9, 3, false}};
    Array<ReviewDialogSetting> scenes {{.Id = 99, .ReviewType = ReviewDialogType::Event, .OpenTime = GData::ServerTime().AddDays(1)}};
    Text expected = "";
    for (const auto& [type, first, second, isListed] : cases) {
        if (isListed) expected += Format("{0} ", scenes.Count());
        scenes.Add({.Id = scenes.Count(),
                    .ReviewType = ReviewDialogType::Event,
                    .OpenCondType = type,
                    .OpenCondValue1 = first,
                    .OpenCondValue2 = second});
    }
    game::Fill(Edited().ReviewDialog, scenes);
    EXPECT_EQ(IdsOf(ReviewChapters(ReviewDialogType::Event).at(0)), expected);
    EXPECT_TRUE(ReviewChapters(ReviewDialogType::Main).empty());
}

TEST_F(HeroBook, StoriesThatPlayOnlyOnceCanBeSeenAgain) {
    using Type = ActivityDialogRecordData::ActivityDialogType;
    const auto expectListed = [](uint32_t story) {
        bool isListed = story == 0;
        for (ReviewDialogType type : {ReviewDialogType::Main, ReviewDialogType::Event}) {
            for (const auto& [chapter, scenes] : ReviewChapters(type)) {
                for (Row<ReviewDialogSetting> scene : scenes) isListed |= scene->DialogId == story;
            }
        }
        EXPECT_TRUE(isListed) << story;
    };
    const auto expect = [&](uint32_t story, const ActivityDialogRecordData& record) {
        Service<ActivityDialogRecordManager>().LoadData({New(record)});
        expectListed(story);
    };
    for (Row<StageSetting> stage : Tables().Stage) {
        if (stage->AreaStage == 0) continue;  // the last stage of an expedition tells the story that ends it
        Service<StageManager>().LoadData({New<StageData>({.StageId = stage->Id, .WinTimes = 1})}, {});
        expectListed(stage->StartDialog);
        expectListed(stage->EndDialog);
    }
    for (Row<TowerSetting> tower : Tables().Tower)
        expect(tower->StartDialog, {.DialogType = Type::Tower, .SettingId = tower->Id, .StartTag = true});
    for (Row<ExpeditionSetting> expedition : Tables().Expedition) {
        expect(expedition->StartDialog, {.DialogType = Type::Expedition, .SettingId = expedition->Id, .StartTag = true});
        expect(expedition->FinishDialog, {.DialogType = Type::Expedition, .SettingId = expedition->Id, .FinishTag = true});
    }
    for (Row<ActivityRewardGroupSetting> event : Tables().ActivityRewardGroups) {
        expect(event->StartDialog, {.DialogType = Type::ActivityReward_Draw, .SettingId = event->Id, .StartTag = true});
        expect(event->FinishDialog, {.DialogType = Type::ActivityReward_Draw, .SettingId = event->Id, .FinishTag = true});
        if (event->ActivityType != ActivityTargetType::Monopoly) continue;
        for (const auto& lap : Tables().ActivityRewardMonopolyCycleGroup.GetMonopolyCycle(event->Parameter)) {
            expect(lap->CycleDialog,
                   {.DialogType = Type::ActivityReward_Monopoly, .SettingId = event->Id, .Parameter1 = static_cast<int32_t>(lap->Cycle)});
        }
    }
}

TEST_F(HeroBook, VersionsOfAChapterMergeIntoTheFirst) {
    auto scene = [](uint32_t id, uint32_t merge, bool isOpen) {
        return ReviewDialogSetting {.Id = id,
                                    .ReviewType = ReviewDialogType::Main,
                                    .OpenCondType = ReviewDialogOpenCondType::ClearStage,
                                    .OpenCondValue1 = isOpen ? 10101u : 10308u,
                                    .GroupId = id / 10,
                                    .GroupIdMerge = merge};
    };
    game::Fill(Edited().ReviewDialog,
               {scene(11, 1, false), scene(12, 1, false), scene(13, 1, false), scene(21, 1, false), scene(22, 1, false), scene(23, 1, true),
                scene(31, 1, true), scene(41, 2, false), scene(51, 2, false), scene(52, 2, true)});
    const auto chapters = ReviewChapters(ReviewDialogType::Main);
    ASSERT_EQ(chapters.size(), 1u) << "The second pair has only a scene that its first version lacks.";
    EXPECT_EQ(IdsOf(chapters.at(1)), "11 13 ");
}

TEST_F(HeroBook, AChapterUnfoldsAndPlaysItsScenes) {
    Service<ActivityDialogRecordManager>().LoadData(Empty);  // without the story of the tower
    HeroBookWnd::Create({.TarType = HeroBookWndType::Story});
    EXPECT_FALSE(Sees("The Gate Lamp") || Sees("Chapter 3"));
    Press("Chapter 1");
    EXPECT_FLOAT_EQ(Shown<HeroBookStoryChapter>()->Object().Height() + 6, 58 + 19 * 52);  // the heading and 19 scenes
    Press("1-1 The Gate Lamp");
    SkipStory(*this);
    Press("Events");
    EXPECT_TRUE(Sees("still blank"));
}

TEST_F(LateHeroBook, PlaysTheSceneOfAnEvent) {
    HeroBookWnd::Create({.TarType = HeroBookWndType::Story});
    Press("Events");
    Press("Countdown Stairs");
    Press("2 The Fifth-Floor Door");
    SkipStory(*this);
}

TEST_F(HeroBook, EntriesAboutTheWorldAreReadByOpeningOrTurningToThem) {
    for (uint32_t stage : {10104, 10108}) PlayerPrefsManager::SetGameNewTagForStageEnd(stage);
    HeroBookWnd::Create({.TarType = HeroBookWndType::Story});
    const int before = Badges();
    Press("World");
    Press("_chapterTrans/_headBtn");
    EXPECT_EQ(Badges("_lineTip"), 2);
    Press("III. The Whale in the Clouds");
    EXPECT_EQ(Badges("_lineTip"), 1);
    Click<HeroBookWorldInfoContentWnd>("_rightBtn");
    EXPECT_EQ(TextOf<HeroBookWorldInfoContentWnd>("_titleText"), "I. The Ancient Tree");
    Click<HeroBookWorldInfoContentWnd>("_rightBtn");
    PressBack();
    EXPECT_EQ(Badges("_lineTip") + Badges("_headTip"), 0);
    EXPECT_EQ(Badges(), before - 2);
}

TEST_F(HeroBook, TheGalleryOpensWhatIsUnlocked) {
    HeroBookWnd::Create({.TarType = HeroBookWndType::Story});
    Press("Gallery");
    Press(Slot<HeroBookStoryObj>("_cgScroller", 1)->Find("Button"));
    EXPECT_FALSE(Shown<HeroBookCgViewWnd>());
    const int cameras = World::MainCamera() ? World::MainCamera()->Overlays().Count() : 0;
    EXPECT_TRUE(Sees("3/4"));
    Press(Slot<HeroBookStoryObj>("_cgScroller", 0)->Find("Button"));
    EXPECT_FALSE(Shown<RigView>());
    Click<HeroBookCgViewWnd>("_leftBtn");
    Click<HeroBookCgViewWnd>("_actionLastBtn");
    EXPECT_EQ(TextOf<HeroBookCgViewWnd>("_actionText"), "2/2");
    EXPECT_EQ(Shown<RigView>()->Current(), "sing");
    Click<HeroBookCgViewWnd>("_hideBtn");
    EXPECT_FALSE(Sees("2/2"));
    Click<HeroBookCgViewWnd>("_hideMaskBtn");
    Click<HeroBookCgViewWnd>("_rightBtn");
    EXPECT_FALSE(Shown<RigView>());
    PressBack();
    EXPECT_EQ(World::MainCamera() ? World::MainCamera()->Overlays().Count() : 0, cameras);
}

TEST_F(HeroBook, APictureThatIsMissingLeavesTheViewerEmpty) {
    using Data = HeroBookCgViewWnd::ShowCGData;
    HeroBookCgViewWnd::Create({Data(*Tables().CG.Find(1)), Data(Data::ShowCGPICType::CG, "Assets/Bundles/LoadData/CG/none.png")});
    EXPECT_TRUE(Widget<HeroBookCgViewWnd>("_cgImage")->IsShown());
    Click<HeroBookCgViewWnd>("_rightBtn");
    EXPECT_FALSE(Widget<HeroBookCgViewWnd>("_cgImage")->IsShown());
    Click<HeroBookCgViewWnd>("_rightBtn");
    EXPECT_TRUE(Widget<HeroBookCgViewWnd>("_cgImage")->IsShown());
}

// Gear

TEST_F(HeroBook, OrdersAndFiltersGear) {
    game::Fill(Edited().Equip, {{.Id = 1, .Kind = EquipKind::Sword, .Rare = EquipRare::SR},
                                {.Id = 2, .Kind = EquipKind::Bow, .Rare = EquipRare::N},
                                {.Id = 3, .Kind = EquipKind::Sword, .Rare = EquipRare::N}});
    const auto all = RowsWhere(Tables().Equip, [](auto) { return true; });
    using Data = HeroBookEquipSortFilteData;
    EXPECT_EQ(IdsOf(Data::Stored().SortFilter(all, true)), "3 2 1 ");
    EXPECT_EQ(IdsOf(Data {.SelectSortType = Data::SortType::Rare}.SortFilter(all, true)), "1 3 2 ");
    EXPECT_EQ(IdsOf(Data {.SelectFilterAll = false, .SelectSortType = Data::SortType::Rare, .IsPositive = true}.SortFilter(all, true)),
              "3 1 ");
    EXPECT_EQ(IdsOf(Data {.SelectFilterAll = false}.SortFilter(all, false)), "3 2 1 ");
}

TEST_F(HeroBook, KeepsTheConfirmedOrderOfGearButNotItsKind) {
    auto slots = [&] { return Shown<HeroBookEquipObj>()->Object().AllBelow<HeroBookEquipCellObj>().Count(); };
    HeroBookWnd::Create({.TarType = HeroBookWndType::Equip});
    Click<HeroBookEquipObj>("_sortFilteBtn");
    for (const char* choice : {"Bow", "Rarity", "Ascending", "OK"}) Press(choice);
    EXPECT_EQ(slots(), 4u);
    Click<HeroBookEquipObj>("_showHaveBtn");
    EXPECT_EQ(slots(), 3u);
    Click<HeroBookEquipObj>("_sortFilteBtn");
    for (const char* choice : {"Reset", "Cancel"}) Press(choice);
    EXPECT_TRUE(Sees("Bow"));

    HeroBookWnd::Create({.TarType = HeroBookWndType::Equip});
    EXPECT_TRUE(Sees("All kinds") && Sees("Rarity") && HeroBookEquipSortFilteData::Stored().IsPositive);
}

TEST_F(HeroBook, TellsAboutTheCollectedPiecesOfAListAndAllOfASet) {
    auto icons = [&] { return Shown<HeroBookEquipObj>()->Object().AllBelow<EquipObj>(); };
    auto told = [&] { return Shown<EquipIntactInfoWnd>()->Object().Find("_equipName")->Get<Label>()->text; };
    HeroBookWnd::Create({.TarType = HeroBookWndType::Equip});
    const auto collected = icons();
    Press(collected.First());
    EXPECT_EQ(told(), collected.First()->Xml->Name);
    EXPECT_TRUE(Sees(GetString(5455)));
    Click<EquipIntactInfoWnd>("_leftArrow");
    EXPECT_EQ(told(), collected.Last()->Xml->Name);
    PressBack();

    const Row<EquipSetSetting> set = *Tables().EquipSet.begin();
    Press("Sets");
    Press(icons()[1]);
    EXPECT_EQ(told(), Tables().Equip.Find(set->EquipIds[1])->Name);
    PressBack();
    Click(CellOf<HeroBookEquipObj>("_setScroller", 0), "_setInfoBtn");
    EXPECT_TRUE(Shown<EquipSetInfoWnd>() && Sees(set->SetName));
}

// Records

TEST_F(HeroBook, ListsSayWhenNothingPassesTheFilter) {
    HeroBookWnd::Create({.TarType = HeroBookWndType::Record});
    for (const char* press : {"_filterBtn", "Earned", "Bonds", "OK"}) Press(press);
    EXPECT_TRUE(Sees("No title fits this filter."));
    Service<EquipManager>().LoadData(Empty, Empty);
    HeroBookWnd::Create({.TarType = HeroBookWndType::Equip});
    Press("_showHaveBtn");
    EXPECT_TRUE(Sees("No gear to show here."));
}

TEST_F(LateHeroBook, EachListOfRecordsKeepsAFilterOfItsOwn) {
    HeroBookWnd::Create({.TarType = HeroBookWndType::Record});
    auto filter = [&](const char* choice) {
        EXPECT_EQ(TextOf<HeroBookRecordPage>("_filterText"), GetString(4803));
        const Text before = TextOf<HeroBookRecordPage>("_contentText");
        for (const char* press : {"_filterBtn", choice, "OK"}) Press(press);
        EXPECT_EQ(TextOf<HeroBookRecordPage>("_filterText"), GetString(4809));
        return TextOf<HeroBookRecordPage>("_contentText") != before;
    };
    EXPECT_TRUE(filter("Not earned"));
    EXPECT_FALSE(CanPress("Wear"));
    Press("Guild Titles");
    EXPECT_FALSE(filter("Earned")) << "The worn one stays selected.";
    EXPECT_FALSE(Sees("Lucky Seven"));
    Press("Stickers");
    EXPECT_TRUE(filter("Not earned"));
    Press("Titles");
    EXPECT_EQ(TextOf<HeroBookRecordPage>("_filterText"), GetString(4809));
}

TEST_F(LateHeroBook, NewTitlesPopUpOnceAndTheirBadgesGo) {
    PlayerPrefsManager::SetDesignationGetNew({3103});
    PlayerPrefsManager::SetGuildDesignationGetNew({2});
    OpenOn(HeroInfoTabType::Info);
    EXPECT_EQ(Badges(), 1);
    Press("Records");
    ASSERT_TRUE(Shown<DesignationGetWnd>());
    PressBack();
    EXPECT_EQ(Badges(), 2);
    Press("Guild Titles");
    ASSERT_TRUE(Shown<GuildDesignationGetWnd>());
    PressBack();
    Press("Titles");
    EXPECT_FALSE(Shown<DesignationGetWnd>());
    EXPECT_EQ(Badges(), 0);
}

TEST_F(HeroBook, WearsATitleThatIsHeld) {
    const auto titles = AchievementSortFilterData().GetShowData(GData::ServerTime());
    const Row<QuestSetting> worn = Tables().Quest.Find(Service<Character>().DesignationId());
    const auto held = RowsWhere(titles, [&](Row<QuestSetting> title) { return title != worn && HoldsTitle(title); }).First();
    const auto lacked = RowsWhere(titles, std::not_fn(&HoldsTitle)).First();
    HeroBookWnd::Create({.TarType = HeroBookWndType::Record});
    EXPECT_FALSE(Sees("Guild Titles") || CanPress("Wear"));
    Press(lacked->AchievementGet);
    EXPECT_FALSE(CanPress("Wear"));
    Press(held->AchievementGet);
    PressInVain<C2M_ChangeDesignation>("Wear");
    Press("Wear");
    EXPECT_EQ(TakeAlert(*this), FormatString(4812, worn->AchievementGet, held->AchievementGet));
    EXPECT_FALSE(CanPress("Wear"));

    Server.Change([&](server::Player& player) { player.GrantAchievement(lacked->Id); });  // as a late reply
    Press(lacked->AchievementGet);
    EXPECT_TRUE(CanPress("Wear"));
}

TEST_F(LateHeroBook, WearsAGuildTitle) {
    HeroBookWnd::Create({.TarType = HeroBookWndType::Record});
    Press("Guild Titles");
    Server.TakeRequests();
    Press("Wear");
    EXPECT_TRUE(Server.TakeRequests().IsEmpty()) << "It is worn already.";
    Press("Finisher");
    PressInVain<C2M_SetGuildDesignation>("Wear");
    Press("Wear");
    EXPECT_TRUE(Sees(GetString(4824)));
    EXPECT_EQ(Service<Character>().GuildDesignationId(), 2u);
    EXPECT_FALSE(PlayerPrefsManager::HadGuildDesignationGetNew());
}

TEST_F(HeroBook, TellsHowAStickerIsObtained) {
    using enum GuildStickersCondType;
    game::Fill(Edited().GuildStickers,
               {{.Id = 1, .Icon = "sticker_1", .Open = true}, {.Id = 2, .Icon = "sticker_2", .Open = true, .UseCond = GetComplete}});
    EXPECT_EQ(StickerDescription({.UseCond = BuyShop}), "Buy “”");
    EXPECT_EQ(StickerDescription({.UseCond = BuyShop, .ShowCommon = "Own words"}), "Own words");
    HeroBookWnd::Create({.TarType = HeroBookWndType::Record});
    Press("Stickers");
    EXPECT_EQ(TextOf<StickersShowObj>("_contentText"), GetString(9431));
    Press(Slot<StickersShowObj>("_scroller", 1)->Find("_btn"));
    EXPECT_EQ(TextOf<StickersShowObj>("_contentText"), GetString(4));
    EXPECT_TRUE(CanPress(Slot<StickersShowObj>("_scroller", 0)->Find("_infoBtn")));
    EXPECT_FALSE(CanPress(Slot<StickersShowObj>("_scroller", 1)->Find("_infoBtn")));
}

}  // namespace
