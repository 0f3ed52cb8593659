/*
 * Joins pages and tabs and keeps the foot of the window in step with the shown page. Pages report
 * changes through `UpdateWnd`, which the window fills in for them.
 */
#include "ui/passes/sprint/SprintWindow.h"

#include "core/Widgets.h"

namespace game {

COMPONENT_FIELDS(SprintPage)
COMPONENT_FIELDS(SprintWindow, _tabBtns, _allGetBtn, _allGetBtnLock, _timeText)

void SprintWindow::ShowPages(const Array<Handle<SprintPage>>& pages) {
    Array<TabSet<int32_t>::Entry> entries;
    for (const Handle<SprintPage>& page : pages) {
        page->UpdateWnd = {this, &SprintWindow::UpdateWnd};
        entries.Add({static_cast<int32_t>(entries.Count()), page});
    }
    _tabs.Bind(_tabBtns, entries);
    _tabs.OnShow = {this, [this](int32_t) { ShowFoot(); }};
    // `OnShow` is set before this first selection, so that the foot can be drawn for it too.
    _tabs.Select(0);
    // The shown page is looked up at the click, so one handler serves all pages.
    _allGetBtn->Click.Add({this, [this] { _tabs.Shown()->AllGetBtnClick(); }});
}

void SprintWindow::OnOutdated() {
    // When `Renew` returns true, the present pages are left as they are.
    if (_todaysLogin.Renew()) return;
    _tabs.Refresh();
    ShowFoot();
}

void SprintWindow::UpdateWnd() {
    _tabs.UpdateTips();
    ShowFoot();
}

void SprintWindow::ShowFoot() {
    const Handle<SprintPage> page = _tabs.Shown().As<SprintPage>();
    _allGetBtn->Show(page->HasAllGetBtn());
    _allGetBtnLock->Show(!page->CanGetAll());
    ShowTimeLine();
}

void SprintWindow::ShowTimeLine() {
    _timeText->text = _tabs.Shown()->TimeLine();
}

}  // namespace game
