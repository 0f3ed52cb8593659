#pragma once

#include "rules/battle/BattleUnit.h"
#include "state/heroes/HeroStrengthenManager.h"

namespace game {

/// What the player has chosen to strengthen all at once, and the plan that follows. Nothing is spent yet.
class StrengthenAllPlan {
public:
    enum class ActioType : uint8_t { sub, add, min, max };
    enum class SkillChoice : uint8_t { Select, NoSelect, Max };
    /// Without limits the plan raises skill after skill as far as it can. With them, the player sets how far each kind goes.
    enum class Limits : uint8_t { None, Chosen };

    /// Begins with as much of these kinds as the player can afford.
    StrengthenAllPlan(Ref<BattleUnit> hero, std::shared_ptr<const HeroStrengthenAddCal> bonus, const Array<HeroStrengthenKind>& kinds,
                      Limits limits);

    static bool IsFinished(const BattleUnit& hero, HeroStrengthenKind kind);
    static bool IsStrengthenMax(const BattleUnit& hero);

    bool IsOn(HeroStrengthenKind kind) const { return _kinds.contains(kind); }
    void SetOn(HeroStrengthenKind kind, bool on);
    /// Moves the kind's limit by one or to its end. It skips values that the player's items can't give.
    void SetAmountCall(HeroStrengthenKind kind, ActioType actioType);
    SkillChoice ChoiceOf(const SkillInfo& skill) const;
    void ClickSkill(const SkillInfo& skill);
    /// Plans anew with what the player has now. The choices stay.
    void Renew();

    const HeroStrengthenCalculationResult& Result() const { return _result; }
    /// The hero as the plan would make it.
    const Ref<HeroData>& FakeHeroData() const { return _fakeHeroData; }
    /// Money first, then the items in the order of the plan.
    Array<HeroStrengthenCostItemData> Costs() const;
    /// The lowest level among the chosen skills, and the highest that one of them can reach; both 1 without any.
    std::pair<int32_t, int32_t> SkillLevels() const;

private:
    using Limit = HeroStrengthenManager::CalculateStrengthenLimit;

    Ref<BattleUnit> _originHero;
    std::shared_ptr<const HeroStrengthenAddCal> _bonus;
    std::set<HeroStrengthenKind> _kinds;
    std::optional<Limit> _limitData;
    Ref<HeroData> _originHeroData, _fakeMaxHeroData, _fakeHeroData;  // as it is; with all that is affordable; with the plan
    HeroStrengthenCalculationResult _result;

    /// Sets the limits to the most that the player can afford.
    void StartAtTheTop();
    void Update();
    HeroStrengthenCalculationResult Calculate(const std::set<HeroStrengthenKind>& kinds, const std::optional<Limit>& limit) const;
    Ref<HeroData> CreateFakeHero(const HeroStrengthenCalculationResult& plan) const;
    Array<Ref<SkillInfo>> SelectedSkills(const Ref<HeroData>& hero) const;
    /// The hero's level in this kind. For skills it is the lowest of the chosen ones, or empty if none is chosen.
    std::optional<int32_t> ValueOf(HeroStrengthenKind kind, const Ref<HeroData>& hero) const;
};

}  // namespace game
