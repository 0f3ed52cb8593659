#pragma once

#include "core/Prelude.h"
#include "protocol/records/Purchases.h"

namespace game {

/// The products that the home window has buttons for.
struct Offers {
    /// The offers that are open for a limited time, the oldest first.
    static Array<Ref<IAPShopTimeOpenData>> Timed();
    /// A list for each button: all timed ones together, then each growth fund that can be bought.
    static Array<Array<Ref<IAPShopTimeOpenData>>> ForButtons();
    static bool IsGrowthFund(uint32_t iapId);
};

}  // namespace game
