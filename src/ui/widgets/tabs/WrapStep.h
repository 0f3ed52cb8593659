#pragma once

#include "core/Prelude.h"

namespace game {

/// The index to which a left (-1) or right (+1) arrow leads; after the last comes the first. An invalid `index` leads to the last or the
/// first, a `count` of 0 to -1.
constexpr int WrapStep(int index, int count, int step) {
    if (count <= 0) return -1;
    if (index < 0 || index >= count) return step < 0 ? count - 1 : 0;
    return ((index + step) % count + count) % count;
}

/// The entry to which the arrow leads. Without entries it is `current`.
template <class T>
T WrapStep(const Array<T>& entries, const T& current, int step) {
    return entries.IsEmpty() ? current : entries[WrapStep(entries.IndexOf(current), static_cast<int>(entries.Count()), step)];
}

}  // namespace game
