#pragma once

#include "protocol/Message.h"

namespace protocol {

/// How often a product was bought since its limit was reset.
struct ShopData : ProtocolBase {
    Guid AccountId;
    uint32_t ShopId = 0;
    uint32_t RefreshAmount = 0;
    DateTime RefreshTime;
    MESSAGE(ShopData)
};

/// How often the player has paid to restock a tab since the day's reset.
struct ShopTabData : ProtocolBase {
    Guid AccountId;
    uint32_t ShopTabId = 0;
    uint32_t RefreshAmount = 0;
    DateTime RefreshTime;
    MESSAGE(ShopTabData)
};

}  // namespace protocol
