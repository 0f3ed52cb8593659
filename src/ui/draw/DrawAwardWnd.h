#pragma once

#include "core/ReturnTarget.h"

namespace game {

/// The event of drawing from boxes.
class DrawAwardWnd {
public:
    static void Create(uint32_t activityRewardId, Ref<ReturnTarget> back = {});
};

}  // namespace game
