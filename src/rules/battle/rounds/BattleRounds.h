#pragma once

#include "rules/battle/skills/SkillUse.h"

namespace game {

/// A wave of enemies, or a team of heroes.
struct UnitWaveInfo {
    Array<Ref<BattleUnit>> Units = Empty;

    UnitWaveInfo() = default;
    UnitWaveInfo(const GameSettingContext& settings, const HeroWave& wave, const Array<Ref<ExtraSkill>>& extraSkills);
    UnitWaveInfo(const GameSettingContext& settings, const MonsterWave& wave);

    void SetIsLeft(bool isLeft);
    /// Null when nobody stands there.
    Ref<BattleUnit> GetUnit(int32_t position) const;
    bool HasAliveUnit() const;
};

/// How a battle goes on. Only the two wins end it.
enum class RulingResult : int32_t { None, Left_Win, Right_Win, Next_Right_Wave, Next_Left_Wave };

struct DeadUnit {
    Guid UniqueId;
    Array<Ref<BaseItem>> DropItems = Empty;
};

/// Who has died since the last `GetDeadInfo`, and who of them was revived.
struct DeadInfo {
    Array<DeadUnit> DeadUnits = Empty;
    Array<DamageInfo> FightAgainInfos = Empty;
};

struct RoundEndInfo {
    Array<DamageInfo> DeathDeclarationInfos = Empty;
    Array<DamageInfo> BuffInfos = Empty;  // what recovery and buffs did to the units
};

}  // namespace game
