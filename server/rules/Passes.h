#pragma once

#include "protocol/records/MonthlyActivities.h"
#include "server/Rule.h"

namespace server {

/// Adds the quest's experience to each running pass that lists the quest, and to `gains`.
void CreditPasses(Player& player, const QuestSetting& quest, Array<Ref<MonthlyActivityGet>>& gains);

}  // namespace server
