#include "protocol/records/Gifts.h"

#include "protocol/Fields.h"

namespace protocol {

ENUM_MEMBERS(OriginType, GameSystem, Backend)
ENUM_MEMBERS(GiftBoxType, Item, Equip, Hero, Quest, Sticker, NewReturnCall_NewPoint, NewReturnCall_ReturnPoint)
FIELDS(GiftBoxData, UniqueId, AccountId, GiftOrigin, BoxType, ItemId, Amount, Comment, CreateTime, DeleteTime, GetTime, ExpireTime)
FIELDS(SystemGiftRecord, UniqueId, AccountId, GetTime)
FIELDS(SystemGift, UniqueId, BoxType, ItemId, Amount, Comment, CreateTime, StartTime, EndTime)

}  // namespace protocol
