#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "ui/shared/titles/TitleChoice.h"

namespace game {

/// Lets the player choose the title to wear.
class ChangeDesignationWnd final : public Window {
    COMPONENT(ChangeDesignationWnd)

public:
    static const WindowSetup Setup;
    /// `updateAction` runs when the title has changed.
    static void Create(Action<> updateAction);
    void SetData(Action<> updateAction);

protected:
    void OnOutdated() override { _titles.Update(_achievementSortFilterData); }

private:
    Handle<ScrollList> _scroller;
    Handle<ChangeDesignationObj> _slotTemplate;
    Handle<Button> _sureBtn, _filterBtn;
    Handle<SceneObject> _sureBlack, _noDataTip;
    Handle<Label> _filterText, _designationContent;
    TitleChoice _titles;
    AchievementSortFilterData _achievementSortFilterData;
    Action<> _updateAction;

    void SetCreate(AchievementSortFilterData filter);
    void FilterBtnClick();
};

}  // namespace game
