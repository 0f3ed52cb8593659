#include "rules/battle/BattleModel.h"
#include "rules/battle/choice/HeroCommands.h"

namespace game {

namespace {

using Custom = BattleUnitCommandCustom;

/// Which kinds of effects a skill has; the player's settings tell skills apart by them. Gains of ST are left out, since the settings for
/// them never change a choice.
struct CustomSkillEffect {
    bool haveDmgEffect = false;
    bool haveBuffEffect = false;
    bool haveHPAddEffect = false;
    bool haveSkillCDDecEffect = false;
    bool haveRemoveBuffEffect = false;
    bool haveOnlyDmgEffect = false;
    bool haveOnlyBuffEffect = false;

    explicit CustomSkillEffect(const SkillInfo& skill) {
        for (const SkillEffectInfo& effect : skill.EffectInfos) {
            haveDmgEffect |= effect.IsDmgEffect();
            haveBuffEffect |= effect.IsBuffEffect();
            haveHPAddEffect |= effect.IsHPAddEffect();
            haveSkillCDDecEffect |= effect.IsSkillCDDecEffect();
            haveRemoveBuffEffect |= effect.IsRemoveBuffEffect();
        }
        const bool haveOther = haveHPAddEffect || haveSkillCDDecEffect || haveRemoveBuffEffect;
        haveOnlyDmgEffect = haveDmgEffect && !haveBuffEffect && !haveOther;
        haveOnlyBuffEffect = haveBuffEffect && !haveDmgEffect && !haveOther;
    }
};
using Flag = bool CustomSkillEffect::*;

struct NoUse {
    Custom::NoUseType Type;
    bool IsAce;
    Flag Blocked;
};
constexpr NoUse kNoUses[] {
    {Custom::NoUseType::DmgSkill, false, &CustomSkillEffect::haveDmgEffect},
    {Custom::NoUseType::OnlyBuffSkill, false, &CustomSkillEffect::haveOnlyBuffEffect},
    {Custom::NoUseType::HPAddSkill, false, &CustomSkillEffect::haveHPAddEffect},
    {Custom::NoUseType::DmgAce, true, &CustomSkillEffect::haveDmgEffect},
    {Custom::NoUseType::OnlyBuffAce, true, &CustomSkillEffect::haveOnlyBuffEffect},
    {Custom::NoUseType::HPAddAce, true, &CustomSkillEffect::haveHPAddEffect},
};

constexpr std::pair<Custom::SkillOrder, Flag> kPreferredSkills[] {
    {Custom::SkillOrder::OnlyDmg, &CustomSkillEffect::haveOnlyDmgEffect},
    {Custom::SkillOrder::OnlyBuff, &CustomSkillEffect::haveOnlyBuffEffect},
    {Custom::SkillOrder::HaveBuff, &CustomSkillEffect::haveBuffEffect},
    {Custom::SkillOrder::HaveSkillCDDec, &CustomSkillEffect::haveSkillCDDecEffect},
    {Custom::SkillOrder::HaveRemoveBuff, &CustomSkillEffect::haveRemoveBuffEffect},
};

/// Whether the player's settings forbid a skill with this effect.
bool CustomNoUseType(const Array<Custom::NoUseType>& types, bool isAce, const CustomSkillEffect& effect) {
    auto forbids = [&](const NoUse& noUse) { return noUse.IsAce == isAce && effect.*noUse.Blocked && types.Contains(noUse.Type); };
    return std::ranges::any_of(kNoUses, forbids);
}

/// Whether the unit's HP are as low as the setting asks.
bool CustomTargetHPAdd(Custom::HPAddType type, const BattleUnit& unit) {
    switch (type) {
        case Custom::HPAddType::UseUnder_70P: return unit.HPRate() <= Decimal(7) / 10;
        case Custom::HPAddType::UseUnder_50P: return unit.HPRate() <= Decimal(5) / 10;
        case Custom::HPAddType::UseUnder_30P: return unit.HPRate() <= Decimal(3) / 10;
        default: return false;
    }
}

bool IsInBand(Custom::TargetPositionOrder order, const BattleUnit& unit) {
    switch (order) {
        case Custom::TargetPositionOrder::Front: return unit.InitialPosition >= 0 && unit.InitialPosition <= 2;
        case Custom::TargetPositionOrder::Middle: return unit.InitialPosition >= 3 && unit.InitialPosition <= 5;
        case Custom::TargetPositionOrder::Rear: return unit.InitialPosition >= 6;
        default: return false;
    }
}

bool IsPreferredType(Custom::TargetTypeOrder order, const BattleUnit& unit) {
    switch (order) {
        case Custom::TargetTypeOrder::Boss: return !unit.IsHero && unit.IsBoss;
        case Custom::TargetTypeOrder::Monster: return !unit.IsHero && !unit.IsBoss;
        default: return false;
    }
}

/// The unit with the lowest key is preferred.
Decimal HPOrderKey(Custom::TargetHPOrder order, const BattleUnit& unit) {
    switch (order) {
        case Custom::TargetHPOrder::Highest: return -unit.HPRate();
        case Custom::TargetHPOrder::Lowest: return unit.HPRate();
        default: return 0;
    }
}

template <class F>
Units UnitsThat(Units candidates, F fits) {
    candidates.RemoveIf([&](const Ref<BattleUnit>& unit) { return !fits(*unit); });
    return candidates;
}

/// Picks whom to attack: somebody in the preferred rank, else of the preferred type, else anybody.
Ref<BattleUnit> FindVictim(const Custom& custom, const Units& candidates) {
    auto isPreferredType = [&](const BattleUnit& unit) { return IsPreferredType(custom.targetTypeOrder, unit); };
    auto hpKey = [&](const BattleUnit& unit) { return HPOrderKey(custom.targetHPOrder, unit); };
    const Units band = UnitsThat(candidates, [&](const BattleUnit& unit) { return IsInBand(custom.targetPositionOrder, unit); });
    if (!band.IsEmpty()) return FirstBy(band, [&](const BattleUnit& unit) { return std::pair(!isPreferredType(unit), hpKey(unit)); });
    const Units preferred = UnitsThat(candidates, isPreferredType);
    return FirstBy(preferred.IsEmpty() ? candidates : preferred, hpKey);
}

Ref<BattleUnit> CustomFindTarget(const Custom& custom, const CustomSkillEffect& effect, const Units& candidates) {
    if (effect.haveHPAddEffect) return MostHurt(candidates);
    if (effect.haveDmgEffect) return FindVictim(custom, candidates);
    return candidates.First();
}

class CustomCommand {
public:
    CustomCommand(BattleModel& model, const Ref<BattleUnit>& unit, const Custom& custom) : _model(model), _unit(unit), _custom(custom) {}

    /// Tests only the ST. The rest, like the cooldown, is tested when the skill is used.
    SkillChoice CustomAceCommand() const {
        if (!_unit->CanUseAceSkill()) return {};
        CustomSkillEffect effect(*_unit->AceSkill);
        if (CustomNoUseType(_custom.noUseTypes, /*isAce=*/true, effect)) return {};
        return AimAtTarget(_unit->AceSkill, effect);
    }

    SkillChoice CustomSkillCommand() const {
        auto preferred = std::ranges::find(kPreferredSkills, _custom.skillOrder, &std::pair<Custom::SkillOrder, Flag>::first);
        if (preferred != std::end(kPreferredSkills)) {
            if (SkillChoice choice = SkillWith(preferred->second)) return choice;
        }
        if (SkillChoice choice = SkillWith(&CustomSkillEffect::haveDmgEffect)) return choice;
        return SkillWith(&CustomSkillEffect::haveHPAddEffect);
    }

    SkillChoice CustomNormalCommand() const {
        return _unit->NormalAtk ? AimAtTarget(_unit->NormalAtk, CustomSkillEffect(*_unit->NormalAtk)) : SkillChoice();
    }

private:
    BattleModel& _model;
    const Ref<BattleUnit>& _unit;
    const Custom& _custom;

    /// The first skill of the kind that can be used and finds a target.
    SkillChoice SkillWith(Flag flag) const {
        for (const Ref<SkillInfo>& skill : _unit->ActiveSkills()) {
            CustomSkillEffect effect(*skill);
            if (skill->Type() == SkillType::AceSkill || !(effect.*flag)) continue;
            if (CustomNoUseType(_custom.noUseTypes, /*isAce=*/false, effect)) continue;
            if (_model.CanUseSkill(_unit, skill) != CheckSkillResult::Success) continue;
            if (SkillChoice choice = AimAtTarget(skill, effect)) return choice;
        }
        return {};
    }

    SkillChoice AimAtTarget(const Ref<SkillInfo>& skill, const CustomSkillEffect& effect) const {
        auto isWorth = [&](const BattleUnit& unit) { return !effect.haveHPAddEffect || CustomTargetHPAdd(_custom.hpAddType, unit); };
        auto prefer = [&](const Units& candidates) { return CustomFindTarget(_custom, effect, candidates); };
        auto first = [](const Units& members) { return members.First(); };
        Ref<BattleUnit> target = AimSkill(_model, skill, _unit, {.IsWorth = isWorth, .Prefer = prefer, .PickFromAll = first});
        return target ? SkillChoice {skill, target->UniqueId} : SkillChoice();
    }
};

}  // namespace

SkillChoice CustomHeroCommand(BattleModel& model, const Ref<BattleUnit>& unit, const BattleUnitCommandCustom& custom) {
    const CustomCommand command(model, unit, custom);
    SkillChoice choice;
    if (custom.useOrder == Custom::UseOrder::Ace) {
        choice = command.CustomAceCommand();
        if (!choice) choice = command.CustomSkillCommand();
    } else if (custom.useOrder == Custom::UseOrder::Skill) {
        choice = command.CustomSkillCommand();
        if (!choice) choice = command.CustomAceCommand();
    } else {
        return {};
    }
    return choice ? choice : command.CustomNormalCommand();
}

}  // namespace game
