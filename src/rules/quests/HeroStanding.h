#pragma once

#include "protocol/records/Heroes.h"
#include "rules/quests/QuestRows.h"

namespace game {

class GameSettingContext;

/// What these heroes have reached for a quest, like their number or a level; 0 for a quest that is not about heroes.
int64_t HeroStanding(const GameSettingContext& tables, const Array<Ref<protocol::HeroData>>& heroes, const QuestSetting& quest);

}  // namespace game
