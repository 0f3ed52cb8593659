#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "rules/battle/skills/SkillUse.h"

namespace game {

class BattleActionUnit;
class BattleUnitSkill;
class SelectActionUnit;
class UnitControl;

/// The command phase: the strip of the player's units in the order in which they act, and the skills of the one that is selected.
/// A unit that gets no command chooses for itself when its turn comes. Automatic play just ends the phase without commands.
class RoundActionControl final : public Component {
    COMPONENT(RoundActionControl)

public:
    enum class OperationOption : uint8_t {
        None,             // the player is asked
        AutoBattle,       // until the player stops it
        ManualOperation,  // for this wave or team
    };

    OperationOption Option = OperationOption::None;
    Action<> SetUnitActionEndAction, AfterSelectOptionAction;
    Action<const Guid&> SelectUnitAction;
    Action<const Ref<BattleUnit>&> ShowBuffInfoAction;
    /// The units last picked on each side. A skill takes the one on the side that it aims at.
    Handle<UnitControl> SelectMember, SelectEnemy;

    void Initialize();
    /// Fills the strip in this order, skipping empty places. It is locked, and hidden until `InitializeShow`.
    void InitializeActionUnits(const Array<Ref<BattleUnit>>& units);
    void InitializeShow();

    /// The strip is locked.
    bool IsSkillShowing() const { return _isSkillShowing; }
    void SetIsSkillShowing(bool locked);
    const Handle<UnitControl>& SelectTarget() const { return _selectTarget; }
    void SetSelectTarget(const Handle<UnitControl>& target);

    // The phase.
    void ResetSelectSkill();
    void SetOperationOptionBtn(bool shown);
    void SetStopOperationBtn(bool shown);
    /// Lets the player command the units, or ends the phase if none can act.
    void SetUnitAction();
    /// Commands the selected unit, without a check. Then selects the next that needs a command, or ends the phase.
    void SelectSkill(const Ref<SkillInfo>& skill);
    void SetActionEnd();
    Array<UnitUseSkillData> GetUnitUseSkillDatas();
    /// Forgets `Option`, after a press on the automatic switch.
    void ClickAutoBtnProcess();

    // While the actions are shown.
    void SetSkillShowing(const Guid& attacker);
    void SetSkillShowEnd(const Guid& attacker, const Ref<SkillInfo>& skill);
    void UpdateUnitData(const Ref<BattleUnit>& unit);

    // For a new wave or team.
    void WaveReset();
    void ResetOperationOption();

    /// For a battle whose heroes are not the player's: the server keeps no settings for them.
    void HideAISet();

    // The tutorial's choices.
    void SelectNormaATK();
    void SeletSkill1();
    void SelectAceSkill();

    /// In the order in which they act; the spare ones at the end have no unit.
    const Array<Handle<BattleActionUnit>>& ActionUnits() const { return _actionUnits; }

private:
    Array<Handle<BattleUnitSkill>> _unitSkills;
    Handle<BattleUnitSkill> _aceSkill;
    Handle<BattleActionUnit> _actionUnitTemplate;
    Handle<SceneObject> _actionUnitArea, _actionUnitParent, _operationOptionArea;
    Handle<SelectActionUnit> _selectActionUnit;
    Handle<Button> _oneWaveAutoBattleBtn, _manualOperationBtn, _stopOperationBtn, _aiSetBtn;
    float _unitXSpacing = 180;

    Array<Handle<BattleActionUnit>> _actionUnits;
    Handle<BattleActionUnit> _dragUnit;
    Handle<UnitControl> _selectTarget;
    bool _isSkillShowing = false;

    void AddActionUnit();
    Handle<BattleActionUnit> FindActionUnit(const Guid& uniqueId) const;
    Handle<BattleActionUnit> SelectedActionUnit() const;
    /// Null, with a warning in the log, when there is none.
    Ref<BattleUnit> SelectedUnit() const;
    void SelectUnit(BattleActionUnit& icon);
    void SetSkills(const BattleActionUnit& icon);
    Guid TargetOf(const SkillInfo& skill, const BattleActionUnit& icon) const;

    void ClickOperationOption(OperationOption option);
    void ClickStopOperation();
    void ClickCoverAttackBtn(const Ref<BattleUnit>& unit);

    Vector3 SlotPosition(int slot) const { return {static_cast<float>(slot) * _unitXSpacing, 0, 0}; }
    void BeginDragUnit(BattleActionUnit& icon);
    void DropUnit(BattleActionUnit& dropIcon);
    void EndDragUnit(BattleActionUnit& icon);
    void ChangePositionEnd();

    void ClickAISet();
    static void SetUnitCommandCustom(Array<Ref<SetHeroCommandCustom>> records);
};

}  // namespace game
