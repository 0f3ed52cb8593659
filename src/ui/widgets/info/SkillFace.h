#pragma once

#include "core/Prelude.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"

namespace game {

class SkillInfo;

/// The base of components that show a skill's icon on its frame, with a lock until the skill is open.
class SkillFace : public Component {
    COMPONENT(SkillFace)

public:
    void SetLock(bool value) { _lockObj->Show(value); }

protected:
    void DrawFace(const SkillInfo& skill);

private:
    Asset<SpriteAtlas> _skillIconAtlas, _skillBackgroundAtlas;
    Handle<Image> _skillBackground, _skillIcon, _lockMask;
    Handle<SceneObject> _lockObj;
};

}  // namespace game
