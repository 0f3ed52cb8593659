#include "protocol/records/DrawCards.h"

#include "protocol/Fields.h"

namespace protocol {

ENUM_MEMBERS(DrawCardResultDataType, Hero, Item, Equip)
FIELDS(DrawCardResultData, DataType, DataId, DataAmount, IsNew, TransItemAmount, FragmentsAmount, FragmentsTransItemAmount, PickUpHero,
       AutoSell)
FIELDS(DrawCardLog, Id, AccountId, DrawCardId, Info, CreateTime)
FIELDS(DrawCardRecord, AccountId, DrawCardId, Draw_1_Times, Draw_2_Times, Draw_3_Times, Draw_4_Times, Draw_5_Times, ExtraItemTimes,
       TurntableAddCount, TurntableAddUpdateTime, TurntableGetCount)

}  // namespace protocol
