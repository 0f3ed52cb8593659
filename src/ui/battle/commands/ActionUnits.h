#pragma once

#include "rules/battle/skills/SkillUse.h"
#include "ui/battle/commands/UnitCard.h"

namespace game {

/// A unit's icon in the command strip. It keeps what the player has chosen for the unit in this round.
class BattleActionUnit final : public UnitCard {
    COMPONENT(BattleActionUnit)

public:
    Action<BattleActionUnit&> SelectAction, BeginDragAction, EndDragAction, DropAction;
    /// While true, clicks, drops and new drags are ignored.
    bool IsSkillShowing = false;

    void Initialize();
    /// Without a unit it hides.
    void SetData(const Ref<BattleUnit>& unit);
    void UpdateData();

    bool Select() const { return _select; }
    void SetSelect(bool select);
    /// The mask says that the unit has its command and waits for its turn.
    void SetMask(bool shown);
    /// Null clears the choice.
    void SetSelectSkill(const Ref<SkillInfo>& skill, const Guid& target = {});
    /// True when the unit lives and may act in this round.
    bool CanAct() const;
    /// True when the unit has its command or can't act.
    bool SelectSkillEnd() const { return !CanAct() || _selectSkill; }

    bool CoverAttack() const { return _coverAttack; }
    void SwitchCoverAttack() { _coverAttack = !_coverAttack; }
    /// The settings for automatic play: those set in this battle, or else the hero's own.
    Ref<BattleUnitCommandCustom> CommandCustom() const;
    void SetCommandCustom(Ref<BattleUnitCommandCustom> custom) { _commandCustom = std::move(custom); }
    /// Returns the command, and masks the icon until the unit's turn.
    UnitUseSkillData GetUseSkillData();

    bool Moving() const;
    void SlideTo(Vector3 position);
    void PlaceAt(Vector3 position);

private:
    Handle<Image> _collider;
    Handle<SceneObject> _mask, _selectingObj, _selectSkillObj;
    Handle<Label> _skillName;
    Handle<PositionTween> _tweenP;

    bool _select = false, _coverAttack = true, _isDrag = false;
    Ref<SkillInfo> _selectSkill;
    Guid _target;
    Ref<BattleUnitCommandCustom> _commandCustom;

    void OnClick(const PointerEvent& event);
    void OnBeginDrag(const PointerEvent& event);
    void OnDrag(const PointerEvent& event);
    void OnEndDrag(const PointerEvent& event);
    void OnDrop(const PointerEvent& event);
};

/// The panel of the unit that is being commanded. The skill buttons lie in it.
class SelectActionUnit final : public UnitCard {
    COMPONENT(SelectActionUnit)

public:
    void Initialize(Action<const Ref<BattleUnit>&> clickShowBuffInfoAction, Action<const Ref<BattleUnit>&> clickCoverAttack);
    /// Without a unit it hides.
    void SetData(const Ref<BattleUnit>& unit, bool coverAttack);
    void SetCoverAttack(bool on) { _coverAttackOn->Show(on); }

private:
    Handle<Label> _hpValue, _stValue;
    Handle<Button> _showBuffInfoBtn, _coverAttackBtn;
    Handle<SceneObject> _coverAttackOn;
    Color _deadColor;
};

}  // namespace game
