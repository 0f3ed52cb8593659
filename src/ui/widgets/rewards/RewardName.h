#pragma once

#include "core/Prelude.h"
#include "protocol/records/Rewards.h"

namespace game {

/// What a reward is called; empty when it has no row.
Text RewardName(ShowGetType type, uint32_t id);
inline Text ItemName(uint32_t itemId) {
    return RewardName(ShowGetType::Item, itemId);
}

/// Whether it comes in amounts, like items and points.
bool IsCounted(ShowGetType type);
/// "Rice Ball ×3"
Text WithAmount(const Text& name, uint32_t amount);

}  // namespace game
