#pragma once

#include "core/Prelude.h"
#include "engine/scroll/ScrollList.h"
#include "protocol/records/NewReturnCalls.h"

namespace game {

class PlayerRow;
struct ActivityRewardNewReturnCallSetting;

/// A player whom this one can ask for a link, with a button for that, or a note that the link is requested or confirmed.
class NewReturnCallLinkCreateList final : public ListCell {
    COMPONENT(NewReturnCallLinkCreateList)

public:
    /// Shows a player who was found by invite code.
    void SetData(const Ref<NewReturnCallPlayerInfo>& player, Action<Ref<NewReturnCallPlayerInfo>> request);
    /// Shows the player to whom this link leads.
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

/// A player who is linked to this one: finished quests, the points that these have brought, and a button that helps once a day.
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
