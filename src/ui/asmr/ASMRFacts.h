#pragma once

#include "core/Prelude.h"

namespace game {

struct ASMRItemSetting;
struct UnlockPar;

/// Whether the player can unlock a voice drama.
struct ASMRFacts {
    /// What the unlocking takes is there.
    static bool CanPay(const UnlockPar& way);
    /// It is still locked, and one of its two ways is open and can be paid.
    static bool CanUnlock(const ASMRItemSetting& drama);
};

}  // namespace game
