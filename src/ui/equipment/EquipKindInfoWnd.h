#pragma once

#include "core/Prelude.h"

namespace game {

enum class ArmsType : uint8_t;

/// Explains a kind of weapon.
class EquipKindInfoWnd {
public:
    static void Create(ArmsType arms);
};

}  // namespace game
