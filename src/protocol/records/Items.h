#pragma once

#include "protocol/Message.h"
#include "protocol/SharedKeys.h"

namespace protocol {

/// One stack of an item.
struct ItemData : ProtocolBase {
    Guid UniqueId;
    Guid AccountId;
    uint32_t ItemId = 0;
    uint32_t Amount = 0;
    DateTime HoldStartTime;  // items that expire count from here
    MESSAGE(ItemData)
};

/// What the player takes out of a treasure.
struct SelectTarget : ProtocolBase {
    protocol::ArticleType ArticleType {};
    uint32_t ArticleId = 0;
    uint32_t ArticleAmount = 0;
    uint32_t ChangeAmount = 0;  // how many treasures are opened for it; each gives `ArticleAmount`
    MESSAGE(SelectTarget)
};

}  // namespace protocol
