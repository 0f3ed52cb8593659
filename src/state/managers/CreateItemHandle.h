#pragma once

#include "core/Prelude.h"

namespace protocol {
struct CreateItemUpdateData;
}

namespace game {

/// Updates the managers with what an action has given and taken.
class CreateItemHandle {
public:
    /// Subscribers notice this order: coins, items, heroes, equipment, quests, the times of offers.
    void UpdateData(const Ref<CreateItemUpdateData>& data);
};

}  // namespace game
