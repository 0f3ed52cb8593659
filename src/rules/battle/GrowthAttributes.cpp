#include "rules/battle/GrowthAttributes.h"

#include "rules/asmr/ASMRRows.h"
#include "rules/heroes/HeroRows.h"

#include <ranges>

namespace game {

StatBonus& StatBonus::operator+=(const StatBonus& other) {
    HPRate += other.HPRate;
    AtkRate += other.AtkRate;
    DefRate += other.DefRate;
    Crit += other.Crit;
    CritDamageRate += other.CritDamageRate;
    HPRecover += other.HPRecover;
    STRecover += other.STRecover;
    STAdd += other.STAdd;
    NegativeBuffHitRate += other.NegativeBuffHitRate;
    AntiNegativeBuffRate += other.AntiNegativeBuffRate;
    InitialST += other.InitialST;
    return *this;
}

namespace {

/// Each row holds what its level adds to the lower ones.
template <class R>
StatBonus UpToLevel(const SettingGroup<R>& effects, uint32_t effectId, int32_t level) {
    StatBonus bonus;
    for (Row<R> row : effects.Find(effectId)) {
        if (row->Level <= level) bonus += StatBonus::Of(*row);
    }
    return bonus;
}

}  // namespace

StatBonus BreakthroughLevelEffectAttribute(const GameSettingContext& settings, uint32_t effectId, int32_t breakthroughlevel) {
    return UpToLevel(settings.BreakthroughLevelEffect, effectId, breakthroughlevel);
}

StatBonus RankUpEffectAttribute(const GameSettingContext& settings, uint32_t effectId, int32_t rankLevel) {
    return UpToLevel(settings.RankUpEffect, effectId, rankLevel);
}

StatBonus FavorabilityEffectAttribute(const GameSettingContext& settings, uint32_t effectId, int32_t favorabilityLevel) {
    return UpToLevel(settings.FavorabilityEffect, effectId, favorabilityLevel);
}

StatBonus ASMREffectAttribute(const GameSettingContext& settings, uint32_t checkHeroId, const Text& asmrAdd) {
    StatBonus bonus;
    for (auto part : asmrAdd.View() | std::views::split('#')) {
        uint32_t itemId = 0;
        if (!TryParse(std::string_view(part.begin(), part.end()), itemId)) continue;
        Row<ASMRItemSetting> item = settings.ASMRItemSettings.Find(itemId);
        if (!item || item->TargetHeroId != checkHeroId) continue;
        if (auto effect = settings.ASMRUnlockHeroEffectSettings.Find(item->UnlockHeroEffectId)) bonus += StatBonus::Of(*effect);
    }
    return bonus;
}

void StimulatePotentialAdd::SetData(const GameSettingContext& settings, const HeroData& data) {
    constexpr uint32_t groupOfAll = 1;
    Rows<HeroStimulatePotentialSetting> rows = settings.HeroStimulatePotential.Find(data.HeroId);
    if (!rows) rows = settings.HeroStimulatePotential.Find(groupOfAll);
    auto valueOf = [&](HeroStimulatePotentialType type, int32_t level) { return GetValue(rows, type, level); };
    HPAdd = valueOf(HeroStimulatePotentialType::Hp, data.Hp_PotentialLevel).ToLong();
    AtkAdd = valueOf(HeroStimulatePotentialType::Atk, data.Atk_PotentialLevel).ToInt();
    DefAdd = valueOf(HeroStimulatePotentialType::Def, data.Def_PotentialLevel).ToInt();
    CritAdd = valueOf(HeroStimulatePotentialType::Crit, data.Crit_PotentialLevel);
    CritDamageAdd = valueOf(HeroStimulatePotentialType::CritDamage, data.CritDamage_PotentialLevel);
    HPRecoverAdd = valueOf(HeroStimulatePotentialType::HPRecoverAdd, data.HPRecoverAdd_PotentialLevel).ToInt();
    STRecoverAdd = valueOf(HeroStimulatePotentialType::STRecoverAdd, data.STRecoverAdd_PotentialLevel).ToInt();
    STAdd = valueOf(HeroStimulatePotentialType::STAdd, data.STAdd_PotentialLevel).ToInt();
    NegativeBuffHitAdd = valueOf(HeroStimulatePotentialType::NegativeBuffHit, data.NegativeBuffHit_PotentialLevel);
    AntiNegativeBuffAdd = valueOf(HeroStimulatePotentialType::AntiNegativeBuff, data.AntiNegativeBuff_PotentialLevel);
}

Decimal StimulatePotentialAdd::GetValue(const Rows<HeroStimulatePotentialSetting>& rows, HeroStimulatePotentialType tarType,
                                        int32_t level) {
    if (level < 1) return 0;
    Array<Row<HeroStimulatePotentialSetting>> levels;
    for (Row<HeroStimulatePotentialSetting> row : rows) {
        if (row->PotentialType == tarType) levels.Add(row);
    }
    if (static_cast<uint32_t>(level) > levels.Count()) return 0;
    std::ranges::stable_sort(levels, {}, [](Row<HeroStimulatePotentialSetting> row) { return row->PotentialLevel; });
    return levels[static_cast<size_t>(level) - 1]->addValue;
}

}  // namespace game
