#pragma once

#include "core/Prelude.h"
#include "engine/scroll/ScrollList.h"
#include "protocol/records/NewReturnCalls.h"

namespace game {

class PlayerRow;
struct ActivityRewardNewReturnCallSetting;

/// A player who may call this one, with a button that asks for a link or a word on how matters stand.
class NewReturnCallLinkCreateList final : public ListCell {
    COMPONENT(NewReturnCallLinkCreateList)

public:
    /// One who was found.
    void SetData(const Ref<NewReturnCallPlayerInfo>& player, Action<Ref<NewReturnCallPlayerInfo>> request);
    /// The one to whom this link leads.
    void SetData(const Ref<NewReturnCallLinkClient>& link);

protected:
    void OnCreated() override;

private:
    Handle<PlayerRow> _player;
    Handle<Button> _requestBtn;
    Handle<SceneObject> _alreadyCreateObj, _alreadyLinkObj;
    Ref<NewReturnCallPlayerInfo> _info;
    Action<Ref<NewReturnCallPlayerInfo>> _request;
};

/// A player who asks to be linked to this one.
class NewReturnCallLinkConfirmList final : public ListCell {
    COMPONENT(NewReturnCallLinkConfirmList)

public:
    using LinkAction = Action<Ref<NewReturnCallLinkClient>>;

    void SetData(const Ref<NewReturnCallLinkClient>& link, LinkAction confirm, LinkAction reject);

protected:
    void OnCreated() override;

private:
    Handle<PlayerRow> _player;
    Handle<Button> _confirmBtn, _rejectBtn;
    Ref<NewReturnCallLinkClient> _link;
    LinkAction _confirm, _reject;
};

/// A player who is linked to this one: how far they have come, what that has brought, and a button that helps them once a day.
class NewReturnCallLinkList final : public ListCell {
    COMPONENT(NewReturnCallLinkList)

public:
    void SetData(const ActivityRewardNewReturnCallSetting& callXml, const Ref<NewReturnCallLinkClient>& link,
                 Action<Ref<NewReturnCallLinkClient>> help);

protected:
    void OnCreated() override;

private:
    Handle<Label> _nameText, _lvText, _questText, _callPointText;
    Handle<Button> _helpBtn;
    Handle<SceneObject> _helpedObj;
    Ref<NewReturnCallLinkClient> _link;
    Action<Ref<NewReturnCallLinkClient>> _help;
};

}  // namespace game
