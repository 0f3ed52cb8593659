#pragma once

#include "core/Ask.h"
#include "ui/shared/titles/AchievementSortFilterData.h"
#include "ui/shared/titles/TitleEntries.h"
#include "ui/widgets/lists/GridView.h"

namespace protocol {
struct M2C_ChangeDesignation;
}

namespace game {

/// The grid of achievement titles and the button to wear the selected one, for the window that has it as a member. It sends the request and
/// shows the result.
class TitleChoice final : public Node {
public:
    struct Widgets {
        Handle<ScrollList> Scroller;
        Handle<ChangeDesignationObj> SlotTemplate;
        Handle<Label> Content;
        Handle<Button> SureBtn;
        Handle<SceneObject> SureMask, WhenEmpty;
    };

    /// Runs when the player has closed the message that the title has changed. Without it the list starts from the top.
    Action<> ChangeSeen;

    void Init(const Widgets& widgets);
    /// Lists the titles and selects the worn one, else the first.
    void Show(const AchievementSortFilterData& filter);
    /// Updates the list and keeps the scroll position and the selected title.
    void Update(const AchievementSortFilterData& filter);

private:
    Widgets _widgets;
    GridView<Row<QuestSetting>, ChangeDesignationObj> _allDatas;
    Row<QuestSetting> _selectQuestXml;
    Busy _busy;

    bool CanWearSelected() const;
    void SetSelectInfo();
    void SureBtnClick();
    void ChangeDesignationRecv(Ref<M2C_ChangeDesignation> reply);
};

}  // namespace game
