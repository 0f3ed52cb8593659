#pragma once

#include "protocol/Message.h"

namespace protocol {

/// What was bought since the last refresh.
struct ShopData : ProtocolBase {
    Guid AccountId;
    uint32_t ShopId = 0;
    uint32_t RefreshAmount = 0;
    DateTime RefreshTime;
    MESSAGE(ShopData)
};

/// What was bought since the last refresh.
struct ShopTabData : ProtocolBase {
    Guid AccountId;
    uint32_t ShopTabId = 0;
    uint32_t RefreshAmount = 0;
    DateTime RefreshTime;
    MESSAGE(ShopTabData)
};

}  // namespace protocol
