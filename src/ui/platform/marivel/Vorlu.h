#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

// Tells the analytics vendor of starts and logins: on phones through the vendor's library, in the browser by requests.

namespace game {

/// The vendor's library for phones.
class Vorlu {
public:
    /// Makes the client from the application's key. Set by phone builds that have the library, and by tests.
    static inline std::function<std::unique_ptr<Vorlu>(const Text& appKey)> Make;
    virtual ~Vorlu() = default;

    virtual void Login(const Text& gameAccount, const Text& platformUserId) = 0;
    virtual void Logout() = 0;
};

/// Sends the vendor's requests in the browser.
class VorluWebGLApiClient final : public Owner {
public:
    struct BaseRequest {
        Text appKey, deviceId, androidId, sessionId, network = "unknow";
        bool useVPN = false;
        int32_t osType = 3;
        Text versionName;
        int32_t versionCode = 0;
        Text action;
        Text userId, platformUserId;  // only in a login
        RECORD(BaseRequest)
    };

    /// With an empty address nothing is sent.
    VorluWebGLApiClient(const Text& appKey, Text address);

    Routine SendAppStartAsync();
    Routine SendLoginAsync(const Text& userId, const Text& platformUserId);

private:
    Text _address;
    BaseRequest _common;  // what all requests have in common

    Routine SendAsync(BaseRequest request);
};

}  // namespace game
