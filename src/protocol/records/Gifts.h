#pragma once

#include "protocol/Message.h"

namespace protocol {

enum class OriginType : int32_t { GameSystem, Backend = 99 };
ENUM(OriginType)

enum class GiftBoxType : uint8_t { Item, Equip, Hero, Quest, Sticker, NewReturnCall_NewPoint, NewReturnCall_ReturnPoint };
ENUM(GiftBoxType)

/// A reward that waits in the gift box.
struct GiftBoxData : ProtocolBase {
    Guid UniqueId;
    Guid AccountId;
    OriginType GiftOrigin {};
    GiftBoxType BoxType {};
    uint32_t ItemId = 0;
    uint32_t Amount = 0;
    Text Comment;
    DateTime CreateTime;
    DateTime DeleteTime;
    DateTime GetTime;
    DateTime ExpireTime;
    MESSAGE(GiftBoxData)
};

/// The player took a system gift.
struct SystemGiftRecord : ProtocolBase {
    Guid UniqueId;
    Guid AccountId;
    DateTime GetTime;
    MESSAGE(SystemGiftRecord)
};

/// A gift that every player may take for some time.
struct SystemGift : ProtocolBase {
    Guid UniqueId;
    GiftBoxType BoxType {};
    uint32_t ItemId = 0;
    uint32_t Amount = 0;
    Text Comment;
    DateTime CreateTime;
    DateTime StartTime;
    DateTime EndTime;
    MESSAGE(SystemGift)
};

}  // namespace protocol
