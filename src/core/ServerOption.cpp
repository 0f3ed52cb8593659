#include "core/ServerOption.h"

#include "core/BuildSettings.h"
#include "core/GameDefine.h"
#include "core/platform/PlatformNative.h"
#include "engine/assets/Archive.h"
#include "engine/assets/TextAsset.h"
#include "engine/http/Http.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Platform.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Steering.h"
#include "libs/settings/SettingIO.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Json.h"
#include "settings/ConnectionSetting.h"

namespace game {

ENUM_NAMES("ConnectionSource", ConnectionSource, LocalResource, ConnectionXmlUrl)
ENUM_NAMES("SettingSource", SettingSource, LocalResource, SerializedPackageFileWithUrl, WebPathOfXmlFiles)
ENUM_NAMES("AssetSource", AssetSource, AssetDatabase, AssetBundleUrl)
RECORD_FIELDS("QTMSdkParameter", QTMSdkParameter, H, ShopIconUrl, AppId, ConsumerKey, ConsumerSecret, GameName, OauthSignaturePublicKey,
              DevelopmentMode, QtmAuthUrl, QtmIapUrl, QtmIapAuthUrl, QtmIapProductIdPath, NormalBuyURLs, HBuyURLs, QPLBuyURLs)
RECORD_FIELDS("OptionsParameterJson", ServerOption::OptionsParameterJson, ConnectionUrl, ServerStatusUrl, SettingUrl, AssetBundleUrl,
              ShopIconUrl, H, AppId, ConsumerKey, ConsumerSecret, GameName, OauthSignaturePublicKey, DevelopmentMode, QtmAuthUrl, QtmIapUrl,
              QtmIapAuthUrl, QtmIapProductIdPath)
COMPONENT_FIELDS(ServerOption, _useInputAccount, _useBeforehand, _defaultLanguage, ConnectionSource, ConnectionUrl, CheckVersion,
                 CheckServerStatus, _serverStatusUrl, SettingSource, SettingUrl, SettingFileName, AssetLoaderSource, AssetBundleUrl,
                 UsePreLoadBundle, AssetBundleLoadDebug, QTMSdkParameter)
static const Steering optionSteers {ServerOption::StaticInfo()};

Text QTMSdkParameter::GetShopIconUrl(const Text& productIcon) const {
    return Format(ShopIconUrl, productIcon);
}

void QTMSdkParameter::Set(const QTMSdkParameter& other) {
    QTMSdkParameter changed = other;
    changed.SetBuyUrl(NormalBuyURLs, HBuyURLs, QPLBuyURLs);
    *this = std::move(changed);
}

void QTMSdkParameter::SetBuyUrl(Array<Text> normalBuyURLs, Array<Text> hBuyURLs, Array<Text> qplBuyURLs) {
    NormalBuyURLs = std::move(normalBuyURLs);
    HBuyURLs = std::move(hBuyURLs);
    QPLBuyURLs = std::move(qplBuyURLs);
}

void ServerOption::OnCreated() {
    if (Instance && Instance != this) Instance->Object().Destroy();
    Instance = this;
    Object().KeepAcrossScenes();
}

int64_t ServerOption::Timestamp() {
    return (Clock::UtcNow().Ticks - DateTime::UnixEpochTicks) / (TimeSpan::TicksPerSecond / 10);
}

Routine ServerOption::ReleaseServerOption() {
    PlatformKind platform = Platform::Kind();
    if (platform == PlatformKind::Web || platform == PlatformKind::Windows) {
        Text address = Platform::ShippedData() + "/sb_opt.json";
        address = platform == PlatformKind::Web ? Format("{0}?v={1}", address, Timestamp()) : "file://" + address;
        HttpRequest request = co_await Http::Get(address);
        if (request.Result() == HttpResult::Success && !request.Bytes().IsEmpty()) {
            try {
                Take(FromJson<OptionsParameterJson>(request.Text()));
                Log::Info("sb_opt_Url:" + address);
            } catch (const Error& error) {
                Log::Error(error.Message());
            }
        }
    }
    if (!Platform::IsMobile()) co_return;
    auto link = GetMarivel_sb_opt();
    if (!link) co_return;
    OptionsParameterJson shown = *link;  // for the log, without secrets
    shown.ConsumerKey = shown.ConsumerSecret = {};
    for (Text* address : {&shown.ConnectionUrl, &shown.ServerStatusUrl, &shown.SettingUrl, &shown.AssetBundleUrl, &shown.QtmAuthUrl}) {
        if (!address->IsEmpty()) *address = WithoutQuery(*address);
    }
    Log::Info("sb_opt:" + ToJson(shown, {.LeaveOutNull = true}));
    // Some links bring only a token, like the way back from the publisher's page.
    const std::array addresses {link->ConnectionUrl, link->ServerStatusUrl, link->SettingUrl, link->AssetBundleUrl, link->QtmAuthUrl};
    if (std::ranges::all_of(addresses, &Text::IsEmpty)) co_return;
    KeepTrusted(*link);
    Take(*link);
}

// Replaces the addresses of foreign hosts by our own, or whoever sends a player a link could get the player's login.
void ServerOption::KeepTrusted(OptionsParameterJson& link) const {
    const std::tuple<std::string_view, Text&, const Text&> addresses[] {
        {"con_url", link.ConnectionUrl, ConnectionUrl},
        {"env_url", link.ServerStatusUrl, _serverStatusUrl},
        {"set_url", link.SettingUrl, SettingUrl},
        {"bun_url", link.AssetBundleUrl, AssetBundleUrl},
        {"api_url", link.QtmAuthUrl, QTMSdkParameter.QtmAuthUrl},
    };
    Array<Text> trusted = BuildSettings::Get().TrustedHosts;
    for (const auto& [key, given, own] : addresses) trusted.Add(Url::Host(own));
    for (const auto& [key, given, own] : addresses) {
        Text host = Url::Host(given);
        if (given.IsEmpty() || (!host.IsEmpty() && trusted.Contains(host))) continue;
        Log::Warning(Format("The launch link names a foreign host: {0} = {1}", key, host));
        given = own;  // in `link`
    }
}

void ServerOption::Take(const OptionsParameterJson& options) {
    ConnectionUrl = options.ConnectionUrl;
    _serverStatusUrl = options.ServerStatusUrl;
    SettingUrl = options.SettingUrl;
    AssetBundleUrl = options.AssetBundleUrl;
    GameDefine::IsR18 = options.H;
    QTMSdkParameter.Set({.H = options.H,
                         .ShopIconUrl = options.ShopIconUrl,
                         .AppId = options.AppId,
                         .ConsumerKey = options.ConsumerKey,
                         .ConsumerSecret = options.ConsumerSecret,
                         .GameName = options.GameName,
                         .OauthSignaturePublicKey = options.OauthSignaturePublicKey,
                         .DevelopmentMode = options.DevelopmentMode,
                         .QtmAuthUrl = options.QtmAuthUrl,
                         .QtmIapUrl = options.QtmIapUrl,
                         .QtmIapAuthUrl = options.QtmIapAuthUrl,
                         .QtmIapProductIdPath = options.QtmIapProductIdPath});
}

namespace {

// Both fetch the text of the connection list, and throw when they cannot.

Routine DownloadConnections(Text address, Text& list) {
    const Text format = address + "?v={1}";  // {0} may stand in the address
    HttpRequest request = co_await Http::Get(Format(format, PlatformNative::Instance().VersionCode, ServerOption::Timestamp()));
    if (!request.Error().IsEmpty()) throw IoError(request.Error());
    list = request.Text();
}

Routine ReadOwnConnections(Text& list) {
    auto load = co_await BuiltIn::LoadAsync<TextAsset>("connection/connection");
    auto file = load.GetAsset();
    if (!file) throw IoError(load.Error().IsEmpty() ? Text("There is no such file.") : load.Error());
    list = file->Text();
}

}  // namespace

Routine ServerOption::LoadConnection(Action<const ConnectionSetting&> onSuccess, Action<const Text&> onFailure) {
    const bool isOwn = ConnectionSource == ConnectionSource::LocalResource;
    if (!isOwn && ConnectionSource != ConnectionSource::ConnectionXmlUrl) throw NotSupported("Unknow connection source type.");
    Array<ConnectionSetting> connections;
    try {
        Text list;
        co_await (isOwn ? ReadOwnConnections(list) : DownloadConnections(ConnectionUrl, list));
        connections = SettingIO::ReadXml<ConnectionSetting>(list, "connection");
    } catch (const Error& fault) {
        Log::Warning(isOwn ? "Load connection fail with local source." : "Load connection fail with url.");
        Log::Warning("Error Msg : " + fault.Message());
        onFailure(fault.Message());
        co_return;
    }
    if (connections.IsEmpty()) {
        Log::Warning("Not Connection item");
        onFailure("Not Connection item");
        co_return;
    }
    const ConnectionSetting& first = connections.First();
    QTMSdkParameter.SetBuyUrl(first.NormalBuyURLs, first.HBuyURLs, first.QPLBuyURLs);
    onSuccess(first);
}

std::optional<ServerOption::OptionsParameterJson> GetMarivel_sb_opt() {
    Text link = Platform::LaunchLink();
    if (link.IsEmpty()) return {};
    Log::Info("Deep Link Activated: " + WithoutQuery(link));
    if (Url::Resolve("", link).IsEmpty()) return {};
    const BuildSettings& build = BuildSettings::Get();
    return ServerOption::OptionsParameterJson {.ConnectionUrl = Url::Query(link, "con_url"),
                                               .ServerStatusUrl = Url::Query(link, "env_url"),
                                               .SettingUrl = Url::Query(link, "set_url"),
                                               .AssetBundleUrl = Url::Query(link, "bun_url"),
                                               .H = true,
                                               .AppId = build.PublisherAppId,
                                               .ConsumerKey = build.PublisherConsumerKey,
                                               .DevelopmentMode = true,
                                               .QtmAuthUrl = Url::Query(link, "api_url")};
}

}  // namespace game
