/*
 * Runs logins, logouts, game bindings and payments at the publisher's account service. Calls enter
 * through MarivelSDK, which turns operations away until Initialize has stored a config; Forward
 * then starts the matching coroutine on the single Novakit component. Operations that await a page
 * open it with OpenPage and read what comes back in a loop, checking a returned token with a
 * profile request, while plain requests go to the API domain. They share the kept token, which
 * goes along with requests and is changed only by Login, Logout and AccountBindGame.
 */
#include "ui/platform/marivel/Novakit.h"

#include "core/BuildSettings.h"
#include "core/prefs/Pref.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/prefs/Prefs.h"
#include "engine/scene/World.h"
#include "libs/utilities/Cipher.h"

namespace game::novakit {

// Format writes these names into the "lang" and "platform" fields, so renaming a value changes
// what the publisher receives.
ENUM_NAMES("Novakit.Language", Language, en, zh, cn, jp, vi, phi, th, ms, in, de, fr, ru, es, ko)
ENUM_NAMES("Novakit.Platform", Edition, R18, R15)
COMPONENT_FIELDS(Novakit)

namespace {

constexpr Text kDomainFile = "marivel_domain_v1", kNotInitialized = "Please first call Novakit.Initialize().";

Handle<Novakit> instance;

Pref<Text> TokenPref() {
    return {PrefOf::Device, BuildSettings::Get().PublisherTokenPref, ""};
}

// The password travels as the Base64 text of its bytes: "abc" is sent as "YWJj".
HttpHeader PasswordField(const Text& password) {
    return {"password", Utility::ToBase64(AsBytes(password))};
}

Handle<Novakit> ClientOrLogError() {
    Handle<Novakit> client = MarivelSDK::Client();
    if (!client) Log::Error(kNotInitialized);
    return client;
}

/// Starts an operation of the client, whose last argument is the callback.
template <class Result, class Operation, class... A>
void Forward(const Action<const Result&>& callback, Operation operation, const A&... arguments) {
    // Without a client the callback runs before Forward returns, with only Exception set, so
    // callers must be ready for an answer during their own call.
    const Handle<Novakit> client = MarivelSDK::Client();
    if (!client) return callback({.Exception = kNotInitialized});
    client->Start(((*client).*operation)(arguments..., callback));
}

}  // namespace

Text Novakit::Token() {
    return TokenPref().Get();
}

// An empty token deletes the entry. Saving at once keeps a login or logout from being lost if the
// program ends early.
void Novakit::SetToken(const Text& token) {
    if (token == Token()) return;
    if (token.IsEmpty()) {
        TokenPref().Delete();
    } else {
        TokenPref().Set(token);
    }
    Prefs::Save();
}

HttpHeader Novakit::LanguageField() const {
    return {"lang", Format("{0}", language)};
}

HttpHeader Novakit::PlatformField() const {
    return {"platform", Format("{0}", platform)};
}

// The return address is known only inside Open, so the page's address is put together in the
// callback. For the page "bind" it is the domain, "/bind/?" and the query, with the three common
// fields ahead of the caller's own.
std::shared_ptr<DeepLink::Page> Novakit::OpenPage(const Text& purpose, const Text& page, const Fields& ownFields) {
    return _deepLink.Open(purpose, [&](const Text& returnAddress) {
        Fields fields {{"merchantId", m_config->MerchantId}, {"serviceId", m_config->ServiceId}, {"callback", returnAddress}};
        fields.AddRange(ownFields);
        return Format("{0}/{1}/?{2}", m_config->Domain, page, APIUtil::Query(fields));
    });
}

// Waits for the page's answer and reads the user's profile. An answer with a refused token came from somebody else, so the wait goes on.
Routine Novakit::ReadReturn(std::shared_ptr<DeepLink::Page> page, Text& returned, ProfileResult& profile) {
    Text token;
    do {
        // Cleared on each round, so that a replaced page leaves an empty profile and not the
        // refused one of the round before.
        profile = {};
        co_await _deepLink.Return(page, returned);
        if (returned.IsNull()) co_return;
        token = Url::Query(returned, "token");
        // An answer without a token is judged by the kept one. The loop repeats only for a token
        // that came back with Data but no success; a result without Data ends the wait, and the
        // caller gets that failure.
        co_await ReadProfile(token.IsEmpty() ? Token() : token, profile);
    } while (!token.IsEmpty() && profile.Data && !profile.IsSuccess());
}

Routine Novakit::Login(Text gameId, Action<const ProfileResult&> callback) {
    // Ends the wait for an earlier page even if the kept token turns out to be valid and no new
    // page is opened.
    _deepLink.Close();
    ProfileResult profile;
    if (!Token().IsEmpty()) co_await ReadProfile(Token(), profile);
    if (!profile.IsSuccess()) {
        // Any failed profile request drops the kept token, not just a refusal. ReadReturn
        // therefore has no old token to fall back on, and a login page that gets replaced leaves
        // the player logged out.
        SetToken("");
        Text returned;
        const Fields fields {{"login", "true"}, {"game_id", gameId}, LanguageField(), PlatformField()};
        co_await ReadReturn(OpenPage("login", "login", fields), returned, profile);
        if (!returned.IsNull()) SetToken(Url::Query(returned, "token"));
    }
    callback(profile);
}

// Phones and the web have one return address for all pages. A valid token comes from an older login page, so the wait goes on.
Routine Novakit::Logout(Action<const LogoutResult&> callback) {
    const auto page = OpenPage("logout", "login", {{"logout", "true"}, LanguageField(), PlatformField()});
    Text returned;
    ProfileResult profile;
    do {
        // Without this reset a valid profile from one round would still count as success after an
        // answer without a token, and the loop would not end.
        profile = {};
        co_await _deepLink.Return(page, returned);
        if (const Text token = Url::Query(returned, "token"); !token.IsEmpty()) co_await ReadProfile(token, profile);
    } while (profile.IsSuccess());
    // Null means that another page took over. The token then stays, and the caller hears of a
    // failed logout.
    if (!returned.IsNull()) SetToken("");
    callback({.IsSuccess = !returned.IsNull()});
}

Routine Novakit::AccountBindGame(Text gameId, Text gameAccount, Action<const BindProfileResult&> callback) {
    Text returned;
    ProfileResult profile;
    const Fields fields {{"game_id", gameId}, {"game_account", gameAccount}, LanguageField(), PlatformField(), {"jwt", Token()}};
    co_await ReadReturn(OpenPage("bind", "bind", fields), returned, profile);
    if (returned.IsNull()) co_return;  // another page has replaced this one
    const bool isBound = Url::Query(returned, "bind") == "success";
    if (isBound) SetToken(Url::Query(returned, "token"));
    // Success needs both the page's word and a readable profile. With a refused binding and no
    // token in the answer, Data can still hold the user of the kept token, so callers must test
    // IsSuccess and not Data.
    callback({.Exception = profile.Exception, .Data = profile.Data, .IsSuccess = isBound && profile.IsSuccess()});
}

void Novakit::Purchase() const {
    Device::OpenAddress(Format("{0}/{1}?{2}", m_config->PaymentDomain, "/payment", APIUtil::Query({{"jwt", Token()}, LanguageField()})));
}

// Takes the token by value, because the coroutine still needs it after the caller's temporary may
// be gone. The whole result is overwritten, failures included.
Routine Novakit::ReadProfile(Text token, ProfileResult& profile) {
    const Fields fields {{"merchantId", m_config->MerchantId}, {"serviceId", m_config->ServiceId}, PlatformField()};
    profile = ProfileResult::From(APIUtil::Response(co_await APIUtil::Get(m_config->ApiDomain() + "/getUserInfo", fields, token)));
}

Routine Novakit::GetProfile(Action<const ProfileResult&> callback) {
    ProfileResult profile;
    co_await ReadProfile(Token(), profile);
    callback(profile);
}

// The path must begin with a slash, as it is appended directly to the API domain. Path and fields
// are held by value, so the wrappers below may take references: they copy everything into the
// fields before this coroutine first waits.
Routine Novakit::Post(Text path, Fields fields, Posted callback) {
    callback(PostResult::From(APIUtil::Response(co_await APIUtil::Post(m_config->ApiDomain() + path, fields, Token()))));
}

Routine Novakit::PostGuestLogin(Posted callback) {
    return Post("/guestLogin", {}, std::move(callback));
}

Routine Novakit::PostLogin(const Text& account, const Text& password, const Text& gameId, Posted callback) {
    return Post("/accountLogin", {{"account", account}, PasswordField(password), {"game_id", gameId}, PlatformField()},
                std::move(callback));
}

Routine Novakit::PostAccountLoginBindGame(const Text& account, const Text& password, const Text& gameId, const Text& gameAccount,
                                          Posted callback) {
    return Post("/accountLoginBindGame",
                {{"account", account}, PasswordField(password), {"game_id", gameId}, {"game_account", gameAccount}, PlatformField()},
                std::move(callback));
}

Routine Novakit::PostCheckBindGameStatus(const Text& gameId, Posted callback) {
    return Post("/checkBindGameStatus", {{"game_id", gameId}, PlatformField()}, std::move(callback));
}

Routine Novakit::PostAccountBindGame(const Text& gameId, const Text& gameAccount, Posted callback) {
    return Post("/accountBindGame", {{"game_id", gameId}, {"game_account", gameAccount}, PlatformField()}, std::move(callback));
}

Routine MarivelSDK::Initialize(Action<bool> callback, Language lang, Edition platform) {
    // The component is made once and reused when Initialize is run again; it has to exist before
    // the language, platform and config can be stored in it.
    if (!instance) {
        Handle<SceneObject> object = World::Make("Novakit");
        object->KeepAcrossScenes();
        instance = object->Add<Novakit>();
    }
    SetLanguage(lang);
    SetPlatform(platform);
    co_await ConfigLoader::Load(kDomainFile, [](const Config& config) { instance->m_config = config; });
    // Success is judged by a config being present. Nothing here clears it, so once one has been
    // stored, later runs report true as well.
    callback(static_cast<bool>(Client()));
}

// The component exists while its config is still loading. Hiding it until then protects the
// operations, which read m_config without a check of their own.
Handle<Novakit> MarivelSDK::Client() {
    return instance && instance->m_config ? instance : Handle<Novakit>();
}

// Gives an empty text before initialization even if a token is kept on the device, so empty does
// not prove that nobody has logged in.
Text MarivelSDK::Token() {
    return ClientOrLogError() ? Novakit::Token() : Text("");
}

void MarivelSDK::SetLanguage(Language lang) {
    if (instance) instance->language = lang;
}

void MarivelSDK::SetPlatform(Edition platform) {
    if (instance) instance->platform = platform;
}

Text MarivelSDK::GetLoginURL() {
    const Handle<Novakit> client = ClientOrLogError();
    return client ? client->m_config->Domain + "/login/" : Text("");
}

void MarivelSDK::OpenLogin(const Text& gameId, Action<const ProfileResult&> callback) {
    Forward(callback, &Novakit::Login, gameId);
}

void MarivelSDK::OpenLogout(Action<const LogoutResult&> callback) {
    Forward(callback, &Novakit::Logout);
}

void MarivelSDK::OpenAccountBindGame(const Text& gameId, const Text& gameAccount, Action<const BindProfileResult&> callback) {
    Forward(callback, &Novakit::AccountBindGame, gameId, gameAccount);
}

void MarivelSDK::OpenPayment() {
    if (const Handle<Novakit> client = ClientOrLogError()) client->Purchase();
}

void MarivelSDK::PostAccountBindGame(const Text& gameId, const Text& gameAccount, Novakit::Posted callback) {
    Forward(callback, &Novakit::PostAccountBindGame, gameId, gameAccount);
}

}  // namespace game::novakit
