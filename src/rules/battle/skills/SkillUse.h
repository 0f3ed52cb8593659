#pragma once

#include "rules/battle/BattleUnit.h"

namespace game {

/// What one effect did to one unit. The battle screen plays these records in their order.
struct DamageInfo {
    enum class EffectType : int32_t {
        None,
        Attack,
        Recover_HP,
        Recover_ST,
        Dec_ST,
        Add_Buff,
        Skill_CD_Dec,
        Remove_Buff,
        Dec_HP,
        Fight_Again,
        Death_Declaration,
    };

    Ref<BattleUnit> Attacker;
    Ref<BattleUnit> Target;
    EffectType Effect {};
    bool IsTeammate = false;        // the skill was aimed at the attacker's own side
    bool IsDamageNoEffect = false;  // the target was invincible
    bool IsMiss = false;
    bool IsCrit = false;
    bool IsDead = false;
    Decimal ElementRate;  // above 0: the target is weak to the skill's element
    int64_t Value = 0;
    Array<AddBuffInfo> Buffs = Empty;          // added to the target after the skill's use
    std::optional<RemoveBuffInfo> RemoveBuff;  // done after the skill's use
    bool IsMainTarget = false;

    Guid TargetUID() const { return Target ? Target->UniqueId : Guid(); }
    bool IsSame(const Guid& uniqueId, EffectType effect) const { return Effect == effect && TargetUID() == uniqueId; }
};

struct UseSkillResult {
    bool IsCoverAttack = false;
    Array<DamageInfo> DamageInfos = Empty;
};

/// One use of a skill while its effects are computed.
struct UseSkillInfo {
    Ref<SkillInfo> Skill;
    Ref<BattleUnit> Attacker;
    Ref<BattleUnit> Target;  // the unit that the skill was aimed at, or null
    bool IsCoverAttack = false;
    UseSkillResult Result {.IsCoverAttack = IsCoverAttack};

    bool IsTeammate() const { return Attacker && Target && Attacker->IsLeft == Target->IsLeft; }

    void AddDamage(DamageInfo info) { Result.DamageInfos.Add(std::move(info)); }
    /// The first record of an effect on a unit; null when there is none.
    DamageInfo* FindSameUnitEffectInfo(const Guid& uniqueId, DamageInfo::EffectType effect);
};

/// Whether a skill can be used now, or why not.
enum class CheckSkillResult : int32_t {
    Success,
    Skill_Null,
    Attacker_Null,
    Attacker_Dead,
    Cost_Not_Enough,
    SealSkill,
    Dont_Active,
    Use_Times_Not_Enough,
    CD_Round,
    Not_Open_Use,
};

/// An action that waits for its turn.
struct UnitUseSkillData {
    Guid Attacker;
    Ref<SkillInfo> Skill;        // null: skill and target are chosen when its turn comes
    Guid Target;                 // empty: the rules pick the targets
    bool ToCoverAttack = false;  // the attacker may make cover attacks from now on
    bool IsCoverAttack = false;
    bool SetCommandCustom = false;
    Ref<BattleUnitCommandCustom> CommandCustom;
};

/// A trigger skill that has fired, or a cover attack, that waits for its turn.
class TriggerSkillInfo {
public:
    TriggerSkillInfo(Ref<BattleUnit> unit, Ref<SkillInfo> skill, const Ref<BattleUnit>& refer, const Ref<BattleUnit>& attacker,
                     CoditionReferType referType);

    const Ref<BattleUnit>& Unit() const { return _unit; }
    Guid UniqueId() const { return _unit ? _unit->UniqueId : Guid(); }
    bool IsLeft() const { return _unit && _unit->IsLeft; }
    bool IsDeadSkill() const { return _skill && _skill->IsDeadTriggerSkill(); }
    Guid Target() const;
    UnitUseSkillData ToAction() const;

    bool IsCoverAttack = false;

private:
    Ref<BattleUnit> _unit;
    Ref<SkillInfo> _skill;
    Guid _target;  // empty when the skill refers to its own unit
    Guid _attacker;
    CoditionReferType _referType;
};

}  // namespace game
