#pragma once

#include "core/Prelude.h"

namespace protocol {
struct CreateItemUpdateData;
}

namespace game {

/// Applies what an action has given and taken.
class CreateItemHandle {
public:
    /// Subscribers see the order: coins, items, heroes, equipment, quests, the times of offers.
    void UpdateData(const Ref<CreateItemUpdateData>& data);
};

}  // namespace game
