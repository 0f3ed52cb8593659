#pragma once

#include "core/Window.h"
#include "ui/shared/titles/AchievementSortFilterData.h"
#include "ui/shared/titles/TitleEntries.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

/// Lets the player choose a guild title. It sends nothing, and closes when it has answered.
class SelectDesignationWnd final : public AnswerWindow<uint32_t> {
    COMPONENT(SelectDesignationWnd)

public:
    static const WindowSetup Setup;
    /// `currentId` is the title that is worn; `showTipIds` are new ones to announce.
    static void Create(uint32_t currentId, Array<uint32_t> showTipIds, Action<uint32_t> onSure);
    void SetData(uint32_t currentId, const Array<uint32_t>& showTipIds);

private:
    Handle<ScrollList> _scroller;
    Handle<SelectDesignationObj> _slotTemplate;
    Handle<Button> _sureBtn, _filterBtn;
    Handle<SceneObject> _sureBlack, _noDataTip;
    Handle<Label> _filterText, _designationContent;
    GridView<Row<DesignationSetting>, SelectDesignationObj> _datas;
    AchievementSortFilterData _achievementSortFilterData;
    uint32_t _currentId = 0, _selectId = 0;

    bool IsAnotherChosen() const { return _selectId != 0 && _selectId != _currentId; }
    void FilterBtnClick();
    void UpdatePage();
};

}  // namespace game
