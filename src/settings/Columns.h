#pragma once

#include "settings/Prelude.h"

#include <charconv>

// What rows do with the texts in their columns.

namespace game {

/// False when the text, apart from blanks around it, is not a number of that type.
template <class N>
bool ParseNumber(const Text& text, N& value) {
    const Text trimmed = text.Trim();
    std::string_view digits = trimmed;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    return error == std::errc() && end == digits.data() + digits.size();
}

/// The ids of a list like "101/102", in order. What is no number is left out.
Array<uint32_t> ReadIds(const Text& list);

/// The same, but each id once, without 0, and what is no number throws `FormatError`.
Array<uint32_t> ReadDistinctIds(const Text& list);

}  // namespace game
