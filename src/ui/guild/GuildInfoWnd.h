#pragma once

#include "core/Window.h"

namespace protocol {
struct GuildClient;
}

namespace game {

class GuildFacts;

class GuildInfoWnd final : public AnswerWindow<Guid> {
    COMPONENT(GuildInfoWnd)

public:
    static const WindowSetup Setup;
    /// `callBack` gets the guild's id when the player wants to join. There is no button for that without it, or when the player has applied
    /// already or is invited.
    static void Create(Ref<GuildClient> guildClient, bool isInTouch, Action<Guid> callBack);
    void SetData(const Ref<GuildClient>& guildClient, bool canJoin);

private:
    Handle<Button> _joinBtn;
    Handle<Label> _joinText;
    Handle<GuildFacts> _facts;
};

}  // namespace game
