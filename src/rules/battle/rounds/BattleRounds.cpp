#include "rules/battle/rounds/BattleRounds.h"

namespace game {

UnitWaveInfo::UnitWaveInfo(const GameSettingContext& settings, const HeroWave& wave, const Array<Ref<ExtraSkill>>& extraSkills) {
    for (const Ref<CreateBattleHero>& hero : wave.Heros) {
        if (!hero) continue;
        Units.Add(New(BattleUnit(settings, hero, hero->Position - 1, extraSkills)));  // records count positions from 1
        Units.Last()->AddInitialST();
    }
}

UnitWaveInfo::UnitWaveInfo(const GameSettingContext& settings, const MonsterWave& wave) {
    for (const Ref<CreateBattleMonster>& monster : wave.Monsters) {
        if (!monster) continue;
        Units.Add(New(BattleUnit(settings, monster)));
        Units.Last()->AddInitialST();
    }
}

void UnitWaveInfo::SetIsLeft(bool isLeft) {
    for (const Ref<BattleUnit>& unit : Units) unit->InitializeIsLeft(isLeft);
}

Ref<BattleUnit> UnitWaveInfo::GetUnit(int32_t position) const {
    for (const Ref<BattleUnit>& unit : Units) {
        if (unit->InitialPosition == position) return unit;
    }
    return nullptr;
}

bool UnitWaveInfo::HasAliveUnit() const {
    return std::ranges::any_of(Units, [](const Ref<BattleUnit>& unit) { return unit->IsAlive(); });
}

}  // namespace game
