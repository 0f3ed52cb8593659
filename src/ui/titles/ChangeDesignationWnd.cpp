#include "ui/titles/ChangeDesignationWnd.h"

#include "core/Widgets.h"
#include "ui/shared/titles/AchievementSortFilterWnd.h"
#include "ui/titles/DesignationGetWnd.h"

namespace game {

COMPONENT_FIELDS(ChangeDesignationWnd, _scroller, _slotTemplate, _sureBtn, _filterBtn, _sureBlack, _noDataTip, _filterText,
                 _designationContent)
const WindowSetup ChangeDesignationWnd::Setup {.Template = "Assets/Bundles/GUI/ChangeDesignationWnd/ChangeDesignationWnd"};

void ChangeDesignationWnd::Create(Action<> updateAction) {
    Open<ChangeDesignationWnd>(updateAction);
}

void ChangeDesignationWnd::SetData(Action<> updateAction) {
    _updateAction = std::move(updateAction);
    _titles.Init({_scroller, _slotTemplate, _designationContent, _sureBtn, _sureBlack, _noDataTip});
    _titles.ChangeSeen = {this, [this] {
        _updateAction();
        CloseWnd();
    }};
    _filterBtn->Click.Add({this, &ChangeDesignationWnd::FilterBtnClick});
    SetCreate({});
    DesignationGetWnd::CheckCreate();
}

void ChangeDesignationWnd::FilterBtnClick() {
    AchievementSortFilterWnd::Create(_achievementSortFilterData, AchievementSortFilterWnd::UseType::None,
                                     {this, &ChangeDesignationWnd::SetCreate});
}

void ChangeDesignationWnd::SetCreate(AchievementSortFilterData filter) {
    _achievementSortFilterData = filter;
    _filterText->text = filter.Caption();
    _titles.Show(filter);
}

}  // namespace game
