#pragma once

#include "ui/shared/titles/AchievementSortFilterData.h"
#include "ui/shared/titles/TitleEntries.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

/// The grid of the guild titles, of which the player selects one, for the window that has it as a member.
///
///     _titles.OnSelect = {this, &MyWnd::ShowSelected};
///     _titles.Init(_scroller, _slotTemplate);
///     _titles.WornId = _titles.SelectedId = Service<Character>().GuildDesignationId();
///     _titles.Show(_filter);
class GuildTitleGrid final : public Node {
public:
    // 0 for none. They count from the next `Show` or `Update` on.
    uint32_t WornId = 0, SelectedId = 0;
    /// The player has selected a title.
    Action<> OnSelect;

    void Init(const Handle<ScrollList>& scroller, const Handle<SelectDesignationObj>& slotTemplate,
              const Handle<SceneObject>& whenEmpty = {});
    /// From the start.
    void Show(const AchievementSortFilterData& filter);
    /// The same after the managers have changed. It keeps the place.
    void Update(const AchievementSortFilterData& filter);
    void JumpToSelected();
    Row<DesignationSetting> Selected() const;

private:
    GridView<Row<DesignationSetting>, SelectDesignationObj> _titles;

    void Fill(const Row<DesignationSetting>& title, SelectDesignationObj& slot);
};

}  // namespace game
