#pragma once

#include "core/Prelude.h"

namespace game {

/// The first code point of a text, and the rest.
inline std::pair<Text, Text> SplitInitial(std::string_view text) {
    size_t length = text.empty() ? 0 : 1;
    while (length < text.size() && (text[length] & 0xC0) == 0x80) ++length;
    return {Text(text.substr(0, length)), Text(text.substr(length))};
}

}  // namespace game
