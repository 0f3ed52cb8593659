#pragma once

#include "ui/widgets/info/SkillFace.h"

namespace game {

/// The small icon of a skill. Without a skill it hides itself.
class SkillObj final : public SkillFace {
    COMPONENT(SkillObj)

public:
    Ref<SkillInfo> Skill;

    /// Without this call the icon takes no presses, and the tables tell the highest proficiency.
    void Initialize(int32_t maxProficiency, Action<Ref<SkillInfo>> clickAction);
    /// For owners that know the skill themselves.
    void OnClick(Action<> click);
    /// `proficiencyActive`: with the mark of a skill whose proficiency is full.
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
