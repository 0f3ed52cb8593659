#pragma once

#include "protocol/records/Rewards.h"

namespace game {

/// An item as a reward for icons and reward windows.
inline Ref<ShowGetResult> ItemReward(uint32_t itemId, uint32_t amount) {
    return New<ShowGetResult>({.ShowType = ShowGetType::Item, .ShowId = itemId, .ShowAmount = amount});
}

/// What a ranking awards beside goods: a sticker and a title. An id of 0 is none.
inline Array<Ref<ShowGetResult>> HonourRewards(uint32_t stickerId, uint32_t titleQuestId) {
    Array<Ref<ShowGetResult>> rewards;
    if (stickerId != 0) rewards.Add(New<ShowGetResult>({.ShowType = ShowGetType::Stickers, .ShowId = stickerId}));
    if (titleQuestId != 0) rewards.Add(New<ShowGetResult>({.ShowType = ShowGetType::Quest, .ShowId = titleQuestId}));
    return rewards;
}

}  // namespace game
