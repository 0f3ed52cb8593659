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

/// The `QTMHelper` of a build with a publisher: finds out who the player is, and handles purchases (docs/platform.md). Windows sell through
/// `BuyProduct` of ui/shared/shop/BuyProduct.h, unless they show what was bought in their own way.
class QTMFacade final : public QTMHelper, public Owner {
public:
    /// For `QTMHelper::Initialize`. Every platform has the same helper.
    static std::unique_ptr<QTMHelper> Make();
    explicit QTMFacade(std::unique_ptr<IQTMHelper> helper);
    ~QTMFacade() override;

    /// Null before the title scene and without a publisher; `Get` then throws.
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
    /// True while a page of the publisher is awaited that the player may have closed. `WaitForGetCurrentUser` can then be called anew.
    static bool MayPageBeClosed();
    /// Takes a `UserData` as JSON for `WaitForGetCurrentUser`. A hosting page can call it too.
    void GetCurrentUserComplete(const Text& data);
    void OnGameLoginSucceed(const Text& gameAccount);
    /// The callback learns whether it worked.
    void Logout(Action<bool> action);
    /// Lets a guest tie the game account to a real one of the publisher.
    void OpenBind(const Text& gameAccount, Action<> onSucceed);
    Routine QTMGet(Action<const QTMGetData*> callback);
    static Routine WaitCall(double seconds, Action<> action);

    // QTMFacadePurchases.cpp: purchases.

    /// Has the server check the product, and then pays. The callback gets the reply to the payment, whatever its result. It doesn't run if
    /// the purchase ends earlier or is paid on a web page.
    static void BuyProduct(Row<IAPSetting> iapXml, PurchaseReply callBackRecv);
    static void ShowIAPShopError(M2C_CheckIAPShop::ResultType resultType);
    /// True when the purchase has failed. The player is told why, if need be.
    static bool CheckIAPResultError(const Ref<M2C_IAPResult>& recv);

    bool NeedCheckIap() const { return _needCheckIap; }
    void SetCheckIap() override { _needCheckIap = true; }
    /// `alertIn`: the player has reported the payment in an alert.
    void TryOpenBuyResult(bool alertIn) override;
    void ConfirmPurchase(const Ref<M2C_IAPResult>& recv) override;
    /// Claims a payment that was made outside the game, after `waitTime` seconds: always after a login, else only when one may be waiting.
    Routine MainCheckPayment(double waitTime, bool isLogin) override;

    /// Hands the product to the shop of the hosting page, which answers with `QTMShopBack`.
    void WebBuy(const IAPSetting& iap, PurchaseReply callBackRecv);
    void QTMShopBack(const Text& data);

private:
    class Host;

    Handle<Component> _host;  // on the object "QTMHelper"; runs the routines of `_helper`
    std::unique_ptr<IQTMHelper> _helper;
    // One of these is `_helper`.
    MarivelSDKHelper* _marivelSDKHelper;
    QTMPlayerHelper* _playerHelper;
    QTMAndroidHelper* _androidHelper;

    Action<const UserData*> _onGetCurrentUser;
    uint64_t _userQuery = 0;  // counts the queries, so that late answers are ignored

    bool _needCheckIap = false;
    double _tryOpenBuyLock = 0;  // no claim before this time
    RoutineHandle _nextClaim;
    Handle<AlertYesNoWnd> _tryPassBuyToCheckAlert;
    PurchaseReply _webBuyRecv;

    void AnswerUserQuery(const UserData* user);

    void CheckSendBuyProduct(const M2C_CheckIAPShop& checkResult, Row<IAPSetting> iap, PurchaseReply callBackRecv);
    /// True when the product cannot be bought now; the player is told why.
    bool CheckIAPShopError(const M2C_CheckIAPShop& checkResult);
    void SendBuyProduct(Row<IAPSetting> iap, PurchaseReply callBackRecv);
    void HelperBuy(Row<IAPSetting> iap, PurchaseReply callBackRecv);
    void OpenBuyPage(int32_t urlIndex);
    bool HasProductInProcess() const;
    Routine ClaimWhenUnlocked();
    static void CommonBuyIapResult(Ref<M2C_IAPResult> protocol);
};

}  // namespace game
