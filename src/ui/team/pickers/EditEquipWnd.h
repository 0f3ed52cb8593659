#pragma once

#include "core/Window.h"
#include "ui/shared/equipment/EquipActions.h"
#include "ui/shared/equipment/EquipSortFilterData.h"
#include "ui/team/MemberSlot.h"
#include "ui/team/pickers/EquipChoice.h"
#include "ui/widgets/lists/GridView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class EquipInfoPanel;
class EquipObj;
class EquipSortButton;
class PositionTabs;

/// One entry of the equipment editor's grid: a piece, or the button that takes one off.
class EditEquipObj final : public Component {
    COMPONENT(EditEquipObj)

public:
    /// The action gets the piece, and whether it is to be taken from whoever wears it.
    void Initialize(Action<Guid, bool> clickAction);
    void SetData(const Ref<BattleEquip>& equip, const EquipChoice& choice);

private:
    Handle<EquipObj> _equipObj;
    Handle<Button> _removeBtn, _changeSetBtn;
    Handle<SceneObject> _removeSelect, _inUseObj;
    Guid _equipId;
};

/// Changes the gear of five positions. It answers only after a change: with the gear of all five, and with the pieces taken from other
/// waves.
class EditEquipWnd final : public AnswerWindow<TeamEquips, Array<Guid>> {
    COMPONENT(EditEquipWnd)

public:
    static const WindowSetup Setup;
    /// `selectPosition` counts from 0. It does not open for a position without a hero.
    static void Create(const Handle<EditEquipWnd>& pattern, Action<TeamEquips, Array<Guid>> resetTeamAction, int32_t selectPosition,
                       const TeamEquips& originDatas, const TeamRules& rules);
    void SetData(int32_t selectPosition, const TeamEquips& originDatas, const TeamRules& rules);
    /// Asks first when there are changes.
    void CloseWnd() override;

private:
    Handle<ScrollList> _scroller;
    Handle<EditEquipObj> _slotTemplate;
    Handle<EquipInfoPanel> _equipInfo;
    Handle<EquipSortButton> _equipSort;
    Handle<PositionTabs> _positions;
    Array<Handle<TabButtonObj>> _typeTabs;
    Handle<SceneObject> _noSelectTip;
    Handle<Button> _setInfoBtn, _sureBtn;
    EquipIcons _smallEquips;

    EquipChoice _choice;
    Array<Ref<BattleEquip>> _allEquips;
    EquipSortFilterData _sortFilterData;
    EquipActions _actions;
    TabSet<EquipShowTabType> _tabs;
    GridView<Ref<BattleEquip>, EditEquipObj> _grid;

    /// Null for a position without an owned hero.
    Ref<BattleUnit> HeroAt(int32_t position) const;
    uint32_t GetHeroEquiping(uint32_t equipId);
    Array<Ref<BattleEquip>> Entries() const;

    void ShowPage(int32_t position, EquipShowTabType tab);
    void ReloadDataJumpToSelectEquip();
    void UpdateSelection();

    void ClickPositionTab(int32_t position);
    void ClickEquip(Guid equipId, bool changeSetBtn);
    void ClickLockEquip();
    void ClickSortBtn();
    void ShowSetInfo();
    void Confirm();
};

}  // namespace game
