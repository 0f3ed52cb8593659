#include "core/Ask.h"
#include "core/GameDefine.h"
#include "core/ScreenLocks.h"
#include "core/ServerOption.h"
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/alerts/ResultTexts.h"
#include "engine/platform/Device.h"
#include "engine/platform/Platform.h"
#include "network/Network.h"
#include "rules/purchases/IAPRows.h"
#include "state/PurchaserExtensions.h"
#include "state/managers/IAPShopManager.h"
#include "ui/platform/QTMFacade.h"
#include "ui/platform/web/CallWebGL.h"
#include "ui/platform/web/QTMHelpers.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/shared/shop/BuyProduct.h"

namespace game {

namespace {

using Check = M2C_CheckIAPShop::ResultType;
using PaymentResult = M2C_IAPResult::ResultType;

constexpr uint32_t kFailed = 1041, kCancelled = 1042, kInProcess = 1044, kBought = 1045, kFinishInBrowser = 8191;
constexpr int kSecondsBetweenClaims = 10, kSecondsForThePayment = 5;

const ResultTexts<M2C_CheckIAPShop> kCheckTexts {Run(Check::Load_Db_Fail, 8161, 2), {Check::DataError, 8166},
                                                 {Check::LoginCheckKeyError, 8180}, {Check::HaveProcessIAP, kInProcess, As::Nothing},
                                                 Run(Check::IAPXmlError, 8163, 3),  Run(Check::ShopTabCondNotAchieved, 8167, 13)};

/// 0 when the player is told nothing.
uint32_t FailureText(PaymentResult result) {
    using enum PaymentResult;
    constexpr uint32_t kAnyOther = 8143;
    constexpr std::pair<PaymentResult, uint32_t> kTexts[] {
        {CheckNoData, 0},           {SavePaymentError, 8159},         {SaveDBFail, 8160},
        {Load_Db_Fail, 8141},       {Account_Not_Find, 8142},         {TransactionIdRepeat, 0},
        {UnknownPlatform, 8144},    {ReceiptConvertError, 8145},      {IAPXmlError, 8146},
        {IAPDataCheckError, 8147},  {GiftPackageTreasureError, 8148}, {VerifyFail, 8149},
        {VerifyFailCanRetry, 8149}, {ChargePointFail, 8150},          {UnknownProduct, 8151},
        {OrderInfoError, 8152},     {GiveItem_ItemError, 8153},       {DrawXmlNull, 8154},
        {DrawSetIdError, 8155},     {DrawTreasureNull, 8156},         {DrawExtraItemNull, 8157},
    };
    auto found = std::ranges::find(kTexts, result, &std::pair<PaymentResult, uint32_t>::first);
    return found == std::end(kTexts) ? kAnyOther : found->second;
}

const Array<Text>& BuyPages() {
    const QTMSdkParameter& options = ServerOption::Instance->QTMSdkParameter;
    if (Platform::Kind() == PlatformKind::Windows) return options.QPLBuyURLs;
    return GameDefine::IsR18 ? options.HBuyURLs : options.NormalBuyURLs;
}

uint8_t WorldId() {
    const std::optional<ConnectionSetting>& world = Service<Network>().Current();
    return world ? world->Id : 0;
}

}  // namespace

void QTMFacade::BuyProduct(Row<IAPSetting> iapXml, PurchaseReply callBackRecv) {
    QTMFacade* facade = Find();
    if (!facade || !iapXml) return;
    auto checked = [facade, iapXml, callBackRecv](Ref<M2C_CheckIAPShop> check) {
        facade->CheckSendBuyProduct(*check, iapXml, callBackRecv);
    };
    Ask(New<C2M_CheckIAPShop>({.IAPId = iapXml->Id}), {facade, checked});
}

void QTMFacade::CheckSendBuyProduct(const M2C_CheckIAPShop& checkResult, Row<IAPSetting> iap, PurchaseReply callBackRecv) {
    if (iap->Platform == PayPlatform::QTM || iap->Platform == PayPlatform::Test) {
        if (!CheckIAPShopError(checkResult)) SendBuyProduct(iap, std::move(callBackRecv));
    } else if (checkResult.Result != Check::Success) {
        ShowIAPShopError(checkResult.Result);
    } else {
        PurchaserExtensions::BuyProduct(iap->ProductId);
    }
}

bool QTMFacade::CheckIAPShopError(const M2C_CheckIAPShop& checkResult) {
    if (checkResult.Result == Check::HaveProcessIAP)
        AlertWnd::Create(kInProcess, 0, [] { Ask(New<C2M_ReceiveQTMPayment>(), &CommonBuyIapResult); });
    if (checkResult.Result != Check::Success) {
        ShowIAPShopError(checkResult.Result);
        return true;
    }
    if (!HasProductInProcess()) return false;
    AlertWnd::Create(kInProcess, 0, {this, [this] { _playerHelper->SendResult(&CommonBuyIapResult); }});
    return true;
}

bool QTMFacade::HasProductInProcess() const {
    return _playerHelper && _playerHelper->HaveProductProcess();
}

void QTMFacade::ShowIAPShopError(Check resultType) {
    if (resultType == Check::Success || resultType > Check::GroupLimit) {
        Log::Info(Format("Unknown M2C_CheckIAPShop Result. => {0}", resultType));
    }
    kCheckTexts.Show(resultType);
}

void QTMFacade::SendBuyProduct(Row<IAPSetting> iap, PurchaseReply callBackRecv) {
    Log::Info(Format("BuyProduct ProductId:{0} urlIndex:{1}", iap->ProductId, iap->URLIndex));
    if (iap->URLIndex >= 1) return OpenBuyPage(iap->URLIndex);
    if (iap->Price != 0) return HelperBuy(iap, std::move(callBackRecv));
    Ask(New<C2M_IAPFree>({.IAPId = iap->Id}), std::move(callBackRecv));
}

void QTMFacade::HelperBuy(Row<IAPSetting> iap, PurchaseReply callBackRecv) {
    IQTMHelper::CoverScreen();
    _helper->BuyProduct(WorldId(), iap, std::move(callBackRecv));
}

void QTMFacade::OpenBuyPage(int32_t urlIndex) {
    const Array<Text>& pages = BuyPages();
    const auto index = static_cast<uint32_t>(urlIndex - 1);
    if (index >= pages.Count() || pages[index] == "0") return;
    Device::OpenAddress(pages[index]);
    _tryPassBuyToCheckAlert = AlertYesNoWnd::Create(kFinishInBrowser, {this, [this] { TryOpenBuyResult(/*alertIn=*/true); }},
                                                    {this, [this] { _tryPassBuyToCheckAlert = {}; }});
}

void QTMFacade::WebBuy(const IAPSetting& iap, PurchaseReply callBackRecv) {
    // Both before the call, since the page may answer at once.
    IQTMHelper::CoverScreen();
    _webBuyRecv = std::move(callBackRecv);
    CallWebGL::QTMShop(WorldId(), iap);
}

void QTMFacade::QTMShopBack(const Text& data) {
    IQTMHelper::FreeScreen();
    PurchaseReply callBackRecv = std::exchange(_webBuyRecv, {});
    if (data == "userCancelled") {
        AlertWnd::Create(kCancelled);
    } else if (data == "fail") {
        AlertWnd::Create(kFailed);
    } else {
        Ask(New<C2M_ReceiveQTMPayment>(), std::move(callBackRecv));
    }
}

void QTMFacade::TryOpenBuyResult(bool alertIn) {
    if (!Clock::HasPassed(_tryOpenBuyLock, Clock::RealNow())) {
        if (!_nextClaim.IsRunning()) _nextClaim = GData::StartRoutine(ClaimWhenUnlocked());
        return;
    }
    _tryOpenBuyLock = Clock::RealNow() + kSecondsBetweenClaims;
    Handle<AlertYesNoWnd> alert = std::exchange(_tryPassBuyToCheckAlert, {});
    if (alert && !alertIn) alert->OutCallClose();
    _needCheckIap = true;
    // Not on `_host`, which outlives the session: the title would have to say why nothing can be claimed.
    GData::StartRoutine(MainCheckPayment(alertIn ? kSecondsForThePayment : 0, /*isLogin=*/false));
}

/// For a payment that is reported within 10 seconds after the last claim.
Routine QTMFacade::ClaimWhenUnlocked() {
    co_await Until {[this] { return Clock::HasPassed(_tryOpenBuyLock, Clock::RealNow()); }};
    TryOpenBuyResult(/*alertIn=*/false);
}

Routine QTMFacade::MainCheckPayment(double waitTime, bool isLogin) {
    if (waitTime > 0) {
        const ConnectingOverlay overlay;
        co_await Seconds {waitTime};
    }
    if (!isLogin && !_needCheckIap) co_return;
    if (isLogin && HasProductInProcess()) {
        Owner wait;
        bool hasResult = false;
        _playerHelper->SendResult({&wait, [&](Ref<M2C_IAPResult>) { hasResult = true; }});
        co_await Until {[&] { return hasResult; }};
    }
    co_await Until {[] { return !NetworkExtension::IsWaiting(); }};  // a purchase under way has the same reply
    const Ref<M2C_IAPResult> reply = co_await Ask(New<C2M_ReceiveQTMPayment>());
    if (!reply) co_return;
    // A screen that opens, or the next battle, would close the rewards unseen.
    co_await Until {[] { return MainScreen::NowOpenWnd() && !GData::PermanentControl->IsWndOpening; }};
    CommonBuyIapResult(reply);
}

void QTMFacade::CommonBuyIapResult(Ref<M2C_IAPResult> protocol) {
    if (protocol->CheckResult != Check::Success) return ShowIAPShopError(protocol->CheckResult);
    if (CheckIAPResultError(protocol)) return;
    Row<IAPSetting> product = IAPShopManager::GetIAPSetting(protocol->IAPId);
    ShowPurchase(protocol, {}, FormatString(kBought, product ? product->Name : Text("")));
}

bool QTMFacade::CheckIAPResultError(const Ref<M2C_IAPResult>& recv) {
    if (recv->Result == PaymentResult::Success) return false;
    Log::Info(Format("M2C_IAPResult:{0}", recv->Result));
    if (recv->Result == PaymentResult::TransactionIdRepeat && Instance) Instance->ConfirmPurchase(recv);
    PurchaserExtensions::BuyProductFail(FailureText(recv->Result));
    return true;
}

void QTMFacade::ConfirmPurchase(const Ref<M2C_IAPResult>& recv) {
    if (_playerHelper) _playerHelper->ConfirmPurchase(*recv);
}

}  // namespace game
