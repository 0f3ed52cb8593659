#pragma once

#include "core/Prelude.h"
#include "engine/ui/DropDown.h"
#include "libs/utilities/Format.h"

namespace game {

/// Offers the numbers from 1 to `count`, like the days of a month, and chooses the first. A list of this length stays as it is.
inline void OfferNumbers(DropDown& dropDown, uint32_t count) {
    if (dropDown.options.Count() == count) return;
    dropDown.options.Clear();
    for (uint32_t number = 1; number <= count; ++number) dropDown.options.Add(Format("{0}", number));
    dropDown.SetSilently(0);
}

}  // namespace game
