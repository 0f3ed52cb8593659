#pragma once

#include "protocol/records/Heroes.h"
#include "rules/battle/BattleRows.h"

namespace game {

class BattleUnit;
class GameSettingContext;

/// An effect of a skill with its parameters at the skill's level and proficiency.
struct SkillEffectInfo {
    Row<SkillEffectSetting> Xml;
    Decimal Parameter1;
    int32_t Parameter2 = 0;
    Decimal Parameter3;
    int32_t Parameter4 = 0, Parameter5 = 0;

    SkillEffectInfo() = default;
    SkillEffectInfo(Row<SkillEffectSetting> xml, int32_t level, int32_t proficiency);

    SkillEffectType Effect() const { return Xml ? Xml->Effect : SkillEffectType::None; }
    bool IsDmgEffect() const { return Effect() == SkillEffectType::Attack || (ChangesHP() && (Parameter1 < 0 || Parameter2 < 0)); }
    bool IsHPAddEffect() const { return ChangesHP() && (Parameter1 > 0 || Parameter2 > 0); }
    bool IsBuffEffect() const { return Effect() == SkillEffectType::Add_Buff; }
    bool IsSTAddEffect() const { return Effect() == SkillEffectType::ST_Recovery; }
    bool IsSkillCDDecEffect() const { return Effect() == SkillEffectType::Skill_CD_Dec; }
    bool IsRemoveBuffEffect() const { return Effect() == SkillEffectType::Remove_Buff; }
    bool HaveNegativeBuff(const GameSettingContext& settings) const;

private:
    bool ChangesHP() const { return Effect() == SkillEffectType::HP_Change; }
};

/// When a trigger skill fires, and when a monster chooses a skill.
struct SkillConditionInfo {
    SkillConditionType Condition {};
    CoditionReferType Refer {};
    int32_t Parameter1 = 0, Parameter2 = 0;
    uint32_t ConditionHeroGroupId = 0;

    void Initialize(const SkillSetting& xml);

    /// `value`, by condition: HP in percent, a number of units, the round, or a buff's or skill's id.
    bool IsTrigger(const GameSettingContext& settings, int32_t value) const;
    bool BuffIsTrigger(const GameSettingContext& settings, int32_t buffId) const;
    /// Whether a monster may choose the skill, judging by `units`.
    bool MonsterAIJudge(const Array<Ref<BattleUnit>>& units) const;
    bool CheckConditionHero(uint32_t heroGroupId) const { return ConditionHeroGroupId == 0 || ConditionHeroGroupId == heroGroupId; }
};

struct SkillTargetJudgeInfo {
    SkillTargetJudgeType JudgeType {};
    uint32_t Parameter1 = 0;

    void Initialize(const SkillSetting& xml) { *this = {xml.TargetJudge, xml.TargeJudgeParameter1}; }
};

/// A skill as a unit has it: scaled to its level, with its cooldown and the uses that are left.
class SkillInfo {
public:
    /// What automatic play uses a skill for.
    enum class AutoSkillKind : int32_t { None, AddHP, AddST, Damage };

    SkillInfo() = default;
    SkillInfo(const GameSettingContext& settings, Row<SkillSetting> xml, ElementType heroElement, int32_t level, int32_t proficiency);
    SkillInfo(const GameSettingContext& settings, uint32_t skillId, ElementType heroElement, int32_t level, int32_t proficiency);
    SkillInfo(const GameSettingContext& settings, const HeroSkill& record, ElementType heroElement);

    Guid Id;  // of the hero's skill record
    ElementType Element {};
    int32_t Level = 0;
    int32_t Proficiency = 0;
    int32_t NeedOpenUseParameter = 0;
    int32_t NeedCD = 0;
    Array<SkillEffectInfo> EffectInfos;        // what the skill does, in order
    Array<SkillEffectInfo> AttackEffectInfos;  // what raises the damage of its attacks
    SkillConditionInfo ConditionInfo;
    SkillTargetJudgeInfo TargetJudgeInfo;
    AutoSkillKind AutoKind {};
    bool IsTriggered = false;  // has fired and waits for its turn; cannot fire again before

    /// The row of the skill; one that does nothing when the tables lack it.
    const SkillSetting& Xml() const { return _skillXml ? *_skillXml : NoSkill; }
    uint32_t SkillId() const { return Xml().Id; }
    SkillType Type() const { return Xml().Type; }
    SkillTargetType TargetType() const { return Xml().Target; }

    bool IsSoloTarget() const { return IsTarget(SkillTargetType::Self, SkillTargetType::Enemy_One); }
    bool IsAllTarget() const { return IsTarget(SkillTargetType::My_All, SkillTargetType::Enemy_All); }
    bool IsManyTarget() const { return IsTarget(SkillTargetType::Enemy_十字, SkillTargetType::Enemy_斜向右下到左上); }

    int32_t CD() const { return _cd; }
    void SetCD(int32_t rounds) { _cd = std::max(rounds, 0); }
    void SetCD() { SetCD(NeedCD); }
    /// True once when a cooldown has ended since the last call.
    bool CheckSkillCDEnd();

    int32_t Times() const { return _times; }
    void SetTimes(int32_t times) { _times = std::max(times, 0); }
    bool HaveTimesLimit() const { return Xml().Times > 0; }
    bool HaveTimes() const { return !HaveTimesLimit() || _times > 0; }

    /// A hero's skill opens when the hero's level or rank reaches `NeedOpenUseParameter`.
    bool IsOpenUse() const { return _nowOpenUseParameter >= NeedOpenUseParameter; }
    void SetOpenUseParameter(int32_t now, int32_t need);

    bool IsDeadTriggerSkill() const;
    bool IsDontActiveTriggerSkill() const { return Type() == SkillType::TriggerSkill && Xml().DontActiveTrigger; }
    /// Whether it can be used while the unit's skills are sealed.
    bool IsSealUseSkill() const { return Type() == SkillType::None || Type() == SkillType::NormalAtk; }

    bool IsTrigger(const GameSettingContext& settings, int32_t value) const;

    static ElementType ToElementType(SkillElementType skillElement, ElementType heroElement);

    RECORD(SkillInfo)

private:
    static const SkillSetting NoSkill;

    Row<SkillSetting> _skillXml;
    int32_t _nowOpenUseParameter = 0;
    int32_t _cd = 0, _cdRecord = 0;
    int32_t _times = 0;

    bool IsTarget(SkillTargetType first, SkillTargetType last) const { return TargetType() >= first && TargetType() <= last; }
    void AddEffect(const SkillEffectInfo& effect);
};

}  // namespace game
