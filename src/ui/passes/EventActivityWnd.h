#pragma once

#include "core/ReturnTarget.h"

namespace game {

struct MonthlyActivitySetting;
class QuestCal;

/// The pass of an event.
class EventActivityWnd {
public:
    struct AwardPage {
        /// Whether the reward of a level can be claimed.
        static bool CheckTip(Row<MonthlyActivitySetting> xml);
    };

    static void Create(uint32_t activityId, Ref<ReturnTarget> back = {});
    /// Whether a reward or a quest can be claimed.
    static bool CheckTip(const QuestCal& questCal, Row<MonthlyActivitySetting> xml);
};

}  // namespace game
