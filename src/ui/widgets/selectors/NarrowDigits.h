#pragma once

#include "core/Prelude.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Utf8.h"

namespace game {

/// The text with ordinary digits in place of the wide ones that a Japanese or Chinese input method writes.
inline Text NarrowDigits(Text typed) {
    constexpr uint32_t kWideZero = 0xFF10;
    for (uint32_t digit = 0; digit < 10; ++digit) typed = typed.Replace(Utf8::Encode(kWideZero + digit), Format("{0}", digit));
    return typed;
}

}  // namespace game
