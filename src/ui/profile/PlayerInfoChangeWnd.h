#pragma once

#include "core/Busy.h"
#include "core/Window.h"

namespace protocol {
struct M2C_Rename;
struct M2C_UpdateMessage;
}  // namespace protocol

namespace game {

/// Changes the player's name or message.
class PlayerInfoChangeWnd final : public Window {
    COMPONENT(PlayerInfoChangeWnd)

public:
    enum class WndType : int32_t { PlayerName, PlayerMessage };

    static const WindowSetup Setup;
    /// `updateBack` runs after a change.
    static void Create(WndType wndType, Action<WndType> updateBack);
    void SetData(WndType wndType, Action<WndType> updateBack);

    /// False during the cool-down that name, message and birthday share. A message then tells the player when it ends.
    static bool CheckCoolDown();
    /// The text `id`, filled with the moment when the cool-down ends.
    static Text NextChangeText(uint32_t id);
    /// The player's message, or a stock greeting when it is empty.
    static Text ShownMessage();

protected:
    void OnOutdated() override;

private:
    Handle<Button> _sureBtn;
    Handle<Label> _title, _title2, _note;
    Handle<TextInput> _input;
    WndType _wndType {};
    Text _present;  // the name or message at the opening
    Action<WndType> _updateBack;
    Busy _busy;

    Text Present() const;
    /// The second title and the note have the next two ids.
    void ShowQuestion(uint32_t firstText, int32_t longest);
    void SendName();
    void SendMessage();
    void RenameRecv(Ref<M2C_Rename> reply);
    void UpdateMessageRecv(Ref<M2C_UpdateMessage> reply);
    void Finish();
};

}  // namespace game
