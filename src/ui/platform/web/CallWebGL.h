#pragma once

#include "core/Prelude.h"

namespace game {

struct IAPSetting;

/// The web page around the browser build. It answers by calling an operation of the object "QTMHelper" by its name.
class HostingPage {
public:
    /// Set by the browser build and by tests.
    static inline HostingPage* Current = nullptr;
    virtual ~HostingPage() = default;

    /// Answered with "GetCurrentUserComplete".
    virtual void GetCurrentUser() = 0;
    virtual void RedirectUrl() = 0;
    /// Takes a `QTMShopData` as JSON; answered with "QTMShopBack".
    virtual void QTMShop(const Text& json) = 0;
};

/// Calls into the hosting page. Outside the browser build nothing happens.
struct CallWebGL {
    struct QTMShopData {
        Text sku_id;
        uint32_t price = 0, cnt = 1;
        Text description, name, image_url;
        uint8_t setId = 0;  // the game world
        RECORD(QTMShopData)
    };

    static void GetCurrentUser();
    static void RedirectUrl();
    static void QTMShop(uint8_t setId, const IAPSetting& iap);
};

}  // namespace game
