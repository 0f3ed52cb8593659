/*
 * Holds the rules for making heroes, for their limits, for campaigns in which the player selects
 * heroes, and for stimulated potentials. Most limits come from settings rows or parameters, with a
 * fixed answer where no row fits. The potential methods all work from one table that links a type
 * to its level field and its item, so they agree on which potentials exist.
 */
#include "rules/heroes/HeroProcess.h"

#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroRows.h"
#include "settings/ParameterSetting.h"
#include "settings/Texts.h"

namespace game {

namespace {

// Item names the parameter that holds the item's id, and not the id itself.
struct Potential {
    HeroStimulatePotentialType Type;
    int32_t HeroData::* Level;
    ParameterDefine Item;
};

using enum HeroStimulatePotentialType;
// The order here is the order in which CalStimulatePotentialTypes lists the types. A new potential
// needs an entry here before its level can be read or set.
constexpr Potential kPotentials[] {
    {Hp, &HeroData::Hp_PotentialLevel, ParameterDefine::Item_StimulatePotential_Hp_ItemId},
    {Atk, &HeroData::Atk_PotentialLevel, ParameterDefine::Item_StimulatePotential_Atk_ItemId},
    {Def, &HeroData::Def_PotentialLevel, ParameterDefine::Item_StimulatePotential_Def_ItemId},
    {Crit, &HeroData::Crit_PotentialLevel, ParameterDefine::Item_StimulatePotential_Crit_ItemId},
    {CritDamage, &HeroData::CritDamage_PotentialLevel, ParameterDefine::Item_StimulatePotential_CritDamage_ItemId},
    {HPRecoverAdd, &HeroData::HPRecoverAdd_PotentialLevel, ParameterDefine::Item_StimulatePotential_HPRecoverAdd_ItemId},
    {STRecoverAdd, &HeroData::STRecoverAdd_PotentialLevel, ParameterDefine::Item_StimulatePotential_STRecoverAdd_ItemId},
    {STAdd, &HeroData::STAdd_PotentialLevel, ParameterDefine::Item_StimulatePotential_STAdd_ItemId},
    {NegativeBuffHit, &HeroData::NegativeBuffHit_PotentialLevel, ParameterDefine::Item_StimulatePotential_NegativeBuffHit_ItemId},
    {AntiNegativeBuff, &HeroData::AntiNegativeBuff_PotentialLevel, ParameterDefine::Item_StimulatePotential_AntiNegativeBuff_ItemId},
};

// Null for a type outside the table; each caller turns that into its own answer.
const Potential* Find(HeroStimulatePotentialType type) {
    auto found = std::ranges::find(kPotentials, type, &Potential::Type);
    return found == std::end(kPotentials) ? nullptr : found;
}

}  // namespace

Ref<HeroData> HeroProcess::CreateHero(Row<HeroSetting> heroXml, int32_t level) {
    if (!heroXml) return nullptr;
    auto hero = New<HeroData>({.UniqueId = Guid::NewGuid(), .HeroId = heroXml->Id, .Level = level, .FavorabilityLevel = 0, .RankLevel = 0});
    for (uint32_t skillId : heroXml->GetAllSkills()) {
        // HeroId of a skill is the UniqueId of this new hero, unlike HeroId of the hero itself,
        // which is the row's Id. That is why the hero is made first.
        hero->Skills.Add(New<HeroSkill>({.UniqueId = Guid::NewGuid(), .HeroId = hero->UniqueId, .SkillId = skillId}));
    }
    return hero;
}

int32_t HeroProcess::HeroMaxLevel(const GameSettingContext& settings, uint32_t heroId, int32_t breakthrougLevel) {
    for (Row<HeroBreakthroughMaterialSetting> row : settings.HeroBreakthroughMaterial.Find(heroId)) {
        if (row->BreakthrougLevel == breakthrougLevel) return row->LimitLevel;
    }
    // Without a row for this breakthrough the hero stays at level 1.
    return 1;
}

int32_t HeroProcess::BreakthroughPlayerLevel(const GameSettingContext& settings, int32_t breakthrougLevel) {
    constexpr int32_t kLastWithItsOwn = 7;
    if (breakthrougLevel < 1) return 1;
    const int32_t first = static_cast<int32_t>(ParameterDefine::Hero_Breakthrough_PlayerLv_Limit_1);
    // Relies on the seven limit parameters having consecutive values. Breakthrough 3 reads the
    // first + 2, and 9 is lowered to 7 and reads the first + 6.
    return GetIntParameter(settings, ParameterDefine(first + std::min(breakthrougLevel, kLastWithItsOwn) - 1), 0);
}

int64_t HeroProcess::CalTotalBattlePower(const GameSettingContext& settings, const Array<Ref<HeroData>>& heros) {
    int64_t total = 0;
    // Builds a temporary battle unit for each hero, so the cost grows with the list. An empty list
    // gives 0.
    for (const Ref<HeroData>& hero : heros) total += BattleUnit(settings, hero).BattlePower;
    return total;
}

uint32_t HeroProcess::GetSelectGrowSpId(const GameSettingContext& settings, DateTime utcNow) {
    // Newest means the highest Id and not the latest start time. It starts at 0, which is also the
    // answer when nothing is open.
    uint32_t newest = 0;
    for (Row<HeroSelectGrowSpSetting> campaign : settings.HeroSelectGrowSp) {
        if (campaign->IsOpen(utcNow)) newest = std::max(newest, campaign->Id);
    }
    return newest;
}

// Adds up all tiers that the player has reached. With tiers of 1 hero at level 10, 2 at 30 and 1
// at 60, a player of level 40 gets 1 + 2 = 3. It does not look at the time, so whether the
// campaign is open is a separate question for GetSelectGrowSpId.
int32_t HeroProcess::GetSelectGrowSpMaxNum(const GameSettingContext& settings, uint32_t groupId, int32_t playerLevel) {
    int32_t total = 0;
    for (Row<HeroSelectGrowSpSetting> row : settings.HeroSelectGrowSp.Find(groupId)) {
        const bool isMet = row->ConditionType == HeroSelectGrowSpConditionType::玩家等級 && int64_t {row->ConditionTarget} <= playerLevel;
        if (isMet) total += row->SelectNum;
    }
    return total;
}

Array<HeroStimulatePotentialType> HeroProcess::CalStimulatePotentialTypes() {
    Array<HeroStimulatePotentialType> types;
    for (const Potential& potential : kPotentials) types.Add(potential.Type);
    return types;
}

int32_t HeroProcess::GetStimulatePotentialLevel(HeroStimulatePotentialType potentialType, const HeroData& data) {
    const Potential* potential = Find(potentialType);
    // -1 keeps an unknown type apart from a known potential that is still at level 0.
    return potential ? data.*potential->Level : -1;
}

void HeroProcess::SetStimulatePotentialLevel(HeroStimulatePotentialType potentialType, HeroData& data, int32_t level) {
    // An unknown type leaves the hero unchanged and reports nothing. The level is stored as given,
    // without a check against the steps.
    if (const Potential* potential = Find(potentialType)) data.*potential->Level = level;
}

uint32_t HeroProcess::GetStimulatePotentialItemId(HeroStimulatePotentialType potentialType, const GameSettingContext& settings) {
    const Potential* potential = Find(potentialType);
    return potential ? GetParameter<uint32_t>(settings, potential->Item) : 0;
}

}  // namespace game
