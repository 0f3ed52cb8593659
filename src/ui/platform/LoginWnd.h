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
    /// Takes the publisher's login token, if the title has received one, and when it came. `opened` runs when the window is open.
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

    RoutineHandle _userQuery;  // `GetCurrentUser`, which runs in each login; if an account is stored, also at the start
    RoutineHandle LoginRoutineHandle;
    bool _isLoggedIn = false;
    Text _token = "";  // from the publisher; empty without a user
    Text _firstGetToken;
    DateTime _firstGetTokenTime;
    EscapeManager::Entry _escape;

    void ShowInviteId();
    /// Asks the publisher who the player is, and stores the account and the token.
    Routine GetCurrentUser(Action<const Text&> onError);

    Routine LoginRoutine();
    /// False when the server refuses the login. The player is then told why.
    bool ClientLoginRecv(const Ref<M2C_ClientLogin>& receive);
    static void ClientLoginTimeOut();
    /// Waits for the player's records, and then leaves for the home scene.
    Routine WaitM2CLoadToOpen(Ref<M2C_ClientLogin> protocol);
    void ChangeToMainScreen(const M2C_ClientLogin& protocol);

    void MarivelLogOutBtnClick();
    void LogOut();
};

}  // namespace game
