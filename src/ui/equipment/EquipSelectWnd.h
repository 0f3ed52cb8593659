#pragma once

#include "ui/shared/equipment/EquipActions.h"
#include "ui/shared/equipment/EquipSortFilterData.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/icons/Icon.h"
#include "ui/widgets/lists/GridView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class EquipInfoPanel;
class EquipObj;
class EquipSortButton;

/// Lists the player's gear, and tells all about the selected piece.
class EquipSelectWnd final : public ScreenWindow {
    COMPONENT(EquipSelectWnd)

public:
    /// What the list showed when the player left it.
    struct OpenInfo {
        Guid SelectEquip;
        std::optional<EquipSortFilterData> SortFilterData;
        float ScrollPosition = 0;
    };

    static const WindowSetup Setup;
    static void Create(const std::optional<OpenInfo>& info = {});
    void SetData(const OpenInfo& info);
    OpenInfo ToOpenInfo() const;

protected:
    void OnCreated() override;
    void OnOutdated() override;

private:
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<ScrollList> _scroller;
    Handle<EquipObj> _equipSelectObj;
    Handle<EquipInfoPanel> _equipInfo;
    Handle<EquipSortButton> _sortFilter;
    Handle<Label> _amount;
    Handle<SceneObject> _noEquipTip, _teamShowOn;
    Handle<Button> _teamShowBtn, _strengthenBtn, _strengthenLockBtn, _removeEquipBtn, _goToWarehouseBtn;
    Array<Handle<Button>> _totalEquipHaveBtns;

    TabSet<EquipShowTabType> _tabs;
    GridView<Ref<BattleEquip>, EquipObj> _list;
    EquipActions _actions;
    EquipSortFilterData _sortFilterData;
    Array<Ref<BattleEquip>> _allDatas;
    Ref<BattleEquip> _nowSelectEquip;

    void BindList();
    void ReadOwned();
    void UpdateSortFilterShow();
    /// Lists the gear from the top.
    void ReloadPageData();
    /// Updates the list and keeps the scroll position. If the selected piece is no longer listed, the first one is selected.
    void UpdatePageData();
    void UpdatePage();
    void SetEquipSelectObj(const Ref<BattleEquip>& equip, EquipObj& obj);

    void ClickTab(EquipShowTabType tab);
    void SelectEquip(Icon::ActionType, EquipObj& obj);
    void ClickSortBtn();
    void SortFilterBack(EquipSortFilterData data);
    void ClickTeamShowBtn();
    void ClickLockEquip();
    void ShowLocked(const Guid& uniqueId);
    void ClickRemoveEquipBtn();
    void ClickStrengthenBtn();
};

}  // namespace game
