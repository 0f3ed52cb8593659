#include "rules/battle/BattleModel.h"

#include "rules/arrive/ArriveRows.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/guilds/GuildWarRows.h"
#include "rules/pvp/PVPRows.h"
#include "rules/raids/RaidRows.h"
#include "rules/temples/TempleRows.h"
#include "rules/towers/TowerRows.h"

namespace game {

namespace {

/// Finds a battle's stage by its parameters, whose meaning depends on its kind.
using StageLookup = uint32_t (*)(const GameSettingContext& settings, uint32_t parameter1, uint32_t parameter2);

template <auto Table>
uint32_t StageOf(const GameSettingContext& settings, uint32_t id, uint32_t = 0) {
    auto row = (settings.*Table).Find(id);
    return row ? row->StageId : 0;
}

uint32_t StageOfGuildWarBoss(const GameSettingContext& settings, uint32_t war, uint32_t serialNo) {
    auto boss = settings.GuildWarBosses.Find(settings.GuildWarBossGroup.GetBossIndex(war, serialNo));
    return boss ? boss->StageId : 0;
}

const std::map<BattleKind, StageLookup> kStageLookups {
    {BattleKind::Tower, StageOf<&GameSettingContext::TowerStage>},
    {BattleKind::Expedition, StageOf<&GameSettingContext::ExpeditionStage>},
    {BattleKind::PVP, [](auto& settings, uint32_t, uint32_t set) { return StageOf<&GameSettingContext::PVPSets>(settings, set); }},
    {BattleKind::GuildWar, StageOfGuildWarBoss},
    {BattleKind::Raid, StageOf<&GameSettingContext::RaidBoss>},
    {BattleKind::ArriveBoss, StageOf<&GameSettingContext::ArriveBoss>},
    {BattleKind::DamageBattle, StageOf<&GameSettingContext::DamageBattle>},
    {BattleKind::Temple, StageOf<&GameSettingContext::TempleStages>},
};

int32_t CountBeaten(const Array<UnitWaveInfo>& waves) {
    return static_cast<int32_t>(std::ranges::count(waves, false, &UnitWaveInfo::HasAliveUnit));
}

/// Puts the wave with this number, counted from 1, into the slots. False when there is none.
bool PutOnField(const Array<UnitWaveInfo>& waves, int32_t wave, Array<Ref<BattleUnit>>& slots) {
    if (wave < 1 || wave > static_cast<int32_t>(waves.Count())) return false;
    const UnitWaveInfo& next = waves[static_cast<size_t>(wave) - 1];
    for (uint32_t i = 0; i < slots.Count(); ++i) slots[i] = next.GetUnit(static_cast<int32_t>(i));
    return true;
}

}  // namespace

BattleModel::BattleModel(const GameSettingContext& settings, Ref<CreateBattleData> data)
    : _settings(settings), _data(std::move(data)), _battleSeed(_data ? _data->Seed : 0) {
    if (!_data) return;
    _stageXml = settings.Stage.Find(FindStageId());
    if (_stageXml) MaxRound = _stageXml->MaxRound;

    for (const Ref<HeroWave>& wave : _data->HeroWaves) {
        if (wave) LeftWaves.Emplace(settings, *wave, _data->ExtraSkills).SetIsLeft(true);
    }
    LeftActionUnits.Resize(HeroActionUnitLength);
    if (Kind() == BattleKind::PVP) {
        for (const Ref<HeroWave>& wave : _data->RivalWaves) {
            if (wave) RightWaves.Emplace(settings, *wave, Empty).SetIsLeft(false);
        }
        RightActionUnits.Resize(HeroActionUnitLength);
    } else {
        for (const Ref<MonsterWave>& wave : _data->MonsterWaves) {
            if (wave) RightWaves.Emplace(settings, *wave).SetIsLeft(false);
        }
        RightActionUnits.Resize(MonsterActionUnitLength);
    }
    // The battle's first step adds 1 to `_rightWave` and puts that wave on the field.
    _rightWave = CountBeaten(RightWaves);
    _leftWave = CountBeaten(LeftWaves) + 1;
    SetLeftActionUnits();
}

uint32_t BattleModel::FindStageId() const {
    auto lookup = kStageLookups.find(Kind());
    return lookup == kStageLookups.end() ? Parameter1() : lookup->second(_settings, Parameter1(), Parameter2());
}

Text BattleModel::BGM() const {
    if (!_stageXml) return nullptr;
    return NowWave() == TotalWave() && !_stageXml->BossBGM.IsEmpty() ? _stageXml->BossBGM : _stageXml->BGM;
}

Array<Text> BattleModel::AllBGM() const {
    if (!_stageXml) return Empty;
    if (_stageXml->BossBGM.IsEmpty()) return {_stageXml->BGM};
    return {_stageXml->BossBGM, _stageXml->BGM};
}

Ref<BattleUnit> BattleModel::FinalAttackLeftUnit() const {
    if (_finalAttackLeftUnit) return _finalAttackLeftUnit;
    auto first = std::ranges::find_if(LeftActionUnits, [](const Ref<BattleUnit>& unit) { return static_cast<bool>(unit); });
    return first == LeftActionUnits.end() ? nullptr : *first;
}

Ref<BattleUnit> BattleModel::GetBoss() const {
    auto boss = std::ranges::find_if(RightActionUnits, [](const Ref<BattleUnit>& unit) { return unit && unit->IsBoss; });
    return boss == RightActionUnits.end() ? nullptr : *boss;
}

int64_t BattleModel::DamageBattleScore() const {
    Ref<BattleUnit> boss = GetBoss();
    return boss ? std::max<int64_t>(boss->MaxHP() - boss->HP(), 0) : 0;
}

Ref<BattleUnit> BattleModel::GetBattleUnit(const Guid& uniqueId) const {
    if (uniqueId.IsEmpty()) return nullptr;
    for (const auto* units : {&LeftActionUnits, &RightActionUnits}) {
        for (const Ref<BattleUnit>& unit : *units) {
            if (unit && unit->UniqueId == uniqueId) return unit;
        }
    }
    return nullptr;
}

Ref<BattleUnit> BattleModel::GetBattleUnit(bool isLeft, int32_t position) const {
    const Array<Ref<BattleUnit>>& units = isLeft ? LeftActionUnits : RightActionUnits;
    return position < 0 || position >= static_cast<int32_t>(units.Count()) ? nullptr : units[static_cast<size_t>(position)];
}

Ref<BattleUnit> BattleModel::GetBattleUnit(const Ref<OrderUnit>& unit) const {
    if (!unit) return nullptr;
    switch (unit->Kind) {
        case OrderUnit::UnitKind::Left: return GetBattleUnit(true, unit->Position);
        case OrderUnit::UnitKind::Right: return GetBattleUnit(false, unit->Position);
        default: return nullptr;
    }
}

Array<Ref<BattleUnit>> BattleModel::GetMembers(bool isLeft, bool getTeammate) const {
    Array<Ref<BattleUnit>> members = Empty;
    for (const Ref<BattleUnit>& unit : isLeft == getTeammate ? LeftActionUnits : RightActionUnits) {
        if (unit && unit->IsAlive()) members.Add(unit);
    }
    return members;
}

bool BattleModel::HasAliveUnit(bool isLeft) const {
    return std::ranges::any_of(isLeft ? LeftActionUnits : RightActionUnits,
                               [](const Ref<BattleUnit>& unit) { return unit && unit->IsAlive(); });
}

void BattleModel::SetLeftActionUnits() {
    PutOnField(LeftWaves, _leftWave, LeftActionUnits);
}

void BattleModel::SetRightActionUnits() {
    if (PutOnField(RightWaves, _rightWave, RightActionUnits)) _isBossWave = static_cast<bool>(GetBoss());
}

void BattleModel::SetTempleLeftWaveInfo() {
    TempleLeftWaveInfos[_leftWave] = {LeftActionUnits, Round};
}

}  // namespace game
