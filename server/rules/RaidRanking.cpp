#include "protocol/Raids.h"
#include "rules/arrive/ArriveRows.h"
#include "server/people/Ranking.h"
#include "server/rules/RaidState.h"
#include "settings/StringWrap.h"

// Who has contributed most to the raids of an event.

namespace server {
namespace {

constexpr Habit kContributions {.Name = "RaidContributions", .Amount = 40, .EveryVisits = 20};
constexpr int32_t kPlacesOfAPage = 10;

/// The ranking of one event since its start; empty for an unknown one.
class Contributors {
public:
    Contributors(Player& player, uint32_t arriveId) : _player(player), _event(player.Tables.Arrive.Find(arriveId)) {
        const auto own = Find(player.Get<M2C_LoadRaid>()->ContributionDatas, &RaidContributionData::SettingId, arriveId);
        if (!_event) return;
        _ranking.emplace(player, own ? own->Contribution : 0, [&](const Guid& who) {
            return ByStrength(player, who, AmountDone(who, kContributions.At(_event->Id), _event->StartTime, player.Now));
        });
    }

    void FillPage(int32_t page, auto& reply) {
        reply.rankings = Empty;
        if (!_ranking || page < 1) return;
        reply.totalRanking = _ranking->Count();
        for (const Place& place : _ranking->Page((page - 1) * kPlacesOfAPage + 1, kPlacesOfAPage)) reply.rankings.Add(RowOf(place));
    }
    Ref<RaidRanking> OwnRow() {
        return _ranking && _ranking->OwnRank() > 0 ? RowOf(_ranking->Page(_ranking->OwnRank(), 1).First()) : nullptr;
    }

private:
    Player& _player;
    Row<ArriveSetting> _event;
    std::optional<Ranking> _ranking;

    Ref<RaidRanking> RowOf(const Place& place) {
        return Show<RaidRanking>(
            _player, place.AccountId,
            {.Ranking = place.Rank, .Contribution = place.Points, .ContributionTime = LastVisit(place.AccountId, _player.Now)});
    }
};

void LoadRanking(Player& player, const C2M_LoadRaidRanking& request, M2C_LoadRaidRanking& reply) {
    Contributors contributors(player, request.arriveId);
    contributors.FillPage(1, reply);
    reply.selfRanking = contributors.OwnRow();
    RewardContributor(player, request.arriveId);  // places were once reached without a reward
}

void GetRanking(Player& player, const C2M_GetRaidRanking& request, M2C_GetRaidRanking& reply) {
    Contributors(player, request.arriveId).FillPage(request.page, reply);
}

const Rules rules {LoadRanking, GetRanking};

}  // namespace

void RewardContributor(Player& player, uint32_t arriveId) {
    const Ref<RaidRanking> own = Contributors(player, arriveId).OwnRow();
    const auto reward = player.Tables.ArriveRaidRankingRewardGroup.GetRankingReward(arriveId, own ? own->Ranking : 0);
    if (!reward) return;
    player.SendHonours(reward->AchievementQuestId, reward->GuildStickersId,
                       StringWrap::CreateSettingToken(*reward, &ArriveRaidRankingRewardSetting::RewardContentText));
}

}  // namespace server
