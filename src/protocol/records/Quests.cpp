#include "protocol/records/Quests.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(QuestData, AccountId, QuestId, FinCount, IsGetAward, UpdateTime)
FIELDS(UpdateQuestData, AccountExtension, UpdateDatas)
FIELDS(QuestRecordData, AccountId, QuestNoviceSprintGetIndex, QuestVeteranReturnsGetIndex)

}  // namespace protocol
