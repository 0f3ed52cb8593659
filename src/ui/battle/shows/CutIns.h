#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace game {

class BattleLoadInfo;
class SkillInfo;
class UnitControl;

/// A banner that names a skill, and then removes itself.
class SkillCutIn final : public Component {
    COMPONENT(SkillCutIn)

public:
    // Its creator sets them before the first frame.
    Handle<UnitControl> Unit;
    Ref<SkillInfo> Skill;

protected:
    Routine OnStart() override;

private:
    Asset<SpriteAtlas> _heroIconAtlas;
    Handle<SceneObject> _heroIconObj;
    Handle<Image> _heroIcon;
    Handle<Label> _skillName;
};

/// The large picture of a unit before its ace skill.
class AceSkillCutIn final : public Component {
    COMPONENT(AceSkillCutIn)

public:
    void Initialize(std::shared_ptr<BattleLoadInfo> loadInfo);
    /// Ends when it is hidden again.
    Routine Play(Handle<UnitControl> unit);
    void BreakOff() { Obj->Hide(); }

private:
    Handle<SceneObject> Obj;
    Handle<Image> _heroBody, _heroFace;
    Handle<Label> _heroNameText, _skillNameText;
    std::shared_ptr<BattleLoadInfo> _loadInfo;
    Array<Handle<Tween>> _tweeners;
};

}  // namespace game
