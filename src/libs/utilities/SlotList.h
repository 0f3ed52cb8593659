#pragma once

#include <algorithm>
#include <cstddef>
#include <optional>
#include <vector>

namespace NX {

/// Elements that keep their places. A new one takes the place that was freed last, or a new place at the end. The server's collections have
/// the same order, which decides between equal elements.
template <class T>
class SlotList {
public:
    size_t Add(T item) {
        if (_freed.empty()) {
            _slots.emplace_back(std::move(item));
            return _slots.size() - 1;
        }
        size_t slot = _freed.back();
        _freed.pop_back();
        _slots[slot] = std::move(item);
        return slot;
    }
    void RemoveAt(size_t slot) {
        _slots.at(slot).reset();
        _freed.push_back(slot);
    }
    void Remove(const T& item) { RemoveAt(static_cast<size_t>(std::ranges::find(_slots, item) - _slots.begin())); }
    bool IsEmpty() const { return _slots.size() == _freed.size(); }

    /// The first element that fits; null when none does.
    template <class F>
    const T* Find(F fits) const {
        for (const std::optional<T>& slot : _slots) {
            if (slot && fits(*slot)) return &*slot;
        }
        return nullptr;
    }

    /// Calls `run(slot, element)` in the order of the places.
    template <class F>
    void ForEach(F run) const {
        for (size_t slot = 0; slot < _slots.size(); ++slot) {
            if (_slots[slot]) run(slot, *_slots[slot]);
        }
    }

private:
    std::vector<std::optional<T>> _slots;
    std::vector<size_t> _freed;
};

}  // namespace NX
