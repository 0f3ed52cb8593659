#pragma once

#include "core/Window.h"
#include "ui/shared/quests/TodaysLogin.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

/// A page of a `SprintWindow`. Its `TimeLine` stands below it; without one, the place is empty.
class SprintPage : public TabPage {
    COMPONENT(SprintPage)

public:
    /// To run after each claim and purchase, when the page has drawn itself anew.
    Action<> UpdateWnd;

    /// Whether the window's button that claims all belongs to it.
    virtual bool HasAllGetBtn() const { return true; }
};

/// The base of the windows for a new player's first days and for those of one who has come back: pages under tabs at the side.
class SprintWindow : public Window {
    COMPONENT(SprintWindow)

public:
    /// Draws all but the pages anew, after the managers have changed.
    void UpdateWnd();

protected:
    TabSet<int32_t> _tabs;  // by the places of the pages

    /// From `SetData`.
    void ShowPages(const Array<Handle<SprintPage>>& pages);
    /// The shown page's.
    void ShowTimeLine();
    void OnOutdated() override;

private:
    Array<Handle<TabTyp3ButtonObj>> _tabBtns;
    Handle<Button> _allGetBtn;
    Handle<SceneObject> _allGetBtnLock;
    Handle<Label> _timeText;
    TodaysLogin _todaysLogin;

    void ShowFoot();
};

}  // namespace game
