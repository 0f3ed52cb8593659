#include "core/GData.h"
#include "core/Game.h"
#include "core/PermanentControl.h"
#include "core/ServerOption.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "network/NetworkHost.h"
#include "settings/Captions.h"
#include "state/LoginData.h"
#include "state/managers/Character.h"

namespace game {

namespace {

/// Ties `Network` to the options, the managers and the screen.
class ClientNetworkHost final : public NetworkHost {
    Routine LoadConnection(Action<const ConnectionSetting&> onSuccess) override {
        return ServerOption::Instance->LoadConnection(std::move(onSuccess));
    }
    Ref<C2M_ClientReconnect> MakeResumeRequest() override {
        const Character& character = Service<Character>();
        return New<C2M_ClientReconnect>({.AccountId = character.AccountId(),
                                         .Account = character.Account(),
                                         .Platform = character.Platform,
                                         .LoginCheckKey = character.LoginCheckKey()});
    }
    void OnResumed(const Ref<LoginResultData>& data) override {
        if (data) ApplyLoginResult(*data);
    }
    void ResetLoginData() override { WaitToLoginDataReady().ResetReady(); }
    bool IsLoginDataReady() override { return WaitToLoginDataReady().IsDone(); }

    void ShowConnecting(bool shown) override {
        if (!GData::PermanentControl) return;
        if (shown) return GData::PermanentControl->OpenConnecting();
        GData::PermanentControl->CloseConnecting();
    }
    void LetPlayerLook() override {
        if (GData::PermanentControl) GData::PermanentControl->LetPlayerLook();
    }
    void Alert(uint32_t textId, Action<> sure) override { AlertWnd::Create(textId, 0, std::move(sure)); }
    bool IsAlertOpen() override { return bool(AlertWnd::Instance); }
    Handle<SceneObject> AlertYesNo(uint32_t textId, Action<> yes, Action<> no) override {
        return AlertYesNoWnd::Create(GetString(kAlertTitle), GetString(textId), GetString(TextId("Loading.TryAgain")),
                                     GetString(kAlertCancel), std::move(yes), std::move(no), {});
    }
};
const AutoInjectService<ClientNetworkHost, NetworkHost> service;

}  // namespace

}  // namespace game
