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

    /// Name, message and birthday share one cool-down. While it runs this is false, and the player is told when it ends.
    static bool CheckCoolDown();
    /// A text with the moment when the cool-down ends.
    static Text NextChangeText(uint32_t id);
    /// A stock greeting for a player who has none.
    static Text ShownMessage();

protected:
    void OnOutdated() override;

private:
    Handle<Button> _sureBtn;
    Handle<Label> _title, _title2, _note;
    Handle<TextInput> _input;
    WndType _wndType {};
    Text _present;  // at the opening
    Action<WndType> _updateBack;
    Busy _busy;

    Text Present() const;
    void ShowQuestion(uint32_t firstText, int32_t longest);
    void SendName();
    void SendMessage();
    void RenameRecv(Ref<M2C_Rename> reply);
    void UpdateMessageRecv(Ref<M2C_UpdateMessage> reply);
    void Finish();
};

}  // namespace game
