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

    /// True for the adult edition.
    virtual bool H() const = 0;
    /// The helper's routines run on `host`. Later calls change nothing.
    virtual void Init(const Handle<Component>& host, const QTMSdkParameter& sdkParameter) = 0;
    virtual void OnFrame() {}
    virtual void OnDestroyed() {}
    /// Pays for a product in the game world `setId`. The screen is covered by then; the helper calls `FreeScreen`.
    virtual void BuyProduct(uint8_t setId, Row<IAPSetting> iap, PurchaseReply callBackRecv) = 0;

    /// Shows the loading overlay and locks the back key until `FreeScreen`.
    static void CoverScreen();
    static void FreeScreen();

protected:
    /// Throws unless the helper was initialised.
    static void RequireInit(bool inited);
    /// For purchases: before it throws, it tells the player and frees the screen.
    static void RequireInitToBuy(bool inited);
    /// Waits until `sdkSuccess` is true, at most 10 seconds.
    static Routine WaitForSdk(const bool& sdkSuccess);
};

}  // namespace game
