#include "protocol/records/Rewards.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(CreateItemUpdateData, UpdateCoinData, UpdateItems, UpdateHeros, UpdateEquip, UpdateQuest, UpdateIAPOpenTimes)
ENUM_MEMBERS(ShowGetType, Item, Equip, Hero, Quest, MainBG, Stickers, NewReturnCall_NewPoint, NewReturnCall_ReturnPoint,
             NewReturnCall_CallPoint)
ENUM_MEMBERS(BoxKind, None, Copper, Silver, Gold, Rainbow)
ENUM_MEMBERS(LabelKind, None, Find, Kill, Help, First, Second, Third, Join)
FIELDS(ShowGetResult, ShowType, ShowId, ShowAmount, HoldStartTime, Box, Label, InGiftBox, AutoSell, GetByAutoSell)
FIELDS(BaseItem, ItemId, Amount, Box, Label)

}  // namespace protocol
