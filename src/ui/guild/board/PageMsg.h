#pragma once

#include "core/Busy.h"
#include "protocol/Guilds.h"
#include "ui/guild/board/GuildMessage.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class StikerObj;

/// The server takes no straight quotes, so they become curved ones. Backslashes and some control characters become `*`.
Text CleanMessage(const Text& words);

/// The guild's message board.
class PageMsg final : public Component {
    COMPONENT(PageMsg)

public:
    void SetShow();
    /// Lists the messages anew without scrolling. Typed words stay, unless they have arrived on the board.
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
    Text _sent;                // the words in the input, once they were sent; empty after an edit
    int64_t _timesBefore = 0;  // how often the player had written them before
    Busy _busy;

    void ShowSendMask();
    void SendMsgBtnClick();
    void SendSticker(uint32_t stickerId);
    void SendMsgRecv(Ref<M2C_SendGuildMsg> reply);
};

}  // namespace game
