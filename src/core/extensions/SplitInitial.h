#pragma once

#include "core/Prelude.h"
#include "libs/utilities/Utf8.h"

namespace game {

/// The first code point of a text, and the rest.
inline std::pair<Text, Text> SplitInitial(std::string_view text) {
    const size_t length = Utf8::After(text, 0);
    return {Text(text.substr(0, length)), Text(text.substr(length))};
}

}  // namespace game
