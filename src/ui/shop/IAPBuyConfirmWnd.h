#pragma once

#include "core/NotBuiltYet.h"
#include "engine/routine/Routine.h"
#include "protocol/records/Purchases.h"

namespace game {

/// Presents the offers that have just opened.
class IAPBuyConfirmWnd {
public:
    static void Create(Action<> updateBack, const Array<Ref<IAPShopTimeOpenData>>& datas) { NotBuiltYet("IAPBuyConfirmWnd", updateBack); }
    /// In line, for the daily pop-ups, which have filtered the offers.
    static Routine LoadWnd(Action<> updateBack, Array<Ref<IAPShopTimeOpenData>> datas) {
        updateBack();
        return {};
    }
};

}  // namespace game
