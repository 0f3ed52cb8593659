#pragma once

#include "core/Prelude.h"

namespace game {

/// The key of a record: a unique id, a number or enumeration, or a number together with one of these.
struct MapKey {
    uint64_t Low = 0, High = 0, Second = 0;

    MapKey() = default;
    MapKey(const Guid& id) {
        std::memcpy(&Low, id.Bytes.data(), sizeof(Low));
        std::memcpy(&High, id.Bytes.data() + sizeof(Low), sizeof(High));
    }
    template <class N>
        requires std::integral<N> || std::is_enum_v<N>
    MapKey(N number) : Low(static_cast<uint64_t>(number)) {}
    template <class N>
    MapKey(N number, MapKey other) : Low(other.Low), High(other.High), Second(static_cast<uint64_t>(number)) {}
    template <class A, class B>
    MapKey(const std::pair<A, B>& both) : MapKey(both.first, both.second) {}

    bool operator==(const MapKey&) const = default;
};

/// Finds the place of a key in a list of keys, in constant time. The owner keeps its values at the same places.
class KeyIndex {
public:
    /// -1 for a key that is not there.
    int32_t Find(MapKey key) const;
    /// The key's place. A new key is added at the end.
    uint32_t FindOrAdd(MapKey key);
    /// All later keys move up by one place.
    void RemoveAt(uint32_t place);
    void Clear();

private:
    Array<MapKey> _keys;
    Array<uint32_t> _slots;  // a key's place plus 1, or 0 when free; at most half are taken

    uint32_t SlotOf(MapKey key) const;
    void Rehash(uint32_t slots);
};

/// A map in the order of first insertion: a replaced entry keeps its place. Insertions and removals invalidate all references into it.
template <class K, class V>
class OrderedMap {
public:
    struct Entry {
        K Key;
        V Value;
    };

    V& operator[](const K& key) {
        uint32_t place = _index.FindOrAdd(key);
        if (place == _entries.Count()) _entries.Add({key, V()});
        return _entries[place].Value;
    }
    /// Null when the key is not there.
    const V* Find(const K& key) const {
        int32_t place = _index.Find(key);
        return place < 0 ? nullptr : &_entries[place].Value;
    }
    V* Find(const K& key) { return const_cast<V*>(std::as_const(*this).Find(key)); }
    /// `V()` when the key is not there.
    V ValueOf(const K& key) const {
        const V* value = Find(key);
        return value ? *value : V();
    }
    bool Contains(const K& key) const { return _index.Find(key) >= 0; }
    void Remove(const K& key) {
        int32_t place = _index.Find(key);
        if (place < 0) return;
        _index.RemoveAt(place);
        _entries.RemoveAt(place);
    }
    void Clear() {
        _index.Clear();
        _entries.Clear();
    }

    uint32_t Count() const { return _entries.Count(); }
    bool IsEmpty() const { return _entries.IsEmpty(); }
    const Entry* begin() const { return _entries.begin(); }
    const Entry* end() const { return _entries.end(); }

private:
    KeyIndex _index;
    Array<Entry> _entries;
};

}  // namespace game
