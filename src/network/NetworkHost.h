#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"
#include "protocol/Login.h"
#include "settings/ConnectionSetting.h"

namespace game {

/// What `Network` needs of the client around it: its options, its managers and its screen. A service of `Game`.
class NetworkHost {
public:
    virtual ~NetworkHost() = default;

    /// Calls `onSuccess` with the server to connect to. Without one, it is not called.
    virtual Routine LoadConnection(Action<const ConnectionSetting&> onSuccess) = 0;

    /// Makes the request with the fields that identify the player. `Network` fills in the rest.
    virtual Ref<C2M_ClientReconnect> MakeResumeRequest() = 0;
    virtual void OnResumed(const Ref<LoginResultData>& data) = 0;
    /// Makes every manager wait for the data that the server sends after a login and after a resume.
    virtual void ResetLoginData() = 0;
    virtual bool IsLoginDataReady() = 0;

    /// Covers the screen while a request is under way. Calls are not counted: one `false` uncovers it.
    virtual void ShowConnecting(bool shown) = 0;
    /// Ignores presses until the windows are up to date. After a time-out the server may have done what the player asked for, so the player
    /// should look first.
    virtual void LetPlayerLook() = 0;
    virtual void Alert(uint32_t textId, Action<> sure) = 0;
    virtual bool IsAlertOpen() = 0;
    /// Returns the open question. If it is destroyed, neither action runs.
    virtual Handle<SceneObject> AlertYesNo(uint32_t textId, Action<> yes, Action<> no) = 0;
};

}  // namespace game
