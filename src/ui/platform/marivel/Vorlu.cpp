/*
 * Reports starts and logins to the analytics vendor by posting JSON from the browser. The
 * constructor fills a common request with ids and version; each send copies it, adds its action
 * and passes the copy to SendAsync, so login data never leaks into a later request.
 */
#include "ui/platform/marivel/Vorlu.h"

#include "core/prefs/Pref.h"
#include "engine/http/Http.h"
#include "engine/log/Log.h"
#include "engine/platform/Platform.h"
#include "libs/utilities/Guid.h"
#include "libs/utilities/Json.h"

namespace game {

RECORD_FIELDS("VorluWebGLApiClient.BaseRequest", VorluWebGLApiClient::BaseRequest, appKey, deviceId, androidId, sessionId, network, useVPN,
              osType, versionName, versionCode, action, userId, platformUserId)

namespace {

constexpr Text VorluDeviceIDKey = "VorluDeviceIDKey", VorluAndroidIDKey = "VorluAndroidIDKey";

/// A random id, made at the first call and kept on the device.
Text KeptId(const Text& key) {
    const Pref<Text> id(PrefOf::Device, key, "", PrefSave::AtOnce);
    // A stored id of nothing but blanks counts as missing and is replaced.
    if (id.Get().Trim().IsEmpty()) id.Set(Guid::NewGuid().ToText());
    return id.Get();
}

/// 103 of "1.2.0,57,103"; 0 without a third part.
int32_t VersionCodeOf(const Text& version) {
    // "1.2.0" has one part and gives 0, as does a third part that is not a number.
    const Array<Text> parts = version.Split(",", true);
    int32_t code = 0;
    return parts.Count() >= 3 && TryParse(parts[2], code) ? code : 0;
}

}  // namespace

// The three ids differ in how long they last. The device id is stored under a key that includes
// the version, so another version gets another id; the Android id stays across versions; the
// session id is new for each client.
VorluWebGLApiClient::VorluWebGLApiClient(const Text& appKey, Text address)
    : _address(std::move(address)),
      _common {.appKey = appKey,
               .deviceId = KeptId(VorluDeviceIDKey + Platform::Version()),
               .androidId = KeptId(VorluAndroidIDKey),
               .sessionId = Guid::NewGuid().ToText(),
               .versionName = Platform::Version(),
               .versionCode = VersionCodeOf(Platform::Version())} {}

Routine VorluWebGLApiClient::SendAppStartAsync() {
    BaseRequest request = _common;
    request.action = "appStart";
    return SendAsync(std::move(request));
}

Routine VorluWebGLApiClient::SendLoginAsync(const Text& userId, const Text& platformUserId) {
    BaseRequest request = _common;
    request.action = "login";
    request.userId = userId;
    request.platformUserId = platformUserId;
    return SendAsync(std::move(request));
}

Routine VorluWebGLApiClient::SendAsync(BaseRequest request) {
    if (_address.IsEmpty()) co_return;
    // Null fields are left out, which keeps the user ids out of an "appStart" request.
    const std::string json(ToJson(request, {.LeaveOutNull = true}));
    const HttpOptions options {.Headers = {{"Accept", "application/json"}}};
    HttpRequest sent = co_await Http::Post(_address, Bytes(json.begin(), json.end()), "application/json", options);
    // A failure is only logged: there is no second try, and the caller is not told.
    if (sent.Result() != HttpResult::Success) Log::Warning(Format("SendAsync faulted: {0}", sent.Error()));
}

}  // namespace game
