#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "rules/quests/QuestRows.h"
#include "settings/SmallRows.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "ui/heroes/HeroQuestWnd.h"
#include "ui/shared/ways/QuestRouter.h"
#include "ui/shop/ShopWnd.h"

using namespace game;

namespace {

TEST(QuestRow, ShowsTheButtonOfItsState) {
    struct Case {
        int32_t Count, Needed;
        bool Claimed, CanGo;     // given
        bool Go, Claim, Locked;  // the buttons that are expected
        const char* Progress;
    };
    for (const Case& c : {Case {3, 3, true, true, false, false, false, ""},
                          {4, 3, false, true, false, true, false, ""},
                          {0, 0, false, true, false, true, false, ""},
                          {1, 3, false, true, true, false, false, "1/3"},
                          {1, 3, false, false, false, true, true, "1/3"}}) {
        const QuestCellState state = QuestStateOf(c.Count, c.Needed, c.Claimed, c.CanGo);
        EXPECT_EQ(std::tuple(state.Go, state.Claim, state.ClaimLocked), std::tuple(c.Go, c.Claim, c.Locked));
        EXPECT_EQ(state.Progress(), c.Progress);
    }
}

TEST_F(HomeClient, QuestPopUpClosesOnlyWhenSomethingOpens) {
    using enum QuestTargetType;
    game::Fill(Service<GameSettingContext>().Quest, {{.Id = 1, .TargetType = PlayerLevel},
                                                     {.Id = 2, .TargetType = ArriveBrushMaterialTimes, .FinishTarget = 999},
                                                     {.Id = 3, .TargetType = QTMPoint_Cost},
                                                     {.Id = 4, .TargetType = ExploreStartTimes}});
    game::Fill(Service<GameSettingContext>().WndOpenSettings, {{.Wnd = WndOpenType::探索, .PlayerLv = 99}});
    HeroQuestWnd::Create(10001, {});
    Settle();
    const QuestRoute route {.Leave = Shown<HeroQuestWnd>()};
    QuestRouter::Go(Tables().Quest.Find(1), route);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(18601));
    PressBack();
    QuestRouter::Go(Tables().Quest.Find(4), route);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(18601) + "\n" + FormatString(26143, 99));  // tells what would open it
    PressBack();
    QuestRouter::Go(Tables().Quest.Find(2), route);
    EXPECT_TRUE(route.Leave);
    QuestRouter::Go(Tables().Quest.Find(3), route);
    Settle();
    EXPECT_FALSE(route.Leave);
    EXPECT_TRUE(Shown<ShopWnd>());
}

}  // namespace
