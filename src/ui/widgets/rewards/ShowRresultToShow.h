#pragma once

#include "core/Prelude.h"

namespace protocol {
struct M2C_GetQuestReward;
struct ShowGetResult;
}  // namespace protocol

namespace game {

/// Shows what a reply has granted: one reward by itself, any other number as a list.
struct ShowRresultToShow {
    static void ShowWndWithCheckOne(const Array<Ref<ShowGetResult>>& showResult, Action<> endBack = {});
    /// Also tells of the titles and stickers that the claimed quests bring. Without a result or a title, `endBack` runs at once.
    static void ShowWndWithCheckOneForQuest(const Ref<M2C_GetQuestReward>& protocol, Action<> endBack = {});
};

}  // namespace game
