#pragma once

#include "protocol/records/Raids.h"
#include "settings/Prelude.h"

namespace game {

class GameSettingContext;

/// What one more attack on a raid's boss costs.
struct RaidCost {
    int32_t BP = 0;
    /// The wait until it is free; nothing when no waiting helps.
    TimeSpan FreeIn {};

    bool operator==(const RaidCost&) const = default;
};

/// Who may be shown a raid, and what taking part costs and earns.
struct RaidProcess {
    /// Whoever found the boss has the second attack for free, and later ones after a rest, where the parameters say so.
    static RaidCost CostOf(const GameSettingContext& settings, const RaidClient& raid, const Guid& player, DateTime utcNow);
    /// The share in an event that damage of this raid brings.
    static int64_t ContributionOf(const GameSettingContext& settings, const RaidData& raid, int64_t damage);
    /// A member of each group has to fit.
    static bool IsWanted(const GameSettingContext& settings, const RaidData& raid, const Array<RaidFilterHelpType>& helps,
                         const Array<RaidFilterParameterType>& areas, const Array<RaidFilterDifficultType>& difficulties);
};

}  // namespace game
