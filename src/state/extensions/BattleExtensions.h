#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Handle.h"
#include "protocol/Battles.h"
#include "rules/battle/BattleRows.h"

namespace game {

class SkillInfo;

/// Texts and pictures for all windows that start a battle or show a skill.
struct BattleExtensions {
    // Empty for a success.
    static Text ToMessage(CreateBattleResultType result);
    static Text ToMessage(M2C_FastPass::ResultType result);
    /// Also empty for refusals without a text.
    static Text ToMessage(M2C_BattleEnd::ResultType result);

    // The sprite's name is `format` with a word for the type in it. The image takes the sprite's size.
    static void SetTargetTypePic(SkillTargetType targetType, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas,
                                 const Text& format);
    static void SetIconBackground(SkillType skillType, ElementType element, const Handle<Image>& background,
                                  const Asset<SpriteAtlas>& atlas, const Text& format);
    static void SetIconBackground(const SkillInfo& skill, const Handle<Image>& background, const Asset<SpriteAtlas>& atlas,
                                  const Text& format);
    static void SetIconBackground(const SkillSetting& skillXml, const Handle<Image>& background, const Asset<SpriteAtlas>& atlas,
                                  const Text& format);

    static Ref<HeroSkill> ToHeroSkill(const SkillInfo& skill, const Guid& heroId);
};

}  // namespace game
