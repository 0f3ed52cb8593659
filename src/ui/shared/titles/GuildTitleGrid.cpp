#include "ui/shared/titles/GuildTitleGrid.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/account/AccountRows.h"

namespace game {

void GuildTitleGrid::Init(const Handle<ScrollList>& scroller, const Handle<SelectDesignationObj>& slotTemplate,
                          const Handle<SceneObject>& whenEmpty) {
    _titles.Init(scroller, slotTemplate, {this, &GuildTitleGrid::Fill});
    _titles.WhenEmpty = whenEmpty;
    _titles.OnClick = {this, [this](const Row<DesignationSetting>& title, SelectDesignationObj&) {
        SelectedId = title->Id;
        _titles.Refresh();
        OnSelect();
    }};
}

void GuildTitleGrid::Fill(const Row<DesignationSetting>& title, SelectDesignationObj& slot) {
    slot.SetData(title);
    slot.SetCurrent(WornId);
    slot.SetLock(IsGuildTitleLocked(title));
    slot.SetSelect(SelectedId);
}

void GuildTitleGrid::Show(const AchievementSortFilterData& filter) {
    _titles.Show(filter.GetGuildShowData(GData::ServerTime()));
}

void GuildTitleGrid::Update(const AchievementSortFilterData& filter) {
    _titles.Update(filter.GetGuildShowData(GData::ServerTime()));
}

void GuildTitleGrid::JumpToSelected() {
    if (const int32_t place = _titles.Items().IndexOf(Selected()); place >= 0) _titles.JumpTo(place);
}

Row<DesignationSetting> GuildTitleGrid::Selected() const {
    return Tables().Designations.Find(SelectedId);
}

}  // namespace game
