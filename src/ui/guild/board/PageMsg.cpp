#include "ui/guild/board/PageMsg.h"

#include "core/Ask.h"
#include "core/GData.h"
#include "core/Widgets.h"
#include "engine/ui/TextInput.h"
#include "settings/Settings.h"
#include "state/managers/Character.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/GuildWarPoints.h"
#include "ui/guild/board/StikerObj.h"

namespace game {

COMPONENT_FIELDS(PageMsg, _scroller, _cellTemplate, _msgInput, _openStikerBtn, _sendMsgBtn, _sendMsgBtnMask, _stikerObj)

static constexpr uint32_t kLongest = 14362, kWarIsOn = 20053;

Text CleanMessage(const Text& words) {
    std::string clean;
    bool isQuoting = false;
    for (const char c : words.View()) {
        switch (c) {
            case '\'': clean += "’"; break;
            case '"':
                isQuoting = !isQuoting;
                clean += isQuoting ? "“" : "”";
                break;
            case '\\':
            case '\f':
            case '\b':
            case '\a': clean += '*'; break;
            default: clean += c;
        }
    }
    return Text(clean);
}

static Array<Ref<GuildMsgData>> ShownMessages() {
    Array<Ref<GuildMsgData>> messages = Service<GuildManager>().Msgs();
    std::ranges::stable_sort(messages, {}, [](const auto& message) { return message->CreateTime; });
    const DateTime now = GData::ServerTime();
    if (IsGuildWarOpen(now))
        messages.Add(New<GuildMsgData>({.InfoType = MsgInfoType::Message, .ContentText = GetString(kWarIsOn), .CreateTime = now}));
    return messages;
}

static int64_t TimesWritten(const Text& words) {
    return std::ranges::count_if(Service<GuildManager>().Msgs(), [&](const Ref<GuildMsgData>& message) {
        return message->AccountId == Service<Character>().AccountId() && message->ContentText == words;
    });
}

void PageMsg::OnCreated() {
    _showDatas.Init(_scroller, _cellTemplate, [](const Ref<GuildMsgData>& message, GuildMessage& cell) { cell.SetData(*message); });
    _showDatas.SizeOf = {this, [this](const Ref<GuildMsgData>& message) { return _cellTemplate->GetCellHeight(*message); }};
    _msgInput->placeholder = FormatString(kLongest, GuildManager::MaxMsgLength());
    _msgInput->limit = GuildManager::MaxMsgLength();
    _msgInput->Changed.Add({this, [this](const Text&) {
        _sent = {};
        ShowSendMask();
    }});
    _openStikerBtn->Click.Add({this, [this] { _stikerObj->SetShow(); }});
    _sendMsgBtn->Click.Add({this, &PageMsg::SendMsgBtnClick});
    _stikerObj->SendSticker = {this, &PageMsg::SendSticker};
    ShowSendMask();
}

void PageMsg::SetShow() {
    _stikerObj->Hide();
    _showDatas.Show(ShownMessages());
    _scroller->JumpTo(_scroller->CellCount() - 1, 1, 1);
}

void PageMsg::Renew() {
    const bool hasArrived = !_sent.IsEmpty() && TimesWritten(_sent) > _timesBefore;
    if (hasArrived) _msgInput->SetText("");
    _showDatas.Update(ShownMessages());
}

void PageMsg::ShowSendMask() {
    _sendMsgBtnMask->Show(std::ranges::all_of(_msgInput->Text().View(), [](char c) { return c == ' '; }));
}

void PageMsg::SendMsgBtnClick() {
    using enum M2C_SendGuildMsg::ResultType;
    const Text words = _msgInput->Text();
    auto refuse = [](M2C_SendGuildMsg::ResultType result) { GuildManager::CheckShowError(New<M2C_SendGuildMsg>({.Result = result})); };
    if (words.IsEmpty()) return;
    if (std::cmp_greater(CountCharacters(words), GuildManager::MaxMsgLength())) return refuse(MsgMaxLength);
    const Text clean = CleanMessage(words);
    if (!Settings::CheckTextOK(Tables(), Settings::CheckTextType::GuildSendMsg, clean)) return refuse(MsgInvalid);
    _sent = clean;
    _timesBefore = TimesWritten(clean);
    Ask(this, New<C2M_SendGuildMsg>({.InfoType = MsgInfoType::Message, .ContentText = clean}), &PageMsg::SendMsgRecv, _busy);
}

void PageMsg::SendSticker(uint32_t stickerId) {
    Ask(this, New<C2M_SendGuildMsg>({.InfoType = MsgInfoType::MessagePic, .StickerId = stickerId}), &PageMsg::SendMsgRecv, _busy);
}

void PageMsg::SendMsgRecv(Ref<M2C_SendGuildMsg> reply) {
    if (GuildManager::CheckShowError(reply)) return;
    _msgInput->SetText("");
    SetShow();
}

}  // namespace game
