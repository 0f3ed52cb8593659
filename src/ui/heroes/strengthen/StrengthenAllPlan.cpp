#include "ui/heroes/strengthen/StrengthenAllPlan.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "protocol/Heroes.h"
#include "rules/heroes/HeroGrowth.h"
#include "state/managers/HeroManager.h"
#include "ui/heroes/strengthen/Changes.h"
#include "ui/widgets/counters/Currency.h"

namespace game {

namespace {

using Kind = HeroStrengthenKind;
using ActioType = StrengthenAllPlan::ActioType;
constexpr Kind kAllKinds[] {Kind::Level, Kind::Rank, Kind::Skill, Kind::Favorability};

int32_t& LimitOf(HeroStrengthenManager::CalculateStrengthenLimit& limit, Kind kind) {
    switch (kind) {
        case Kind::Level: return limit.LevelLimit;
        case Kind::Rank: return limit.RankLevelLimit;
        case Kind::Skill: return limit.SkillLevelLimit;
        default: return limit.FavorabilityLevelLimit;
    }
}

int32_t CalSetAmount(ActioType actioType, int32_t limit, int32_t start, int32_t top) {
    switch (actioType) {
        case ActioType::sub: return limit - 1;
        case ActioType::add: return limit + 1;
        case ActioType::min: return start;
        default: return top;
    }
}

void RaiseSkills(HeroData& hero, const HeroStrengthenData& step) {
    for (const Ref<HeroStrengthenParameter>& raised : step.Parameters) {
        for (const Ref<HeroSkill>& skill : hero.Skills) {
            if (skill->UniqueId == raised->SkillId) skill->Level = raised->SkillTargetLevel;
        }
    }
}

}  // namespace

StrengthenAllPlan::StrengthenAllPlan(Ref<BattleUnit> hero, std::shared_ptr<const HeroStrengthenAddCal> bonus, const Array<Kind>& kinds,
                                     Limits limits)
    : _originHero(std::move(hero)), _bonus(std::move(bonus)), _originHeroData(Service<HeroManager>().GetHero(_originHero->UniqueId)) {
    for (Kind kind : kinds) {
        if (!IsFinished(*_originHero, kind)) _kinds.insert(kind);
    }
    if (limits == Limits::Chosen) StartAtTheTop();
    Update();
}

bool StrengthenAllPlan::IsFinished(const BattleUnit& hero, Kind kind) {
    switch (kind) {
        case Kind::Level: return HeroManager::IsHeroMaxLevelWithMaxBreakthrough(hero);
        case Kind::Rank: return HeroManager::IsHeroMaxRank(hero);
        case Kind::Skill: return HeroManager::IsHeroMaxSkillLevelAll(hero);
        case Kind::Favorability: return HeroManager::IsHeroMaxFavorabilityLevel(hero);
    }
    return false;
}

bool StrengthenAllPlan::IsStrengthenMax(const BattleUnit& hero) {
    return std::ranges::all_of(kAllKinds, [&](Kind kind) { return IsFinished(hero, kind); });
}

void StrengthenAllPlan::Renew() {
    const Ref<HeroData> stored = Service<HeroManager>().GetHero(_originHero->UniqueId);
    if (!stored) return;
    _originHeroData = stored;
    _originHero = UnitOf(stored);
    Update();
}

void StrengthenAllPlan::StartAtTheTop() {
    int32_t lastBreakthrough = 0;
    Limit limit {.HeroId = _originHero->Id,
                 .LevelLimit = HeroManager::HeroMaxBreakthroughMaxLevel(_originHero->Id, lastBreakthrough),
                 .RankLevelLimit = HeroManager::HeroMaxRankLevel(),
                 .SkillLevelLimit = std::numeric_limits<int32_t>::max(),
                 .FavorabilityLevelLimit = HeroManager::HeroMaxFavorabilityLevel()};
    const HeroStrengthenCalculationResult most = Calculate({std::begin(kAllKinds), std::end(kAllKinds)}, limit);
    _fakeMaxHeroData = CreateFakeHero(most);
    limit.LevelLimit = _fakeMaxHeroData->Level;
    limit.RankLevelLimit = _fakeMaxHeroData->RankLevel;
    limit.FavorabilityLevelLimit = _fakeMaxHeroData->FavorabilityLevel;
    limit.SkillLevelLimit = 1;
    const Ref<C2M_HeroStrengthen> steps = most.ToProtocol({});
    for (const Ref<HeroStrengthenData>& step : steps->Datas) {
        if (step->Kind == Kind::Skill) limit.SkillLevelLimit = step->Parameters.First()->SkillTargetLevel;
    }
    for (const Ref<SkillInfo>& skill : SkillsWithMaterials(*_originHero)) {
        if (ChoiceOf(*skill) == SkillChoice::Max) limit.DesableSkills->insert(skill->Id);
    }
    _limitData = limit;
}

void StrengthenAllPlan::Update() {
    _result = Calculate(_kinds, _limitData);
    _fakeHeroData = CreateFakeHero(_result);
    if (!_limitData) return;
    // A skill that stays closed drops out. The plan is made again, so as not to pay for it.
    bool hasDropped = false;
    for (const Ref<SkillInfo>& skill : SelectedSkills(_fakeHeroData)) {
        if (skill->IsOpenUse()) continue;
        _limitData->DesableSkills->insert(skill->Id);
        hasDropped = true;
    }
    if (hasDropped) Update();
}

HeroStrengthenCalculationResult StrengthenAllPlan::Calculate(const std::set<Kind>& kinds, const std::optional<Limit>& limit) const {
    return *Service<HeroStrengthenManager>().CalculateStrengthen(_originHero, Array<Kind>(kinds.begin(), kinds.end()), *_bonus, limit);
}

Ref<HeroData> StrengthenAllPlan::CreateFakeHero(const HeroStrengthenCalculationResult& plan) const {
    Ref<HeroData> hero = PreviewCopy(_originHeroData);
    const Ref<C2M_HeroStrengthen> steps = plan.ToProtocol({});
    for (const Ref<HeroStrengthenData>& step : steps->Datas) {
        if (step->Kind == Kind::Skill) {
            RaiseSkills(*hero, *step);
            continue;
        }
        if (step->Kind == Kind::Level) hero->BreakthroughLevel = step->BreakthroughLevel;
        const HeroGrowth growth(Tables(), step->Kind);
        growth.Add(*hero, _bonus->GetGrowSpValue(growth.GrowSpType(), GData::ServerTime(), hero->HeroId, growth.ExpOf(*step)));
    }
    return hero;
}

void StrengthenAllPlan::SetOn(Kind kind, bool on) {
    _kinds.erase(kind);
    if (on && !IsFinished(*_originHero, kind)) _kinds.insert(kind);
    Update();
}

void StrengthenAllPlan::SetAmountCall(Kind kind, ActioType actioType) {
    const std::optional<int32_t> start = ValueOf(kind, _originHeroData);
    const std::optional<int32_t> current = ValueOf(kind, _fakeHeroData);
    const std::optional<int32_t> top = ValueOf(kind, _fakeMaxHeroData);
    if (!start || !current || !top) return;
    const bool isDown = actioType == ActioType::sub || actioType == ActioType::min;
    const bool isAtEnd = isDown ? *current <= *start : *current >= *top;
    if (isAtEnd) return;
    Limit trial = _limitData->Copy();
    int32_t& limit = LimitOf(trial, kind);
    Ref<HeroData> tried;
    auto hasMoved = [&] { return isDown ? ValueOf(kind, tried) < current : ValueOf(kind, tried) > current; };
    // Large items give several levels at once, so the next limit may change nothing. Then the one after it is tried.
    do {
        limit = CalSetAmount(actioType, limit, *start, *top);
        tried = CreateFakeHero(Calculate(_kinds, trial));
    } while (!hasMoved() && (isDown ? limit > *start : limit < *top));
    if (!hasMoved()) return;
    if (kind == Kind::Level) trial.SkillLevelLimit = ValueOf(Kind::Skill, tried).value_or(1);
    _limitData = trial;
    Update();
}

StrengthenAllPlan::SkillChoice StrengthenAllPlan::ChoiceOf(const SkillInfo& skill) const {
    const Ref<SkillInfo> now = _originHero->GetSkill(skill.SkillId());
    if (now && now->Level >= now->Xml().MaxLevel) return SkillChoice::Max;
    return _limitData && _limitData->DesableSkills->contains(skill.Id) ? SkillChoice::NoSelect : SkillChoice::Select;
}

void StrengthenAllPlan::ClickSkill(const SkillInfo& skill) {
    if (ChoiceOf(skill) == SkillChoice::Max || !skill.IsOpenUse()) return;
    const bool wasDisabled = _limitData->DesableSkills->erase(skill.Id) > 0;
    if (!wasDisabled) _limitData->DesableSkills->insert(skill.Id);
    Update();
}

Array<Ref<SkillInfo>> StrengthenAllPlan::SelectedSkills(const Ref<HeroData>& hero) const {
    Array<Ref<SkillInfo>> skills = SkillsWithMaterials(*UnitOf(hero));
    skills.RemoveIf([&](const Ref<SkillInfo>& skill) { return ChoiceOf(*skill) != SkillChoice::Select; });
    return skills;
}

std::optional<int32_t> StrengthenAllPlan::ValueOf(Kind kind, const Ref<HeroData>& hero) const {
    if (kind != Kind::Skill) return HeroGrowth(Tables(), kind).Level(*hero);
    std::optional<int32_t> lowest;
    for (const Ref<SkillInfo>& skill : SelectedSkills(hero)) lowest = std::min(lowest.value_or(skill->Level), skill->Level);
    return lowest;
}

std::pair<int32_t, int32_t> StrengthenAllPlan::SkillLevels() const {
    int32_t highest = 1;
    for (const Ref<SkillInfo>& skill : SelectedSkills(_fakeHeroData)) highest = std::max(highest, skill->Xml().MaxLevel);
    return {ValueOf(Kind::Skill, _fakeHeroData).value_or(1), highest};
}

Array<HeroStrengthenCostItemData> StrengthenAllPlan::Costs() const {
    Array<HeroStrengthenCostItemData> costs;
    if (_result.AccumulationCostMoney > 0)
        costs.Add({New<ItemData>({.ItemId = MoneyItemId(), .Amount = _result.OldMoney}), _result.AccumulationCostMoney});
    for (const auto& [itemId, cost] : _result.AccumulationCostItems) costs.Add(cost);
    return costs;
}

}  // namespace game
