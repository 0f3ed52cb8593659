#pragma once

#include "core/ReturnTarget.h"

namespace game {

/// The guessing event.
class GuessingAwardWnd {
public:
    static void Create(uint32_t activityRewardId, Ref<ReturnTarget> back = {});
};

}  // namespace game
