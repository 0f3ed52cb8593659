#include "state/OrderedMap.h"

namespace game {

int32_t KeyIndex::Find(MapKey key) const {
    return _slots.IsEmpty() ? -1 : static_cast<int32_t>(_slots[SlotOf(key)]) - 1;
}

uint32_t KeyIndex::FindOrAdd(MapKey key) {
    if (_keys.Count() * 2 >= _slots.Count()) Rehash(std::max(16u, _slots.Count() * 2));
    uint32_t& slot = _slots[SlotOf(key)];
    if (!slot) {
        _keys.Add(key);
        slot = _keys.Count();
    }
    return slot - 1;
}

void KeyIndex::RemoveAt(uint32_t place) {
    const uint32_t mask = _slots.Count() - 1;
    const uint32_t removed = SlotOf(_keys[place]);
    _slots[removed] = 0;
    // A key in one of the next slots may be there only because its own was taken. It is entered again, or the search for it would end at
    // the slot that is now free.
    for (uint32_t slot = (removed + 1) & mask; _slots[slot]; slot = (slot + 1) & mask) {
        const uint32_t entry = std::exchange(_slots[slot], 0);
        _slots[SlotOf(_keys[entry - 1])] = entry;
    }
    for (uint32_t& entry : _slots) {
        if (entry > place + 1) --entry;
    }
    _keys.RemoveAt(place);
}

void KeyIndex::Clear() {
    _keys.Clear();
    _slots.Clear();
}

/// The slot that holds the key, or the free slot where it would be added.
uint32_t KeyIndex::SlotOf(MapKey key) const {
    constexpr uint64_t kGoldenRatio = 0x9E3779B97F4A7C15;
    uint64_t hash = (key.Low * kGoldenRatio + key.High) * kGoldenRatio + key.Second;
    hash = (hash ^ hash >> 32) * kGoldenRatio;
    const uint32_t mask = _slots.Count() - 1;
    uint32_t slot = static_cast<uint32_t>(hash >> 32) & mask;
    while (_slots[slot] && _keys[_slots[slot] - 1] != key) slot = (slot + 1) & mask;
    return slot;
}

void KeyIndex::Rehash(uint32_t slots) {
    _slots.Clear();
    _slots.Resize(slots);
    for (uint32_t place = 0; place < _keys.Count(); ++place) _slots[SlotOf(_keys[place])] = place + 1;
}

}  // namespace game
