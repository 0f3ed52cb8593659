#include "core/Widgets.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/skeleton/RigView.h"
#include "rules/account/AccountRows.h"
#include "rules/guilds/GuildRows.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "tests/client/TestClient.h"
#include "ui/guild/GuildGetStikerWnd.h"
#include "ui/guild/GuildWarDesignationShow.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/icons/SuperIcon.h"

using namespace game;

TEST_F(TestClient, NewStickersAreShownOnceAndInTheirOrder) {
    PlayerPrefsManager::SetGuildGetStikerNew({3, 999, 1});
    GuildGetStikerWnd::CheckCreate();
    Settle();
    Array<uint32_t> shown;
    for (const auto& icon : Shown<GuildGetStikerWnd>()->Object().AllBelow<SuperIcon>()) shown.Add(icon->Xml.As<GuildStickersSetting>()->Id);
    EXPECT_EQ(shown, (Array<uint32_t> {1, 3}));
    PressBack();
    GuildGetStikerWnd::CheckCreate();
    PlayerPrefsManager::SetGuildGetStikerNew({999});
    GuildGetStikerWnd::CheckCreate();
    EXPECT_FALSE(Shown<GuildGetStikerWnd>());
    EXPECT_TRUE(PlayerPrefsManager::GetGuildGetStikerNew().IsEmpty());
}

TEST_F(TestClient, WinnersOfTheWarCheerOnceTheyStand) {
    auto winner = [](const Guid& id, const Text& name, uint32_t hero) {
        auto score = New<GuildWarPlayerScoreClient>();
        score->AccountId = id;
        score->DisplayName = name;
        score->MainHeroBookId = hero;
        return score;
    };
    // The second has no such figure, the third no such title.
    GuildWarDesignationShow::Create({{winner(Guid(), "Nettle", 10001), DesignationType(1)},
                                     {winner(Server.Player().Id(), "Ann", 99999), DesignationType(2)},
                                     {winner(Guid(), "Fern", 10002), DesignationType(99)}});
    Settle();
    const auto players = Shown<GuildWarDesignationShow>()->Object().AllBelow<PlayerDesignation>(true);
    ASSERT_EQ(players.Count(), 5u);
    for (auto [place, isShown] : {std::pair {0, true}, {1, true}, {2, false}, {4, false}}) EXPECT_EQ(players[place]->IsShown(), isShown);
    EXPECT_FALSE(players[0]->IsOwn());
    EXPECT_TRUE(Sees("comes with it"));
    Pass(0.4);
    EXPECT_EQ(players[0]->Object().Below<HeroSDObj>()->SkeletonModel()->Current(), "vic");
    PressBack();
    EXPECT_FALSE(Shown<GuildWarDesignationShow>());
}
