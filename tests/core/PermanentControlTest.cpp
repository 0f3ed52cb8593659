#include "core/Doors.h"
#include "core/ShowQuestComplete.h"
#include "core/SolidColorMask.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Window.h"
#include "engine/render/Stage.h"
#include "engine/ui/Image.h"
#include "protocol/Battles.h"
#include "rules/quests/QuestRows.h"
#include "rules/stages/StageRows.h"
#include "rules/towers/TowerRows.h"
#include "settings/StringSetting.h"
#include "state/managers/AutoNextBattleManager.h"
#include "state/managers/QuestManager.h"
#include "state/managers/StageManager.h"
#include "tests/driver/BareClient.h"
#include "tests/libs/utilities/TemporaryVariable.h"
#include "tests/rules/Tables.h"

#include <SDL2/SDL.h>

using namespace game;

namespace {

class Permanent : public BareClient {
protected:
    static inline Text Ran;
    Owner Caller;

    Permanent() {
        Ran = "";
        Doors::Story.Connect([](uint32_t story, int, Action<> end) {
            Ran += Format("story{0} ", story);
            end();
        });
        Doors::Battle.Connect([](BattleEntry) { Ran += "battle"; });
    }
    Action<> Run(const char* name) {
        return {&Caller, [name] { Ran += name; }};
    }
    PermanentControl& Control() { return *GData::PermanentControl; }
    GameSettingContext& Settings() { return Service<GameSettingContext>(); }
};

}  // namespace

TEST_F(Permanent, CoversTheScreenInOneColour) {
    Control().OutSoliderMask(Run("none "));
    Control().IntoSoliderMask(Color(0, 0, 0, 1), Run("in "));
    EXPECT_EQ(Ran, "none ");
    Control().IntoSoliderMask(Color(), Run("second "));  // at once, and no second cover
    Control().OutSoliderMask(Run("out"));                // after it has faded in
    EXPECT_EQ(Ran, "none second ");
    Engine.Step(30);
    EXPECT_EQ(Ran, "none second in out");
    EXPECT_FALSE(World::FindFirst<SolidColorMask>());
}

TEST_F(Permanent, CoversEveryWindowWhileARequestWaits) {
    Await(Control().CreateLoadMask());
    AlertWnd::Create("Title", "first");
    AlertYesNoWnd::Create("Again?", Run("yes"));
    Control().OpenConnecting();
    EXPECT_FALSE(CanPress(Widget<AlertYesNoWnd>("_sureBtn")));
    AlertWnd::Create("Title", "second", "", Run("seen "));  // an alert that opens meanwhile lies above
    Control().OpenLoadWnd({});                              // and stays there
    Click<AlertWnd>("_sureBtn");
    EXPECT_EQ(Ran, "seen ");
    Control().CloseConnecting();
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_EQ(Ran, "seen yes");
}

TEST_F(Permanent, ShowsThatARequestWaitsOnlyWhenItTakesLong) {
    Await(Control().CreateLoadMask());
    AlertWnd::Create("Title", "text");
    for (int i = 0; i < 2; ++i) {
        Control().OpenConnecting();
        const auto alpha = [] { return FindSeen(*World::FindNamed("_connectingMask"))->Alpha; };
        Engine.Step(8);
        EXPECT_EQ(alpha(), 0);
        EXPECT_FALSE(CanPress(Widget<AlertWnd>("_sureBtn")));
        Engine.Step(12);
        EXPECT_EQ(alpha(), 1);
        Control().CloseConnecting();
    }
}

/// Fills the screen with one colour, after some time.
static Routine FillScreen(Color color, double seconds = 0) {
    if (seconds > 0) co_await RealSeconds {seconds};
    Handle<SceneObject> object = World::Make("Screen", GData::MainCanvas);
    object->SetAnchors({0, 0}, {1, 1});
    object->SetCorners({}, {});
    object->Add<Image>()->color = color;
}

TEST_F(Permanent, ShowsNothingBetweenTwoWindows) {
    const TemporaryVariable driver {"SDL_VIDEODRIVER", "dummy"};
    engine::Window::Open("Test", {640, 360});
    const auto show = [&](int frames) {
        std::string shown;
        for (int i = 0; i < frames; ++i) {
            Engine.Step();
            const uint32_t pixel = *static_cast<const uint32_t*>(SDL_GetWindowSurface(engine::Window::Get())->pixels);
            shown += pixel & 0xFF0000 ? 'r' : pixel & 0xFF00 ? 'g' : pixel & 0xFF ? 'b' : '-';
        }
        return shown;
    };
    Await(Control().CreateLoadMask());
    Await(FillScreen({1, 0, 0}));
    Handle<SceneObject> behind = GData::MainCanvas->Children().Last();
    // The second window takes long, so the screen goes on without it.
    for (const auto& [seconds, expected] : {std::pair(0.1, "gggbb"), std::pair(0.4, "gggggggrrr")}) {
        Await(FillScreen({0, 1, 0}));
        EscapeManager::Entry back {Action<>()};
        EXPECT_EQ(show(1), "g");
        GData::MainCanvas->Children().Last()->Destroy();
        back = {};
        Control().OpenLoadWnd(FillScreen({0, 0, 1}, seconds));
        EXPECT_EQ(show(int(std::strlen(expected))), expected);
        Engine.Step(30);
        GData::MainCanvas->Children().Last()->Destroy();
    }
    // Only a request has ended and nothing has closed, so nothing stands still.
    Control().OpenConnecting();
    show(1);
    Control().CloseConnecting();
    Control().OpenLoadWnd(FillScreen({0, 0, 1}, 0.1));
    behind->Get<Image>()->color = {0, 1, 0};
    EXPECT_EQ(show(1), "g");
    engine::Window::Close();
}

TEST_F(Permanent, TellsOfAPageThatNoBrowserShowsUntilItIsRead) {
    game::Fill(Settings().String, {{{TextId("Popups.NoBrowser"), "See {0}"}}});
    AlertWnd::Create("Title", "before", "", Run("led on"));
    Browser::Failed("https://a.test/help");
    Engine.Step(300);
    Click<AlertWnd>("_sureBtn");
    EXPECT_EQ(Ran, "led on");
    Engine.Step(300);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), "See https://a.test/help");
}

TEST_F(Permanent, OpensBattlesWithTheirStories) {
    game::Fill(Settings().Stage, {{.Id = 5, .StartDialog = 50}, {.Id = 6}, {.Id = 7, .StartDialog = 70}});
    game::Fill(Settings().TowerStage, {{.Id = 5, .StartDialog = 51}});
    Service<StageManager>().LoadData({New<StageData>({.StageId = 7, .WinTimes = 1})}, {});
    struct Case {
        BattleKind Kind;
        uint32_t Stage;
        bool HasRecord, IsAuto;
        const char* Runs;
    };
    const Case cases[] {
        {BattleKind::Normal, 5, false, false, "story50 release battle"},
        {BattleKind::Normal, 5, false, true, "release battle"},
        {BattleKind::Normal, 6, false, false, "release battle"},
        {BattleKind::Normal, 7, false, false, "release battle"},
        {BattleKind::Tower, 5, false, false, "release battle"},
        {BattleKind::Tower, 5, true, false, "story51 release battle"},
        {BattleKind::Raid, 5, true, false, "release battle"},
        {BattleKind(99), 5, true, false, ""},
    };
    for (const Case& at : cases) {
        Ran = "";
        at.IsAuto ? Service<AutoNextBattleManager>().Start() : Service<AutoNextBattleManager>().End();
        Control().CheckBattleBeforDialog(
            {.Data = New<CreateBattleData>({.Kind = at.Kind, .Parameter1 = at.Stage}), .ReleaseAction = Run("release ")}, at.HasRecord);
        Engine.Step(20);
        EXPECT_EQ(Ran, at.Runs) << NameOf(at.Kind) << at.Stage;
        Control().OutSoliderMask();
        Engine.Step(20);
    }
}

TEST_F(Permanent, TellsOfEachCompletedQuest) {
    game::Fill(Settings().Quest,
               {{.Id = 1, .Content = "Win {0} times", .FinishNum = 3}, {.Id = 2, .Content = "Second"}, {.Id = 3, .Content = "Bad {0"}});
    Array<Row<QuestSetting>> quests {Tables().Quest.Find(3), Tables().Quest.Find(1), Tables().Quest.Find(2)};
    Service<QuestManager>().ShowCompleteCal.Raise(quests);
    for (int i = 0; i < 20 && !World::FindFirst<QuestCompleteObj>(); ++i) {
        WorkerPool::Instance().WaitUntilIdle();
        Engine.Step();
    }
    Engine.Step(15);
    EXPECT_EQ(TextOf<QuestCompleteObj>("_contentText"), "Win 3 times");
    Click<QuestCompleteObj>("_btn");  // early enough to go on
    Engine.Step(2);
    EXPECT_EQ(TextOf<QuestCompleteObj>("_contentText"), "Second");
    Engine.Advance(3, 3);
    Engine.Step(2);
    EXPECT_FALSE(World::FindFirst<QuestCompleteObj>());
    EXPECT_TRUE(TakeError().StartsWith("ShowQuestComplete.SetPlay: "));  // the one with the bad text
}
