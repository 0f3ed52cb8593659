#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scroll/ScrollList.h"
#include "settings/Prelude.h"

namespace protocol {
struct GuildMsgData;
}

namespace game {

class GuildPlayerObj;

/// A player's message: words in a bubble, or a sticker.
class GuildPlayerMessage final : public Component {
    COMPONENT(GuildPlayerMessage)

public:
    void SetData(const GuildMsgData& message);
    /// The size of the words in the bubble.
    Vector2 Measure(const Text& words) const;

private:
    Asset<SpriteAtlas> _guildSticker;
    float _textWidth = 500;  // longer lines are broken
    Handle<GuildPlayerObj> _player;
    Handle<SceneObject> _messageObj;
    Handle<Label> _message, _time;
    Handle<Image> _sticker;
};

/// An entry of the guild's message board: news of the guild, or a message of the player or another member.
class GuildMessage final : public ListCell {
    COMPONENT(GuildMessage)

public:
    void SetData(const GuildMsgData& message);
    float GetCellHeight(const GuildMsgData& message) const;

private:
    Handle<SceneObject> _systemMessage;
    Handle<Label> _systemText, _systemTime;
    Handle<GuildPlayerMessage> _otherPlayerMessage, _selfPlayerMessage;
};

}  // namespace game
