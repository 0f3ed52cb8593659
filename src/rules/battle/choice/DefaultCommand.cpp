#include "libs/utilities/Probability.h"
#include "rules/battle/BattleModel.h"
#include "rules/battle/choice/HeroCommands.h"

namespace game {

namespace {

using AutoSkillKind = SkillInfo::AutoSkillKind;
using enum SkillInfo::AutoSkillKind;

/// A kind of skill that a play style tries, and how often it does, in percent.
struct Trial {
    AutoSkillKind Kind;
    int32_t Rate = 100;
};
using PlayStyle = std::array<Trial, 3>;

constexpr PlayStyle kPlayStyles[] {
    {{{AddHP}, {AddST}, {Damage}}},               // Defence
    {{{Damage}, {AddHP}, {AddST}}},               // Attack
    {{{AddHP}, {Damage}, {AddST}}},               // Balance
    {{{AddHP, 100}, {AddST, 70}, {Damage, 70}}},  // HealerSupport
    {{{AddHP, 100}, {Damage, 90}, {AddST, 40}}},  // HealerAttack
    {{{Damage, 100}, {AddST, 30}, {AddHP, 70}}},  // WizardAttack
    {{{Damage, 90}, {AddST, 60}, {AddHP, 80}}},   // WizardEnchant
    {{{Damage, 100}, {AddHP, 10}, {AddST, 10}}},  // WarriorAttack
    {{{Damage, 80}, {AddST, 50}, {AddHP, 30}}},   // WarriorSkill
};

const PlayStyle& PlayStyleOf(BattleCommandKind kind) {
    const auto index = static_cast<size_t>(kind);
    return kPlayStyles[index < std::size(kPlayStyles) ? index : 0];
}

/// A draw that equals the rate counts, so the chance is `rate` + 1 %.
bool GoesOn(Random& seed, int32_t rate) {
    return rate > 99 || Probability::GetRandomInt(seed, 100) <= rate;
}

/// False when a skill of this kind would be wasted on the unit.
bool CheckTargetWithAutoSkillKind(AutoSkillKind kind, const BattleUnit& unit) {
    switch (kind) {
        case AddST: return unit.AceSTRate() < 1;
        case AddHP: return unit.HPRate() < 1;
        default: return true;
    }
}

Ref<BattleUnit> DamageSkillTargetJudge(const Units& candidates, BattlePositionType position) {
    auto firstWhere = [&](auto isThere, int32_t direction) {
        Units there = candidates;
        there.RemoveIf([&](const Ref<BattleUnit>& unit) { return !((*unit).*isThere)(); });
        return FirstBy(there, [&](const BattleUnit& unit) { return unit.InitialPosition * direction; });
    };
    Ref<BattleUnit> target;
    if (position == BattlePositionType::Back) target = firstWhere(&BattleUnit::IsBackPosition, -1);
    if (position == BattlePositionType::Middle) target = firstWhere(&BattleUnit::IsMiddlePosition, 1);
    if (position == BattlePositionType::Front) target = firstWhere(&BattleUnit::IsFrontPosition, 1);
    return target ? target : MostHurt(candidates);
}

Ref<BattleUnit> FindTargetWithAutoKind(const BattleUnit& unit, const Units& candidates, AutoSkillKind kind) {
    switch (kind) {
        case Damage: return DamageSkillTargetJudge(candidates, unit.CommandPosition());
        case AddST:
            return FirstBy(candidates, [](const BattleUnit& other) { return std::pair(-other.AceSTRate(), other.InitialPosition); });
        case AddHP: return MostHurt(candidates);
        default: return nullptr;
    }
}

Ref<BattleUnit> HeroTargetJudge(BattleModel& model, const Ref<SkillInfo>& skill, const Ref<BattleUnit>& unit) {
    auto isWorth = [&](const BattleUnit& other) { return CheckTargetWithAutoSkillKind(skill->AutoKind, other); };
    auto prefer = [&](const Units& candidates) { return FindTargetWithAutoKind(*unit, candidates, skill->AutoKind); };
    auto first = [](const Units& members) { return members.First(); };
    return AimSkill(model, skill, unit, {.IsWorth = isWorth, .Prefer = prefer, .PickFromAll = first, .ChecksSeveral = false});
}

/// The order in which skills are tried; the lowest comes first.
auto TrialOrder(const SkillInfo& skill, BattleTargetType preferred) {
    const bool isSolo = skill.IsSoloTarget(), isAll = skill.IsAllTarget(), isMany = skill.IsManyTarget();
    auto order = [&](bool first, bool second) { return std::tuple(!first, !second, -int64_t {skill.SkillId()}); };
    switch (preferred) {
        case BattleTargetType::Solo: return order(isSolo, isAll);
        case BattleTargetType::All: return order(isAll, isMany);
        case BattleTargetType::Many: return order(isMany, isAll);
        default: return order(false, false);
    }
}

SkillChoice CheckAutoSkill(BattleModel& model, const Ref<BattleUnit>& unit, AutoSkillKind kind) {
    Array<Ref<SkillInfo>> skills = unit->ActiveSkills();
    skills.RemoveIf([&](const Ref<SkillInfo>& skill) { return skill->AutoKind != kind; });
    std::ranges::stable_sort(skills, {}, [&](const Ref<SkillInfo>& skill) { return TrialOrder(*skill, unit->CommandTarget()); });
    for (const Ref<SkillInfo>& skill : skills) {
        if (model.CanUseSkill(unit, skill) != CheckSkillResult::Success) continue;
        if (Ref<BattleUnit> target = HeroTargetJudge(model, skill, unit)) return {skill, target->UniqueId};
    }
    return {};
}

}  // namespace

Ref<BattleUnit> AimSkill(BattleModel& model, const Ref<SkillInfo>& skill, const Ref<BattleUnit>& unit, const AimRules& rules) {
    if (!skill || !unit) return nullptr;
    const SkillTargetType type = skill->TargetType();
    const TargetSide side = SideOf(type);
    if (side == TargetSide::Nobody) return nullptr;

    const Units members = type == SkillTargetType::Self ? Units {unit} : model.GetMembers(unit->IsLeft, side == TargetSide::Teammates);
    Units candidates = members;
    candidates.RemoveIf([&](const Ref<BattleUnit>& other) { return !rules.IsWorth(*other); });
    switch (type) {
        case SkillTargetType::My_All:
        case SkillTargetType::Enemy_All: return candidates.IsEmpty() ? nullptr : rules.PickFromAll(members);
        case SkillTargetType::My_復數:
        case SkillTargetType::Enemy_復數: {
            if (!rules.ChecksSeveral) candidates = members;
            const SkillTargetJudgeInfo& judge = skill->TargetJudgeInfo;
            Units picked = FindTargetWithJudge_CanNoUnit(model.Seed(), candidates, judge.JudgeType, judge.Parameter1);
            return GetRandomTarget(model.Seed(), picked.IsEmpty() ? candidates : picked);
        }
        default: break;
    }
    if (candidates.IsEmpty()) return nullptr;
    return candidates.Count() == 1 ? candidates.First() : rules.Prefer(candidates);
}

Ref<BattleUnit> NormalGetTarget(BattleModel& model, const Ref<SkillInfo>& skill, const Ref<BattleUnit>& unit) {
    auto isWorth = [](const BattleUnit&) { return true; };
    auto prefer = [&](const Units& candidates) {
        Ref<BattleUnit> target = FindTargetWithAutoKind(*unit, candidates, skill->AutoKind);
        return target ? target : GetRandomTarget(model.Seed(), candidates);
    };
    auto pickFromAll = [&](const Units& members) {
        if (skill->TargetType() == SkillTargetType::Enemy_All) return GetRandomTarget(model.Seed(), members);
        return FirstBy(members, [](const BattleUnit& other) { return other.InitialPosition; });
    };
    return AimSkill(model, skill, unit, {.IsWorth = isWorth, .Prefer = prefer, .PickFromAll = pickFromAll});
}

SkillChoice DefaultHeroCommand(BattleModel& model, const Ref<BattleUnit>& unit, bool useAce) {
    if (useAce && unit->CanUseAceSkill()) {
        Ref<BattleUnit> target = NormalGetTarget(model, unit->AceSkill, unit);
        return {unit->AceSkill, target ? target->UniqueId : Guid()};
    }
    for (const Trial& trial : PlayStyleOf(unit->CommandKind())) {
        // Drawn even if no skill of this kind can be used.
        if (!GoesOn(model.Seed(), trial.Rate)) continue;
        if (SkillChoice choice = CheckAutoSkill(model, unit, trial.Kind)) return choice;
    }
    return {};
}

}  // namespace game
