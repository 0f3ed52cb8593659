#include "state/heroes/HeroStrengthenManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "libs/utilities/GuidExtensions.h"
#include "protocol/Heroes.h"
#include "rules/heroes/HeroProcess.h"
#include "rules/heroes/HeroRows.h"
#include "rules/heroes/HeroStrengthenAddCal.h"
#include "rules/items/ItemRows.h"
#include "settings/ParameterSetting.h"
#include "state/heroes/HeroSkills.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ItemManager.h"

namespace game {

static const AutoInjectService<HeroStrengthenManager> service;

namespace {

using Plan = HeroStrengthenCalculationResult;
using Parameters = Plan::Parameters;
using Items = Array<Row<ItemSetting>>;
using Breakthrough = HeroBreakthroughMaterialSetting;
using NextExp = int64_t (*)(bool isEx, int32_t level);

constexpr int32_t kNoLimit = std::numeric_limits<int32_t>::max();

/// An item with the experience that one of it gives this hero.
struct ExpItem {
    uint32_t Id = 0;
    int64_t Value = 0;
};

/// How many of each item are used, and the experience that they give together.
struct ChosenItems {
    OrderedMap<uint32_t, uint32_t> Counts;
    int64_t Exp = 0;
};

bool GivesExp(Row<ItemSetting> item, ItemFeature feature) {
    return item && item->ItemFeature == feature && item->Parameter1 > 0;
}

Items LargestFirst(ItemFeature feature) {
    Items items;
    for (Row<ItemSetting> item : Tables().Item) {
        if (GivesExp(item, feature)) items.Add(item);
    }
    std::ranges::stable_sort(items, [](Row<ItemSetting> a, Row<ItemSetting> b) { return a->Parameter1 > b->Parameter1; });
    return items;
}

uint32_t HowManyFit(int64_t need, int64_t value) {
    return static_cast<uint32_t>(std::clamp<int64_t>(need / value, 0, std::numeric_limits<uint32_t>::max()));
}

/// Takes as many of each item as fit, the largest first, then the smallest single one that covers the rest.
ChosenItems ChooseItems(int64_t need, Array<ExpItem> items) {
    ChosenItems chosen;
    auto left = [&](const ExpItem& item) {
        Ref<ItemData> stack = Service<ItemManager>().GetItem(item.Id);
        return stack ? stack->Amount - chosen.Counts.ValueOf(item.Id) : 0;
    };
    auto use = [&](const ExpItem& item, uint32_t count) {
        if (count > 0) chosen.Counts[item.Id] += count;
        chosen.Exp += count * item.Value;
    };
    for (const ExpItem& item : items) use(item, std::min(left(item), HowManyFit(need - chosen.Exp, item.Value)));
    if (chosen.Exp >= need) return chosen;
    std::ranges::stable_sort(items, [](const ExpItem& a, const ExpItem& b) { return a.Value < b.Value; });
    auto cover = std::ranges::find_if(items, [&](const ExpItem& item) { return item.Value >= need - chosen.Exp && left(item) > 0; });
    if (cover != items.end()) use(*cover, 1);
    return chosen;
}

Ref<HeroStrengthenParameter> ItemParameter(uint32_t itemId, uint32_t amount) {
    return New<HeroStrengthenParameter>({.ItemId = itemId, .Data = amount});
}

int32_t LowestTarget(const Parameters& skills) {
    int32_t lowest = kNoLimit;
    for (const auto& skill : skills) lowest = std::min(lowest, skill->SkillTargetLevel);
    return lowest;
}

/// Makes one plan. Each step is paid with the items and money left by the earlier ones.
class Planner {
public:
    Planner(const BattleUnit& hero, const HeroStrengthenAddCal& bonus) : _hero(hero), _bonus(bonus) {}

    Plan Result() && { return std::move(_plan); }
    void StrengthenLevel(int32_t limit);
    void StrengthenRank(int32_t limit);
    void StrengthenFavorability(int32_t limit);
    void StrengthenSkill();
    void StrengthenAverageSkill(int32_t limit, const std::set<Guid>& disabled);

private:
    const BattleUnit& _hero;
    const HeroStrengthenAddCal& _bonus;
    const Row<HeroSetting> _row = Tables().Hero.Find(_hero.Id);
    const DateTime _now = GData::ServerTime();
    Plan _plan;
    // The hero after the steps so far.
    int32_t _targetLevel = _hero.Level, _targetBreakthrough = _hero.BreakthroughLevel;

    int64_t ExpNeeded(NextExp next, LevelExp from, int32_t to) const;
    Array<ExpItem> Valued(const Items& items, HeroGrowSpType type) const;
    Row<Breakthrough> FindBreakthrough(int32_t level) const;
    bool PayBreakthrough(Row<Breakthrough> step);
    Parameters ExpCostItemCalculation(int64_t need, const Array<ExpItem>& items);
    Array<Ref<SkillInfo>> SkillsInOrder() const;
    bool PaySkillLevel(Plan& plan, const SkillInfo& skill, int32_t level) const;
    Parameters RaiseSkills(Plan& plan, const Array<Ref<SkillInfo>>& skills, int32_t ceiling) const;
};

int64_t Planner::ExpNeeded(NextExp next, LevelExp from, int32_t to) const {
    int64_t sum = 0;
    for (int32_t level = from.Level; level < to; ++level) sum += next(_row->IsExHero(), level);
    return std::max<int64_t>(sum - from.Exp, 0);
}

Array<ExpItem> Planner::Valued(const Items& items, HeroGrowSpType type) const {
    Array<ExpItem> valued;
    for (Row<ItemSetting> item : items) {
        if (int64_t value = _bonus.GetGrowSpValue(type, _now, _hero.Id, item->Parameter1); value >= 1) valued.Add({item->Id, value});
    }
    return valued;
}

Row<Breakthrough> Planner::FindBreakthrough(int32_t level) const {
    for (Row<Breakthrough> step : Tables().HeroBreakthroughMaterial.Find(_hero.Id)) {
        if (step->BreakthrougLevel == level) return step;
    }
    return nullptr;
}

bool Planner::PayBreakthrough(Row<Breakthrough> step) {
    if (!step || Service<Character>().Level() < HeroProcess::BreakthroughPlayerLevel(Tables(), step->BreakthrougLevel)) return false;
    Array<AwardItem> materials = step->MaterialItems;
    for (AwardItem& material : materials) material.Amount = _bonus.GetGrowSpBreakthroughValue(_now, _hero.Id, material.Amount);
    return _plan.CostItemsAndMoney(materials, _bonus.GetGrowSpBreakthroughValue(_now, _hero.Id, step->Money));
}

void Planner::StrengthenLevel(int32_t limit) {
    int32_t breakthrough = _hero.BreakthroughLevel;
    if (!_row || !FindBreakthrough(breakthrough)) return;
    const Array<ExpItem> items = Valued(LargestFirst(ItemFeature::HeroExp), HeroGrowSpType::Lv);
    const LevelExp start {_hero.Level, _hero.Exp};
    ChosenItems chosen;
    // After each breakthrough all items are chosen anew, since others may fit the higher need better.
    while (true) {
        const int32_t cap = HeroManager::HeroMaxLevel(_hero.Id, breakthrough), goal = std::min(cap, limit);
        chosen = ChooseItems(ExpNeeded(HeroManager::GetNextLevelExp, start, goal), items);
        _targetLevel = start.Level < goal ? HeroManager::HeroAddExp(_row->IsExHero(), chosen.Exp, cap, start).Level : start.Level;
        if (_targetLevel < cap) break;
        const bool isPaid = PayBreakthrough(FindBreakthrough(breakthrough + 1));
        if (!isPaid) break;
        ++breakthrough;
    }
    _targetBreakthrough = breakthrough;
    Parameters parameters = Empty;
    for (auto [itemId, count] : chosen.Counts) parameters.Add(ItemParameter(itemId, _plan.CostItem(itemId, count)));
    if (!parameters.IsEmpty() || breakthrough != _hero.BreakthroughLevel)
        _plan.AddStrengthenLevelData(HeroStrengthenKind::Level, breakthrough, parameters);
}

/// Pays with as many of each item as fit, then with one more of each, the last item first, until the need is met.
Parameters Planner::ExpCostItemCalculation(int64_t need, const Array<ExpItem>& items) {
    Array<uint32_t> used;
    auto take = [&](const ExpItem& item, uint32_t wanted) {
        const uint32_t taken = need > 0 && wanted > 0 ? _plan.CostItem(item.Id, wanted) : 0;
        need -= taken * item.Value;
        if (taken > 0 && !used.Contains(item.Id)) used.Add(item.Id);
    };
    for (const ExpItem& item : items) take(item, HowManyFit(need, item.Value));
    for (uint32_t i = items.Count(); i > 0; --i) take(items[i - 1], 1);
    Parameters parameters;
    for (uint32_t itemId : used) parameters.Add(ItemParameter(itemId, _plan.AccumulationCostItems[itemId].CostAmount));
    return parameters;
}

void Planner::StrengthenRank(int32_t limit) {
    if (!_row) return;
    const int64_t need =
        ExpNeeded(HeroManager::GetNextRankExp, {_hero.RankLevel, _hero.RankLevelExp}, std::min(limit, HeroManager::HeroMaxRankLevel()));
    Items items {Tables().Item.Find(_row->RankUpItemId),
                 Tables().Item.Find(GetParameter<uint32_t>(ParameterDefine::Item_CommonRankUpItemId))};
    items.RemoveIf([](Row<ItemSetting> item) { return !GivesExp(item, ItemFeature::HeroFragment); });
    _plan.AddStrengthenData(HeroStrengthenKind::Rank, ExpCostItemCalculation(need, Valued(items, HeroGrowSpType::Rank)));
}

void Planner::StrengthenFavorability(int32_t limit) {
    if (!_row) return;
    const int64_t need = ExpNeeded(HeroManager::GetNextFavorabilityExp, {_hero.FavorabilityLevel, _hero.FavorabilityLevelExp},
                                   std::min(limit, HeroManager::HeroMaxFavorabilityLevel()));
    const Array<ExpItem> items = Valued(LargestFirst(ItemFeature::HeroFavorability), HeroGrowSpType::Favorability);
    _plan.AddStrengthenData(HeroStrengthenKind::Favorability, ExpCostItemCalculation(need, items));
}

Array<Ref<SkillInfo>> Planner::SkillsInOrder() const {
    Array<Ref<SkillInfo>> skills = RaisableSkills(_hero);
    std::ranges::stable_sort(skills, [](const auto& a, const auto& b) { return InTextOrder(a->Id) < InTextOrder(b->Id); });
    return skills;
}

bool Planner::PaySkillLevel(Plan& plan, const SkillInfo& skill, int32_t level) const {
    for (Row<MaterialSetting> price : Tables().Materials.Find(skill.Xml().MaterialGroupId)) {
        if (price->Level != level) continue;
        const bool isWhole = !price->Items.IsNull() && !price->Amounts.IsNull() && price->Items.Count() == price->Amounts.Count();
        if (!isWhole || price->BreakthrougLevel > _targetBreakthrough) return false;
        Array<AwardItem> materials;
        for (uint32_t i = 0; i < price->Items.Count(); ++i)
            materials.Add({price->Items[i], _bonus.GetGrowSpSkillValue(_now, _hero.Id, price->Amounts[i])});
        return plan.CostItemsAndMoney(materials, _bonus.GetGrowSpSkillValue(_now, _hero.Id, price->Money));
    }
    return false;
}

/// Raises one skill after the other, as far as the ceiling and the player's items allow.
Parameters Planner::RaiseSkills(Plan& plan, const Array<Ref<SkillInfo>>& skills, int32_t ceiling) const {
    Parameters parameters;
    for (const Ref<SkillInfo>& skill : skills) {
        int32_t level = skill->Level;
        while (level < std::min(ceiling, skill->Xml().MaxLevel) && PaySkillLevel(plan, *skill, level + 1)) ++level;
        if (level > skill->Level)
            parameters.Add(New<HeroStrengthenParameter>({.SkillId = skill->Id, .Data = skill->SkillId(), .SkillTargetLevel = level}));
    }
    return parameters;
}

void Planner::StrengthenSkill() {
    Array<Ref<SkillInfo>> skills = SkillsInOrder();
    skills.RemoveIf([](const Ref<SkillInfo>& skill) { return !skill->IsOpenUse(); });
    _plan.AddStrengthenData(HeroStrengthenKind::Skill, RaiseSkills(_plan, skills, kNoLimit));
}

/// Tries one common ceiling after the other, and stops when the lowest raised skill no longer rises.
void Planner::StrengthenAverageSkill(int32_t limit, const std::set<Guid>& disabled) {
    Array<Ref<SkillInfo>> skills = SkillsInOrder();
    skills.RemoveIf(
        [&](const Ref<SkillInfo>& skill) { return skill->NeedOpenUseParameter > _targetLevel || disabled.contains(skill->Id); });
    int32_t lowest = kNoLimit;
    for (const Ref<SkillInfo>& skill : skills) lowest = std::min(lowest, skill->Level);

    const Plan before = _plan;
    Parameters best;
    for (int32_t floor = lowest; floor < limit; ++floor) {
        Plan trial = before;
        Parameters raised = RaiseSkills(trial, skills, floor + 1);
        if (raised.IsEmpty() || (!best.IsEmpty() && LowestTarget(raised) <= LowestTarget(best))) break;
        best = std::move(raised);
        _plan = std::move(trial);
    }
    _plan.AddStrengthenData(HeroStrengthenKind::Skill, best);
}

}  // namespace

std::optional<Plan> HeroStrengthenManager::CalculateStrengthen(const Ref<BattleUnit>& hero, const Array<HeroStrengthenKind>& kinds,
                                                               const HeroStrengthenAddCal& heroGrowSpCal,
                                                               const std::optional<CalculateStrengthenLimit>& limitData) const {
    if (!hero) {
        Log::Error("hero is null.");
        return {};
    }
    Planner planner(*hero, heroGrowSpCal);
    for (HeroStrengthenKind kind : kinds) {
        switch (kind) {
            case HeroStrengthenKind::Level: planner.StrengthenLevel(limitData ? limitData->LevelLimit : kNoLimit); break;
            case HeroStrengthenKind::Rank: planner.StrengthenRank(limitData ? limitData->RankLevelLimit : kNoLimit); break;
            case HeroStrengthenKind::Skill:
                if (limitData) {
                    planner.StrengthenAverageSkill(limitData->SkillLevelLimit, *limitData->DesableSkills);
                } else {
                    planner.StrengthenSkill();
                }
                break;
            case HeroStrengthenKind::Favorability:
                planner.StrengthenFavorability(limitData ? limitData->FavorabilityLevelLimit : kNoLimit);
                break;
            default: Log::Warning(Format("Unknow HeroStrengthenKind, kind = {0}", kind));
        }
    }
    return std::move(planner).Result();
}

Ref<C2M_HeroStrengthen> HeroStrengthenManager::ToStrengthenProtocol(HeroStrengthenKind kind, const Guid& heroId, uint32_t itemId,
                                                                    const Guid& skillId, uint32_t data, int32_t skillTargetLevel) {
    auto parameter =
        New<HeroStrengthenParameter>({.ItemId = itemId, .SkillId = skillId, .Data = data, .SkillTargetLevel = skillTargetLevel});
    return New<C2M_HeroStrengthen>({.HeroId = heroId, .Datas = {New<HeroStrengthenData>({.Kind = kind, .Parameters = {parameter}})}});
}

}  // namespace game
