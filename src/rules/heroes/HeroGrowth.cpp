/*
 * Works out what strengthening gives a hero and what it costs. HeroGrowth picks one entry of a
 * fixed table when it is built, and its methods then read and write the hero through that entry,
 * so level, rank and favourability share one implementation. HeroPrices looks up the rows of a
 * step and turns them into amounts before and after discounts. Neither charges anything: only
 * HeroGrowth::Add changes the hero, besides callers who write through the reference from Level.
 */
#include "rules/heroes/HeroGrowth.h"

#include "rules/heroes/HeroProcess.h"
#include "settings/GameSettingContext.h"
#include "settings/ParameterSetting.h"
#include "settings/RowSearch.h"
#include "settings/Texts.h"

namespace game {

// Everything that differs between the three kinds of growth. The pointers to members say which
// fields of HeroData hold the level and its experience.
struct HeroGrowth::Way {
    HeroStrengthenKind Kind;
    HeroGrowSpType GrowSpType;
    ItemFeature Feature;
    int32_t HeroData::* Level;
    int64_t HeroData::* Exp;
    // Empty when the cap is not one fixed parameter but depends on the hero's breakthrough.
    std::optional<ParameterDefine> Cap;
    decltype(&HeroProcess::GetNextLevelExp) NextExp;
    decltype(&HeroProcess::HeroAddExp) AddExp;
};

const HeroGrowth::Way& HeroGrowth::WayOf(HeroStrengthenKind kind) {
    // Static, because each HeroGrowth keeps a reference to its entry for as long as it lives.
    static constexpr Way kWays[] {
        {HeroStrengthenKind::Level, HeroGrowSpType::Lv, ItemFeature::HeroExp, &HeroData::Level, &HeroData::Exp, std::nullopt,
         &HeroProcess::GetNextLevelExp, &HeroProcess::HeroAddExp},
        {HeroStrengthenKind::Rank, HeroGrowSpType::Rank, ItemFeature::HeroFragment, &HeroData::RankLevel, &HeroData::RankLevelExp,
         ParameterDefine::Hero_Max_Rank_Level, &HeroProcess::GetNextRankExp, &HeroProcess::HeroAddRankExp},
        {HeroStrengthenKind::Favorability, HeroGrowSpType::Favorability, ItemFeature::HeroFavorability, &HeroData::FavorabilityLevel,
         &HeroData::FavorabilityExp, ParameterDefine::Hero_Max_Favorability_Level, &HeroProcess::GetNextFavorabilityExp,
         &HeroProcess::HeroAddFavorabilityExp},
    };
    // Kinds without an entry end in the exception, so a HeroGrowth object cannot exist for them.
    auto found = std::ranges::find(kWays, kind, &Way::Kind);
    if (found == std::end(kWays)) throw ArgumentError("This kind of strengthening has no experience.");
    return *found;
}

HeroGrowth::HeroGrowth(const GameSettingContext& settings, HeroStrengthenKind kind) : _settings(settings), _way(WayOf(kind)) {}

int32_t& HeroGrowth::Level(HeroData& hero) const {
    return hero.*_way.Level;
}

int32_t HeroGrowth::Level(const HeroData& hero) const {
    return hero.*_way.Level;
}

int64_t HeroGrowth::Exp(const HeroData& hero) const {
    return hero.*_way.Exp;
}

int32_t HeroGrowth::Cap(const HeroData& hero) const {
    // Rank and favourability have one cap for all heroes. The level cap comes from the
    // breakthrough row, so it rises after a breakthrough without any change here.
    return _way.Cap ? GetParameter<int32_t>(_settings, *_way.Cap)
                    : HeroProcess::HeroMaxLevel(_settings, hero.HeroId, hero.BreakthroughLevel);
}

int64_t HeroGrowth::NextExp(const HeroData& hero) const {
    return _way.NextExp(IsEx(hero), _settings, Level(hero));
}

HeroGrowSpType HeroGrowth::GrowSpType() const {
    return _way.GrowSpType;
}

ItemFeature HeroGrowth::Feature() const {
    return _way.Feature;
}

int64_t HeroGrowth::ExpOf(const HeroStrengthenData& step) const {
    int64_t exp = 0;
    for (const Ref<HeroStrengthenParameter>& fed : step.Parameters) {
        // Items without a row add nothing. The product is widened first so that it cannot overflow
        // 32 bits: 3 items worth 100 and 2 worth 500 give 300 + 1000 = 1300.
        if (Row<ItemSetting> item = _settings.Item.Find(fed->ItemId)) exp += int64_t {item->Parameter1} * fed->Data;
    }
    return exp;
}

void HeroGrowth::Add(HeroData& hero, int64_t exp) const {
    // Level and experience go in together and come back together, as one gain may pass several
    // levels. Both are written only after the calculation is finished.
    const LevelExp reached = _way.AddExp(IsEx(hero), _settings, exp, Cap(hero), {Level(hero), Exp(hero)});
    hero.*_way.Level = reached.Level;
    hero.*_way.Exp = reached.Exp;
}

bool HeroGrowth::IsEx(const HeroData& hero) const {
    Row<HeroSetting> row = _settings.Hero.Find(hero.HeroId);
    // A hero without a row counts as an ordinary one and uses the ordinary curves.
    return row && row->IsExHero();
}

Row<HeroBreakthroughMaterialSetting> HeroPrices::Breakthrough(int32_t level) const {
    return FirstRowWhere(Settings.HeroBreakthroughMaterial.Find(HeroId), [level](auto step) { return step->BreakthrougLevel == level; });
}

Row<MaterialSetting> HeroPrices::SkillLevel(uint32_t materialGroupId, int32_t level) const {
    return FirstRowWhere(Settings.Materials.Find(materialGroupId), [level](auto step) { return step->Level == level; });
}

Array<Row<HeroStimulatePotentialSetting>> HeroPrices::PotentialSteps(HeroStimulatePotentialType type) const {
    constexpr uint32_t kGroupOfAll = 1;
    // A hero with any rows of its own uses only those; the others share group 1. The choice is
    // made for the whole hero, so a potential missing from its own rows gives an empty list and
    // not the shared steps.
    const uint32_t group = Settings.HeroStimulatePotential.Find(HeroId) ? HeroId : kGroupOfAll;
    auto steps = RowsWhere(Settings.HeroStimulatePotential.Find(group), [type](auto step) { return step->PotentialType == type; });
    // OfPotential uses the level as an index into this list, so the steps must be in order of
    // level.
    std::ranges::stable_sort(steps, {}, [](auto step) { return step->PotentialLevel; });
    return steps;
}

HeroPrice HeroPrices::Of(const HeroBreakthroughMaterialSetting& step) const {
    // Keeps the table's amount next to the discounted one. Money and materials go through the same
    // breakthrough discount.
    auto amount = [&](uint32_t base) { return HeroPrice::Amount {base, Bonus.GetGrowSpBreakthroughValue(Now, HeroId, base)}; };
    HeroPrice price {.Money = amount(step.Money)};
    for (const AwardItem& material : step.MaterialItems) price.Materials.Add({material.ItemId, amount(material.Amount)});
    return price;
}

HeroPrice HeroPrices::Of(const MaterialSetting& step) const {
    auto amount = [&](uint32_t base) { return HeroPrice::Amount {base, Bonus.GetGrowSpSkillValue(Now, HeroId, base)}; };
    HeroPrice price {.Money = amount(step.Money)};
    for (uint32_t i = 0; i < step.Items.Count(); ++i) {
        // A slot with item 0 is skipped. If the amounts list is shorter than the items list, the
        // missing amounts count as 0.
        if (step.Items[i] != 0) price.Materials.Add({step.Items[i], amount(i < step.Amounts.Count() ? step.Amounts[i] : 0)});
    }
    return price;
}

HeroPrice HeroPrices::OfPotential(HeroStimulatePotentialType type, int32_t from, int32_t to) const {
    const Array<Row<HeroStimulatePotentialSetting>> steps = PotentialSteps(type);
    HeroPrice::Amount need;
    uint32_t money = 0;
    // The step at index `to` is not included: from 2 to 5 adds the steps at 2, 3 and 4, and with
    // only four steps it ends after 3. A negative start counts as 0.
    for (int32_t level = std::max(from, 0); level < to && std::cmp_less(level, steps.Count()); ++level) {
        need.Base += steps[level]->CostItemAmount;
        // The discount is applied to each step and then summed, so the total may differ from a
        // discount on the sum.
        need.Real += Bonus.GetGrowSpStimulatePotentialValue(Now, HeroId, steps[level]->CostItemAmount);
        money += steps[level]->CostMoney;
    }
    // Money has the same value before and after. The material entry is present even when no step
    // was added, with amounts of 0.
    return {.Materials = {{HeroProcess::GetStimulatePotentialItemId(type, Settings), need}}, .Money = {money, money}};
}

}  // namespace game
