/*
 * Drives the event's pages within their window: a base that switches between list and shop, a page
 * for the players called, and a quest page that serves new and returning players alike by _role.
 * The pages store no record; they read the window's CallEvent at each update and pass requests
 * back to the window. SetWindow has to come before Init, which binds handlers to _wnd. UpdatePage
 * leads through ShowTab to the virtual UpdateList.
 */
#include "ui/passes/call/NewReturnCallPages.h"

#include "core/Widgets.h"
#include "rules/events/ActivityRewardRows.h"
#include "ui/passes/call/NewReturnCallLinkRows.h"
#include "ui/passes/call/NewReturnCallShop.h"
#include "ui/passes/call/NewReturnCallWnd.h"
#include "ui/shared/quests/QuestLists.h"
#include "ui/shared/ways/QuestRouter.h"

namespace game {

COMPONENT_FIELDS(NewReturnCallPage, _pageTabs, _listArea, _shop, _goCreateBtn, _goCreateBtnText)
COMPONENT_FIELDS(NewReturnCallPageCall, _goCallBtn, _confirmCallBtn, _waitConfirmText, _scroller, _cellTemplate, _noDataTip)
COMPONENT_FIELDS(NewReturnCallPageNew, _allGetBtn, _allGetBtnLock, _blackMask, _noDataTip, _scroller, _cellTemplate)

static constexpr uint32_t kInvites = 32004, kBecomeBuddies = 32010, kViewBuddies = 32011, kWaiting = 32016;

void NewReturnCallPage::SetWindow(NewReturnCallWnd& wnd, CallRole role) {
    _wnd = &wnd;
    _role = role;
    _shop->SetWindow(wnd, role);
}

const CallEvent& NewReturnCallPage::Event() const {
    return _wnd->Event();
}

void NewReturnCallPage::Init() {
    _goCreateBtn->Click.Add({_wnd.Get(), &NewReturnCallWnd::ClickGoCreate});
    _tabs.Bind(_pageTabs, {{PageTabType::List}, {PageTabType::Shop, _shop}});
    _tabs.Select(PageTabType::List);
    // OnShow is set only after the first Select. Otherwise that selection could reach the derived
    // UpdateList before the derived Init, which calls this one first, has set up its list.
    _tabs.OnShow = {this, [this](PageTabType) { ShowTab(); }};
}

void NewReturnCallPage::UpdatePage() {
    _goCreateBtn->Show(Event().IsNewOrReturn());
    // One button serves both states: its text changes once there is a link, while the click goes
    // to ClickGoCreate either way.
    _goCreateBtnText->text = GetString(Event().Client->LinkCount > 0 ? kViewBuddies : kBecomeBuddies);
    ShowTab();
    _tabs.Refresh();
}

void NewReturnCallPage::ShowTab() {
    _listArea->Show(_tabs.Selected() == PageTabType::List);
    // The list is left alone while the shop is open, and catches up through OnShow when its tab is
    // chosen again.
    if (_listArea->IsShown()) UpdateList();
}

// Those whom the player has called.

void NewReturnCallPageCall::Init() {
    NewReturnCallPage::Init();
    _goCallBtn->Click.Add({_wnd.Get(), &NewReturnCallWnd::ClickGoCall});
    _confirmCallBtn->Click.Add({_wnd.Get(), &NewReturnCallWnd::ClickConfirmCall});
    _confirmedBeLinks.Init(_scroller, _cellTemplate, {this, [this](const CallEvent::Link& link, NewReturnCallLinkList& cell) {
        cell.SetData(*Event().CallXml, link, {_wnd.Get(), &NewReturnCallWnd::ClickLinkHelp});
    }});
    _confirmedBeLinks.WhenEmpty = _noDataTip;
}

void NewReturnCallPageCall::UpdatePage() {
    // Client and CallXml are read without a test, so the window must hold a record and its rows
    // before it updates this page.
    _pageTabs.First()->SetText(FormatString(kInvites, Event().Client->BeLinkCount, Event().CallXml->MaxBeLinkCount));
    _waitConfirmText->text = FormatString(kWaiting, Event().WaitingLinks().Count());
    NewReturnCallPage::UpdatePage();
}

void NewReturnCallPageCall::UpdateList() {
    _confirmedBeLinks.Update(Event().ConfirmedLinks());
}

// Quests.

void NewReturnCallPageNew::Init() {
    NewReturnCallPage::Init();
    _allGetBtn->Click.Add({this, &NewReturnCallPageNew::AllGetBtnClick});
    _questShowDatas.Init(_scroller, _cellTemplate, [](const Row<QuestSetting>& quest, QuestObj& cell) { cell.SetData(quest); });
    // The callbacks are given to a cell through OnNew, while the function above only sets the
    // quest that it shows.
    _questShowDatas.OnNew = {
        this, [this](QuestObj& cell) { cell.Initialize(&QuestRouter::CanGoOutsideRaids, {this, &NewReturnCallPageNew::ObjCallBack}); }};
    _questShowDatas.WhenEmpty = _noDataTip;
}

void NewReturnCallPageNew::UpdateList() {
    const Array<QuestCal::Listed> listed = Event().Quests(_role);
    // The limit matches that in CallEvent::Quests: without a link the quest list is empty, and the
    // mask and the lock both show.
    _blackMask->Show(Event().Client->LinkCount < 1);
    _allGetBtnLock->Show(ClaimableIds(listed).IsEmpty());
    _questShowDatas.Update(InShowOrder(listed));
}

void NewReturnCallPageNew::ObjCallBack(QuestObj::ActionType type, Row<QuestSetting> quest) {
    if (type == QuestObj::ActionType::GoWnd) return _wnd->QuestGoWnd(quest);
    // Every action other than GoWnd is taken as a claim. The single id goes as a list of one, the
    // same form that claiming all uses.
    _wnd->QuestGetAward({quest->Id});
}

void NewReturnCallPageNew::AllGetBtnClick() {
    // The ids are worked out again at the click, because the record and the server's time may have
    // moved on since the list was drawn.
    _wnd->QuestGetAward(ClaimableIds(Event().Quests(_role)));
}

}  // namespace game
