#pragma once

#include "core/extensions/HeroIcons.h"
#include "protocol/records/Heroes.h"
#include "state/extensions/SkillComments.h"

namespace game {

struct HeroDialogSetting;

/// Pictures and texts for all windows that show heroes or skills.
struct HeroExtensions : HeroIcons, SkillComments {
    /// A copy for a preview, without the extra attributes, the mask and the rank of the EX hero's original.
    static Ref<HeroData> Clone(const Ref<HeroData>& data);
    static Ref<HeroSkill> Clone(const Ref<HeroSkill>& data);
    /// Whether the story opens when the hero's favourability rises from one level to the other.
    static bool IsOpenStory(Row<HeroDialogSetting> xml, uint32_t heroId, int32_t oldLv, int32_t newLv);
    /// Empty for a success.
    static Text ToMessage(HeroStrengthenResultType result);
};

}  // namespace game
