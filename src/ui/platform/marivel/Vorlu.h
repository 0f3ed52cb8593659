#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

// The analytics vendor hears of starts and logins: on phones through its own library, in the browser by requests.

namespace game {

/// The vendor's library for phones.
class Vorlu {
public:
    /// Makes it from the application's key. A phone build that has the library sets it, and tests.
    static inline std::function<std::unique_ptr<Vorlu>(const Text& appKey)> Make;
    virtual ~Vorlu() = default;

    virtual void Login(const Text& gameAccount, const Text& platformUserId) = 0;
    virtual void Logout() = 0;
};

/// Its requests, for the browser.
class VorluWebGLApiClient final : public Owner {
public:
    struct BaseRequest {
        Text appKey, deviceId, androidId, sessionId, network = "unknow";
        bool useVPN = false;
        int32_t osType = 3;
        Text versionName;
        int32_t versionCode = 0;
        Text action;
        Text userId, platformUserId;  // of a login alone
        RECORD(BaseRequest)
    };

    /// With an empty address nothing is sent.
    VorluWebGLApiClient(const Text& appKey, Text address);

    Routine SendAppStartAsync();
    Routine SendLoginAsync(const Text& userId, const Text& platformUserId);

private:
    Text _address;
    BaseRequest _common;  // what every event says

    Routine SendAsync(BaseRequest request);
};

}  // namespace game
