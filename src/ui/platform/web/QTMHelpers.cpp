/*
 * Answers the sign-in, product and purchase calls for the PC and Android sides of the web
 * publisher. Init must come first: it stores the host that runs the routines and the parameters
 * they read, and the sign-in routines insist on it. On the PC side it also starts the download of
 * the product ids. Sign-in passes null to its callback, so callers must accept that. Each helper
 * keeps the handle of its purchase routine, to turn away a second purchase while one runs.
 */
#include "ui/platform/web/QTMHelpers.h"

#include "core/ServerOption.h"
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "engine/http/Http.h"
#include "engine/platform/Browser.h"
#include "libs/utilities/Format.h"
#include "protocol/Purchases.h"

namespace game {

COMPONENT_FIELDS(ChangePlayerWindowTitle)

namespace {

constexpr uint32_t kNotCompleted = 1043;

void RefuseSecondPurchase() {
    AlertWnd::Create({}, GetString(TextId("Shop.StillBuying")));
    IQTMHelper::FreeScreen();
}

}  // namespace

// The first call wins: exchange sets the flag and returns its old value, so a later call leaves
// host and parameters as they are and starts no second download.
void QTMPlayerHelper::Init(const Handle<Component>& host, const QTMSdkParameter& sdkParameter) {
    if (std::exchange(_inited, true)) return;
    _mono = host;
    _sdkParameter = sdkParameter;
    // Starts after both fields are set, since the routine reads its path from _sdkParameter. An
    // empty list becomes the single id coin.1, which covers a missing path as well as a failed
    // download.
    _mono->Start(LoadProductIds({this, [this](const Array<Text>& ids) { _productIds = ids.IsEmpty() ? Array<Text> {"coin.1"} : ids; }}));
}

Routine QTMPlayerHelper::LoadProductIds(Action<const Array<Text>&> callback) {
    Array<Text> ids = Empty;
    if (const Text list = _sdkParameter.QtmIapProductIdPath; !list.IsEmpty()) {
        HttpRequest request = co_await Http::Get(Format("{0}?v={1}", list, ServerOption::Timestamp()));
        if (request.Result() == HttpResult::Success) {
            ids = request.Text().Split("\n");
        } else {
            Log::Info("Load LoadProductIds fail with url=" + WithoutQuery(list));
            Log::Info("Error Msg : " + request.Error());
        }
    }
    callback(ids);
}

Routine QTMPlayerHelper::QTMAuth(Action<const QTMIapAuthData*> callback) {
    RequireInit(_inited);
    callback(nullptr);
    co_return;
}

void QTMPlayerHelper::BuyProduct(uint8_t setId, Row<IAPSetting> iap, PurchaseReply callBackRecv) {
    // Returns before _buyProductRun is overwritten, so the handle keeps following the purchase
    // that is under way.
    if (_buyProductRun.IsRunning()) return RefuseSecondPurchase();
    _buyProductRun = _mono->Start(BuyProductRoutine());
}

Routine QTMPlayerHelper::BuyProductRoutine() {
    _waitProductBack = false;
    co_await Until {[this] { return !_waitProductBack; }};
}

void QTMPlayerHelper::FailurePurchase(const Text& productId, const Text& failureReason) {
    AlertWnd::Create({}, FormatString(kNotCompleted, failureReason));
    FreeScreen();
}

void QTMPlayerHelper::IAPResultRecv(const Ref<M2C_IAPResult>& recv, const PurchaseReply& callBackRecv) {
    ConfirmPurchase(*recv);
    FreeScreen();
    // Runs last, so the caller gets the reply after the screen has been freed.
    callBackRecv(recv);
}

void QTMPlayerHelper::ConfirmPurchase(const M2C_IAPResult& recv) {
    Log::Info("M2C_IAPResult_transactionId:" + recv.TransactionId + " orderId:");
}

// Both texts are taken by value because the routine can go on after its caller has returned. A
// failed download or an unreadable picture leaves an icon stored earlier under the same id in
// place.
Routine QTMPlayerHelper::SetProductIcon(Text productId, Text uri) {
    Log::Info("SetProductIcon url = " + WithoutQuery(uri));
    HttpRequest request = co_await Http::Get(uri);
    if (request.Result() != HttpResult::Success) {
        Log::Warning(Format("SetProductIcon Fail. {0}", request.Error()));
    } else if (Picture icon = Picture::Read(request.Bytes())) {
        _productIcons[productId] = icon;
    }
}

void QTMAndroidHelper::Init(const Handle<Component>& host, const QTMSdkParameter& sdkParameter) {
    if (std::exchange(_inited, true)) return;
    _mono = host;
    _sdkParameter = sdkParameter;
}

Routine QTMAndroidHelper::QTMAuth(Action<const QTMAuthData*> callback) {
    RequireInit(_inited);
    co_await WaitForSdk(_sdkSuccess);
    callback(nullptr);
}

Routine QTMAndroidHelper::QTMGet(Action<const QTMGetData*> callback) {
    RequireInit(_inited);
    Log::Info("sdk not success");
    callback(nullptr);
    co_return;
}

void QTMAndroidHelper::BuyProduct(uint8_t setId, Row<IAPSetting> iap, PurchaseReply callBackRecv) {
    RequireInitToBuy(_inited);
    if (_buyProductRun.IsRunning()) return RefuseSecondPurchase();
    _buyProductRun = _mono->Start(BuyProductRoutine());
}

Routine QTMAndroidHelper::BuyProductRoutine() {
    FreeScreen();
    co_return;
}

}  // namespace game
