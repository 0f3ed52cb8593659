#include "protocol/GuildWars.h"
#include "rules/guilds/GuildProcess.h"
#include "server/people/Habits.h"
#include "server/rules/Guild.h"
#include "server/rules/War.h"

// The guilds by their scores in a war. It takes long to go through all their fights, so the tables are stored, and made anew every ten
// minutes or when the player has hit a boss.

namespace server {

namespace {

constexpr int64_t kFresh = 10 * TimeSpan::TicksPerMinute;

/// The scores at `Until` in the war that began at `Start`, the best first. Guilds without a score are left out.
struct WarTable {
    DateTime Start, Until;
    Guid OwnGuild;
    uint32_t OwnHits = 0;
    Array<Ref<GuildWarScoreData>> Scores = Empty;
    RECORD(WarTable)
};
RECORD_FIELDS("Server.WarTable", WarTable, Start, Until, OwnGuild, OwnHits, Scores)

/// The tables of the present war and the one before.
struct WarTables {
    Array<Ref<WarTable>> Tables = Empty;
    RECORD(WarTables)
};
RECORD_FIELDS("Server.WarTables", WarTables, Tables)

DateTime ThisWar(const Player& player) {
    return PeriodStart(player, Period::Weekly);
}
DateTime LastWar(const Player& player) {
    return ThisWar(player).AddDays(-7);
}

void Fill(Player& player, WarTable& table) {
    WarHits war(player);
    for (const Guid& guildId : AllGuilds(player)) {
        auto score = New<GuildWarScoreData>({.GuildId = guildId, .WarId = war.Xml->Id});
        for (const WarHit& hit : war.Of(guildId, table.Start, table.Until)) {
            score->Dmg += hit.Damage;
            score->Score += hit.Score;
            score->ScoreTime = hit.Time;
        }
        if (score->Score > 0) table.Scores.Add(score);
    }
    std::ranges::stable_sort(table.Scores, std::greater {}, [](const Ref<GuildWarScoreData>& score) { return score->Score; });
}

const Array<Ref<GuildWarScoreData>>& ScoresOf(Player& player, DateTime start) {
    Array<Ref<WarTable>>& tables = player.Kept<WarTables>().Tables;
    tables.RemoveIf([&](const Ref<WarTable>& table) { return table->Start < LastWar(player); });
    const DateTime lately(player.Now.Ticks / kFresh * kFresh, DateTimeKind::Utc);
    const DateTime until = std::clamp(lately, start, start + kLengthOfWar);
    const Guid ownGuild = GuildOf(player, player.Id());
    const uint32_t ownHits = player.Kept<OwnWar>().Hits.Count();
    Ref<WarTable> table = Find(tables, &WarTable::Start, start);
    const bool isOver = start < ThisWar(player);  // the player's stored hits are those of the next war
    const bool isFresh = table && table->Until == until && table->OwnGuild == ownGuild && (isOver || table->OwnHits == ownHits);
    if (isFresh) return table->Scores;
    tables.RemoveIf([&](const Ref<WarTable>& old) { return old == table; });
    table = New<WarTable>({start, until, ownGuild, ownHits});
    Fill(player, *table);
    tables.Add(table);
    return table->Scores;
}

/// -1 for a guild without a score.
int32_t RankIn(const Array<Ref<GuildWarScoreData>>& scores, const Guid& guildId) {
    const auto found = std::ranges::find(scores, guildId, [](const Ref<GuildWarScoreData>& score) { return score->GuildId; });
    return found == scores.end() ? -1 : 1 + static_cast<int32_t>(found - scores.begin());
}

Array<Ref<GuildWarScoreClient>> Places(Player& player, int32_t first, int32_t count) {
    const Array<Ref<GuildWarScoreData>>& scores = ScoresOf(player, ThisWar(player));
    Array<Ref<GuildWarScoreClient>> rows = Empty;
    for (int32_t rank = std::max(first, 1); rank < first + count && std::cmp_less_equal(rank, scores.Count()); ++rank) {
        const Ref<GuildWarScoreData>& score = scores[rank - 1];
        auto row = New<GuildWarScoreClient>();
        static_cast<GuildWarScoreData&>(*row) = *score;
        row->Ranking = rank;
        row->Guild = ShowGuild(player, score->GuildId);
        // A guild's rank in the last war decides its crest.
        const int32_t lastRank = RankIn(ScoresOf(player, LastWar(player)), score->GuildId);
        const auto reward = player.Tables.GuildWarRankingRewardGroup.GetGuildWarRankingReward(score->WarId, lastRank);
        if (row->Guild && reward) row->Guild->IconId = reward->GuildIcon;
        rows.Add(row);
    }
    return rows;
}

void LoadRanking(Player& player, const C2M_LoadGuildWarRanking&, M2C_LoadGuildWarRanking& reply) {
    if (!HasWar(player)) return;
    const Array<Ref<GuildWarScoreData>>& scores = ScoresOf(player, ThisWar(player));
    reply.warId = player.Tables.GuildWars.All().First()->Id;
    reply.totalRanking = static_cast<int32_t>(scores.Count());
    reply.scores = Places(player, 1, GuildProcess::GuildWarRankingLoadCount);
    reply.selfRanking = std::max(RankIn(scores, GuildOf(player, player.Id())), 0);
    reply.selfScores = Empty;
    constexpr int32_t kAround = 5;
    if (reply.selfRanking > 0) reply.selfScores = Places(player, reply.selfRanking - kAround, 2 * kAround + 1);
}

void LoadPage(Player& player, const C2M_GetGuildWarRanking& request, M2C_GetGuildWarRanking& reply) {
    if (!HasWar(player)) return;
    constexpr int32_t kPlaces = GuildProcess::GuildWarRankingCountPerPage;
    const int32_t page = std::clamp(request.page, 1, player.Parameter<int32_t>(ParameterDefine::GuildWarRankingMaxPage));
    reply.warId = request.warId;
    reply.totalRanking = static_cast<int32_t>(ScoresOf(player, ThisWar(player)).Count());
    reply.scores = Places(player, (page - 1) * kPlaces + 1, kPlaces);
}

void AddWarRanks(Player& player, GuildLoadData& data) {
    const Ref<GuildMemberData> own = OwnMembership(player);
    if (!own) return;
    data.ThisRank = RankInWar(player, ThisWar(player), own->GuildId);
    data.LastRank = RankInWar(player, LastWar(player), own->GuildId);
}

const Rules rules {LoadRanking, LoadPage};
const OnGuildLoad onGuildLoad {AddWarRanks};

}  // namespace

int32_t RankInWar(Player& player, DateTime start, const Guid& guildId) {
    return HasWar(player) ? RankIn(ScoresOf(player, start), guildId) : -1;
}

}  // namespace server
