#pragma once

#include "core/Window.h"
#include "ui/shared/titles/GuildTitleGrid.h"

namespace game {

/// Lets the player choose a guild title. The caller sends the request.
class SelectDesignationWnd final : public AnswerWindow<uint32_t> {
    COMPONENT(SelectDesignationWnd)

public:
    static const WindowSetup Setup;
    /// `currentId` is the title that is worn; `showTipIds` are new ones to announce.
    static void Create(uint32_t currentId, Array<uint32_t> showTipIds, Action<uint32_t> onSure);
    void SetData(uint32_t currentId, const Array<uint32_t>& showTipIds);

protected:
    void OnOutdated() override;

private:
    Handle<ScrollList> _scroller;
    Handle<SelectDesignationObj> _slotTemplate;
    Handle<Button> _sureBtn, _filterBtn;
    Handle<SceneObject> _sureBlack, _noDataTip;
    Handle<Label> _filterText, _designationContent;
    GuildTitleGrid _titles;
    AchievementSortFilterData _achievementSortFilterData;

    bool IsAnotherChosen() const { return _titles.SelectedId != 0 && _titles.SelectedId != _titles.WornId; }
    void FilterBtnClick();
    void UpdatePage();
    void ShowSelected();
};

}  // namespace game
