#pragma once

#include "core/ReturnTarget.h"

namespace game {

/// The event of collecting points.
class IntegralAwardWnd {
public:
    static void Create(uint32_t activityRewardId, Ref<ReturnTarget> back = {});
};

}  // namespace game
