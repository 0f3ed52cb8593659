#pragma once

#include "protocol/Message.h"

namespace protocol {

struct StageData : ProtocolBase {
    Guid AccountId;
    uint32_t StageId = 0;
    uint8_t Star = 0;
    uint32_t WinTimes = 0;
    uint32_t DailyTimes = 0;  // since `DailyUpdateTime`
    DateTime DailyUpdateTime;
    DateTime UpdateTime;
    MESSAGE(StageData)
};

struct StageAreaData : ProtocolBase {
    Guid AccountId;
    uint32_t StageAreaId = 0;
    uint32_t DailyTimes = 0;
    DateTime DailyUpdateTime;
    uint32_t DailyBuyTimes = 0;
    DateTime DailyBuyUpdateTime;
    MESSAGE(StageAreaData)
};

struct WeekAreaSkip : ProtocolBase {
    uint32_t StageArea = 0;
    uint32_t Times = 0;
    MESSAGE(WeekAreaSkip)
};

}  // namespace protocol
