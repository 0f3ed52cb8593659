#include "rules/battle/skills/TargetSelection.h"

#include "libs/utilities/Probability.h"
#include "rules/battle/BattleModel.h"

namespace game {

namespace {

/// Slots 0 to 8 are three ranks of three. `Holds` says whether a slot at this distance from the chosen one is hit.
struct TargetShape {
    SkillTargetType Type;
    bool (*Holds)(int32_t ranks, int32_t columns);
};
constexpr int32_t kShapeWidth = 3, kShapeSlots = 9;
constexpr TargetShape kTargetShapes[] {
    {SkillTargetType::Enemy_十字, [](int32_t ranks, int32_t columns) { return std::abs(ranks) + std::abs(columns) <= 1; }},
    {SkillTargetType::Enemy_X型,
     [](int32_t ranks, int32_t columns) { return std::abs(ranks) == std::abs(columns) && std::abs(ranks) <= 1; }},
    {SkillTargetType::Enemy_直線, [](int32_t, int32_t columns) { return columns == 0; }},
    {SkillTargetType::Enemy_橫排, [](int32_t ranks, int32_t) { return ranks == 0; }},
    {SkillTargetType::Enemy_斜向左下到右上, [](int32_t ranks, int32_t columns) { return ranks == -columns; }},
    {SkillTargetType::Enemy_斜向右下到左上, [](int32_t ranks, int32_t columns) { return ranks == columns; }},
};

const TargetShape* FindShape(SkillTargetType type) {
    auto shape = std::ranges::find(kTargetShapes, type, &TargetShape::Type);
    return shape == std::end(kTargetShapes) ? nullptr : shape;
}

template <class F>
Units Filter(const Units& candidates, F fits) {
    Units picked = Empty;
    for (const Ref<BattleUnit>& unit : candidates) {
        if (unit && fits(*unit)) picked.Add(unit);
    }
    return picked;
}

template <class F>
Units FilterAlive(const Units& candidates, F fits) {
    return Filter(candidates, [&](const BattleUnit& unit) { return unit.IsAlive() && fits(unit); });
}

/// All living candidates whose value no other one beats.
template <class F, class Better>
Units Best(const Units& candidates, F valueOf, Better better) {
    std::optional<std::decay_t<decltype(valueOf(*candidates.First()))>> best;
    for (const Ref<BattleUnit>& unit : candidates) {
        if (unit && unit->IsAlive() && (!best || better(valueOf(*unit), *best))) best = valueOf(*unit);
    }
    return FilterAlive(candidates, [&](const BattleUnit& unit) { return valueOf(unit) == *best; });
}

Units ListOf(const Ref<BattleUnit>& unit) {
    return unit ? Units {unit} : Units(Empty);
}

Units PickPosition(const Units& candidates, uint32_t place) {
    const uint32_t index = place ? place - 1 : 0;
    return index < candidates.Count() && candidates[index]->IsAlive() ? Units {candidates[index]} : candidates;
}

}  // namespace

TargetSide SideOf(SkillTargetType type) {
    switch (type) {
        case SkillTargetType::Self:
        case SkillTargetType::My_One:
        case SkillTargetType::My_All:
        case SkillTargetType::My_復數: return TargetSide::Teammates;
        case SkillTargetType::Enemy_One:
        case SkillTargetType::Enemy_All:
        case SkillTargetType::Enemy_復數: return TargetSide::Enemies;
        default: return HasTargetShape(type) ? TargetSide::Enemies : TargetSide::Nobody;
    }
}

Units FindTargetWithJudge_CanNoUnit(Random& seed, const Units& candidates, SkillTargetJudgeType rule, uint32_t parameter) {
    auto atk = [](const BattleUnit& unit) { return unit.Atk(); };
    auto st = [](const BattleUnit& unit) { return unit.ST(); };
    auto hp = [](const BattleUnit& unit) { return unit.HP(); };
    auto hpRate = [](const BattleUnit& unit) { return unit.HPRate(); };
    auto hasEffect = [&](const BattleUnit& unit) { return unit.HaveBuff(static_cast<BuffEffect>(parameter)); };
    auto hasGroup = [&](const BattleUnit& unit) { return unit.HaveBuff(parameter); };

    switch (rule) {
        case SkillTargetJudgeType::Random: return ListOf(GetRandomTarget(seed, candidates));
        case SkillTargetJudgeType::Position: return PickPosition(candidates, parameter);
        case SkillTargetJudgeType::Atk_Highest: return Best(candidates, atk, std::greater());
        case SkillTargetJudgeType::Atk_Lowest: return Best(candidates, atk, std::less());
        case SkillTargetJudgeType::ST_Highest: return Best(candidates, st, std::greater());
        case SkillTargetJudgeType::ST_Lowest: return Best(candidates, st, std::less());
        case SkillTargetJudgeType::HP_Highest: return Best(candidates, hp, std::greater());
        case SkillTargetJudgeType::HP_Lowest: return Best(candidates, hp, std::less());
        case SkillTargetJudgeType::HP_Percent_Highest: return Best(candidates, hpRate, std::greater());
        case SkillTargetJudgeType::Buff_Effect: return FilterAlive(candidates, hasEffect);
        case SkillTargetJudgeType::Not_Buff_Effect: return FilterAlive(candidates, std::not_fn(hasEffect));
        case SkillTargetJudgeType::Buff_GroupId: return FilterAlive(candidates, hasGroup);
        case SkillTargetJudgeType::Not_Buff_GroupId: return FilterAlive(candidates, std::not_fn(hasGroup));
        case SkillTargetJudgeType::Element:
            return FilterAlive(candidates, [&](const BattleUnit& unit) { return static_cast<uint32_t>(unit.Element) == parameter; });
        case SkillTargetJudgeType::Feature:
            return FilterAlive(candidates, [&](const BattleUnit& unit) { return unit.HaveFeature(parameter); });
        default: return Empty;
    }
}

Units FindTargetWithJudge(Random& seed, const Units& candidates, SkillTargetJudgeType rule, uint32_t parameter) {
    if (candidates.Count() < 2) return candidates;
    Units picked = FindTargetWithJudge_CanNoUnit(seed, candidates, rule, parameter);
    return picked.IsEmpty() ? FilterAlive(candidates, [](const BattleUnit&) { return true; }) : picked;
}

Ref<BattleUnit> FindProvocativeTarget(const BattleUnit& unit, const Units& candidates) {
    Ref<Buff> buff = unit.FindBuff(BuffEffect::Provocative);
    if (!buff || buff->Attacker().IsEmpty()) return nullptr;
    for (const Ref<BattleUnit>& candidate : candidates) {
        if (candidate->IsAlive() && candidate->UniqueId == buff->Attacker()) return candidate;
    }
    return nullptr;
}

Ref<BattleUnit> FindRidiculeTarget(Random& seed, const Units& candidates) {
    auto ridicules = [&](const BattleUnit& unit) { return static_cast<bool>(unit.EffectProbability(seed, BuffEffect::Ridicule)); };
    return GetRandomTarget(seed, FilterAlive(candidates, ridicules));
}

Ref<BattleUnit> FindTargetWithHate(Random& seed, const Units& candidates) {
    if (candidates.Count() < 2) return candidates.IsEmpty() ? nullptr : candidates.First();
    Array<int> hates;
    for (const Ref<BattleUnit>& unit : candidates) hates.Add(unit->Hate());
    const int index = Probability::CumulativeDistribution(seed, hates);
    return index < 0 ? nullptr : candidates[static_cast<size_t>(index)];
}

Ref<BattleUnit> FindTargetWithSkillEffect(Random& seed, const Units& candidates, SkillInfo::AutoSkillKind kind) {
    if (candidates.Count() < 2) return candidates.IsEmpty() ? nullptr : candidates.First();
    switch (kind) {
        case SkillInfo::AutoSkillKind::AddST:
            return GetRandomTarget(seed, Best(candidates, [](const BattleUnit& unit) { return unit.AceSTRate(); }, std::greater()));
        case SkillInfo::AutoSkillKind::AddHP: {
            // The HP are compared with the lowest rate of HP, as the server does it, so nearly always nobody fits.
            Decimal lowest = std::ranges::min(candidates, {}, [](const Ref<BattleUnit>& unit) { return unit->HPRate(); })->HPRate();
            return GetRandomTarget(seed, FilterAlive(candidates, [&](const BattleUnit& unit) { return Decimal(unit.HP()) == lowest; }));
        }
        default: return GetRandomTarget(seed, candidates);
    }
}

Ref<BattleUnit> GetRandomTarget(Random& seed, const Units& candidates) {
    if (candidates.IsEmpty()) return nullptr;
    if (candidates.Count() == 1) return candidates.First();
    return candidates[static_cast<size_t>(Probability::GetRandomInt(seed, static_cast<int>(candidates.Count())))];
}

bool HasTargetShape(SkillTargetType type) {
    return FindShape(type);
}

Units GetSkillTarget(const Units& candidates, const Ref<BattleUnit>& chosen, SkillTargetType type) {
    if (!chosen) return Empty;
    return HasTargetShape(type) ? GetSpecialSkillTarget(candidates, *chosen, type) : Units {chosen};
}

Units GetSpecialSkillTarget(const Units& candidates, const BattleUnit& chosen, SkillTargetType type) {
    const TargetShape* shape = FindShape(type);
    const int32_t center = chosen.InitialPosition;
    if (!shape || center < 0 || center >= kShapeSlots) return candidates;
    return Filter(candidates, [&](const BattleUnit& unit) {
        const int32_t slot = unit.InitialPosition;
        return slot >= 0 && slot < kShapeSlots &&
               shape->Holds(slot / kShapeWidth - center / kShapeWidth, slot % kShapeWidth - center % kShapeWidth);
    });
}

Units BattleModel::FindTargets(const UseSkillInfo& info) {
    if (!info.Attacker || !info.Skill) return Empty;
    const SkillTargetType type = info.Skill->TargetType();
    const SkillTargetJudgeInfo& judge = info.Skill->TargetJudgeInfo;
    const TargetSide side = SideOf(type);
    if (side == TargetSide::Nobody) return Empty;
    if (type == SkillTargetType::Self) return {info.Attacker};
    const Units candidates = GetMembers(info.Attacker->IsLeft, side == TargetSide::Teammates);
    if (type == SkillTargetType::My_All || type == SkillTargetType::Enemy_All) return candidates;
    if (type == SkillTargetType::My_復數 || type == SkillTargetType::Enemy_復數) {
        Units picked = FindTargetWithJudge_CanNoUnit(_battleSeed, candidates, judge.JudgeType, judge.Parameter1);
        if (!picked.IsEmpty() || info.Skill->Type() == SkillType::TriggerSkill) return picked;
    }
    if (candidates.Count() < 2) return candidates;

    if (side == TargetSide::Enemies) {
        Ref<BattleUnit> forced = FindProvocativeTarget(*info.Attacker, candidates);
        if (!forced) forced = FindRidiculeTarget(_battleSeed, candidates);
        if (forced) return GetSkillTarget(candidates, forced, type);
    }
    if (info.Target && info.Target->IsAlive()) return GetSkillTarget(candidates, info.Target, type);
    const Units preferred = FindTargetWithJudge(_battleSeed, candidates, judge.JudgeType, judge.Parameter1);
    if (side == TargetSide::Enemies) return GetSkillTarget(candidates, FindTargetWithHate(_battleSeed, preferred), type);
    return {FindTargetWithSkillEffect(_battleSeed, preferred, info.Skill->AutoKind)};
}

Units BattleModel::FindTargets(const Ref<BattleUnit>& unit, const Ref<BattleUnit>& skillTarget, SkillTargetType type) const {
    const TargetSide side = SideOf(type);
    if (!unit || side == TargetSide::Nobody) return Empty;
    if (type == SkillTargetType::Self) return {unit};
    const Units candidates = GetMembers(unit->IsLeft, side == TargetSide::Teammates);
    if (side == TargetSide::Teammates || type == SkillTargetType::Enemy_All || candidates.Count() < 2) return candidates;
    return GetSkillTarget(candidates, skillTarget, type);
}

}  // namespace game
