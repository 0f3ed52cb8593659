#pragma once

#include "core/ReturnTarget.h"

namespace game {

/// The rewards for purchases in a period.
class CumulativeStoreAwardWnd {
public:
    static void Create(uint32_t cumulativeStoredId, Ref<ReturnTarget> back = {});
};

}  // namespace game
