#pragma once

#include "core/platform/QTMHelper.h"
#include "engine/scene/Component.h"
#include "protocol/Purchases.h"
#include "ui/platform/IQTMHelper.h"

namespace protocol {
enum class ClientLoginPlatform : uint8_t;
}

namespace game {

class AlertYesNoWnd;
class MarivelSDKHelper;
class QTMAndroidHelper;
class QTMPlayerHelper;
struct QTMGetData;

/// The `QTMHelper` of a build with a publisher: finds out who the player is, and handles purchases. docs/platform.md lists the ways to pay.
/// Windows sell through `BuyProduct` of ui/shared/shop/BuyProduct.h, which also shows what was bought.
class QTMFacade final : public QTMHelper, public Owner {
public:
    /// Makes the instance for `QTMHelper::Initialize`, with the same helper on every platform.
    static std::unique_ptr<QTMHelper> Make();
    explicit QTMFacade(std::unique_ptr<IQTMHelper> helper);
    ~QTMFacade() override;

    /// Null before the title scene and in a build without a publisher; `Get` then throws.
    static QTMFacade* Find() { return dynamic_cast<QTMFacade*>(Instance.get()); }
    static QTMFacade& Get();

    // QTMFacade.cpp: the player.

    /// False only with a helper of the web publisher, which no build has.
    bool IsMarivel() const { return !_playerHelper && !_androidHelper; }
    bool IsMarivelPhone() const override { return _marivelSDKHelper != nullptr; }
    bool IsMarivelGuest() const;
    Text QtmViewerId() const { return ""; }
    Text QtmViewerIdSignature() const { return ""; }
    static ClientLoginPlatform GetPlatform();

    /// Calls `onGetCurrentUser` exactly once. The helper tells the player what went wrong, so `onError` is never called.
    Routine WaitForGetCurrentUser(Action<const UserData*> onGetCurrentUser, Action<const Text&> onError) override;
    /// True while `WaitForGetCurrentUser` waits for a page in the browser that the player may have closed. Another call opens a new page.
    static bool MayPageBeClosed();
    /// Takes the user for `WaitForGetCurrentUser`, as the JSON of a `UserData`. The page around a browser build can call it too.
    void GetCurrentUserComplete(const Text& data);
    void OnGameLoginSucceed(const Text& gameAccount);
    /// The callback learns whether it worked.
    void Logout(Action<bool> action);
    /// Lets a guest tie the game account to a real one of the publisher.
    void OpenBind(const Text& gameAccount, Action<> onSucceed);
    Routine QTMGet(Action<const QTMGetData*> callback);
    static Routine WaitCall(double seconds, Action<> action);

    // QTMFacadePurchases.cpp: purchases.

    /// Has the server check the product, and then pays. The callback gets the server's reply, whatever its result. It doesn't run if the
    /// purchase ends before that, or if the product is paid on a web page and claimed later.
    static void BuyProduct(Row<IAPSetting> iapXml, PurchaseReply callBackRecv);
    static void ShowIAPShopError(M2C_CheckIAPShop::ResultType resultType);
    /// True when the purchase has failed. Most reasons are shown to the player, the others only logged.
    static bool CheckIAPResultError(const Ref<M2C_IAPResult>& recv);

    bool NeedCheckIap() const { return _needCheckIap; }
    void SetCheckIap() override { _needCheckIap = true; }
    /// Claims a payment that was made on a web page. `alertIn`: the player has reported it in the alert of `OpenBuyPage`. Otherwise that
    /// alert is closed.
    void TryOpenBuyResult(bool alertIn) override;
    void ConfirmPurchase(const Ref<M2C_IAPResult>& recv) override;
    /// After `waitTime` seconds, claims a payment that was made outside the game: always after a login, otherwise only if one may be
    /// waiting.
    Routine MainCheckPayment(double waitTime, bool isLogin) override;

    /// Hands the product to the shop of the hosting page, which answers with `QTMShopBack`.
    void WebBuy(const IAPSetting& iap, PurchaseReply callBackRecv);
    void QTMShopBack(const Text& data);

private:
    class Host;

    Handle<Component> _host;  // on the object "QTMHelper"; runs the routines
    std::unique_ptr<IQTMHelper> _helper;
    // One of these is `_helper`.
    MarivelSDKHelper* _marivelSDKHelper;
    QTMPlayerHelper* _playerHelper;
    QTMAndroidHelper* _androidHelper;

    Action<const UserData*> _onGetCurrentUser;
    uint64_t _userQuery = 0;  // counts the calls of `GetCurrentUserComplete`, so that late answers to earlier ones are ignored

    bool _needCheckIap = false;  // a payment may be waiting
    double _tryOpenBuyLock = 0;  // the earliest time of the next claim
    RoutineHandle _nextClaim;
    Handle<AlertYesNoWnd> _tryPassBuyToCheckAlert;
    PurchaseReply _webBuyRecv;

    /// Null for no user. Nothing happens when no query waits.
    void AnswerUserQuery(const UserData* user);

    void CheckSendBuyProduct(const M2C_CheckIAPShop& checkResult, Row<IAPSetting> iap, PurchaseReply callBackRecv);
    /// True when the product cannot be bought now; the player is told why. If an earlier purchase is unfinished, OK claims it.
    bool CheckIAPShopError(const M2C_CheckIAPShop& checkResult);
    void SendBuyProduct(Row<IAPSetting> iap, PurchaseReply callBackRecv);
    void HelperBuy(Row<IAPSetting> iap, PurchaseReply callBackRecv);
    void OpenBuyPage(int32_t urlIndex);
    bool HasProductInProcess() const;
    Routine ClaimWhenUnlocked();
    static void CommonBuyIapResult(Ref<M2C_IAPResult> protocol);
};

}  // namespace game
