/*
 * Passes requests from the game to the web page around it. Each call asks Page for the current
 * hosting page and does nothing when there is none or the platform is not the web.
 */
#include "ui/platform/web/CallWebGL.h"

#include "engine/platform/Platform.h"
#include "libs/utilities/Json.h"
#include "rules/purchases/IAPRows.h"

namespace game {

RECORD_FIELDS("CallWebGL.QTMShopData", CallWebGL::QTMShopData, sku_id, price, cnt, description, name, image_url, setId)

static HostingPage* Page() {
    return Platform::Kind() == PlatformKind::Web ? HostingPage::Current : nullptr;
}

void CallWebGL::GetCurrentUser() {
    if (HostingPage* page = Page()) page->GetCurrentUser();
}

void CallWebGL::RedirectUrl() {
    if (HostingPage* page = Page()) page->RedirectUrl();
}

void CallWebGL::QTMShop(uint8_t setId, const IAPSetting& iap) {
    // The count is not set here and keeps its default of 1, so each call orders a single item.
    const QTMShopData data {.sku_id = iap.ProductId,
                            .price = iap.Price,
                            .description = iap.ProductComment,
                            .name = iap.ProductName,
                            .image_url = iap.ProductIcon,
                            .setId = setId};
    if (HostingPage* page = Page()) page->QTMShop(ToJson(data));
}

}  // namespace game
