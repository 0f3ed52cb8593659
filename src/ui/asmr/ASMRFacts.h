#pragma once

#include "core/Prelude.h"

namespace game {

struct ASMRItemSetting;
struct UnlockPar;

/// Whether the player can unlock a voice drama.
struct ASMRFacts {
    /// Whether the player has the items that this way takes.
    static bool CanPay(const UnlockPar& way);
    /// True when the drama is still locked, and one of its two ways is open and can be paid.
    static bool CanUnlock(const ASMRItemSetting& drama);
};

}  // namespace game
