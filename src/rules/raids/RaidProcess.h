#pragma once

#include "protocol/records/Raids.h"
#include "settings/Prelude.h"

namespace game {

class GameSettingContext;

/// What one more attack on a raid's boss costs.
struct RaidCost {
    int32_t BP = 0;
    /// The wait until an attack is free; 0 when waiting changes nothing.
    TimeSpan FreeIn {};

    bool operator==(const RaidCost&) const = default;
};

/// What taking part in a raid costs and brings, and the filter of the list of raids.
struct RaidProcess {
    /// If the parameters allow it, whoever found the boss has the second attack for free, and each later one after a rest.
    static RaidCost CostOf(const GameSettingContext& settings, const RaidClient& raid, const Guid& player, DateTime utcNow);
    /// The contribution to the event that the player earns by this damage.
    static int64_t ContributionOf(const GameSettingContext& settings, const RaidData& raid, int64_t damage);
    /// Whether the raid passes the player's filter: of each list, one entry must fit.
    static bool IsWanted(const GameSettingContext& settings, const RaidData& raid, const Array<RaidFilterHelpType>& helps,
                         const Array<RaidFilterParameterType>& areas, const Array<RaidFilterDifficultType>& difficulties);
};

}  // namespace game
