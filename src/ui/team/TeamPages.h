#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

class TabButtonObj;

/// The dot of a team, marked while that is selected.
class TeamPage final : public Component {
    COMPONENT(TeamPage)

public:
    bool Select() const { return _selectObj->IsShown(); }
    void SetSelect(bool select) { _selectObj->Show(select); }

private:
    Handle<SceneObject> _selectObj;
};

/// The tabs of the stage teams, with a drop-down for their pages when there are more teams than tabs.
class TeamPageObj final : public Component {
    COMPONENT(TeamPageObj)

public:
    /// `tabCallBack` gets the number of a team, `dropDownCallBack` that of a page, from 0.
    void Initialization(bool withTab, Action<int32_t> tabCallBack, Action<int32_t> dropDownCallBack, Func<int32_t()> getSelectTeamId);
    /// Turns to the page of the selected team.
    void UpdateObj();

    int32_t MaxNum() const { return _maxNum; }
    int32_t OnePageNum() const { return static_cast<int32_t>(_tabs.Count()); }

private:
    Handle<DropDown> _dropDown;
    Handle<SceneObject> _tabArea;
    Array<Handle<TabButtonObj>> _tabs;
    int32_t _maxNum = 0;
    Action<int32_t> _tabCallBack, _dropDownCallBack;
    Func<int32_t()> _getSelectTeamId;

    int32_t TabId(int32_t index) const;
    void UpdateTab();
    void TabBack(int32_t tabId);
    void DropDownChange(int32_t page);
};

}  // namespace game
