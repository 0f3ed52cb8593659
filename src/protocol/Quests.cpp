/*
 * Names the fields and result members of the quest messages for the macros of protocol/Fields.h,
 * in the order of their declarations.
 */
#include "protocol/Quests.h"

#include "protocol/Fields.h"

namespace protocol {

// RecordData comes before the quests in the reward reply but after them in M2C_LoadQuest, so the
// two lists cannot be copied from each other.
FIELDS(C2M_GetQuestReward, QuestIds)
NESTED_ENUM_MEMBERS(M2C_GetQuestReward, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXmlData, NotComplete,
                    NoMonthlyActivityXmlData)
FIELDS(M2C_GetQuestReward, Result, RecordData, UpdateQuests, UpdateMonthlyActivities, CreateItemUpdateData, DrawResults, ShowResult,
       MonthlyActivityGets)
FIELDS(M2C_LoadQuest, Datas, RecordData)

}  // namespace protocol
