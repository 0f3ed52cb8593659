#pragma once

#include "core/Window.h"

namespace protocol {
struct GuildClient;
}

namespace game {

class GuildFacts;

/// Tells about a guild.
class GuildInfoWnd final : public AnswerWindow<Guid> {
    COMPONENT(GuildInfoWnd)

public:
    static const WindowSetup Setup;
    /// The answer is the guild's id, when the player wants to join. Without a callback there is nothing to press for that.
    static void Create(Ref<GuildClient> guildClient, bool showJoin, Action<Guid> callBack);
    void SetData(const Ref<GuildClient>& guildClient, bool canJoin);

private:
    Handle<Button> _joinBtn;
    Handle<Label> _joinText;
    Handle<GuildFacts> _facts;
};

}  // namespace game
