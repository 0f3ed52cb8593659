#pragma once

#include "core/Prelude.h"

namespace game {

/// Tells about one bonus of an event.
class EventBuffInfoWnd {
public:
    static void Create(uint32_t heroId, uint32_t skillId, uint32_t itemId, uint32_t itemAmount, bool isLock);
};

}  // namespace game
