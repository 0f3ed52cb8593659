#pragma once

#include "rules/items/RewardItems.h"
#include "settings/Prelude.h"

namespace game {

class GameSettingContext;

/// The four amounts that a guild can reach with the donations of one day. The last one fills the bar.
std::array<int64_t, 4> DonationGoals(const GameSettingContext& settings);

/// How much is missing to the next goal; 0 from the last one on.
int64_t LeftToNextGoal(const GameSettingContext& settings, int64_t donated);

/// The item for yesterday's best donor, by what the whole guild gave. A goal counts only if it was exceeded; without donations there is no
/// item.
DropItem MvpReward(const GameSettingContext& settings, int64_t donatedYesterday);

/// Each level gives the check-in room one more lucky seat. `Goal` is the total of donations that it takes; `IsCurrent` marks the highest
/// level reached.
struct LuckySeatLevel {
    int64_t Goal = 0;
    bool IsReached = false, IsCurrent = false;
};
std::array<LuckySeatLevel, 5> LuckySeatLevels(const GameSettingContext& settings, int64_t accumulated);

}  // namespace game
