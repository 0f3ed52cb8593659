#pragma once

#include "core/platform/QTMSdkParameter.h"
#include "ui/platform/IQTMHelper.h"
#include "ui/platform/marivel/Novakit.h"
#include "ui/platform/marivel/Vorlu.h"

namespace game {

/// The helper of every build: logs the player in at the publisher, asks which game account belongs to that user, and pays with the
/// publisher's coins. What goes wrong is shown in the publisher's own words.
class MarivelSDKHelper final : public IQTMHelper {
public:
    struct MarivelAuthData {
        Text account, token;
    };
    /// Gets the game account, or null after a failure.
    using AccountAction = Action<const Text*>;

    bool H() const override { return _sdkParameter.H; }
    const QTMSdkParameter& Options() const { return _sdkParameter; }
    void Init(const Handle<Component>& host, const QTMSdkParameter& sdkParameter) override;

    /// Logs in, on the publisher's page if need be. Calls back once, with null for no user.
    Routine QTMAuth(Action<const MarivelAuthData*> callback);
    /// The token in the link that has started the program on a phone; null without one.
    static std::optional<MarivelAuthData> MarivelPhoneTestAuth();
    /// Logs in with a token from a hosting page or a link.
    void WebSetTokenAndGetUserInfo(const Text& token, AccountAction onComplete);
    bool IsGuest() const { return !_userInfo || _userInfo->account.IsEmpty(); }
    void Logout(Action<bool> action);
    void OpenBind(const Text& gameAccount, Action<> onSucceed);

    void BuyProduct(uint8_t setId, Row<IAPSetting> iap, PurchaseReply callBackRecv) override;
    static void OpenPayment() { novakit::MarivelSDK::OpenPayment(); }

    void LoginVorul(const Text& gameAccount);
    void LogoutVorul();

private:
    QTMSdkParameter _sdkParameter;
    Handle<Component> _mono;
    bool _inited = false, _sdkSuccess = false;
    RoutineHandle _sdkStart;
    Ref<novakit::ProfileResult::UserInfo> _userInfo;
    Text _token = "";
    std::unique_ptr<Vorlu> _vorlu;
    std::unique_ptr<VorluWebGLApiClient> _vorluWeb;

    void StartSdk();
    void StartVorlu();
    void ForgetUser();
    /// Stores the user; false when the login has failed.
    bool TakeLogin(const novakit::ProfileResult& result);
    void TakeBinding(const novakit::BindProfileResult& result, const Action<>& onSucceed);

    HttpRequest AskWebApi(const Text& url, const novakit::Fields& fields = {}) const;
    Routine WebApiGetUserInfoAsync(AccountAction onComplete);
    Routine CheckBindGameStatus(AccountAction onComplete);
    Routine CheckCoinToBuy(Row<IAPSetting> iap, PurchaseReply callBackRecv);
    void PayWithCoins(const IAPSetting& iap, PurchaseReply callBackRecv) const;
};

}  // namespace game
