/*
 * Edits the player's name or message in one window, where the WndType decides the texts, the limit
 * and the send method. SetData shows the present value and hooks up the button; SendName or
 * SendMessage then checks the input here and asks the server only if it passes. A good reply, or a
 * stored value that has come to differ from _present, leads to Finish, which closes the window and
 * reports to the opener. The static methods supply the cool-down check, its text and the displayed
 * message to other windows too.
 */
#include "ui/profile/PlayerInfoChangeWnd.h"

#include "core/Ask.h"
#include "core/GameTime.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "engine/ui/TextInput.h"
#include "protocol/Account.h"
#include "rules/account/PlayerName.h"
#include "settings/ParameterSetting.h"
#include "settings/Settings.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/Character.h"

namespace game {

namespace {

constexpr uint32_t kEmptyName = 4153, kBadName = 4154, kLongName = 4155, kStockMessage = 4418;
constexpr uint32_t kNameQuestion = 4501, kMessageQuestion = 4504;  // the first of three texts each
constexpr uint32_t kTooOften = 4511, kChanged = 4524;

int32_t LongestName() {
    return GetParameter(ParameterDefine::Player_Name_Max);
}

int32_t LongestMessage() {
    return GetParameter(ParameterDefine::Player_Message_Max);
}

Text ChangedTooOften() {
    return PlayerInfoChangeWnd::NextChangeText(kTooOften);
}

using Rename = M2C_Rename::ResultType;
// The cool-down and length entries are functions, so the time or limit is read when the text is
// shown and not while this constant is being initialised.
const ResultTexts<M2C_Rename> kRename(Others::Nothing, {{Rename::BannedWord, 4512},
                                                        {Rename::DataError, 4513},
                                                        {Rename::TooOftenUpdatePlayerInfo, &ChangedTooOften, As::Toast},
                                                        {Rename::NameLengthError, [] { return FormatString(4514, LongestName()); }},
                                                        {Rename::NameNull, 4515}});

using Update = M2C_UpdateMessage::ResultType;
const ResultTexts<M2C_UpdateMessage> kUpdateMessage(Others::Nothing,
                                                    {{Update::BannedWord, 4521},
                                                     {Update::DataError, 4522},
                                                     {Update::LengthError, [] { return FormatString(4523, LongestMessage()); }},
                                                     {Update::TooOftenUpdatePlayerInfo, &ChangedTooOften, As::Toast}});

}  // namespace

COMPONENT_FIELDS(PlayerInfoChangeWnd, _sureBtn, _title, _title2, _note, _input)
const WindowSetup PlayerInfoChangeWnd::Setup {.Template = "Assets/Bundles/GUI/Main/PlayerInfoChangeWnd"};

void PlayerInfoChangeWnd::Create(WndType wndType, Action<WndType> updateBack) {
    Open<PlayerInfoChangeWnd>(wndType, updateBack);
}

Text PlayerInfoChangeWnd::NextChangeText(uint32_t id) {
    return FormatString(id, ExactGameTimeText(Service<AccountExtensionManager>().NextRenameTime()));
}

bool PlayerInfoChangeWnd::CheckCoolDown() {
    // The end moment itself already counts as over: with an end of 1000, a server time of 1000
    // passes and 999 brings up the message.
    const bool isOver = GData::ServerTime() >= Service<AccountExtensionManager>().NextRenameTime();
    if (!isOver) AlertMessage::Create(NextChangeText(kTooOften));
    return isOver;
}

Text PlayerInfoChangeWnd::ShownMessage() {
    const Text message = Service<Character>().Message();
    return message.IsEmpty() ? GetString(kStockMessage) : message;
}

void PlayerInfoChangeWnd::SetData(WndType wndType, Action<WndType> updateBack) {
    // Must be set before ShowQuestion, which reads the value to edit through Present and so
    // depends on the type.
    _wndType = wndType;
    _updateBack = std::move(updateBack);
    if (wndType == WndType::PlayerName) {
        ShowQuestion(kNameQuestion, LongestName());
        _sureBtn->Click.Add({this, &PlayerInfoChangeWnd::SendName});
    } else if (wndType == WndType::PlayerMessage) {
        ShowQuestion(kMessageQuestion, LongestMessage());
        _sureBtn->Click.Add({this, &PlayerInfoChangeWnd::SendMessage});
    } else {
        Close();
    }
}

Text PlayerInfoChangeWnd::Present() const {
    return _wndType == WndType::PlayerName ? Service<Character>().Name() : ShownMessage();
}

void PlayerInfoChangeWnd::OnOutdated() {
    if (Present() != _present) Finish();
}

// The three ids lie in a row: 4501 gives the titles 4501 and 4502 and the note 4503, which is
// filled with the length limit.
void PlayerInfoChangeWnd::ShowQuestion(uint32_t firstText, int32_t longest) {
    _title->text = GetString(firstText);
    _title2->text = GetString(firstText + 1);
    _note->text = FormatString(firstText + 2, longest);
    // OnOutdated compares with this copy later. Both sides use the displayed form, so a stock
    // greeting standing for an empty message does not count as a change.
    _present = Present();
    _input->SetSilently(_present);
}

void PlayerInfoChangeWnd::SendName() {
    const Text name = _input->Text();
    if (name == Service<Character>().Name()) return Close();
    // The three named results stop here with an alert. With any other the name goes to the server,
    // whose own refusals are shown through kRename.
    switch (CheckPlayerName(Tables(), name, Rename::NameNull)) {
        case Rename::NameNull: AlertWnd::Create(kEmptyName); break;
        case Rename::NameLengthError: AlertWnd::Create({}, FormatString(kLongName, LongestName())); break;
        case Rename::BannedWord: AlertWnd::Create(kBadName); break;
        default: Ask(this, New<C2M_Rename>({.UpdateName = name}), &PlayerInfoChangeWnd::RenameRecv, _busy);
    }
}

void PlayerInfoChangeWnd::SendMessage() {
    const Text message = _input->Text();
    // Compares with the stored message, not with the greeting displayed in place of an empty one.
    if (message == Service<Character>().Message()) return Close();
    // A message exactly at the limit passes. The count and the limit are compared by value, even
    // if one type is signed and the other is not. Refusals made here share their texts with those
    // in the server's reply.
    if (std::cmp_greater(CountCharacters(message), LongestMessage())) return kUpdateMessage.Show(Update::LengthError);
    if (!Settings::CheckTextOK(Tables(), Settings::CheckTextType::PlayerMsg, message)) return kUpdateMessage.Show(Update::BannedWord);
    Ask(this, New<C2M_UpdateMessage>({.UpdateMessage = message}), &PlayerInfoChangeWnd::UpdateMessageRecv, _busy);
}

void PlayerInfoChangeWnd::RenameRecv(Ref<M2C_Rename> reply) {
    if (!kRename.ShowError(reply)) Finish();
}

void PlayerInfoChangeWnd::UpdateMessageRecv(Ref<M2C_UpdateMessage> reply) {
    if (!kUpdateMessage.ShowError(reply)) Finish();
}

void PlayerInfoChangeWnd::Finish() {
    // Copied out first, since Close may end the life of this window and its members; nothing after
    // it touches them.
    const Action<WndType> updateBack = _updateBack;
    const WndType changed = _wndType;
    Close();
    updateBack(changed);
    AlertWnd::Create(kChanged);
}

}  // namespace game
