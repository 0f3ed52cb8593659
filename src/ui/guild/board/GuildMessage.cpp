#include "ui/guild/board/GuildMessage.h"

#include "core/Widgets.h"
#include "protocol/records/Guilds.h"
#include "state/managers/Character.h"
#include "ui/guild/players/GuildPlayer.h"
#include "ui/guild/players/GuildPlayerObj.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(GuildPlayerMessage, _guildSticker, _textWidth, _player, _messageObj, _message, _time, _sticker)
COMPONENT_FIELDS(GuildMessage, _systemMessage, _systemText, _systemTime, _otherPlayerMessage, _selfPlayerMessage)

// The height of an entry without its words, and the whole height with a sticker.
static constexpr float kSystemFrame = 52, kPlayerFrame = 92, kStickerHeight = 192;
static constexpr Vector2 kBubbleEdge {34, 20};

void GuildPlayerMessage::SetData(const GuildMsgData& message) {
    const bool isSticker = message.InfoType == MsgInfoType::MessagePic;
    _player->SetData(GuildPlayer::OfMember(*message.AccountId));
    _time->text = ExactGameTimeText(message.CreateTime);
    _messageObj->Show(!isSticker);
    _sticker->Show(isSticker);
    if (isSticker) {
        _sticker->sprite = _guildSticker ? _guildSticker->Find(message.ContentText) : nullptr;
    } else {
        _message->text = message.ContentText;
        _messageObj->SetSize(Measure(message.ContentText) + kBubbleEdge);
    }
}

Vector2 GuildPlayerMessage::Measure(const Text& words) const {
    return _message->Measure(words, _textWidth);
}

void GuildMessage::SetData(const GuildMsgData& message) {
    const bool isOfGuild = !message.AccountId;
    const bool isSelf = message.AccountId == Service<Character>().AccountId();
    _systemMessage->Show(isOfGuild);
    _selfPlayerMessage->Show(!isOfGuild && isSelf);
    _otherPlayerMessage->Show(!isOfGuild && !isSelf);
    if (isOfGuild) {
        _systemText->text = message.ContentText;
        _systemTime->text = ExactGameTimeText(message.CreateTime);
        return;
    }
    const Handle<GuildPlayerMessage>& shown = isSelf ? _selfPlayerMessage : _otherPlayerMessage;
    shown->SetData(message);
}

float GuildMessage::GetCellHeight(const GuildMsgData& message) const {
    if (!message.AccountId) return _systemText->Measure(message.ContentText, _systemText->Object().Width()).Y + kSystemFrame;
    if (message.InfoType == MsgInfoType::MessagePic) return kStickerHeight;
    return _otherPlayerMessage->Measure(message.ContentText).Y + kPlayerFrame;
}

}  // namespace game
