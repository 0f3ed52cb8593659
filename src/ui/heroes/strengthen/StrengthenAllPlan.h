#pragma once

#include "rules/battle/BattleUnit.h"
#include "state/heroes/HeroStrengthenManager.h"

namespace game {

/// What the player has chosen to strengthen all at once, and what the planner makes of that. It changes nothing of the player's.
class StrengthenAllPlan {
public:
    enum class ActioType : uint8_t { sub, add, min, max };
    enum class SkillChoice : uint8_t { Select, NoSelect, Max };
    /// Without limits the planner goes as far as it can, skill after skill.
    enum class Limits : uint8_t { None, Chosen };

    /// It begins with all that the player can afford of those kinds.
    StrengthenAllPlan(Ref<BattleUnit> hero, std::shared_ptr<const HeroStrengthenAddCal> bonus, const Array<HeroStrengthenKind>& kinds,
                      Limits limits);

    static bool IsFinished(const BattleUnit& hero, HeroStrengthenKind kind);
    static bool IsStrengthenMax(const BattleUnit& hero);

    bool IsOn(HeroStrengthenKind kind) const { return _kinds.contains(kind); }
    void SetOn(HeroStrengthenKind kind, bool on);
    /// Goes to the next value that the player's items can reach that way; without one it does nothing.
    void SetAmountCall(HeroStrengthenKind kind, ActioType actioType);
    SkillChoice ChoiceOf(const SkillInfo& skill) const;
    void ClickSkill(const SkillInfo& skill);
    /// The same choices, with what the player has now.
    void Renew();

    const HeroStrengthenCalculationResult& Result() const { return _result; }
    /// The hero as the plan leaves it.
    const Ref<HeroData>& FakeHeroData() const { return _fakeHeroData; }
    /// Money first, then the items as they were charged.
    Array<HeroStrengthenCostItemData> Costs() const;
    /// The lowest level among the chosen skills, and the highest that one of them can reach; both 1 without any.
    std::pair<int32_t, int32_t> SkillLevels() const;

private:
    using Limit = HeroStrengthenManager::CalculateStrengthenLimit;

    Ref<BattleUnit> _originHero;
    std::shared_ptr<const HeroStrengthenAddCal> _bonus;
    std::set<HeroStrengthenKind> _kinds;
    std::optional<Limit> _limitData;
    Ref<HeroData> _originHeroData, _fakeMaxHeroData, _fakeHeroData;
    HeroStrengthenCalculationResult _result;

    void StartAtTheTop();
    void Update();
    HeroStrengthenCalculationResult Calculate(const std::set<HeroStrengthenKind>& kinds, const std::optional<Limit>& limit) const;
    Ref<HeroData> CreateFakeHero(const HeroStrengthenCalculationResult& plan) const;
    Array<Ref<SkillInfo>> SelectedSkills(const Ref<HeroData>& hero) const;
    /// Nothing for skills while none is chosen.
    std::optional<int32_t> ValueOf(HeroStrengthenKind kind, const Ref<HeroData>& hero) const;
};

}  // namespace game
