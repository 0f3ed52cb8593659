#include "protocol/Account.h"
#include "server/Samples.h"
#include "server/people/Ranking.h"
#include "server/rules/Login.h"

// The players by the power of all their heroes, now and at the end of each month.

namespace server {

namespace {

constexpr uint32_t kRanked = 120;  // people, since all their heroes have to be made
constexpr int32_t kTop = 50, kAround = 10, kPage = 20, kMonths = 8;
constexpr int64_t kFirstYear = 2024;

/// The player's power at the end of a month.
struct PastPower {
    uint32_t MonthKey = 0;
    int64_t Power = 0;
    RECORD(PastPower)
};
RECORD_FIELDS("Server.PastPower", PastPower, MonthKey, Power)
struct PastPowers {
    Array<Ref<PastPower>> Months = Empty;
    RECORD(PastPowers)
};
RECORD_FIELDS("Server.PastPowers", PastPowers, Months)

/// The month so many months ago, like 202606 for June 2026.
uint32_t MonthKey(const Player& player, int32_t ago) {
    const DateTime day = game::Settings::UtcToGame(player.Now).AddMonths(-ago);
    return static_cast<uint32_t>(day.Year() * 100 + day.Month());
}

int64_t PowerOf(Player& player, const Guid& who) {
    return PossessionsOf(player, who).Power;
}

/// Everybody has grown since that month, some faster than others.
int64_t PowerIn(Player& player, const Guid& who, uint32_t monthKey) {
    const int64_t months = std::max((static_cast<int64_t>(monthKey / 100) - kFirstYear) * 12 + monthKey % 100, int64_t {0});
    const int64_t speed = 1 + Fate(who, "Growth") % 4;
    const int64_t percent = 100 - 400 / (10 + months * speed);
    return PowerOf(player, who) * percent / 100;
}

Array<Ref<PlayerRankingData>> Rows(Player& player, Ranking& ranking, int32_t first, int32_t count) {
    Array<Ref<PlayerRankingData>> rows = Empty;
    for (const Place& place : ranking.Page(first, count)) {
        auto row = Show<PlayerRankingData>(player, place.AccountId, {.Rank = place.Rank});
        row->TotalPower = place.Points;
        rows.Add(row);
    }
    return rows;
}

void LoadRanking(Player& player, const C2M_PlayerRankingLoad& request, M2C_PlayerRankingLoad& reply) {
    Ranking ranking(player, PowerOf(player, player.Id()), [&](const Guid& who) { return PowerOf(player, who); }, kRanked);
    const int32_t first = request.SelfRankLoad ? std::max(ranking.OwnRank() - kAround, 1) : 1;
    reply.SelfRankLoad = request.SelfRankLoad;
    reply.RankingDatas = Rows(player, ranking, first, request.SelfRankLoad ? 2 * kAround + 1 : kTop);
}

void LoadHistory(Player& player, const C2M_PlayerHistoryRankingLoad& request, M2C_PlayerHistoryRankingLoad& reply) {
    if (request.LoadRecord) {
        reply.RecordData = Empty;
        for (int32_t ago = 1; ago <= kMonths; ++ago)
            reply.RecordData.Add(New<MonthHistoryRankRecordData>({.MonthKey = MonthKey(player, ago), .PlayerTootalPower = true}));
    }
    // 0 asks for the last month.
    reply.LoadKey = request.LoadKey == 0 ? MonthKey(player, 1) : request.LoadKey;
    reply.LoadIndex = std::max(request.LoadIndex, 0);
    const Ref<PastPower> own = Find(player.Kept<PastPowers>().Months, &PastPower::MonthKey, reply.LoadKey);
    Ranking ranking(player, own ? own->Power : 0, [&](const Guid& who) { return PowerIn(player, who, reply.LoadKey); }, kRanked);
    const int32_t first = reply.LoadIndex * kPage + 1;
    reply.RankingDatas = Rows(player, ranking, first, kPage);
    reply.LoadEnd = first + kPage > ranking.Count();
}

/// At the first login of a month, stores the player's power for the last one.
void NoteLastMonth(Player& player, LoginResultData&) {
    Array<Ref<PastPower>>& months = player.Kept<PastPowers>().Months;
    const uint32_t lastMonth = MonthKey(player, 1);
    const DateTime began = game::Settings::UtcToGame(player.Account()->CreateRoleTime);
    const bool wasThere = static_cast<uint32_t>(began.Year() * 100 + began.Month()) <= lastMonth;
    if (wasThere && !Find(months, &PastPower::MonthKey, lastMonth)) months.Add(New<PastPower>({lastMonth, PowerOf(player, player.Id())}));
}

void NotePast(Player& player, Sample sample) {
    if (!HasOpenedAll(sample)) return;
    const int64_t power = PowerOf(player, player.Id());
    for (int32_t ago = 1; ago <= 3; ++ago)
        player.Kept<PastPowers>().Months.Add(New<PastPower>({MonthKey(player, ago), power * (10 - ago) / 10}));
}

const Rules rules {LoadRanking, LoadHistory};
const OnLogin onLogin {NoteLastMonth};
const OnSample onSample {NotePast};

}  // namespace

}  // namespace server
