#pragma once

#include "core/NotBuiltYet.h"
#include "protocol/records/Banners.h"

namespace game {

/// The list of what is on.
class ActivityListWnd {
public:
    /// 0 selects the first banner. `updateBannerInfo` runs when something was read.
    static void Create(int64_t defaultSelectId, Action<> updateBannerInfo, Action<Ref<BannerActivityListData>> goToBack, bool arriveMode) {
        NotBuiltYet("ActivityListWnd");
    }
};

}  // namespace game
