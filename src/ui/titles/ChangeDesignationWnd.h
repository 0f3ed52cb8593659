#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "ui/titles/AchievementSortFilterData.h"
#include "ui/titles/TitleEntries.h"
#include "ui/widgets/lists/GridView.h"

namespace protocol {
struct M2C_ChangeDesignation;
}

namespace game {

/// Lets the player choose a title.
class ChangeDesignationWnd final : public Window {
    COMPONENT(ChangeDesignationWnd)

public:
    static const WindowSetup Setup;
    /// The action runs after a change.
    static void Create(Action<> updateAction);
    void SetData(Action<> updateAction);

    // Also for the hero book's list of titles.
    static bool CanWear(Row<QuestSetting> title);
    /// Tells of the change or the refusal. True for a change.
    static bool ShowResult(const Ref<M2C_ChangeDesignation>& reply, Action<> changeSeen = {});

private:
    Handle<ScrollList> _scroller;
    Handle<ChangeDesignationObj> _slotTemplate;
    Handle<Button> _sureBtn, _filterBtn;
    Handle<SceneObject> _sureBlack;
    Handle<Label> _filterText, _designationContent;
    GridView<Row<QuestSetting>, ChangeDesignationObj> _allDatas;
    Row<QuestSetting> _selectQuestXml;
    AchievementSortFilterData _achievementSortFilterData;
    Action<> _updateAction;
    Busy _busy;

    void SetCreate(AchievementSortFilterData filter);
    void SetSelectInfo();
    void SureBtnClick();
    void ChangeDesignationRecv(Ref<M2C_ChangeDesignation> reply);
};

}  // namespace game
