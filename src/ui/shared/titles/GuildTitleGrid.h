#pragma once

#include "ui/shared/titles/AchievementSortFilterData.h"
#include "ui/shared/titles/TitleEntries.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

/// The grid in which the player selects a guild title, for the window that has it as a member.
///
///     _titles.OnSelect = {this, &MyWnd::ShowSelected};
///     _titles.Init(_scroller, _slotTemplate);
///     _titles.WornId = _titles.SelectedId = Service<Character>().GuildDesignationId();
///     _titles.Show(_filter);
class GuildTitleGrid final : public Node {
public:
    // 0 for none. A change shows after the next `Show` or `Update`.
    uint32_t WornId = 0, SelectedId = 0;
    Action<> OnSelect;

    void Init(const Handle<ScrollList>& scroller, const Handle<SelectDesignationObj>& slotTemplate,
              const Handle<SceneObject>& whenEmpty = {});
    /// Lists the titles that fit the filter, from the top.
    void Show(const AchievementSortFilterData& filter);
    /// Updates the list and keeps the scroll position.
    void Update(const AchievementSortFilterData& filter);
    void JumpToSelected();
    Row<DesignationSetting> Selected() const;

private:
    GridView<Row<DesignationSetting>, SelectDesignationObj> _titles;

    void Fill(const Row<DesignationSetting>& title, SelectDesignationObj& slot);
};

}  // namespace game
