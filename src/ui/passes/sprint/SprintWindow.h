#pragma once

#include "core/Window.h"
#include "ui/shared/quests/TodaysLogin.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

/// A page of a `SprintWindow`, which shows its `TimeLine` below it.
class SprintPage : public TabPage {
    COMPONENT(SprintPage)

public:
    /// The page calls it after each claim and purchase, when it has updated itself.
    Action<> UpdateWnd;

    /// Whether the window shows its "claim all" button for this page.
    virtual bool HasAllGetBtn() const { return true; }
};

/// The base of the windows for the first days of new and returning players: pages, with tabs at the side.
class SprintWindow : public Window {
    COMPONENT(SprintWindow)

public:
    /// Updates the badges, the button and the time line, but not the page.
    void UpdateWnd();

protected:
    TabSet<int32_t> _tabs;  // by the index of the page

    /// Call it in `SetData`.
    void ShowPages(const Array<Handle<SprintPage>>& pages);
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
