#pragma once

#include "core/Prelude.h"

namespace game {

/// Makes items of other items.
class ItemSynthesisWnd {
public:
    static void Create(Action<> updateItemCallback, uint32_t selectItemId = 0);
};

}  // namespace game
