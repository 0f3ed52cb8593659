#pragma once

#include "protocol/Message.h"
#include "protocol/records/Account.h"

namespace protocol {

struct QuestData : ProtocolBase {
    Guid AccountId;
    uint32_t QuestId = 0;
    int32_t FinCount = 0;
    bool IsGetAward = false;
    DateTime UpdateTime;
    MESSAGE(QuestData)
};

/// Quests that an action moved on.
struct UpdateQuestData : ProtocolBase {
    Ref<AccountExtensionData> AccountExtension;
    Array<Ref<QuestData>> UpdateDatas;
    MESSAGE(UpdateQuestData)
};

/// How many rewards of the quest series for new and for returning players were taken.
struct QuestRecordData : ProtocolBase {
    Guid AccountId;
    int32_t QuestNoviceSprintGetIndex = 0;
    int32_t QuestVeteranReturnsGetIndex = 0;
    MESSAGE(QuestRecordData)
};

}  // namespace protocol
