#pragma once

#include "protocol/Message.h"
#include "protocol/records/DrawCards.h"
#include "protocol/records/Items.h"
#include "protocol/records/Rewards.h"

namespace protocol {

/// Makes items from others. Either `synthesisNum` or `transformNum` is 0.
struct C2M_ItemSynthesis : M2CBack<struct M2C_ItemSynthesis> {
    uint32_t itemId = 0;  // the item to make
    uint32_t synthesisNum = 0;
    uint32_t synthesisId = 0;           // for a transformation: its row
    uint32_t selectMaterialItemId = 0;  // for a transformation: what becomes the item
    uint32_t transformNum = 0;
    bool useSafe = false;  // also pays safe items
    MESSAGE(C2M_ItemSynthesis, M2CBack)
};

struct M2C_ItemSynthesis : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError, ItemXmlNull, ItemNoEnough };

    ResultType Result {};
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowGetResults = Empty;
    MESSAGE(M2C_ItemSynthesis)
};
ENUM(M2C_ItemSynthesis::ResultType)

struct M2C_LoadItem : ProtocolBase {
    Array<Ref<ItemData>> Datas;
    MESSAGE(M2C_LoadItem)
};

/// Opens a treasure whose content the player chooses.
struct C2M_SelectTreasureItem : M2CBack<struct M2C_SelectTreasureItem> {
    Guid ItemUniqueId;
    Array<Ref<SelectTarget>> SelectTargets = Empty;
    MESSAGE(C2M_SelectTreasureItem, M2CBack)
};

struct M2C_SelectTreasureItem : ProtocolBase {
    enum class ResultType : int32_t { Success, Load_Db_Fail, Account_Not_Find, DataError, ItemXmlNull, TreasureXmlNull, NoEnoughItems };

    ResultType Result {};
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<DrawCardResultData>> DrawResults = Empty;
    Array<Ref<ShowGetResult>> ShowGetResults = Empty;
    MESSAGE(M2C_SelectTreasureItem)
};
ENUM(M2C_SelectTreasureItem::ResultType)

struct M2C_UpdateItem : ProtocolBase {
    Array<Ref<ItemData>> UpdateDatas;
    MESSAGE(M2C_UpdateItem)
};

}  // namespace protocol
