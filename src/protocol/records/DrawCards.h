#pragma once

#include "protocol/Message.h"

namespace protocol {

enum class DrawCardResultDataType : int32_t { Hero, Item, Equip };
ENUM(DrawCardResultDataType)

/// One hero, item or piece of equipment that was drawn.
struct DrawCardResultData : ProtocolBase {
    DrawCardResultDataType DataType {};
    uint32_t DataId = 0;
    uint32_t DataAmount = 0;
    bool IsNew = false;
    uint32_t TransItemAmount = 0;  // items for a hero whom the player had already
    uint32_t FragmentsAmount = 0;
    uint32_t FragmentsTransItemAmount = 0;  // items in place of the fragments, for a hero of the highest rank
    bool PickUpHero = false;
    bool AutoSell = false;
    MESSAGE(DrawCardResultData)
};

struct DrawCardLog : ProtocolBase {
    Guid Id;
    Guid AccountId;
    uint32_t DrawCardId = 0;
    Text Info;
    DateTime CreateTime;
    MESSAGE(DrawCardLog)
};

/// How often each option of a draw was used.
struct DrawCardRecord : ProtocolBase {
    Guid AccountId;
    uint32_t DrawCardId = 0;
    uint32_t Draw_1_Times = 0;
    uint32_t Draw_2_Times = 0;
    uint32_t Draw_3_Times = 0;
    uint32_t Draw_4_Times = 0;
    uint32_t Draw_5_Times = 0;
    uint32_t ExtraItemTimes = 0;  // exchanges of the extra item
    uint32_t TurntableAddCount = 0;
    DateTime TurntableAddUpdateTime;
    uint32_t TurntableGetCount = 0;
    MESSAGE(DrawCardRecord)
};

}  // namespace protocol
