/*
 * Runs four pop-ups: the invitation text, the search by invite code, the card of the player's
 * caller, and the list of waiting requests. Each is opened through its Create and filled by
 * SetData from a CallEvent. The two that send requests work alike: a click calls Ask, and the
 * matching Recv method shows an error text and leaves, or hands the new record to _onUpdate and
 * refreshes its list. The confirming window also keeps its own copy of the event, which it can
 * load again.
 */
#include "ui/passes/call/NewReturnCallLinkWnds.h"

#include "core/Ask.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "engine/platform/Device.h"
#include "engine/ui/TextInput.h"
#include "protocol/NewReturnCalls.h"
#include "rules/events/ActivityRewardRows.h"
#include "settings/StringSetting.h"
#include "state/managers/Character.h"
#include "ui/events/ShareToXWnd.h"
#include "ui/passes/call/NewReturnCallLinkRows.h"
#include "ui/widgets/selectors/NarrowDigits.h"

namespace game {

COMPONENT_FIELDS(NewReturnCallLinkCallWnd, _twitterText, _copyBtn, _twitterBtn, _hintBtn)
COMPONENT_FIELDS(NewReturnCallLinkCreateWnd, _inviteIdInput, _searchBtn, _twitterBtn, _hintBtn, _scroller, _cellTemplate, _noDataTip)
COMPONENT_FIELDS(NewReturnCallLinkCheckWnd, _caller, _noDataTip)
COMPONENT_FIELDS(NewReturnCallLinkConfirmWnd, _titleText, _scroller, _cellTemplate, _noDataTip)
const WindowSetup NewReturnCallLinkCallWnd::Setup {.Template = "Assets/Bundles/GUI/NewReturnCallWnd/NewReturnCallLinkCallWnd"};
const WindowSetup NewReturnCallLinkCreateWnd::Setup {.Template = "Assets/Bundles/GUI/NewReturnCallWnd/NewReturnCallLinkCreateWnd"};
const WindowSetup NewReturnCallLinkCheckWnd::Setup {.Template = "Assets/Bundles/GUI/NewReturnCallWnd/NewReturnCallLinkCheckWnd"};
const WindowSetup NewReturnCallLinkConfirmWnd::Setup {.Template = "Assets/Bundles/GUI/NewReturnCallWnd/NewReturnCallLinkConfirmWnd"};

namespace {

constexpr uint32_t kForumAddress = 5, kInvited = 32035;

// The event's CallXml must not be null, as is true for all windows here that read it.
Text HintUrl(const CallEvent& event) {
    return GameDefine::IsR18 ? event.CallXml->LinkHintUrlR18 : event.CallXml->LinkHintUrl;
}

void LeadTo(Button& button, const Text& address) {
    button.Show(!address.IsEmpty());
    // The handler keeps its own copy of the address, because the reference may be bound to a
    // temporary, such as the result of HintUrl.
    button.Click.Add({&button, [address] { Device::OpenAddress(address); }});
}

}  // namespace

// Calling friends.

void NewReturnCallLinkCallWnd::Create(const CallEvent& event) {
    Open<NewReturnCallLinkCallWnd>(event);
}

void NewReturnCallLinkCallWnd::SetData(const CallEvent& event) {
    const Text& format = GameDefine::IsR18 ? event.CallXml->CallTwitterTextR18 : event.CallXml->CallTwitterText;
    // An empty setting gives empty words, and then neither the copy button nor the post button
    // does anything. Otherwise the player's invite code is put into the text. The handlers capture
    // the words by value, since this local is gone when a click comes.
    const Text words = format.IsEmpty() ? Text("") : Format(format, Service<Character>().InviteId());
    _twitterText->text = words;
    _copyBtn->Click.Add({this, [words] {
        if (words.IsEmpty()) return;
        Device::SetClipboard(words);
        AlertMessage::Create(GetString(TextId("Calls.Copied")));
    }});
    _twitterBtn->Click.Add({this, [words] {
        if (!words.IsEmpty()) ShareToXWnd::Post(words);
    }});
    LeadTo(*_hintBtn, HintUrl(event));
}

// Finding somebody to be linked to.

void NewReturnCallLinkCreateWnd::Create(const CallEvent& event, CallUpdate onUpdate) {
    Open<NewReturnCallLinkCreateWnd>(event, onUpdate);
}

void NewReturnCallLinkCreateWnd::SetData(const CallEvent& event, CallUpdate onUpdate) {
    _eventId = event.CallXml->Id;
    _onUpdate = std::move(onUpdate);
    const Row<StringSetting> forum = Tables().String.Find(kForumAddress);
    // If the table lacks this row, the empty address makes LeadTo hide the button.
    LeadTo(*_twitterBtn, forum ? forum->text : Text(""));
    LeadTo(*_hintBtn, HintUrl(event));
    _searchBtn->Click.Add({this, &NewReturnCallLinkCreateWnd::ClickSearchBtn});
    _playerInfos.Init(_scroller, _cellTemplate, {this, [this](const PlayerInfo& player, NewReturnCallLinkCreateList& cell) {
        cell.SetData(player, {this, &NewReturnCallLinkCreateWnd::ClickRequestBtn});
    }});
    _playerInfos.WhenEmpty = _noDataTip;
    // WhenEmpty is set before this first, empty Show, so that the tip can stand in the list's
    // place until a search finds somebody.
    _playerInfos.Show({});
}

void NewReturnCallLinkCreateWnd::ClickSearchBtn() {
    // The emptiness test looks at the converted code, which is also exactly what is sent.
    const Text code = NarrowDigits(_inviteIdInput->Text());
    if (code.IsEmpty()) return;
    Ask(this, New<C2M_NewReturnCallFindPlayer>({.ActivityId = _eventId, .TargetInviteId = code}),
        &NewReturnCallLinkCreateWnd::FindPlayerRecv, _busy);
}

void NewReturnCallLinkCreateWnd::FindPlayerRecv(Ref<M2C_NewReturnCallFindPlayer> reply) {
    // After an error the results of the previous search stay in the list.
    if (CallTexts<M2C_NewReturnCallFindPlayer>().ShowError(reply)) return;
    Array<PlayerInfo> found = reply->playerInfos;
    // Higher levels come first, and the stable sort keeps the server's order among equals: levels
    // 10, 50, 10 become 50 and then the two tens as they came.
    std::ranges::stable_sort(found, std::greater(), [](const PlayerInfo& player) { return player->Lv; });
    _playerInfos.Show(found);
}

void NewReturnCallLinkCreateWnd::ClickRequestBtn(PlayerInfo player) {
    // The request names its target by invite code, whereas the confirming window below uses
    // account ids.
    Ask(this, New<C2M_CreateNewReturnCallLink>({.ActivityId = _eventId, .TargetInviteId = player->InviteId}),
        &NewReturnCallLinkCreateWnd::CreateLinkRecv, _busy);
}

void NewReturnCallLinkCreateWnd::CreateLinkRecv(Ref<M2C_CreateNewReturnCallLink> reply) {
    if (CallTexts<M2C_CreateNewReturnCallLink>().ShowError(reply)) return;
    Array<PlayerInfo> players = _playerInfos.Items();
    for (PlayerInfo& player : players) {
        // The reply carries the fresh record of the player who was asked. It replaces the entry
        // with the same account, so that the cell's button and notes follow the new flags. Without
        // such a record the entries stay as they are.
        if (reply->playerInfo && player->AccountId == reply->playerInfo->AccountId) player = reply->playerInfo;
    }
    _onUpdate(reply->client);
    _playerInfos.Update(players);
}

// Who has called the player.

void NewReturnCallLinkCheckWnd::Create(const CallEvent& event) {
    Open<NewReturnCallLinkCheckWnd>(event);
}

void NewReturnCallLinkCheckWnd::SetData(const CallEvent& event) {
    const CallEvent::Link own = event.OwnLink();
    _caller->Show(bool(own));
    _noDataTip->Show(!own);
    // The cell's SetData dereferences the link, so it is called only when there is one. The cell
    // and the tip are never shown together.
    if (own) _caller->SetData(own);
}

// Who wants to be linked to the player.

void NewReturnCallLinkConfirmWnd::Create(const CallEvent& event, CallUpdate onUpdate) {
    Open<NewReturnCallLinkConfirmWnd>(event, onUpdate);
}

void NewReturnCallLinkConfirmWnd::SetData(const CallEvent& event, CallUpdate onUpdate) {
    // A copy is kept, since Take later replaces the Client in it without touching the opener's
    // event.
    _event = event;
    _onUpdate = std::move(onUpdate);
    // The request is built from _event each time the renewal calls for one. Renewals start from
    // OnOutdated and after a confirmation or rejection that failed.
    _renewal.Init(this, [this] { return _event.LoadRequest(); }, &NewReturnCallLinkConfirmWnd::RenewRecv);
    _waitConfirmBeLinks.Init(_scroller, _cellTemplate, {this, [this](const CallEvent::Link& link, NewReturnCallLinkConfirmList& cell) {
        cell.SetData(link, {this, &NewReturnCallLinkConfirmWnd::ClickLinkConfirm}, {this, &NewReturnCallLinkConfirmWnd::ClickLinkReject});
    }});
    _waitConfirmBeLinks.WhenEmpty = _noDataTip;
    UpdateList();
}

void NewReturnCallLinkConfirmWnd::UpdateList() {
    // Both the title and the list read _event, so a new record must be stored there before this
    // runs. Client and CallXml must not be null.
    _titleText->text = FormatString(kInvited, _event.Client->BeLinkCount, _event.CallXml->MaxBeLinkCount);
    _waitConfirmBeLinks.Update(_event.WaitingLinks());
}

void NewReturnCallLinkConfirmWnd::RenewRecv(Ref<M2C_LoadNewReturnCall> reply) {
    // A failed renewal shows no message, and the window goes on with the record it has.
    if (reply->Result == M2C_LoadNewReturnCall::ResultType::Success) Take(reply->client);
}

void NewReturnCallLinkConfirmWnd::ClickLinkConfirm(CallEvent::Link link) {
    // The target is the link's maker, AccountId. LinkAccountId would be the player's own account,
    // since WaitingLinks picks the links that lead to them.
    Ask(this, New<C2M_ConfirmNewReturnCallLink>({.ActivityId = link->SettingId, .TargetAccountId = link->AccountId}),
        &NewReturnCallLinkConfirmWnd::ConfirmRecv, _busy);
}

void NewReturnCallLinkConfirmWnd::ClickLinkReject(CallEvent::Link link) {
    Ask(this, New<C2M_RejectNewReturnCallLink>({.ActivityId = link->SettingId, .TargetAccountId = link->AccountId}),
        &NewReturnCallLinkConfirmWnd::RejectRecv, _busy);
}

void NewReturnCallLinkConfirmWnd::ConfirmRecv(Ref<M2C_ConfirmNewReturnCallLink> reply) {
    // The record of a failed reply is not taken. A renewal is started instead, and RenewRecv
    // brings the list up to date.
    if (CallTexts<M2C_ConfirmNewReturnCallLink>().ShowError(reply)) return _renewal.Start();
    Take(reply->client);
}

void NewReturnCallLinkConfirmWnd::RejectRecv(Ref<M2C_RejectNewReturnCallLink> reply) {
    // Rejection follows the same path as confirmation: an error text and a renewal, or the new
    // record at once.
    if (CallTexts<M2C_RejectNewReturnCallLink>().ShowError(reply)) return _renewal.Start();
    Take(reply->client);
}

void NewReturnCallLinkConfirmWnd::Take(const Ref<NewReturnCallClient>& client) {
    // A reply without a record changes nothing here, so the last good one remains. Otherwise the
    // record is stored before UpdateList reads it, and the opener receives the same one through
    // _onUpdate.
    if (!client) return;
    _event.Client = client;
    _onUpdate(client);
    UpdateList();
}

}  // namespace game
