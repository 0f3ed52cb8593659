#include "rules/battle/SkillInfo.h"

#include "rules/battle/BattleUnit.h"

namespace game {

RECORD_FIELDS("GameCore.Battles.SkillInfo", SkillInfo)

const SkillSetting SkillInfo::NoSkill {.MaxLevel = 1};

SkillEffectInfo::SkillEffectInfo(Row<SkillEffectSetting> xml, int32_t level, int32_t proficiency) : Xml(xml) {
    const Decimal levels = std::max(level - 1, 0);
    // Rates grow with each whole hundred of proficiency, amounts with every point of it.
    auto rate = [&](const Decimal& base, const Decimal& perLevel, const Decimal& perHundred, int32_t hundreds) {
        return base + levels * perLevel + hundreds * perHundred;
    };
    auto amount = [&](int32_t base, const Decimal& perLevel, const Decimal& perHundred) {
        return base + (levels * perLevel + proficiency * perHundred / 100).ToInt();
    };
    Parameter1 = rate(xml->Parameter1, xml->LevelParameter1, xml->ProficiencyParameter1, proficiency / 100);
    Parameter2 = amount(xml->Parameter2, xml->LevelParameter2, xml->ProficiencyParameter2);
    // Here the server divides by 100 as a float, which rounds very high proficiencies.
    Parameter3 = rate(xml->Parameter3, xml->LevelParameter3, xml->ProficiencyParameter3,
                      static_cast<int32_t>(static_cast<float>(proficiency) / 100));
    Parameter4 = amount(xml->Parameter4, xml->LevelParameter4, xml->ProficiencyParameter4);
    Parameter5 = amount(xml->Parameter5, xml->LevelParameter5, xml->ProficiencyParameter5);
}

bool SkillEffectInfo::HaveNegativeBuff(const GameSettingContext& settings) const {
    Row<BuffSetting> buff = IsBuffEffect() ? settings.Buff.Find(static_cast<uint32_t>(Parameter2)) : nullptr;
    return buff && buff->Type == BuffType::Negative;
}

void SkillConditionInfo::Initialize(const SkillSetting& xml) {
    *this = {xml.Condition, xml.Refer, xml.ConditionParameter1, xml.ConditionParameter2, xml.ConditionHeroGroupId};
}

bool SkillConditionInfo::IsTrigger(const GameSettingContext& settings, int32_t value) const {
    switch (Condition) {
        case SkillConditionType::HP_Between_Percent:
        case SkillConditionType::Unit_Amount: return (Parameter1 == 0 || value <= Parameter1) && (Parameter2 == 0 || value >= Parameter2);
        case SkillConditionType::Get_Buff:
        case SkillConditionType::Release_Buff: return BuffIsTrigger(settings, value);
        case SkillConditionType::Before_Round:
            return (Parameter1 == 0 || value == Parameter1) && (Parameter2 == 0 || int64_t {value} % Parameter2 == 0);
        case SkillConditionType::After_Use_Skill: return Parameter1 == 0 || value == Parameter1;
        case SkillConditionType::Before_Round_Assignation_Feature: return value >= Parameter2;
        default: return true;
    }
}

bool SkillConditionInfo::BuffIsTrigger(const GameSettingContext& settings, int32_t buffId) const {
    Row<BuffSetting> buff = settings.Buff.Find(static_cast<uint32_t>(buffId));
    return buff && buff->IsSameBuff(static_cast<BuffEffect>(Parameter1), static_cast<uint32_t>(Parameter2));
}

bool SkillConditionInfo::MonsterAIJudge(const Array<Ref<BattleUnit>>& units) const {
    auto anyAlive = [&](auto fits) {
        return std::ranges::any_of(units, [&](const Ref<BattleUnit>& unit) { return unit && unit->IsAlive() && fits(*unit); });
    };
    switch (Condition) {
        case SkillConditionType::HP_Between_Percent: {
            const Decimal lower = Decimal(Parameter2) / 100, upper = Parameter1 < 1 ? 1 : Decimal(Parameter1) / 100;
            return anyAlive([&](const BattleUnit& unit) { return unit.HPRate() >= lower && unit.HPRate() <= upper; });
        }
        case SkillConditionType::Have_Buff:
            return anyAlive([&](const BattleUnit& unit) {
                return unit.HaveBuff(static_cast<BuffEffect>(Parameter1)) || unit.HaveBuff(static_cast<uint32_t>(Parameter2));
            });
        case SkillConditionType::Unit_Amount: {
            const auto count = static_cast<int32_t>(units.Count());
            return count > 0 && (Parameter1 == 0 || count <= Parameter1) && count >= Parameter2;
        }
        case SkillConditionType::Set_Monster_Dead:
            return !units.IsEmpty() && !anyAlive([&](const BattleUnit& unit) { return CheckConditionHero(unit.Id); });
        default: return true;
    }
}

SkillInfo::SkillInfo(const GameSettingContext& settings, Row<SkillSetting> xml, ElementType heroElement, int32_t level, int32_t proficiency)
    : Level(level), Proficiency(proficiency), _skillXml(xml) {
    if (!xml) return;
    _times = xml->Times;
    NeedCD = xml->CDRound;
    ConditionInfo.Initialize(*xml);
    TargetJudgeInfo.Initialize(*xml);
    Element = ToElementType(xml->Element, heroElement);
    for (Row<SkillEffectSetting> effect : settings.SkillEffect.Find(xml->EffectGroupId)) AddEffect({effect, level, proficiency});
    SetOpenUseParameter(1, 1);
}

SkillInfo::SkillInfo(const GameSettingContext& settings, uint32_t skillId, ElementType heroElement, int32_t level, int32_t proficiency)
    : SkillInfo(settings, settings.Skill.Find(skillId), heroElement, level, proficiency) {}

SkillInfo::SkillInfo(const GameSettingContext& settings, const HeroSkill& record, ElementType heroElement)
    : SkillInfo(settings, record.SkillId, heroElement, record.Level, record.Proficiency) {
    Id = record.UniqueId;
}

void SkillInfo::AddEffect(const SkillEffectInfo& effect) {
    switch (effect.Effect()) {
        case SkillEffectType::None: break;
        case SkillEffectType::Attack:
        case SkillEffectType::HP_Change:
        case SkillEffectType::ST_Recovery:
        case SkillEffectType::Add_Buff:
        case SkillEffectType::Skill_CD_Dec:
        case SkillEffectType::Remove_Buff: EffectInfos.Add(effect); break;
        case SkillEffectType::Attack_Element_Add:
        case SkillEffectType::Attack_Feature_Add:
        case SkillEffectType::Attack_Buff_Add:
        case SkillEffectType::Attack_DeBuffNum_Add: AttackEffectInfos.Add(effect); break;
    }
    // Restoring HP counts before restoring ST, and that before damage.
    if (effect.IsHPAddEffect()) {
        AutoKind = AutoSkillKind::AddHP;
    } else if (effect.IsSTAddEffect() && AutoKind != AutoSkillKind::AddHP) {
        AutoKind = AutoSkillKind::AddST;
    } else if (effect.IsDmgEffect() && AutoKind == AutoSkillKind::None) {
        AutoKind = AutoSkillKind::Damage;
    }
}

bool SkillInfo::CheckSkillCDEnd() {
    const int32_t before = std::exchange(_cdRecord, _cd);
    return before > 0 && _cd <= 0;
}

void SkillInfo::SetOpenUseParameter(int32_t now, int32_t need) {
    _nowOpenUseParameter = now;
    NeedOpenUseParameter = need;
}

bool SkillInfo::IsDeadTriggerSkill() const {
    const CoditionReferType refer = Xml().Refer;
    return Type() == SkillType::TriggerSkill && Xml().Condition == SkillConditionType::Death &&
           (refer == CoditionReferType::Self || refer == CoditionReferType::My_All);
}

bool SkillInfo::IsTrigger(const GameSettingContext& settings, int32_t value) const {
    return _skillXml && _cd == 0 && !IsTriggered && HaveTimes() && ConditionInfo.IsTrigger(settings, value);
}

ElementType SkillInfo::ToElementType(SkillElementType skillElement, ElementType heroElement) {
    const bool isOwn = skillElement >= SkillElementType::None && skillElement <= SkillElementType::Dark;
    return isOwn ? static_cast<ElementType>(skillElement) : heroElement;
}

}  // namespace game
