#pragma once

#include "core/Prelude.h"
#include "libs/utilities/Json.h"

namespace game {

/// Reads the JSON that a record or a table holds in a text. One that is absent or unreadable gives an empty value.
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
