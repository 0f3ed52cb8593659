#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/quests/QuestRows.h"
#include "server/GameServer.h"
#include "state/managers/Character.h"
#include "tests/client/TestClient.h"
#include "ui/shared/titles/AchievementSortFilterWnd.h"
#include "ui/titles/ChangeDesignationWnd.h"
#include "ui/titles/DesignationGetWnd.h"
#include "ui/titles/SelectDesignationWnd.h"

using namespace game;

namespace {

using Filter = AchievementSortFilterData;

TEST_F(TestClient, TitleFilterNarrowsAndOrders) {
    auto ids = [](const Filter& filter) {
        Array<uint32_t> shown;
        for (Row<QuestSetting> title : filter.GetShowData(GData::ServerTime())) shown.Add(title->Id);
        return shown;
    };
    EXPECT_EQ(ids({.HaveType = Filter::AchievementHaveType::持有, .IsPositive = false}), (Array<uint32_t> {3103, 3001}));
    EXPECT_EQ(ids({.GetForType = Filter::AchievementGetForType::培養}), (Array<uint32_t> {3004, 3005}));
    EXPECT_EQ(ids({.GetForType = Filter::AchievementGetForType::蒐集}), (Array<uint32_t> {3008, 3011, 3105}));
    EXPECT_TRUE(Filter {.IsPositive = false}.IsAll());
}

TEST_F(TestClient, OnlyAHeldTitleCanBeWorn) {
    Owner caller;
    int updates = 0;
    ChangeDesignationWnd::Create({&caller, [&] { ++updates; }});
    EXPECT_TRUE(Widget<ChangeDesignationWnd>("_sureBlack")->IsVisible());
    for (const char* press : {"_filterBtn", "Earned", "Bonds", "OK"}) Press(press);
    EXPECT_TRUE(Sees("No title fits this filter."));
    for (const char* press : {"_filterBtn", "Bonds"}) Press(press);
    Click<AchievementSortFilterWnd>("_sureBtn");
    Press("Starsea Watcher");
    Press("_sureBtn");
    EXPECT_EQ(Service<Character>().DesignationId(), 3103u);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), FormatString(4812, Text("The First Lamp"), Text("Starsea Watcher")));
    EXPECT_EQ(updates, 0);
    PressBack();
    EXPECT_EQ(updates, 1);
    EXPECT_FALSE(Shown<ChangeDesignationWnd>());
    EXPECT_EQ(Server.Ask(New<C2M_ChangeDesignation>({.NewDesignationId = 3007}))->Result,
              M2C_ChangeDesignation::ResultType::QuestNotFinish);
}

TEST_F(TestClient, NewTitlesAreAnnouncedOnce) {
    for (auto [id, isShown] : {std::pair {1001u, false}, {3001u, true}}) {
        PlayerPrefsManager::SetDesignationGetNew({id});
        DesignationGetWnd::CheckCreate();
        Settle();
        EXPECT_EQ(bool(Shown<DesignationGetWnd>()), isShown);
        EXPECT_FALSE(PlayerPrefsManager::HadDesignationGetNew());
    }
}

TEST_F(TestClient, GuildTitleIsAnsweredOnlyWhenItIsAnotherAndOpen) {
    Server.Change([](server::Player& player) { player.GrantGuildTitle(1); });
    Settle();
    Owner caller;
    uint32_t chosen = 0;
    SelectDesignationWnd::Create(0, {}, {&caller, [&](uint32_t id) { chosen = id; }});
    EXPECT_TRUE(Widget<SelectDesignationWnd>("_sureBlack")->IsVisible());
    Press("Brightest Star");
    Press("_sureBtn");
    EXPECT_EQ(chosen, 1u);
}

}  // namespace
