#pragma once

#include "rules/quests/QuestRows.h"

namespace game {

/// Reads a quest's stored progress. It starts again with each day, week or month of the quest. Without a row there is none.
struct QuestProcess {
    static bool CheckRefresh(Row<QuestSetting> xml, DateTime checkTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
        return xml && HasReset(xml->RefreshPeriod(), checkTime, utcNow, refreshTimeSpan);
    }
    static int32_t QuestCheckFinCount(Row<QuestSetting> xml, int32_t nowCount, DateTime updateTime, DateTime utcNow,
                                      TimeSpan refreshTimeSpan) {
        return xml ? SinceReset(nowCount, xml->RefreshPeriod(), updateTime, utcNow, refreshTimeSpan) : 0;
    }
    static bool QuestCheckIsGetAward(Row<QuestSetting> xml, bool isGetArard, DateTime updateTime, DateTime utcNow,
                                     TimeSpan refreshTimeSpan) {
        return xml && SinceReset(isGetArard, xml->RefreshPeriod(), updateTime, utcNow, refreshTimeSpan);
    }
};

}  // namespace game
