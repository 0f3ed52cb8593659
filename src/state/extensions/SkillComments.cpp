/*
 * Builds the descriptions of skills, their conditions, their effects and their buffs. Each of
 * these can have a format of its own in the settings; without one, a default text is used, for
 * most of them found by adding a value to the start of a run of ids. The pieces are nested: a
 * skill's comment takes those of its condition and effects, and an effect that adds a buff takes
 * the comment of that buff. Nothing is kept between calls; the tables are passed in each time.
 */
#include "state/extensions/SkillComments.h"

#include "rules/battle/Buff.h"
#include "rules/battle/SkillInfo.h"
#include "rules/heroes/HeroRows.h"
#include "settings/NameIn.h"
#include "settings/Texts.h"

namespace game {

namespace {

// The id of a value's text is one of these plus the value.
constexpr uint32_t kTargets = 1400, kRefers = 1430, kElements = 1450, kBuffs = 1500, kEffects = 1600, kConditions = 1630;
// Kinds of buffs and kinds of buff hits have separate runs, so the same parameter leads to
// different texts in the two.
constexpr uint32_t kBuffKinds = 29000, kBuffHitKinds = 29981;

// Whole lines of the default comment, which `EmptyFormatToDefaultComment` puts together by the
// type of the skill.
constexpr uint32_t kCoolDown = 1471, kActiveLine = 1472, kTriggerLine = 1473, kAceLine = 1474, kPassiveLine = 1475, kEffectLine = 1476;

Text TextOf(const GameSettingContext& settings, uint32_t first, auto value) {
    return GetString(settings, first + static_cast<uint32_t>(value));
}

// A format from the settings row wins over the default for the kind.
Text FormatOf(const GameSettingContext& settings, const Text& own, uint32_t first, auto kind) {
    return own.IsEmpty() ? TextOf(settings, first, kind) : own;
}

Text FeatureName(const GameSettingContext& settings, int32_t feature) {
    return NameIn(settings.Feature, feature, &FeatureSetting::FeatureName);
}

/// The texts are in another order: water, wood, fire, dark, chaos, light.
Text ElementName(const GameSettingContext& settings, int32_t element) {
    constexpr int32_t kPlaces[] {0, 3, 1, 2, 5, 6, 4};
    // Element 1 is at place 3, so its text is 1450 + 3 = 1453. A value outside the array is added
    // unchanged.
    return TextOf(settings, kElements, element >= 0 && element < std::ssize(kPlaces) ? kPlaces[element] : element);
}

Text TargetText(const GameSettingContext& settings, SkillTargetType target) {
    using enum SkillTargetType;
    // The last two values are named on their own because the range does not cover them. A target
    // that is not listed gives an empty text rather than an unrelated one.
    const bool isKnown = (target >= Self && target <= Enemy_斜向右下到左上) || target == My_復數 || target == Enemy_復數;
    return isKnown ? TextOf(settings, kTargets, target) : Text("");
}

/// The first and the third value of an effect are shown in percent, with two decimals unless the text has a format of its own.
Text WithShares(const Text& format) {
    // Matches bare placeholders only: "{0}" becomes "{0:P2}", while "{0:P0}" stays as it is.
    return format.Replace("{0}", "{0:P2}").Replace("{2}", "{2:P2}");
}

FormatArg ConditionSubject(const GameSettingContext& settings, const SkillSetting& skill) {
    // The meaning of the first parameter depends on the condition: a kind of buff, the id of a
    // skill, a feature, or just a number.
    switch (skill.Condition) {
        case SkillConditionType::Get_Buff:
        case SkillConditionType::Release_Buff: return SkillComments::ParameterToBuffTypeString(settings, skill.ConditionParameter1);
        case SkillConditionType::After_Use_Skill: return NameIn(settings.Skill, skill.ConditionParameter1, &SkillSetting::Name);
        case SkillConditionType::Before_Round_Assignation_Feature: return FeatureName(settings, skill.ConditionParameter1);
        default: return skill.ConditionParameter1;
    }
}

FormatArg EffectSubject(const GameSettingContext& settings, const SkillEffectInfo& effect, int32_t level) {
    switch (effect.Effect()) {
        case SkillEffectType::Add_Buff:
            if (Row<BuffSetting> buff = settings.Buff.Find(static_cast<uint32_t>(effect.Parameter2)))
                return SkillComments::ParseBuffComment(settings, New(Buff({}, buff, level, effect.Parameter4, effect.Parameter5)));
            // Without a row for the buff, its id is shown instead.
            return effect.Parameter2;
        case SkillEffectType::Remove_Buff:
        case SkillEffectType::Attack_Buff_Add: return SkillComments::ParameterToBuffTypeString(settings, effect.Parameter2);
        case SkillEffectType::Attack_Element_Add: return ElementName(settings, effect.Parameter2);
        case SkillEffectType::Attack_Feature_Add: return FeatureName(settings, effect.Parameter2);
        default: return effect.Parameter2;
    }
}

FormatArg BuffSubject(const GameSettingContext& settings, const Buff& buff) {
    using enum BuffEffect;
    // As with effects, the second parameter is a kind, an element or a feature, depending on the
    // effect. Where it is none of these, the number itself is shown.
    switch (buff.Effect()) {
        case Buff_Immunology:
        case Anti_Buff_Add:
        case Anit_Buff_Dec:
        case Buff_Damage_Add:
        case Buff_Dmagae_Dec: return SkillComments::ParameterToBuffTypeString(settings, buff.Parameter2());
        case Element_Damage_Add:
        case Element_Damage_Dec:
        case Element_Def_Add:
        case Element_Def_Dec: return ElementName(settings, buff.Parameter2());
        case Feature_Damage_Add:
        case Feature_Def_Add: return FeatureName(settings, buff.Parameter2());
        case Buff_Hit_Add:
        case Buff_Hit_Dec: return TextOf(settings, kBuffHitKinds, buff.Parameter2());
        default: return buff.Parameter2();
    }
}

Array<Text> FormatEffectStrings(const GameSettingContext& settings, const SkillInfo& skill) {
    Array<Text> texts;
    // The attack effects come first. Formats refer to effects by position, so this order must not
    // change.
    for (const Array<SkillEffectInfo>* effects : {&skill.AttackEffectInfos, &skill.EffectInfos}) {
        for (const SkillEffectInfo& effect : *effects) texts.Add(SkillComments::ParseSkillEffectComment(settings, effect, skill.Level));
    }
    return texts;
}

/// What a skill's own format takes: the condition, the target, the cooldown, then the effects.
Array<FormatArg> FormatUnitStrings(const GameSettingContext& settings, const SkillInfo& skill) {
    // The effects start at placeholder {3}: with one attack effect and two others, {3} is the
    // attack effect, and {4} and {5} are the others.
    Array<FormatArg> args {SkillComments::ParseSkillConditionComment(settings, skill), TargetText(settings, skill.TargetType()),
                           Format(settings, kCoolDown, skill.NeedCD)};
    args.AddRange(FormatEffectStrings(settings, skill));
    return args;
}

Text EmptyFormatToDefaultComment(const GameSettingContext& settings, const SkillInfo& skill) {
    const Text target = TargetText(settings, skill.TargetType());
    const Array<Text> effects = FormatEffectStrings(settings, skill);
    // Each line starts with a line break, so the result can be appended directly to the skill's
    // first line. `from` skips effects that are already shown there.
    auto effectLines = [&](uint32_t from) {
        Text lines = "";
        for (uint32_t i = from; i < effects.Count(); ++i) lines += "\n" + Format(settings, kEffectLine, effects[i]);
        return lines;
    };
    auto withFirstEffect = [&](uint32_t line) {
        // The first effect stands in the line itself and the rest follow below: three effects give
        // one line with the first and two more lines. Without effects the place stays empty.
        return Format(settings, line, "", target, "", effects.IsEmpty() ? Text("") : effects[0]) + effectLines(1);
    };
    switch (skill.Type()) {
        case SkillType::NormalAtk:
        case SkillType::ActiveSkill: return withFirstEffect(kActiveLine);
        case SkillType::AceSkill: return withFirstEffect(kAceLine);
        // Here the first line has no place for an effect, so all of them are listed from index 0.
        case SkillType::PassiveSkill: return Format(settings, kPassiveLine, "", target) + effectLines(0);
        case SkillType::TriggerSkill:
            // The only default comment that names the condition and the cooldown.
            return Format(settings, kTriggerLine, SkillComments::ParseSkillConditionComment(settings, skill), target) + effectLines(0) +
                   "\n" + Format(settings, kCoolDown, skill.NeedCD);
        default: return "";
    }
}

}  // namespace

Text SkillComments::ParseSkillComment(const GameSettingContext& settings, Row<SkillSetting> skillXml) {
    // The row is wrapped in a temporary `SkillInfo` without an element, so that both overloads
    // share one path.
    return ParseSkillComment(settings, SkillInfo(settings, skillXml, ElementType::None, 1, 0));
}

Text SkillComments::ParseSkillComment(const GameSettingContext& settings, const SkillInfo& skillInfo) {
    const Text& format = skillInfo.Xml().CommentFormat;
    if (format.IsEmpty()) return EmptyFormatToDefaultComment(settings, skillInfo);
    try {
        // The arguments are built inside the `try` as well, so a `FormatError` from the text of a
        // condition or an effect also ends in the replacement text below.
        return FormatList(format, FormatUnitStrings(settings, skillInfo));
    } catch (const FormatError&) {
        return "Skill Error";
    }
}

Text SkillComments::ParseSkillConditionComment(const GameSettingContext& settings, const SkillInfo& skillInfo) {
    const SkillSetting& skill = skillInfo.Xml();
    if (skill.Condition == SkillConditionType::None) return "";
    // For this condition the hero group id is used as the id of a monster; for others the
    // monster's place stays empty.
    const bool namesMonster = skill.Condition == SkillConditionType::Set_Monster_Dead;
    const bool refers = skill.Refer >= CoditionReferType::Self && skill.Refer <= CoditionReferType::Enemy;
    const Text monster = namesMonster ? NameIn(settings.Monster, skill.ConditionHeroGroupId, &MonsterSetting::Name) : Text("");
    const Text refer = refers ? TextOf(settings, kRefers, skill.Refer) : Text("");
    // The placeholders are {0} for the monster, {1} for whom the condition refers to, {2} for the
    // subject and {3} for the second parameter. Unused places are filled with empty texts, so the
    // positions are the same for every condition.
    return Format(FormatOf(settings, skill.TriggerCommentFormat, kConditions, skill.Condition), monster, refer,
                  ConditionSubject(settings, skill), skill.ConditionParameter2, "");
}

Text SkillComments::ParseSkillEffectComment(const GameSettingContext& settings, const SkillEffectInfo& effectInfo, int32_t level) {
    // An effect may come without a row; it then uses the default text of its kind.
    const Text format = FormatOf(settings, effectInfo.Xml ? effectInfo.Xml->CommentFormat : Text(), kEffects, effectInfo.Effect());
    // The arguments are the five parameters in order, with the second replaced by its name where
    // it has one. `WithShares` therefore turns the first and third into percentages.
    return Format(WithShares(format), effectInfo.Parameter1, EffectSubject(settings, effectInfo, level), effectInfo.Parameter3,
                  effectInfo.Parameter4, effectInfo.Parameter5);
}

Text SkillComments::ParseBuffComment(const GameSettingContext& settings, const Ref<Buff>& buff) {
    if (!buff) return "";
    // Same order of arguments as for an effect, so formats for both follow one scheme.
    return Format(WithShares(FormatOf(settings, buff->Xml().CommentFormat, kBuffs, buff->Effect())), buff->Parameter1(),
                  BuffSubject(settings, *buff), buff->Parameter3(), buff->Parameter4(), buff->Parameter5());
}

Text SkillComments::ParameterToBuffTypeString(const GameSettingContext& settings, int32_t parameter) {
    // The parameter is an offset into the run of buff kinds: 12 gives text 29012.
    return TextOf(settings, kBuffKinds, parameter);
}

}  // namespace game
