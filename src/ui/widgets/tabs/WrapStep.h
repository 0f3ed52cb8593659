#pragma once

#include "core/Prelude.h"

namespace game {

/// The place that a left (-1) or right (+1) arrow leads to, around the ends. From a place that is none it leads to the last or the first;
/// without places to -1.
constexpr int WrapStep(int index, int count, int step) {
    if (count <= 0) return -1;
    if (index < 0 || index >= count) return step < 0 ? count - 1 : 0;
    return ((index + step) % count + count) % count;
}

/// The same among entries; without any it stays.
template <class T>
T WrapStep(const Array<T>& entries, const T& current, int step) {
    return entries.IsEmpty() ? current : entries[WrapStep(entries.IndexOf(current), static_cast<int>(entries.Count()), step)];
}

}  // namespace game
