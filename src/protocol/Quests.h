/*
 * Loads the quests and claims their rewards. One request can claim several quests at once, and its
 * reply brings back the changed quests, the record, the monthly activities and the items gained.
 * M2C_LoadQuest uses the same record types, so both can feed the same client state.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/DrawCards.h"
#include "protocol/records/MonthlyActivities.h"
#include "protocol/records/Quests.h"
#include "protocol/records/Rewards.h"

namespace protocol {

struct C2M_GetQuestReward : M2CBack<struct M2C_GetQuestReward> {
    Array<uint32_t> QuestIds;
    MESSAGE(C2M_GetQuestReward, M2CBack)
};

struct M2C_GetQuestReward : ProtocolBase {
    // One result covers the whole list of ids; no field says which quest caused a failure.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoXmlData,
        NotComplete,
        NoMonthlyActivityXmlData,
    };

    ResultType Result {};
    Ref<QuestRecordData> RecordData;
    // Holds changed quests, whereas Datas of M2C_LoadQuest holds the loaded ones.
    Array<Ref<QuestData>> UpdateQuests = Empty;
    Array<Ref<MonthlyActivityClient>> UpdateMonthlyActivities;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<DrawCardResultData>> DrawResults = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    Array<Ref<MonthlyActivityGet>> MonthlyActivityGets;  // points of monthly passes
    MESSAGE(M2C_GetQuestReward)
};
ENUM(M2C_GetQuestReward::ResultType)

struct M2C_LoadQuest : ProtocolBase {
    Array<Ref<QuestData>> Datas;
    Ref<QuestRecordData> RecordData;
    MESSAGE(M2C_LoadQuest)
};

}  // namespace protocol
