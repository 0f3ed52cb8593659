#pragma once

#include "ui/shared/ranking/PlayerRow.h"
#include "ui/shared/ranking/RewardBand.h"
#include "ui/widgets/time/RunningLine.h"

namespace protocol {
struct RaidClient;
struct RaidData;
struct RaidRanking;
}  // namespace protocol

namespace game {

struct ArriveRaidRankingRewardSetting;

using RaidRankingPlayerObj = PlayerRow;
using RaidRankingRewardObj = RewardBand;

/// What the rankings of raids say.
struct RaidFacts {
    /// Whoever has hit the boss, the hardest first.
    static Array<RankedPlayer> Participants(const RaidClient& raid);
    /// The share in an event that damage of this raid brings.
    static int64_t ContributionOf(const RaidData& raid, int64_t damage);
    /// What the player has in that event so far.
    static int64_t OwnContribution(uint32_t arriveId);
    /// A player of an event's ranking.
    static RankedPlayer RankedOf(const RaidRanking& record);
    /// Some places of that ranking; `next` as in `RewardBand`.
    static void ShowReward(RaidRankingRewardObj& band, int32_t from, int32_t next, const ArriveRaidRankingRewardSetting& row);
    /// The event bonus on the mastery that raids bring, while there is one.
    static void ShowBonus(PeriodActivityShow& line);
};

}  // namespace game
