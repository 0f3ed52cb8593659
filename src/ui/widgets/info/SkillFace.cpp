#include "ui/widgets/info/SkillFace.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/battle/SkillInfo.h"
#include "state/extensions/BattleExtensions.h"

namespace game {

COMPONENT_FIELDS(SkillFace, _skillIconAtlas, _skillBackgroundAtlas, _skillBackground, _skillIcon, _lockObj, _lockMask)

void SkillFace::DrawFace(const SkillInfo& skill) {
    BattleExtensions::SetIconBackground(skill, _skillBackground, _skillBackgroundAtlas, "技能底_52x56_{0}");
    _lockMask->sprite = _skillBackground->sprite;
    _lockMask->UseNativeSize();
    const bool hasIcon = SetSprite(_skillIcon, _skillIconAtlas, skill.Xml().Icon, {.NativeSize = true});
    _skillBackground->Show(hasIcon);
    SetLock(!skill.IsOpenUse());
}

}  // namespace game
