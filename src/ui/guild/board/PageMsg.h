#pragma once

#include "core/Busy.h"
#include "protocol/Guilds.h"
#include "ui/guild/board/GuildMessage.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class StikerObj;

/// Without what would end a quoted text.
Text CleanMessage(const Text& words);

/// The guild's message board.
class PageMsg final : public Component {
    COMPONENT(PageMsg)

public:
    void SetShow();
    /// At the same place, and with what is being written.
    void Renew();

protected:
    void OnCreated() override;

private:
    Handle<ScrollList> _scroller;
    Handle<GuildMessage> _cellTemplate;
    Handle<TextInput> _msgInput;
    Handle<Button> _openStikerBtn, _sendMsgBtn;
    Handle<SceneObject> _sendMsgBtnMask;
    Handle<StikerObj> _stikerObj;
    ListView<Ref<GuildMsgData>, GuildMessage> _showDatas;
    Text _sent;  // what is still in the input, since no reply has come
    int64_t _timesBefore = 0;
    Busy _busy;

    void ShowSendMask();
    void SendMsgBtnClick();
    void SendSticker(uint32_t stickerId);
    void SendMsgRecv(Ref<M2C_SendGuildMsg> reply);
};

}  // namespace game
