#pragma once

#include "rules/battle/BattleRows.h"
#include "ui/widgets/info/SkillFace.h"

namespace game {

/// All about a skill: icon, name, kind, level, cooldown, cost, power, description, and what opens it.
class SkillInfoBlock final : public SkillFace {
    COMPONENT(SkillInfoBlock)

public:
    /// The marker of one kind of skill.
    struct SkillTypeObj {
        SkillType _skillType {};
        Handle<SceneObject> _obj;

        void SetHideOrShow(SkillType type) const { _obj->Show(type == _skillType); }
        RECORD(SkillTypeObj)
    };

    /// With `equipSkill` the level is always shown. Without a skill the block stays as it is.
    void SetData(const Ref<SkillInfo>& skill, bool equipSkill = false);
    void SetLevel(const SkillInfo& skill);
    /// Says what opens the skill if that is not the hero's level or rank.
    void SetLockTip(const Text& tip);

private:
    Asset<SpriteAtlas> _skillDescription;  // the pictures of targets and elements
    Handle<SceneObject> _lvArea, _facts, _cdArea, _addSTArea, _costSTArea, _powerArea, _proficiencyArea;
    Handle<Label> _name, _maxLv, _lv, _cd, _addST, _costST, _power, _proficiency, _proficiencyFull, _comment;
    OptionalHandle<Label> _lockTipWord;
    Handle<Image> _target, _element;
    Array<SkillTypeObj> _types;

    void ShowWhatItsKindHas(const SkillInfo& skill, bool equipSkill);
    void ShowProficiency(int32_t proficiency);
    void ShowST(const SkillSetting& xml);
};

/// Holds one block, and hides itself without a skill.
class SkillInfoObj final : public Component {
    COMPONENT(SkillInfoObj)

public:
    void SetData(const Ref<SkillInfo>& info, bool equipSkill = false);

private:
    Handle<SkillInfoBlock> _skillInfoBlock;
};

}  // namespace game
