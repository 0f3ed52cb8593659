#pragma once

#include "rules/quests/QuestRows.h"

namespace game {

/// What is left of a quest's stored progress when its day, week or month may have turned since. Without a row nothing is.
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
