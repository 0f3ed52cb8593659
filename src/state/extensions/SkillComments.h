#pragma once

#include "core/Prelude.h"

namespace game {

class Buff;
class GameSettingContext;
class SkillInfo;
struct SkillEffectInfo;
struct SkillSetting;

/// Describes skills, their effects and buffs in words. A row's own format replaces the usual one of its kind.
struct SkillComments {
    /// For level 1.
    static Text ParseSkillComment(const GameSettingContext& settings, Row<SkillSetting> skillXml);
    static Text ParseSkillComment(const GameSettingContext& settings, const SkillInfo& skillInfo);
    /// When a trigger skill fires; empty for a skill without a condition.
    static Text ParseSkillConditionComment(const GameSettingContext& settings, const SkillInfo& skillInfo);
    static Text ParseSkillEffectComment(const GameSettingContext& settings, const SkillEffectInfo& effectInfo, int32_t level);
    /// Empty for null.
    static Text ParseBuffComment(const GameSettingContext& settings, const Ref<Buff>& buff);
    /// The name of a kind of buff.
    static Text ParameterToBuffTypeString(const GameSettingContext& settings, int32_t parameter);
};

}  // namespace game
