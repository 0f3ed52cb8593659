#pragma once

#include "core/Ask.h"
#include "ui/shared/titles/AchievementSortFilterData.h"
#include "ui/shared/titles/TitleEntries.h"
#include "ui/widgets/lists/GridView.h"

namespace protocol {
struct M2C_ChangeDesignation;
}

namespace game {

/// The grid of the titles of achievements with its button to wear the selected one, for the window that has it as a member. It sends the
/// request and tells what came of it.
class TitleChoice final : public Node {
public:
    struct Widgets {
        Handle<ScrollList> Scroller;
        Handle<ChangeDesignationObj> SlotTemplate;
        Handle<Label> Content;
        Handle<Button> SureBtn;
        Handle<SceneObject> SureMask;
    };

    /// For an owner that closes when the player has seen the change. Without it the list starts anew.
    Action<> ChangeSeen;

    void Init(const Widgets& widgets);
    /// On the title that is worn, else on the first.
    void Show(const AchievementSortFilterData& filter);
    /// The same after the managers have changed. It keeps the place and the selected title.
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
