#pragma once

#include "libs/utilities/Probability.h"
#include "libs/utilities/Ref.h"

#include <map>

namespace NX {

/// Calls `action` with a copy of each element, since the array may change meanwhile.
template <class T, class F>
void ForEach(Array<T>& source, F action) {
    for (uint32_t i = 0; i < source.Count(); ++i) action(T(source[i]));
}
template <class R, class F>
void ForEach(const R& source, F action) {
    for (const auto& item : source) action(item);
}

template <class R, class F>
auto ForEachTo(const R& source, F func) {
    Array<std::decay_t<decltype(func(*std::begin(source)))>> results;
    results.Clear();
    for (const auto& item : source) results.Add(func(item));
    return results;
}

/// The value of the key. A missing one is added; where the values are `Ref`s, it is a new record and not null.
template <class M>
auto& GetOrCreate(M& dict, const typename M::key_type& key) {
    auto [entry, isNew] = dict.try_emplace(key);
    if constexpr (std::derived_from<typename M::mapped_type, AnyRef>) {
        if (isNew) entry->second = New<typename M::mapped_type::element_type>();
    }
    return entry->second;
}

/// The index of a value in the sorted part of an array; when it is missing, the complement of the index where it belongs.
template <class T, class V, class C = std::compare_three_way>
int BinarySearch(const Array<T>& list, const V& value, int index, int length, C comparer = {}) {
    ThrowIfNull(list, "list");
    const int count = static_cast<int>(list.Count());
    if (index >= count || index < 0 || length <= 0) return ~count;
    auto from = list.begin() + index, to = from + std::min(length, count - index);
    while (from < to) {
        auto middle = from + (to - from - 1) / 2;
        auto order = comparer(*middle, value);
        if (order == 0) return static_cast<int>(middle - list.begin());
        if (order < 0) {
            from = middle + 1;
        } else {
            to = middle;
        }
    }
    return ~static_cast<int>(from - list.begin());
}

/// The entries whose keys lie from `lower` to `upper`, both included.
template <class K, class V, class C>
auto Range(const std::map<K, V, C>& sortedList, const K& lower, const K& upper) {
    auto from = sortedList.lower_bound(lower);
    return std::ranges::subrange(from, sortedList.key_comp()(upper, lower) ? from : sortedList.upper_bound(upper));
}
template <class K, class V, class C>
Array<K> RangeKey(const std::map<K, V, C>& sortedList, const K& lower, const K& upper) {
    return ForEachTo(Range(sortedList, lower, upper), [](auto& entry) { return entry.first; });
}
template <class K, class V, class C>
Array<V> RangeValue(const std::map<K, V, C>& sortedList, const K& lower, const K& upper) {
    return ForEachTo(Range(sortedList, lower, upper), [](auto& entry) { return entry.second; });
}

/// Swaps each element with one drawn from the whole range, which makes some orders likelier. Only for peers that must come to the same
/// order from the same seed; else use `ShuffleFairly`. With a `start` above 0 it can throw `IndexOutOfRange`.
template <class T>
void Shuffle(Array<T>& list, int start, int count, Random& random) {
    for (int i = start; i < count; ++i) {
        int other = start + Probability::GetRandomInt(random, count);
        std::swap(list[static_cast<size_t>(i)], list[static_cast<size_t>(other)]);
    }
}

/// Every order is as likely as any other.
template <class T>
void ShuffleFairly(Array<T>& list) {
    for (size_t left = list.Count(); left > 1; --left)
        std::swap(list[left - 1], list[static_cast<size_t>(Probability::GetRandomInt(static_cast<int>(left)))]);
}

}  // namespace NX
