#pragma once

#include "settings/GameSettingContext.h"

namespace game {

struct QuestContent {
    /// What the player has to do, with the names of what the quest is about; empty for a row that is missing.
    static Text GetContentShow(const GameSettingContext& settings, Row<QuestSetting> quest);
};

}  // namespace game
