#pragma once

#include "protocol/Message.h"
#include "protocol/records/Coins.h"
#include "protocol/records/Equips.h"
#include "protocol/records/Heroes.h"
#include "protocol/records/Items.h"
#include "protocol/records/Purchases.h"
#include "protocol/records/Quests.h"

namespace protocol {

/// What an action changed: nearly every reply carries it, and the managers store it over their copies.
struct CreateItemUpdateData {
    Ref<CoinData> UpdateCoinData;
    Array<Ref<ItemData>> UpdateItems = Empty;
    Array<Ref<HeroData>> UpdateHeros = Empty;
    Ref<UpdateEquipData> UpdateEquip;
    Ref<UpdateQuestData> UpdateQuest;
    Array<Ref<IAPShopTimeOpenData>> UpdateIAPOpenTimes = Empty;

    bool HasIAPOpenTimes() const { return !UpdateIAPOpenTimes.IsEmpty(); }

    RECORD(CreateItemUpdateData)
};

enum class ShowGetType : int32_t {
    Item,
    Equip,
    Hero,
    Quest,
    MainBG,
    Stickers,
    NewReturnCall_NewPoint,
    NewReturnCall_ReturnPoint,
    NewReturnCall_CallPoint,
};
ENUM(ShowGetType)

enum class BoxKind : int32_t { None, Copper, Silver, Gold, Rainbow };
ENUM(BoxKind)

enum class LabelKind : int32_t { None, Find, Kill, Help, First, Second, Third, Join };
ENUM(LabelKind)

/// One reward as the reward window shows it.
struct ShowGetResult : ProtocolBase {
    ShowGetType ShowType {};
    uint32_t ShowId = 0;
    uint32_t ShowAmount = 0;
    DateTime HoldStartTime;  // items that expire count from here
    BoxKind Box {};
    LabelKind Label {};
    bool InGiftBox = false;      // the holder was full
    bool AutoSell = false;       // equipment that was sold at once
    bool GetByAutoSell = false;  // the money for it
    MESSAGE(ShowGetResult)
};

/// An item as a reward.
struct BaseItem : ProtocolBase {
    uint32_t ItemId = 0;
    uint32_t Amount = 0;
    BoxKind Box {};
    LabelKind Label {};
    MESSAGE(BaseItem)
};

}  // namespace protocol
