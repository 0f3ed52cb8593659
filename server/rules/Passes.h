#pragma once

#include "protocol/records/MonthlyActivities.h"
#include "server/Rule.h"

namespace server {

/// Gives each running pass that lists the quest the quest's experience, and notes that in `gains`.
void CreditPasses(Player& player, const QuestSetting& quest, Array<Ref<MonthlyActivityGet>>& gains);

}  // namespace server
