#pragma once

#include "core/Prelude.h"
#include "engine/scroll/ScrollList.h"
#include "settings/Prelude.h"

namespace protocol {
struct SearchGuildData;
}

namespace game {

class GuildFacts;

/// A guild among those that a player could join.
class GuildListObj final : public ListCell {
    COMPONENT(GuildListObj)

public:
    enum class ActionType : uint8_t { Info, Join, JoinCancel, InviteApply, InviteReject };

    Action<ActionType> CallBack;
    void SetData(const SearchGuildData& row);

protected:
    void OnCreated() override;

private:
    Handle<GuildFacts> _facts;
    Handle<Label> _joinText;
    Handle<Button> _infoBtn, _joinBtn, _joinCancelBtn, _inviteApplyBtn, _inviteRejectBtn;
};

}  // namespace game
