#pragma once

#include "ui/passes/season/PassRows.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

/// The levels of a pass with their rewards. It opens at the player's level, and a button leads back there.
class PassAwardPage final : public TabPage {
    COMPONENT(PassAwardPage)

public:
    /// Call it once. The window keeps the pass up to date.
    void SetPass(std::shared_ptr<const MonthlyActivityContent> monthlyActivity);
    void UpdatePage() override;
    bool HaveTip() const override;
    bool CanGetAll() const override { return HaveTip(); }

protected:
    void Init() override;

private:
    Handle<ScrollList> _scroller;
    Handle<MonthlyActivityAwardObj> _cellTemplate;
    Handle<Label> _elderTitle, _higherTitle;
    Handle<SceneObject> _elderLock, _higherLock;
    Handle<Button> _goLvBtn;
    /// The next important level, below the list.
    OptionalHandle<MonthlyActivityAwardObj> _bottomAwardObj;

    std::shared_ptr<const MonthlyActivityContent> _monthlyActivity;
    ListView<Row<MonthlyActivityRewardSetting>, MonthlyActivityAwardObj> _rewardXmls;
    int _showDataIndex = 0;              // the index of the player's level
    bool _reload = true;                 // until the first `UpdatePage`
    std::optional<float> _restPosition;  // after the last jump to that level

    void GoLvBtnClick();
    void ScrollerScrolled();
    void ShowNextImportant();
};

}  // namespace game
