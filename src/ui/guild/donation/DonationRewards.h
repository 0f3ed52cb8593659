#pragma once

#include "rules/items/RewardItems.h"
#include "settings/Prelude.h"

namespace game {

class GameSettingContext;

/// What a guild's donations of one day lead to, in four steps; the last is the full bar.
std::array<int64_t, 4> DonationGoals(const GameSettingContext& settings);

/// What is missing to the next goal; nothing past the last.
int64_t LeftToNextGoal(const GameSettingContext& settings, int64_t donated);

/// What the one who gave most gets, by the whole guild's donations; no item without any. A goal counts only once it is passed.
DropItem MvpReward(const GameSettingContext& settings, int64_t donatedYesterday);

/// How many lucky seats the check-in room has, by all that the guild was ever given.
struct LuckySeatLevel {
    int64_t Goal = 0;
    bool IsReached = false, IsCurrent = false;
};
std::array<LuckySeatLevel, 5> LuckySeatLevels(const GameSettingContext& settings, int64_t accumulated);

}  // namespace game
