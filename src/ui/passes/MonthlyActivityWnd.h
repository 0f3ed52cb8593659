#pragma once

#include "core/ReturnTarget.h"
#include "libs/utilities/DateTime.h"

namespace game {

class MonthlyActivityContent;
struct MonthlyActivitySetting;

/// The season pass.
class MonthlyActivityWnd {
public:
    using MonthlyActivityContent = game::MonthlyActivityContent;

    static void Create(Row<MonthlyActivitySetting> xml, Ref<ReturnTarget> back = {});
    /// Whether a reward or a quest can be claimed.
    static bool CheckTip(Row<MonthlyActivitySetting> xml, DateTime utcNow);
};

}  // namespace game
