#include "ui/titles/SelectDesignationWnd.h"

#include "core/Widgets.h"
#include "rules/account/AccountRows.h"
#include "state/managers/DesignationManager.h"
#include "ui/shared/titles/AchievementSortFilterWnd.h"
#include "ui/titles/GuildDesignationGetWnd.h"

namespace game {

COMPONENT_FIELDS(SelectDesignationWnd, _scroller, _slotTemplate, _sureBtn, _filterBtn, _sureBlack, _noDataTip, _filterText,
                 _designationContent)
const WindowSetup SelectDesignationWnd::Setup {.Template = "Assets/Bundles/GUI/SelectDesignationWnd/SelectDesignationWnd"};

void SelectDesignationWnd::Create(uint32_t currentId, Array<uint32_t> showTipIds, Action<uint32_t> onSure) {
    Open<SelectDesignationWnd>(onSure, currentId, showTipIds);
}

void SelectDesignationWnd::SetData(uint32_t currentId, const Array<uint32_t>& showTipIds) {
    _titles.OnSelect = {this, &SelectDesignationWnd::ShowSelected};
    _titles.Init(_scroller, _slotTemplate, _noDataTip);
    _titles.WornId = _titles.SelectedId = currentId;
    _filterBtn->Click.Add({this, &SelectDesignationWnd::FilterBtnClick});
    _sureBtn->Click.Add({this, [this] {
        if (IsAnotherChosen()) AnswerFirst(_titles.SelectedId);
    }});
    if (!showTipIds.IsEmpty()) GuildDesignationGetWnd::Create(showTipIds);
    UpdatePage();
}

void SelectDesignationWnd::FilterBtnClick() {
    AchievementSortFilterWnd::Create(_achievementSortFilterData, AchievementSortFilterWnd::UseType::GuildMode,
                                     {this, [this](AchievementSortFilterData filter) {
        _achievementSortFilterData = filter;
        UpdatePage();
    }});
}

void SelectDesignationWnd::UpdatePage() {
    _titles.Show(_achievementSortFilterData);
    _filterText->text = _achievementSortFilterData.Caption();
    ShowSelected();
}

void SelectDesignationWnd::OnOutdated() {
    _titles.Update(_achievementSortFilterData);
    ShowSelected();
}

void SelectDesignationWnd::ShowSelected() {
    const Row<DesignationSetting> selected = _titles.Selected();
    _sureBlack->Show(!IsAnotherChosen() || !Service<DesignationManager>().DesignationCanUse(selected, GData::ServerTime()));
    _designationContent->text = selected ? DesignationManager::GetContentShow(selected) : Text("-");
}

}  // namespace game
