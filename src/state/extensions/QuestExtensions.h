#pragma once

#include "rules/quests/QuestContent.h"

namespace game {

enum class WndOpenType : int32_t;

/// What all cells of quests share. Without a row the answers are false or empty; only `FeatureOf` needs one.
struct QuestExtensions : QuestContent {
    /// Whether the cell has a button that leads to where the quest is done.
    static bool CanGoWnd(Row<QuestSetting> quest);
    /// Whether that place is open to the player yet.
    static bool CheckQuestCanGoWndOpen(Row<QuestSetting> quest);
    /// The feature that has to be open for the quest.
    static WndOpenType FeatureOf(Row<QuestSetting> quest);
    /// Empty for a quest that is no achievement.
    static Text GetDesignationKindIconName(Row<QuestSetting> quest);
};

}  // namespace game
