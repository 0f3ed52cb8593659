#pragma once

#include "core/ReturnTarget.h"

namespace game {

/// The event of turning cards over.
class FlopCardAwardWnd {
public:
    static void Create(uint32_t activityRewardId, Ref<ReturnTarget> back = {});
};

}  // namespace game
