#pragma once

#include "protocol/records/Battles.h"
#include "settings/GameSettingContext.h"

namespace game {

/// Made-up tables and battles for tests, benchmarks and fuzz targets. They are the same each time, and a few hundred battles use every
/// effect, target rule, trigger and command.
class BattleWorld {
public:
    BattleWorld();

    const GameSettingContext& Settings() const { return _settings; }

    /// Successive numbers go through the kinds of battles.
    Ref<CreateBattleData> MakeBattle(int32_t number) const;
    /// Five heroes against five monsters that are still there when the ten rounds of the stage are over.
    Ref<CreateBattleData> MakeLongBattle(int32_t seed) const;

private:
    GameSettingContext _settings;
};

}  // namespace game
