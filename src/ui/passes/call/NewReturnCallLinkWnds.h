#pragma once

#include "core/Renewal.h"
#include "core/Window.h"
#include "ui/passes/call/CallEvent.h"
#include "ui/widgets/lists/ListView.h"

namespace protocol {
struct M2C_ConfirmNewReturnCallLink;
struct M2C_CreateNewReturnCallLink;
struct M2C_LoadNewReturnCall;
struct M2C_NewReturnCallFindPlayer;
struct M2C_RejectNewReturnCallLink;
}  // namespace protocol

namespace game {

class NewReturnCallLinkConfirmList;
class NewReturnCallLinkCreateList;

// The pop-ups by which players find each other. Those that change something hand the new record to `onUpdate`, and stay open.

using CallUpdate = Action<Ref<NewReturnCallClient>>;

/// An invitation with the player's own code, to be copied or posted.
class NewReturnCallLinkCallWnd final : public Window {
    COMPONENT(NewReturnCallLinkCallWnd)

public:
    static const WindowSetup Setup;
    static void Create(const CallEvent& event);
    void SetData(const CallEvent& event);

private:
    Handle<Label> _twitterText;
    Handle<Button> _copyBtn, _twitterBtn, _hintBtn;
};

/// Finds players by their invite code and asks them for a link.
class NewReturnCallLinkCreateWnd final : public Window {
    COMPONENT(NewReturnCallLinkCreateWnd)

public:
    static const WindowSetup Setup;
    static void Create(const CallEvent& event, CallUpdate onUpdate);
    void SetData(const CallEvent& event, CallUpdate onUpdate);

private:
    using PlayerInfo = Ref<NewReturnCallPlayerInfo>;

    Handle<TextInput> _inviteIdInput;
    Handle<Button> _searchBtn, _twitterBtn, _hintBtn;
    Handle<ScrollList> _scroller;
    Handle<NewReturnCallLinkCreateList> _cellTemplate;
    Handle<SceneObject> _noDataTip;
    uint32_t _eventId = 0;
    CallUpdate _onUpdate;
    ListView<PlayerInfo, NewReturnCallLinkCreateList> _playerInfos;
    Busy _busy;

    void ClickSearchBtn();
    void FindPlayerRecv(Ref<M2C_NewReturnCallFindPlayer> reply);
    void ClickRequestBtn(PlayerInfo player);
    void CreateLinkRecv(Ref<M2C_CreateNewReturnCallLink> reply);
};

/// Shows who has called the player.
class NewReturnCallLinkCheckWnd final : public Window {
    COMPONENT(NewReturnCallLinkCheckWnd)

public:
    static const WindowSetup Setup;
    static void Create(const CallEvent& event);
    void SetData(const CallEvent& event);

private:
    Handle<NewReturnCallLinkCreateList> _caller;
    Handle<SceneObject> _noDataTip;
};

/// The players who want to be linked to this one.
class NewReturnCallLinkConfirmWnd final : public Window {
    COMPONENT(NewReturnCallLinkConfirmWnd)

public:
    static const WindowSetup Setup;
    static void Create(const CallEvent& event, CallUpdate onUpdate);
    void SetData(const CallEvent& event, CallUpdate onUpdate);

protected:
    void OnOutdated() override { _renewal.CatchUp(); }

private:
    Handle<Label> _titleText;
    Handle<ScrollList> _scroller;
    Handle<NewReturnCallLinkConfirmList> _cellTemplate;
    Handle<SceneObject> _noDataTip;
    CallEvent _event;
    CallUpdate _onUpdate;
    ListView<CallEvent::Link, NewReturnCallLinkConfirmList> _waitConfirmBeLinks;
    Busy _busy;
    Renewal _renewal;

    void UpdateList();
    void RenewRecv(Ref<M2C_LoadNewReturnCall> reply);
    void ClickLinkConfirm(CallEvent::Link link);
    void ClickLinkReject(CallEvent::Link link);
    void ConfirmRecv(Ref<M2C_ConfirmNewReturnCallLink> reply);
    void RejectRecv(Ref<M2C_RejectNewReturnCallLink> reply);
    void Take(const Ref<NewReturnCallClient>& client);
};

}  // namespace game
