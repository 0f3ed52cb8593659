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

    /// Hands over the server to connect to; nothing when there is none.
    virtual Routine LoadConnection(Action<const ConnectionSetting&> onSuccess) = 0;

    /// Says who resumes the session; `Network` adds the rest.
    virtual Ref<C2M_ClientReconnect> MakeResumeRequest() = 0;
    virtual void OnResumed(const Ref<LoginResultData>& data) = 0;
    /// Makes every manager wait for the data that the server sends after a login and after a resume.
    virtual void ResetLoginData() = 0;
    virtual bool IsLoginDataReady() = 0;

    /// Covers the screen while a request is under way. A switch, not a count.
    virtual void ShowConnecting(bool shown) = 0;
    /// The session was resumed after a time-out, and what the player has asked for may have come. He is to see that before he presses on.
    virtual void LetPlayerLook() = 0;
    virtual void Alert(uint32_t textId, Action<> sure) = 0;
    /// Gives the question that is open; once destroyed, it was not answered.
    virtual Handle<SceneObject> AlertYesNo(uint32_t textId, Action<> yes, Action<> no) = 0;
};

}  // namespace game
