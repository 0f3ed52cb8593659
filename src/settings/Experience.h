#pragma once

#include "settings/SmallRows.h"

namespace game {

class GameSettingContext;

/// A column of the experience table: `&ExpSetting::EquipExp`.
using ExpCurve = int64_t ExpSetting::*;

/// The experience from `level` to the next one; 0 where the curve ends.
int64_t GetNextExp(const GameSettingContext& settings, ExpCurve curve, int32_t level);

/// A level and the experience gained on it.
struct LevelExp {
    int32_t Level = 0;
    int64_t Exp = 0;

    bool operator==(const LevelExp&) const = default;
};

/// Raises the level as far as the experience goes. What is left at `maxLv`, or where the curve ends, is lost.
LevelExp AddExp(const GameSettingContext& settings, ExpCurve curve, int64_t addExp, int32_t maxLv, LevelExp now);

}  // namespace game
