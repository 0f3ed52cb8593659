/*
 * Names the fields of the monthly pass records for the macros of Fields.h; MonthlyActivityClient
 * lists only Rewards, because its other fields belong to MonthlyActivityData.
 */
#include "protocol/records/MonthlyActivities.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(MonthlyActivityGet, SettingId, GetMonthlyActivity)
FIELDS(MonthlyActivityQuestAllFin, PeriodType, PeriodTarget)
FIELDS(MonthlyActivityData, AccountId, SettingId, Level, Activity, QuestAllFins)
FIELDS(MonthlyActivityRewardData, AccountId, SettingId, Level, GetBase, GetElder, GetHigher)
FIELDS(MonthlyActivityClient, Rewards)
FIELDS(GetMonthlyActivityQuestAllFinIndex, Id, PeriodType, PeriodTarget)

}  // namespace protocol
