#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"
#include "ui/shared/shop/BuyProduct.h"

namespace game {

struct QTMSdkParameter;

/// What `QTMFacade` needs of every publisher's platform.
class IQTMHelper : public Owner {
public:
    virtual ~IQTMHelper() = default;

    /// The adult edition.
    virtual bool H() const = 0;
    /// Its routines run on the host. Only the first call counts.
    virtual void Init(const Handle<Component>& host, const QTMSdkParameter& sdkParameter) = 0;
    virtual void OnFrame() {}
    virtual void OnDestroyed() {}
    /// Pays for a product in the game world `setId`. The screen is covered by then, and stays so until the helper frees it.
    virtual void BuyProduct(uint8_t setId, Row<IAPSetting> iap, PurchaseReply callBackRecv) = 0;

    /// The loading overlay and the lock of the back key.
    static void CoverScreen();
    static void FreeScreen();

protected:
    /// Throws unless the helper was initialised.
    static void RequireInit(bool inited);
    /// The same at the start of a purchase, where the player is told too.
    static void RequireInitToBuy(bool inited);
    /// Waits for `sdkSuccess`, but no longer than a publisher may take to start. Logs when that was in vain.
    static Routine WaitForSdk(const bool& sdkSuccess);
};

}  // namespace game
