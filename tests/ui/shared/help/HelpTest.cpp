#include "core/PermanentControl.h"
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "protocol/Guides.h"
#include "server/GameServer.h"
#include "settings/SmallRows.h"
#include "state/managers/GuideManager.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "ui/shared/help/HelpListWnd.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/tutorial/GuideWnd.h"

using namespace game;

namespace {

struct Help : NewPlayer {
    Owner Caller;
    int Ends = 0;
    Action<> End {&Caller, [this] { ++Ends; }};

    void Visit(WndGroupValueType window, bool noneOpen = false) {
        HelpWnd::CreateWithDispersionGuideCheck(window, 0, noneOpen, End);
        Settle();
    }
};

TEST_F(Help, OpensByItselfOnTheFirstVisitOnly) {
    Visit(WndGroupValueType::EquipSelectWnd);
    EXPECT_EQ(Ends, 0);
    Click<HelpWnd>("_closeBtn");
    EXPECT_EQ(Ends, 1);

    Server.TakeRequests();
    Visit(WndGroupValueType::EquipSelectWnd);
    Visit(WndGroupValueType::TempleWnd);  // which has no first visit
    EXPECT_FALSE(Shown<HelpWnd>());
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
    EXPECT_EQ(Ends, 3);
    Visit(WndGroupValueType::TempleWnd, /*noneOpen=*/true);
    EXPECT_TRUE(Shown<HelpWnd>());
}

TEST_F(Help, LetsTheCallerGoOnWhenItCannotOpen) {
    HelpWnd::Create(99, 1, 0, End);
    HelpWnd::CreateForGuid(99, 1, End);
    EXPECT_EQ(Ends, 2);

    Server.Reply<C2M_SetDispersionGuide>({.Result = M2C_SetDispersionGuide::ResultType::DataError});
    Visit(WndGroupValueType::EquipSelectWnd);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(4183));
    Server.Ignore<C2M_SetDispersionGuide>();
    Visit(WndGroupValueType::EquipSelectWnd);
    Pass(11);
    EXPECT_EQ(Ends, 4);
    EXPECT_FALSE(Shown<HelpWnd>());
}

TEST_F(Help, APressThatComesBeforeItLeadsNowhere) {
    GuideManager& guide = Service<GuideManager>();
    guide.UpdateData(New<GuideData>({.MainGuideFlag = guide.MainGuideFlag()}));  // no window was visited yet
    ShowMainBar();
    StageAreaWnd::Create();
    PassUntil([] { return static_cast<bool>(World::FindFirst<StageAreaWnd>()); }, 3);
    Engine.Step();
    const Vector2 mainStory = Engine.PlaceOf(Widget(World::FindFirst<StageAreaWnd>(), "_mainStageBtn"));
    while (!World::FindFirst<HelpWnd>()) {
        Engine.Press(mainStory);
        Engine.Release();
    }
    Settle();
    EXPECT_TRUE(Shown<StageAreaWnd>());
    EXPECT_TRUE(Shown<HelpWnd>());
}

TEST_F(Help, AQuestionOfAWindowThatOpensMeanwhileCanBeAnswered) {
    auto ask = []() -> Routine {
        const auto question = AlertYesNoWnd::Create("Try again?", {});
        co_await Until {[question] { return !question; }};
    };
    GData::PermanentControl->OpenLoadWnd(ask());
    Visit(WndGroupValueType::EquipSelectWnd);
    Pass(1);
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_TRUE(Shown<HelpWnd>());
}

TEST_F(Help, KeepsStillDuringTheTutorial) {
    GuideWnd::Instance = GData::AlertCanvas->Add<GuideWnd>();
    Visit(WndGroupValueType::EquipSelectWnd, /*noneOpen=*/true);
    EXPECT_FALSE(Shown<HelpWnd>());
    EXPECT_EQ(Ends, 0);
}

TEST_F(Help, MergesThePagesOfAnIdAndGoesRound) {
    game::Fill(Service<GameSettingContext>().Help, {{.Id = 3, .GroupId = 1, .SubTitle = "", .Info = "third"},
                                                    {.Id = 2, .GroupId = 1, .PageId = 6, .SubTitle = "B", .Info = "other"},
                                                    {.Id = 1, .GroupId = 1, .PageId = 5, .SubTitle = "一二三", .Info = "first"}});
    HelpWnd::Create(1, 0, 5);
    Settle();
    EXPECT_TRUE(Sees("一二三"));
    for (const char* info : {"third", "first"}) {
        Press("_rightBtn");
        EXPECT_EQ(TextOf<HelpWnd>("_info"), info);
    }
    PressBack();
    HelpWnd::Create(1, 0, 0);
    EXPECT_EQ(TextOf<HelpWnd>("_info"), "third");
    EXPECT_FALSE(CanPress("_rightBtn"));
}

TEST_F(Help, LeadsThroughAllPagesWhenGuided) {
    HelpWnd::CreateForGuid(18, 2, End);
    Settle();
    auto offered = [this] { return std::tuple(CanPress("_leftBtn"), CanPress("_rightBtn"), CanPress("_closeBtn")); };
    EXPECT_EQ(offered(), std::tuple(false, true, false));
    Press("_rightBtn");
    EXPECT_EQ(offered(), std::tuple(true, true, false));
    Press("_rightBtn");
    EXPECT_EQ(offered(), std::tuple(true, false, true));
    Press("_closeBtn");
    EXPECT_EQ(Ends, 1);
}

TEST_F(Help, IndexOpensASubjectAndStays) {
    HelpListWnd::Create();
    for (int i = 0; i < 3; ++i) Press("Hero Training");  // a second unfolding lists nothing twice
    Press("Level Up");
    EXPECT_EQ(TextOf<HelpWnd>("_info"), Tables().Help.Find(4)->Info);
    PressBack();
    EXPECT_TRUE(Shown<HelpListWnd>());
}

TEST_F(Help, HasPagesForEveryWindowInTheSampleWorld) {
    for (const MemberInfo& window : TypeOf<WndGroupValueType>().Members) {
        const auto kind = WndGroupValueType(window.Value);
        const auto [group, subGroup] = HelpWnd::GetHelpGroupValue(kind);
        const bool hasOwnPages = kind == WndGroupValueType::FlopCardAwardWnd;  // one for each of the card games
        auto fits = [&](Row<HelpSetting> row) {
            return row->GroupId == group && row->SubGroupId == subGroup && (row->PageId == 0 || hasOwnPages);
        };
        EXPECT_TRUE(std::ranges::any_of(Tables().Help.All(), fits)) << window.Name;
    }
}

}  // namespace
