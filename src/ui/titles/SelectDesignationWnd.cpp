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
    _currentId = _selectId = currentId;
    _datas.Init(_scroller, _slotTemplate, {this, [this](const Row<DesignationSetting>& title, SelectDesignationObj& entry) {
                                               entry.SetData(title);
                                               entry.SetCurrent(_currentId);
                                               entry.SetLock(IsGuildTitleLocked(title));
                                               entry.SetSelect(_selectId);
                                           }});
    _datas.WhenEmpty = _noDataTip;
    _datas.OnClick = {this, [this](const Row<DesignationSetting>& title, SelectDesignationObj&) {
                          _selectId = title->Id;
                          UpdatePage();
                      }};
    _filterBtn->Click.Add({this, &SelectDesignationWnd::FilterBtnClick});
    _sureBtn->Click.Add({this, [this] {
                             if (IsAnotherChosen()) AnswerFirst(_selectId);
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
    const DateTime now = GData::ServerTime();
    Row<DesignationSetting> chosen = Tables().Designations.Find(_selectId);
    _datas.Update(_achievementSortFilterData.GetGuildShowData(now));
    _sureBlack->Show(!IsAnotherChosen() || !Service<DesignationManager>().DesignationCanUse(chosen, now));
    _filterText->text = _achievementSortFilterData.Caption();
    _designationContent->text = chosen ? DesignationManager::GetContentShow(chosen) : Text("-");
}

}  // namespace game
