#include "core/Widgets.h"
#include "protocol/Account.h"
#include "protocol/DamageBattles.h"
#include "protocol/records/PVP.h"
#include "server/GameServer.h"
#include "server/people/Neighbours.h"
#include "tests/client/Gallery.h"
#include "ui/ranking/HistoryRankingDamageBattleWnd.h"
#include "ui/ranking/HistoryRankingWnd.h"
#include "ui/ranking/PlayerTeamInfoWnd.h"
#include "ui/ranking/RankingWnd.h"

using namespace game;
using enum RankingWnd::RankingType;

static void PressTab(GalleryClient& client, const char* caption) {
    client.Press(GetString(TextId(caption)));
}

GALLERY(RankingWnd, .Player = "late") {
    RankingWnd::Create();
}

GALLERY(RankingWnd_ArenaRewards, .Player = "late") {
    RankingWnd::Create();
    PressTab(client, "Ranking.Rewards");
}

GALLERY(RankingWnd_ThreeTeams, .Player = "late") {
    RankingWnd::Create(PVP3v3);
}

GALLERY(RankingWnd_Players, .Player = "late") {
    RankingWnd::Create(Player);
    PressTab(client, "Ranking.Mine");
}

GALLERY(RankingWnd_Guilds, .Player = "late") {
    RankingWnd::Create(Guild);
}

GALLERY(RankingWnd_GuildRewards, .Player = "late") {
    RankingWnd::Create(Guild);
    PressTab(client, "Ranking.Rewards");
}

GALLERY(RankingWnd_MyGuild, .Player = "late") {
    RankingWnd::Create(SelfGuild);
}

GALLERY(RankingWnd_Damage, .Player = "late") {
    RankingWnd::Create(DamageBattleMaxDmg);
}

GALLERY(RankingWnd_DamageRewards, .Player = "late") {
    RankingWnd::Create(DamageBattleTotalDmg_Arrive);
    PressTab(client, "Ranking.Rewards");
}

GALLERY(HistoryRankingWnd, .Player = "late") {
    HistoryRankingWnd::Create(client.Server.Ask(New<C2M_PlayerHistoryRankingLoad>({.LoadRecord = true})));
}

GALLERY(HistoryRankingDamageBattleWnd, .Player = "late") {
    HistoryRankingDamageBattleWnd::Create(client.Server.Ask(New<C2M_LoadDamageBattleTotalDmgRankingHistory>({.settingId = 4})));
}

GALLERY(PlayerTeamInfoWnd) {
    server::Player& player = client.Server.Player();
    auto data = server::Show<PVPRankingData>(player, server::PersonId(server::Known::Veteran));
    data->Rank = 2;
    PlayerTeamInfoWnd::Create(data);
}

GALLERY(PlayerTeamInfoWnd_DamageBattle) {
    server::Player& player = client.Server.Player();
    auto data = server::Show<DamageBattlePlayerRanking>(player, server::PersonId(server::Known::GuildLeader));
    data->Ranking = 17;
    PlayerTeamInfoWnd::Create(data, true);
}
