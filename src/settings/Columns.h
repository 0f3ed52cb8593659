#pragma once

#include "settings/Prelude.h"

// What rows do with the texts in their columns.

namespace game {

/// The ids of a list like "101/102", in order. What is no number is left out.
Array<uint32_t> ReadIds(const Text& list);

/// The same, but each id once, without 0, and what is no number throws `FormatError`.
Array<uint32_t> ReadDistinctIds(const Text& list);

}  // namespace game
