#pragma once

#include "core/Prelude.h"
#include "libs/utilities/Json.h"

namespace game {

/// Reads JSON that a record or a table holds as text. An empty or unreadable text gives an empty value.
template <class T>
T FromStoredJson(const Text& json) {
    if (json.IsEmpty()) return {};
    try {
        return FromJson<T>(json);
    } catch (const std::exception&) {
        return {};
    }
}

}  // namespace game
