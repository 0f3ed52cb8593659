#pragma once

#include "engine/assets/Asset.h"
#include "ui/widgets/buttons/PointerListener.h"

namespace game {

class BattleUnit;
class ButtonScale;
class SkillInfo;
class UnitControl;

/// The id of the text that says why the unit cannot be told to use the skill now; 0 when it can. Uses that have run out are no reason:
/// the battle drops such an action when its turn comes.
uint32_t WhyNotCommand(const BattleUnit& unit, const SkillInfo& skill);

/// What a skill does, shown while its button is held.
class BattleSkillDescription final : public Component {
    COMPONENT(BattleSkillDescription)

public:
    using Component::Show;
    void Show(const Ref<SkillInfo>& skill);

private:
    Asset<SpriteAtlas> _battleAtlas;
    Handle<Image> _skillTypeBackground, _skillTargetType, _element;
    Handle<Label> _skillTypeWord, _cdRound, _addST, _costST, _skillComment;
    Handle<SceneObject> _addSTArea, _costSTArea;
};

/// A skill of the unit that is being commanded. A tap chooses it, a hold describes it.
class BattleUnitSkill final : public PointerListener {
    COMPONENT(BattleUnitSkill)

public:
    /// The look of the button for one kind of skill.
    struct SkillUI {
        Color CostEnoughColor = Color::White, CostNotEnoughColor = Color::White;
        Handle<SceneObject> Object, CostObj, CDObj, Resist, Weak;
        Handle<Label> SkillName, CostValue, CD;
        Handle<Image> IconBackground, Icon;
        OptionalHandle<SceneObject> CanUseTip;
        OptionalHandle<Image> STBar;  // covers the share of the cost that is still lacking

        void SetData(const BattleUnit& unit, const SkillInfo& skill, const Asset<SpriteAtlas>& icons, const Asset<SpriteAtlas>& grounds);
        void SetCounter(const SkillInfo& skill, const Handle<UnitControl>& target);

        RECORD(SkillUI)

    private:
        void ShowNumber(int32_t number, bool isEnough);
    };

    Action<const Ref<SkillInfo>&> SelectSkillAction;

    void Initialize(Action<const Ref<SkillInfo>&> selectSkillAction);
    /// Without a unit or a skill it hides.
    void SetData(const Ref<BattleUnit>& unit, const Ref<SkillInfo>& skill, const Handle<UnitControl>& target);
    void SetTarget(const Handle<UnitControl>& target);

    void Click();
    void LongPress();

protected:
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

private:
    Asset<SpriteAtlas> _skillIconAtlas, _skillBackgroundAtlas;
    SkillUI _normal, _aceSkill;
    Handle<SceneObject> _lockObj;
    Handle<ButtonScale> ButtonScaleObj;
    Handle<BattleSkillDescription> _skillDescription;

    Ref<BattleUnit> _unit;
    Ref<SkillInfo> _skill;
    bool _isEnter = false;
    RoutineHandle _pointerDownRoutine;

    SkillUI& Face();
    Routine WaitForLongPress();
};

}  // namespace game
