/*
 * Loads the player's record of a call event, opens the window on it and then serves as the hub for
 * its pages. The pages are given the window and a role, read the record through `Event()` and send
 * their clicks back here. A new record, whether from a reload, a help reply or one of the link
 * windows, goes through `UpdateData`, which stores it, tells whoever opened the window and
 * redraws.
 */
#include "ui/passes/call/NewReturnCallWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "protocol/NewReturnCalls.h"
#include "rules/events/ActivityRewardRows.h"
#include "ui/passes/call/NewReturnCallLinkWnds.h"
#include "ui/passes/call/NewReturnCallPages.h"
#include "ui/shared/quests/TodaysLogin.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/shared/ways/QuestRouter.h"
#include "ui/widgets/time/PeriodText.h"

namespace game {

COMPONENT_FIELDS(NewReturnCallWnd, _titleText, _tipText, _topTabs, _pageCall, _pageNew, _pageReturn)
const WindowSetup NewReturnCallWnd::Setup {.Template = "Assets/Bundles/GUI/NewReturnCallWnd/NewReturnCallWnd", .On = Layer::Front};

static constexpr uint32_t kPeriod = 32044, kDateFormat = 32045;

// Static, because no window exists until the server has answered. `LoadWnd` runs as a routine
// inside `AfterTodaysLogin`.
void NewReturnCallWnd::Load(uint32_t activityId, Action<> update) {
    GData::StartRoutine(AfterTodaysLogin(LoadWnd(activityId, std::move(update))));
}

Routine NewReturnCallWnd::LoadWnd(uint32_t activityId, Action<> update) {
    using enum M2C_LoadNewReturnCall::ResultType;
    const Ref<M2C_LoadNewReturnCall> reply = co_await Ask(New<C2M_LoadNewReturnCall>({.ActivityId = activityId}));
    // The order matters: a missing reply must be caught before its result or its record is read.
    if (!reply || CallTexts<M2C_LoadNewReturnCall>().ShowError(reply) || !reply->client) co_return;
    const CallEvent event = CallEvent::Of(reply->client);
    // `UpdatePage` and the shop use these rows without testing them, so the window must not open
    // unless both were found.
    if (!event.Xml || !event.CallXml) co_return CallTexts<M2C_LoadNewReturnCall>().Show(DataError);
    Open<NewReturnCallWnd>(event, update);
}

void NewReturnCallWnd::SetData(const CallEvent& event, Action<> update) {
    _event = event;
    _updateCallback = std::move(update);
    // The request is passed as a function, so it is built from the event as it stands when the
    // renewal needs it.
    _renewal.Init(this, [this] { return _event.LoadRequest(); }, &NewReturnCallWnd::ReloadRecv);
    _claim.HiddenByDraws = Object();
    _claim.Refresh = {this, &NewReturnCallWnd::ReloadPage};
    // The pages read the record through the window, so they must have it before the tabs are
    // refreshed or selected below.
    _pageCall->SetWindow(*this, TopTabType::Call);
    _pageNew->SetWindow(*this, TopTabType::New);
    // This page has the same class as the one before it. Only the role tells them apart.
    _pageReturn->SetWindow(*this, TopTabType::Return);
    _tabs.Bind(_topTabs, {{TopTabType::Call, _pageCall}, {TopTabType::New, _pageNew}, {TopTabType::Return, _pageReturn}});
    UpdatePage();
    _tabs.Select(TopTabType::Call);
}

void NewReturnCallWnd::UpdatePage() {
    _titleText->text = _event.Xml->Name;
    _tipText->text = PeriodText(kPeriod, _event.Xml->StartTime, _event.Xml->EndTime, GetString(kDateFormat));
    // An open page stays open when its tab is hidden.
    _topTabs[1]->Show(_event.Client->IsNew);
    // The indexes follow the order given to `Bind`: 0 is Call, 1 is New and 2 is Return. Call is
    // not hidden here.
    _topTabs[2]->Show(_event.Client->IsReturn);
    _tabs.Refresh();
}

// When `Renew` returns true, nothing more is done here. Otherwise the window is redrawn at once
// from the record it holds, and the renewal's answer arrives later in `ReloadRecv`.
void NewReturnCallWnd::OnOutdated() {
    if (_todaysLogin.Renew()) return;
    UpdatePage();
    _renewal.CatchUp();
}

// A null record leaves the old one in place. The new one is stored before the callback and the
// redraw, so both already see it.
void NewReturnCallWnd::UpdateData(Ref<NewReturnCallClient> client) {
    if (!client) return;
    _event.Client = std::move(client);
    _updateCallback();
    UpdatePage();
}

void NewReturnCallWnd::ReloadPage() {
    Ask(this, _event.LoadRequest(), &NewReturnCallWnd::ReloadRecv, _busy);
}

// With any result but success the window keeps its old record and shows no message.
void NewReturnCallWnd::ReloadRecv(Ref<M2C_LoadNewReturnCall> reply) {
    if (reply->Result == M2C_LoadNewReturnCall::ResultType::Success) UpdateData(reply->client);
}

// Links.

void NewReturnCallWnd::ClickGoCreate() {
    if (_event.Client->LinkCount > 0) return NewReturnCallLinkCheckWnd::Create(_event);
    // This window gets `UpdateData`, so it can hand back a changed record. The check window above
    // gets only the event.
    NewReturnCallLinkCreateWnd::Create(_event, {this, &NewReturnCallWnd::UpdateData});
}

void NewReturnCallWnd::ClickGoCall() {
    NewReturnCallLinkCallWnd::Create(_event);
}

void NewReturnCallWnd::ClickConfirmCall() {
    Ask(this, _event.LoadRequest(), &NewReturnCallWnd::OpenConfirm, _busy);
}

// The reply is taken in first, so the confirm window opens on the newest record. If the reload
// failed, it still opens, with the old one.
void NewReturnCallWnd::OpenConfirm(Ref<M2C_LoadNewReturnCall> reply) {
    ReloadRecv(reply);
    NewReturnCallLinkConfirmWnd::Create(_event, {this, &NewReturnCallWnd::UpdateData});
}

void NewReturnCallWnd::ClickLinkHelp(CallEvent::Link link) {
    Ask(this, New<C2M_HelpNewReturnCallLink>({.ActivityId = link->SettingId, .TargetAccountId = link->AccountId}),
        &NewReturnCallWnd::HelpRecv, _busy);
}

// An error shows no reward and fetches the record again, since the one on screen may be out of
// date. On success the record is replaced before the rewards are shown, so the page beneath them
// is current.
void NewReturnCallWnd::HelpRecv(Ref<M2C_HelpNewReturnCallLink> reply) {
    if (CallTexts<M2C_HelpNewReturnCallLink>().ShowError(reply)) return ReloadPage();  // no manager holds the record
    UpdateData(reply->client);
    ShowGrant({.Rewards = reply->getResults});
}

// Quests.

void NewReturnCallWnd::QuestGoWnd(Row<QuestSetting> quest) {
    QuestRouter::Go(quest, {.Leave = this, .Raids = false});
}

// The answer isn't handled here: `SetData` gave `_claim` the method `ReloadPage` for refreshing.
void NewReturnCallWnd::QuestGetAward(const Array<uint32_t>& questIds) {
    _claim.Send(questIds);
}

}  // namespace game
