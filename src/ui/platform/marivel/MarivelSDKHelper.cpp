#include "ui/platform/marivel/MarivelSDKHelper.h"

#include "core/Ask.h"
#include "core/BuildSettings.h"
#include "core/Tables.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Platform.h"
#include "libs/utilities/Json.h"
#include "network/Network.h"
#include "protocol/Purchases.h"
#include "rules/purchases/IAPRows.h"
#include "state/managers/Character.h"

namespace game {

using namespace novakit;

namespace {

constexpr uint32_t kTooFewCoins = 8192, kPayWithCoins = 8193, kBindFirst = 8194, kBind = 8195;

struct CheckBindGameStatusResponse {
    Text result, reason;
    int64_t server_time = 0;
    bool is_bound = false;
    Text game_account = "";
    RECORD(CheckBindGameStatusResponse)
};
RECORD_FIELDS("MarivelSDKHelper.CheckBindGameStatusResponse", CheckBindGameStatusResponse, result, reason, server_time, is_bound,
              game_account)

struct UserCoins {
    Text result, reason;
    int32_t coins = 0;
    RECORD(UserCoins)
};
RECORD_FIELDS("MarivelSDKHelper.UserCoins", UserCoins, result, reason, coins)

Language SystemLanguage() {
    // The first tag that fits counts.
    constexpr std::pair<std::string_view, Language> kLanguages[] {
        {"zh-hans", Language::cn}, {"zh-hant", Language::zh}, {"zh-tw", Language::zh}, {"zh-hk", Language::zh},
        {"zh-mo", Language::zh},   {"zh", Language::cn},      {"ja", Language::jp},    {"ko", Language::ko}};
    const Text system = Platform::Language().ToLower() + "-";
    for (const auto& [tag, language] : kLanguages) {
        if (system.StartsWith(Text(tag) + "-")) return language;
    }
    return Language::en;
}

void Alert(const Text& words) {
    AlertWnd::Create({}, words);
}

void LogAndAlert(const Text& words) {
    Log::Error(words);
    Alert(words);
}

Text CodeOf(const std::optional<ProfileResult::ProfileData>& data) {
    return data && !data->result.IsNull() ? data->result : Text("Null");
}

}  // namespace

void MarivelSDKHelper::Init(const Handle<Component>& host, const QTMSdkParameter& sdkParameter) {
    if (std::exchange(_inited, true)) return;
    _mono = host;
    _sdkParameter = sdkParameter;
    StartSdk();
    if (!_sdkParameter.AppId.Trim().IsEmpty()) StartVorlu();
}

void MarivelSDKHelper::StartSdk() {
    auto started = [this](bool success) {
        _sdkSuccess = success;
        Log::Info(Format("is initialized:{0}", success));
    };
    _sdkStart =
        _mono->Start(MarivelSDK::Initialize({this, started}, SystemLanguage(), H() ? novakit::Edition::R18 : novakit::Edition::R15));
}

Routine MarivelSDKHelper::QTMAuth(Action<const MarivelAuthData*> callback) {
    RequireInit(_inited);
    if (!_sdkSuccess && !_sdkStart.IsRunning()) StartSdk();  // the network may be back
    co_await WaitForSdk(_sdkSuccess);
    if (!_sdkSuccess) {
        callback(nullptr);
        co_return;
    }

    Owner login;
    std::optional<ProfileResult> result;
    MarivelSDK::OpenLogin(_sdkParameter.AppId, {&login, [&](const ProfileResult& profile) { result = profile; }});
    co_await Until {[&] { return result.has_value(); }};

    std::optional<MarivelAuthData> auth;
    if (TakeLogin(*result)) {
        co_await CheckBindGameStatus({&login, [&](const Text* account) {
            if (account) auth = {*account, _token};
        }});
    }
    callback(auth ? &*auth : nullptr);
}

bool MarivelSDKHelper::TakeLogin(const ProfileResult& result) {
    if (result.IsSuccess()) {
        _token = MarivelSDK::Token();
        Log::Info("OnSdkLoginSucceed");
        _userInfo = result.Data->user_info;
        return true;
    }
    ForgetUser();
    if (!result.Exception.IsEmpty()) {
        Log::Error(Format("Login fault: {0}", CodeOf(result.Data)));
        LogAndAlert(result.Exception);
    }
    return false;
}

void MarivelSDKHelper::ForgetUser() {
    _userInfo = {};
    _token = "";
}

std::optional<MarivelSDKHelper::MarivelAuthData> MarivelSDKHelper::MarivelPhoneTestAuth() {
    const Text link = Platform::LaunchLink();
    if (!Platform::IsMobile() || link.IsEmpty()) return std::nullopt;
    Log::Info("Deep Link Activated: " + WithoutQuery(link));
    if (Url::Resolve("", link).IsEmpty()) return std::nullopt;
    const Text token = Url::Query(link, "token");
    return MarivelAuthData {.account = "", .token = token.IsNull() ? Text("") : token};
}

void MarivelSDKHelper::WebSetTokenAndGetUserInfo(const Text& token, AccountAction onComplete) {
    _token = token;
    _mono->Start(WebApiGetUserInfoAsync(std::move(onComplete)));
}

HttpRequest MarivelSDKHelper::AskWebApi(const Text& url, const Fields& fields) const {
    return APIUtil::Post(url, fields, _token, {{"Accept", "application/json"}});
}

Routine MarivelSDKHelper::WebApiGetUserInfoAsync(AccountAction onComplete) {
    const Text url = Url::Resolve(_sdkParameter.QtmAuthUrl, "/api/getUserInfo");
    const ProfileResult profile = ProfileResult::From(APIUtil::Response(co_await AskWebApi(url)));
    if (!profile.IsSuccess()) {
        Alert("GetUserInfo\n" + (profile.Data ? "Error Code: " + profile.Data->result : profile.Exception));
        onComplete(nullptr);
        co_return;
    }
    _userInfo = profile.Data->user_info;
    co_await CheckBindGameStatus(onComplete);
}

Routine MarivelSDKHelper::CheckBindGameStatus(AccountAction onComplete) {
    CheckBindGameStatusResponse status;
    if (_userInfo && !_userInfo->account.Trim().IsEmpty()) {
        const Text url = Url::Resolve(_sdkParameter.QtmAuthUrl, "/api/checkBindGameStatus");
        const Text error = APIUtil::Response(co_await AskWebApi(url, {{"game_id", _sdkParameter.AppId}})).Read(status);
        if (!error.IsEmpty() || status.result != kResultOk) {
            Alert(error.IsEmpty() ? Format("GetUserInfo\nError Code: {0}\nReason: {1}", status.result, status.reason)
                                  : "CheckBindGameStatus\n" + error);
            onComplete(nullptr);
            co_return;
        }
    }
    const Text account = status.is_bound ? status.game_account : PlayerPrefsManager::PlayerAccount.Get();
    onComplete(&account);
}

void MarivelSDKHelper::Logout(Action<bool> action) {
    MarivelSDK::OpenLogout({this, [this, action](const LogoutResult& result) {
        if (result.IsSuccess) ForgetUser();
        action(result.IsSuccess);
        if (!result.Exception.IsEmpty()) LogAndAlert(result.Exception);
    }});
}

void MarivelSDKHelper::OpenBind(const Text& gameAccount, Action<> onSucceed) {
    if (!_userInfo) return Log::Warning("_userInfo Null");
    if (gameAccount.Trim().IsEmpty()) return Log::Warning("No Account");
    if (!IsGuest()) return;
    MarivelSDK::OpenAccountBindGame(_sdkParameter.AppId, gameAccount,
                                    {this, [this, onSucceed](const BindProfileResult& result) { TakeBinding(result, onSucceed); }});
}

void MarivelSDKHelper::TakeBinding(const BindProfileResult& result, const Action<>& onSucceed) {
    if (result.IsSuccess) {
        _token = MarivelSDK::Token();
        _userInfo = result.Data->user_info;
        return onSucceed();
    }
    const Text failure = "OpenAccountBindGame\nErrorResultCode " + CodeOf(result.Data);
    if (result.Exception.IsEmpty()) {
        Log::Info("OpenAccountBindGame canceled");
        return Alert(failure);
    }
    Log::Error("OpenAccountBindGame");
    Log::Error(result.Exception);
    Alert(failure + "\n" + result.Exception);
}

void MarivelSDKHelper::BuyProduct(uint8_t setId, Row<IAPSetting> iap, PurchaseReply callBackRecv) {
    RequireInitToBuy(_inited);
    if (!IsGuest()) {
        // Not on `_mono`, which outlives the session: the answer could come after another login.
        GData::StartRoutine(CheckCoinToBuy(iap, std::move(callBackRecv)));
        return;
    }
    FreeScreen();
    const Action<> bind {this, [this] { OpenBind(Service<Character>().Account(), {}); }};
    AlertYesNoWnd::Create(GetString(kAlertTitle), GetString(kBindFirst), GetString(kBind), GetString(kAlertCancel), bind, {});
}

Routine MarivelSDKHelper::CheckCoinToBuy(Row<IAPSetting> iap, PurchaseReply callBackRecv) {
    UserCoins held;
    const Text error = APIUtil::Response(co_await AskWebApi(_sdkParameter.QtmAuthUrl + "/api/getUserCoins")).Read(held);
    FreeScreen();
    if (Network::IsSessionOver()) co_return;  // an alert says so, and leads to the title
    if (!error.IsEmpty()) {
        LogAndAlert(FormatString(TextId("Shop.CoinsNotAsked"), error));
    } else if (held.result != kResultOk) {
        LogAndAlert(FormatString(TextId("Shop.CoinsNotTold"), held.reason, held.result));
    } else if (std::cmp_less(held.coins, iap->Price)) {
        AlertYesNoWnd::Create(kTooFewCoins, &OpenPayment);
    } else {
        AlertYesNoWnd::Create(FormatString(kPayWithCoins, held.coins, iap->Name, iap->Price),
                              {this, [this, iap, callBackRecv] { PayWithCoins(*iap, callBackRecv); }});
    }
}

// The game server takes the coins and grants the product in one step, so nothing is left half done here.
void MarivelSDKHelper::PayWithCoins(const IAPSetting& iap, PurchaseReply callBackRecv) const {
    const IAPResult receipt {.Store = "MarivelInAppPurchase", .Payload = ToJson(MarivelPurchaseData {_token, iap.ProductId})};
    Ask(New<C2M_IAPResult>({.Receipt = ToJson(receipt)}), std::move(callBackRecv));
}

void MarivelSDKHelper::StartVorlu() {
    if (Platform::IsMobile() && Vorlu::Make) _vorlu = Vorlu::Make(_sdkParameter.ConsumerKey);
    if (Platform::Kind() != PlatformKind::Web) return;
    _vorluWeb = std::make_unique<VorluWebGLApiClient>(_sdkParameter.ConsumerKey, BuildSettings::Get().TraceAddress);
    _mono->Start(_vorluWeb->SendAppStartAsync());
}

void MarivelSDKHelper::LoginVorul(const Text& gameAccount) {
    const Text userId = _userInfo ? _userInfo->user_id : Text("");
    LogoutVorul();
    if (_vorlu) _vorlu->Login(gameAccount, userId);
    if (_vorluWeb) _mono->Start(_vorluWeb->SendLoginAsync(gameAccount, userId));
}

void MarivelSDKHelper::LogoutVorul() {
    if (_vorlu) _vorlu->Logout();
}

}  // namespace game
