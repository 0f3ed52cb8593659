#pragma once

#include "core/ReturnTarget.h"

namespace game {

/// The event of poking holes for prizes.
class PokeAwardWnd {
public:
    static void Create(uint32_t activityRewardId, Ref<ReturnTarget> back = {});
};

}  // namespace game
