#pragma once

#include "settings/Prelude.h"

// Reads lists of ids from columns of text.

namespace game {

/// The ids of a list like "101/102", in order. Skips what is no number.
Array<uint32_t> ReadIds(const Text& list);

/// The ids of such a list without 0 and duplicates. Throws `FormatError` for what is no number.
Array<uint32_t> ReadDistinctIds(const Text& list);

}  // namespace game
