#pragma once

#include "core/Prelude.h"

namespace game {

/// Announces newly earned guild titles.
class GuildDesignationGetWnd {
public:
    static void Create(Array<uint32_t> showIds);
};

}  // namespace game
