#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Handle.h"
#include "protocol/Battles.h"
#include "rules/battle/BattleRows.h"

namespace game {

class SkillInfo;

/// What all windows share that start a battle or show a skill.
struct BattleExtensions {
    // Empty for a success.
    static Text ToMessage(CreateBattleResultType result);
    static Text ToMessage(M2C_FastPass::ResultType result);
    /// Also for refusals that have no text of their own.
    static Text ToMessage(M2C_BattleEnd::ResultType result);

    // `format` makes the sprite's name of a word; the image takes the sprite's size.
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
