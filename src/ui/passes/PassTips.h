#pragma once

#include "state/quests/QuestCal.h"

namespace game {

struct MonthlyActivityQuestSetting;

/// The quests of one of a pass's periods whose reward waits. Whether that period has begun is the caller's to ask.
Array<uint32_t> ClaimableQuests(const MonthlyActivityQuestSetting& group, DateTime utcNow, QuestCal::Memo& memo);

}  // namespace game
