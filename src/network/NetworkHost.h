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

    /// Makes the request with what names the player; `Network` adds the rest.
    virtual Ref<C2M_ClientReconnect> MakeResumeRequest() = 0;
    virtual void OnResumed(const Ref<LoginResultData>& data) = 0;
    /// Makes every manager wait for the data that the server sends after a login and after a resume.
    virtual void ResetLoginData() = 0;
    virtual bool IsLoginDataReady() = 0;

    /// Covers the screen while a request is under way. A switch, not a count.
    virtual void ShowConnecting(bool shown) = 0;
    /// For a session that was resumed after a time-out: what the player asked for may have been done. Lets presses rest until the windows
    /// show it.
    virtual void LetPlayerLook() = 0;
    virtual void Alert(uint32_t textId, Action<> sure) = 0;
    virtual bool IsAlertOpen() = 0;
    /// Gives the open question. Whoever destroys it takes it back: neither action runs.
    virtual Handle<SceneObject> AlertYesNo(uint32_t textId, Action<> yes, Action<> no) = 0;
};

}  // namespace game
