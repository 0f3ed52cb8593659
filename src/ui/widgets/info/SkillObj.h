#pragma once

#include "ui/widgets/info/SkillFace.h"

namespace game {

/// The small icon of a skill. Without a skill it hides itself.
class SkillObj final : public SkillFace {
    COMPONENT(SkillObj)

public:
    Ref<SkillInfo> Skill;

    /// Sets the action for presses and the highest proficiency. Without this call the tables tell the latter.
    void Initialize(int32_t maxProficiency, Action<Ref<SkillInfo>> clickAction);
    /// Adds an action for presses that does not get the skill.
    void OnClick(Action<> click);
    /// With `proficiencyActive`, a skill of full proficiency is marked.
    void SetData(const Ref<SkillInfo>& skill, bool proficiencyActive = true);

protected:
    void OnCreated() override;

private:
    Handle<Button> _btn;
    Handle<SceneObject> _lvObj, _proficiencyMaxTip;
    Handle<Label> _lv;
    std::optional<int32_t> _maxProficiency;
    Action<Ref<SkillInfo>> _clickAction;
};

}  // namespace game
