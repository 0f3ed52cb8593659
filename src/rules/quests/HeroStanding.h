#pragma once

#include "protocol/records/Heroes.h"
#include "rules/quests/QuestRows.h"

namespace game {

class GameSettingContext;

/// What these heroes have reached of that which a quest asks for; 0 for a quest about anything else.
int64_t HeroStanding(const GameSettingContext& tables, const Array<Ref<protocol::HeroData>>& heroes, const QuestSetting& quest);

}  // namespace game
