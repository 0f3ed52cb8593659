#include "protocol/DamageBattles.h"
#include "rules/damage/DamageBattleProcess.h"
#include "server/Samples.h"
#include "server/rules/DamageBattles.h"

// The rankings of the damage battles, for the bosses of now and of the past alike.

namespace server {

namespace {

constexpr int32_t kAround = 5;  // places above the player, and below

Array<Ref<DamageBattlePlayerRanking>> Places(Player& player, const DamageBattleSetting& battle, DamageOrder order, Ranking& ranking,
                                             int32_t first, int32_t count) {
    Array<Ref<DamageBattlePlayerRanking>> rows = Empty;
    for (const Place& place : ranking.Page(first, count)) rows.Add(ShowDamage(player, battle, order, place));
    return rows;
}

template <DamageOrder Order, class Request, class Reply>
void Load(Player& player, const Request& request, Reply& reply) {
    reply.settingId = request.settingId;
    reply.rankings = New<DamageBattlePlayerRankings>({.rankings = Empty});
    reply.selfRankings = Empty;
    const Row<DamageBattleSetting> battle = player.Tables.DamageBattle.Find(request.settingId);
    if (!battle) return;
    Ranking ranking = DamageRanking(player, *battle, Order);
    reply.rankings->totalRanking = ranking.Count();
    reply.rankings->rankings = Places(player, *battle, Order, ranking, 1, DamageBattleProcess::RankingLoadCount);
    reply.selfRanking = ranking.OwnRank();
    if (reply.selfRanking == 0) return;
    const int32_t first = std::max(reply.selfRanking - kAround, 1);
    reply.selfRankings = Places(player, *battle, Order, ranking, first, reply.selfRanking + kAround + 1 - first);
}

template <DamageOrder Order, class Request, class Reply>
void LoadPage(Player& player, const Request& request, Reply& reply) {
    constexpr int32_t kPlaces = DamageBattleProcess::RankingCountPerPage;
    reply.settingId = request.SettingId;
    const Row<DamageBattleSetting> battle = player.Tables.DamageBattle.Find(request.SettingId);
    if (!battle || request.page < 1 || request.page > DamageBattleProcess::RankingMaxPage(player.Tables)) return;
    Ranking ranking = DamageRanking(player, *battle, Order);
    reply.rankings = New<DamageBattlePlayerRankings>({.totalRanking = ranking.Count()});
    reply.rankings->rankings = Places(player, *battle, Order, ranking, (request.page - 1) * kPlaces + 1, kPlaces);
}

/// Players who have opened everything have fought the bosses of the past.
void FightBefore(Player& player, Sample sample) {
    if (!HasOpenedAll(sample)) return;
    for (Row<DamageBattleSetting> battle : player.Tables.DamageBattle) {
        if (battle->EndTime == DateTime() || battle->EndTime > player.Now) continue;
        DamageBattlePlayerData& own = OwnDamage(player, battle->Id);
        own.MaxDmg = 70'000 + battle->Id * 731;
        own.TotalDmg = own.MaxDmg * 4;
        own.MaxDmgTime = own.TotalDmgTime = battle->EndTime.AddDays(-1);
        own.MaxWaveHeroInfo = LineupOf(player, player.Id());
    }
}

using enum DamageOrder;
const Rules rules {Load<Best, C2M_LoadDamageBattleMaxDmgRanking, M2C_LoadDamageBattleMaxDmgRanking>,
                   Load<Total, C2M_LoadDamageBattleTotalDmgRanking, M2C_LoadDamageBattleTotalDmgRanking>,
                   Load<Best, C2M_LoadDamageBattleMaxDmgRankingHistory, M2C_LoadDamageBattleMaxDmgRankingHistory>,
                   Load<Total, C2M_LoadDamageBattleTotalDmgRankingHistory, M2C_LoadDamageBattleTotalDmgRankingHistory>,
                   LoadPage<Best, C2M_GetDamageBattleMaxDmgRanking, M2C_GetDamageBattleMaxDmgRanking>,
                   LoadPage<Total, C2M_GetDamageBattleTotalDmgRanking, M2C_GetDamageBattleTotalDmgRanking>,
                   LoadPage<Best, C2M_GetDamageBattleMaxDmgRankingHistory, M2C_GetDamageBattleMaxDmgRankingHistory>,
                   LoadPage<Total, C2M_GetDamageBattleTotalDmgRankingHistory, M2C_GetDamageBattleTotalDmgRankingHistory>};
const OnSample onSample {FightBefore};

}  // namespace

}  // namespace server
