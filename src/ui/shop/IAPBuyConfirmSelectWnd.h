#pragma once

#include "core/NotBuiltYet.h"
#include "protocol/records/Purchases.h"

namespace game {

/// Lists offers to choose from.
class IAPBuyConfirmSelectWnd {
public:
    static void Create(Action<> updateBack, const Array<Ref<IAPShopTimeOpenData>>& datas) {
        NotBuiltYet("IAPBuyConfirmSelectWnd", updateBack);
    }
};

}  // namespace game
