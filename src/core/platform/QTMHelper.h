#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace protocol {
struct M2C_IAPResult;
}

namespace game {

/// The door to the publisher's platform, which knows who the player is. This class serves a build without a publisher;
/// ui/platform/QTMFacade.h serves one with a publisher.
class QTMHelper {
public:
    struct UserData {
        Text account = "", token = "";
        uint16_t h = 0;  // not 0 for the adult edition
        RECORD(UserData)
    };

    static inline std::unique_ptr<QTMHelper> Instance;
    /// Makes the instance for this build; `app/` sets it.
    static inline std::unique_ptr<QTMHelper> (*MakeOwn)() = nullptr;
    /// Makes the instance, but only once: the scene that calls this may come again.
    static void Initialize();
    virtual ~QTMHelper() = default;

    /// Whether the player logs in through the publisher's own program, as on phones.
    virtual bool IsMarivelPhone() const;
    /// Calls `onUser` with the user, or with null when there is none. Calls `onError` with what went wrong.
    virtual Routine WaitForGetCurrentUser(Action<const UserData*> onUser, Action<const Text&> onError);

    // Purchases, of which a build without a publisher has none.
    /// The server says that a purchase may not have been finished.
    virtual void SetCheckIap() {}
    /// Claims the payments that the platform has taken and the server has not heard of.
    virtual Routine MainCheckPayment(double waitTime, bool isLogin) { return {}; }
    /// Asks what has become of a payment.
    virtual void TryOpenBuyResult(bool alertIn) {}
    virtual void ConfirmPurchase(const Ref<M2C_IAPResult>& recv) {}

    static void OpenAppStore();
};

}  // namespace game
