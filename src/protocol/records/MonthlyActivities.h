#pragma once

#include "protocol/Message.h"
#include "protocol/SharedKeys.h"

namespace protocol {

/// Points that a monthly pass gained.
struct MonthlyActivityGet : ProtocolBase {
    uint32_t SettingId = 0;
    uint32_t GetMonthlyActivity = 0;
    MESSAGE(MonthlyActivityGet)
};

struct MonthlyActivityQuestAllFin {
    QuestPeriodType PeriodType {};
    uint32_t PeriodTarget = 0;
    RECORD(MonthlyActivityQuestAllFin)
};

/// The player's state in a monthly pass.
struct MonthlyActivityData : ProtocolBase {
    Guid AccountId;
    uint32_t SettingId = 0;
    uint32_t Level = 0;
    uint32_t Activity = 0;                                        // points towards the next level
    Array<Ref<MonthlyActivityQuestAllFin>> QuestAllFins = Empty;  // periods whose quests are all done and rewarded
    MESSAGE(MonthlyActivityData)
};

/// The rewards of a level that were taken.
struct MonthlyActivityRewardData : ProtocolBase {
    Guid AccountId;
    uint32_t SettingId = 0;
    uint32_t Level = 0;
    bool GetBase = false;
    bool GetElder = false;
    bool GetHigher = false;
    MESSAGE(MonthlyActivityRewardData)
};

struct MonthlyActivityClient : MonthlyActivityData {
    Array<Ref<MonthlyActivityRewardData>> Rewards;
    MESSAGE(MonthlyActivityClient, MonthlyActivityData)
};

struct GetMonthlyActivityQuestAllFinIndex : ProtocolBase {
    uint32_t Id = 0;
    QuestPeriodType PeriodType {};
    uint32_t PeriodTarget = 0;

    MonthlyActivityQuestIndex ToMonthlyActivityQuestIndex() const { return {Id, PeriodType, PeriodTarget}; }

    MESSAGE(GetMonthlyActivityQuestAllFinIndex)
};

}  // namespace protocol
