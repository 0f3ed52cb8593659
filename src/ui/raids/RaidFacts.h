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

/// Calculations and texts for the windows of raids.
struct RaidFacts {
    /// Everybody who has hit the boss, the highest damage first.
    static Array<RankedPlayer> Participants(const RaidClient& raid);
    /// The contribution to the event that this damage earns.
    static int64_t ContributionOf(const RaidData& raid, int64_t damage);
    /// The player's contribution to an event so far.
    static int64_t OwnContribution(uint32_t arriveId);
    /// An entry of an event's ranking.
    static RankedPlayer RankedOf(const RaidRanking& record);
    /// Shows the rewards for some places; `next` as in `RewardBand::PlacesText`.
    static void ShowReward(RaidRankingRewardObj& band, int32_t from, int32_t next, const ArriveRaidRankingRewardSetting& row);
    /// Shows the bonus that an event gives on mastery, or nothing without one.
    static void ShowBonus(PeriodActivityShow& line);
};

}  // namespace game
