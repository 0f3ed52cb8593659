#pragma once

#include "core/Window.h"
#include "engine/audio/AudioClip.h"

namespace protocol {
struct M2C_ClientLogin;
}

namespace game {

/// The last window of the title scene. Its start button asks the publisher who the player is, logs in at the game server and leads to the
/// home scene. Whichever step fails, the button can be pressed again.
class LoginWnd final : public Window {
    COMPONENT(LoginWnd)

public:
    static const WindowSetup Setup;
    /// The token is the publisher's, if the title has one. `opened` runs when the window is open.
    static void Create(Text firstGetToken, DateTime firstGetTokenTime, Action<> opened);
    void SetData(const Text& firstGetToken, DateTime firstGetTokenTime, const Action<>& opened);

    bool CanStart() const;
    void GameStartBtnClick();

protected:
    void OnCreated() override;
    Routine OnStart() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    Asset<AudioClip> _bgmAudio;
    Handle<Button> _gameStartBtn, _clearCatchBtn, _contactCustomerServiceBtn, _settingBtn, _marivelLogOutBtn;
    Handle<Label> _versionText, _idText;
    Handle<SceneObject> _logo, _tolvaneTag, _logo_x, _tolvaneTag_x;  // the last two for the adult edition

    RoutineHandle _userQuery;  // runs in each login; with a stored account also at the start
    RoutineHandle _loginRoutine;
    bool _isLoggedIn = false;
    Text _token = "";  // from the publisher; empty without a user
    Text _firstGetToken;
    DateTime _firstGetTokenTime;
    EscapeManager::Entry _escape;

    void ShowInviteId();
    /// Stores the account and the token of the publisher's user.
    Routine GetCurrentUser(Action<const Text&> onError);
    /// Runs `GetCurrentUser` under the connecting overlay. While the player may have closed the login page, the start button is free.
    Routine AskForUser(Action<const Text&> onError);

    Routine LoginRoutine();
    /// False when the server refuses the login.
    bool ClientLoginRecv(const Ref<M2C_ClientLogin>& receive);
    static void ClientLoginTimeOut();
    Routine WaitM2CLoadToOpen(Ref<M2C_ClientLogin> protocol);
    void ChangeToMainScreen(const M2C_ClientLogin& protocol);

    void MarivelLogOutBtnClick();
    void LogOut();
};

}  // namespace game
