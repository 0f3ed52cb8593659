#pragma once

#include "libs/utilities/Format.h"

#include <list>
#include <unordered_map>

namespace NX {

/// Keeps the values that were used last, up to a total size. Values are references, and null stands for "nothing". A derived class can make
/// missing values, give entries a size, and be told when one is removed.
template <class TKey, class TValue>
class LruCache {
public:
    struct Element {
        TKey Key;
        TValue Value;

        friend bool operator==(const Element&, const Element&) = default;
        size_t GetHashCode() const { return std::hash<TKey>()(Key) ^ std::hash<TValue>()(Value); }
    };

    explicit LruCache(int maxSize) : _maxSize(Checked(maxSize)) {}
    virtual ~LruCache() = default;

    /// The value, which now counts as used last. A missing one is made by `Create` and kept, unless it is null.
    TValue Get(const TKey& key) {
        ThrowIfNull(key, "key");
        if (auto found = _cacheMap.find(key); found != _cacheMap.end()) {
            ++_hitCount;
            _lruList.splice(_lruList.end(), _lruList, found->second);
            return found->second->Value;
        }
        ++_missCount;
        TValue value = Create(key);
        if (value == nullptr) return value;
        ++_createCount;
        Take(key);  // `Create` may have stored one itself
        Append(key, value);
        TrimToSize(_maxSize);
        return value;
    }
    /// Returns the value that was replaced, or null.
    TValue Put(const TKey& key, const TValue& value) {
        ThrowIfNull(key, "key");
        ThrowIfNull(value, "value");
        TValue old = Take(key);
        ++_putCount;
        Append(key, value);
        if (old != nullptr) EntryRemoved(false, key, old, value);
        TrimToSize(_maxSize);
        return old;
    }
    TValue Remove(const TKey& key) {
        ThrowIfNull(key, "key");
        TValue old = Take(key);
        if (old != nullptr) EntryRemoved(false, key, old, nullptr);
        return old;
    }
    void Resize(int maxSize) {
        _maxSize = Checked(maxSize);
        TrimToSize(maxSize);
    }
    /// Drops what was used longest ago until the rest fits.
    void TrimToSize(int maxSize) {
        for (;;) {
            if (_size < 0 || (_cacheMap.empty() && _size != 0))
                throw InvalidOperation("LruCache.SizeOf() is reporting inconsistent results!");
            if (_size <= maxSize || _cacheMap.empty()) return;
            Element oldest = _lruList.front();
            Take(oldest.Key);
            ++_evictionCount;
            EntryRemoved(true, oldest.Key, oldest.Value, nullptr);
        }
    }
    void EviceAll() { TrimToSize(-1); }

    int PutCount() const { return _putCount; }
    int EvictionCount() const { return _evictionCount; }
    int CreateCount() const { return _createCount; }
    int HitCount() const { return _hitCount; }
    int MissCount() const { return _missCount; }
    int MaxSize() const { return _maxSize; }
    int Size() const { return _size; }

    virtual Text ToText() const {
        int lookups = _hitCount + _missCount;
        return Format(
            "[LruCache: {{ PutCount = {0}, EvictionCount = {1}, CreateCount = {2}, HitCount = {3}, MissCount = {4}, "
            "MaxSize = {5}, Size = {6}, hitRate = {7} }}]",
            _putCount, _evictionCount, _createCount, _hitCount, _missCount, _maxSize, _size, lookups ? _hitCount * 100 / lookups : 0);
    }

protected:
    virtual TValue Create(const TKey&) { return nullptr; }
    virtual int SizeOf(const TKey&, const TValue&) { return 1; }
    virtual void EntryRemoved(bool /*evicted*/, const TKey&, const TValue& /*oldValue*/, const TValue& /*newValue*/) {}

private:
    std::list<Element> _lruList;  // the value used last is at the end
    std::unordered_map<TKey, typename std::list<Element>::iterator> _cacheMap;
    int _maxSize;
    int _size = 0;
    int _putCount = 0, _evictionCount = 0, _createCount = 0, _hitCount = 0, _missCount = 0;

    static int Checked(int maxSize) {
        if (maxSize <= 0) throw ArgumentError("maxSize <= 0", "maxSize");
        return maxSize;
    }
    int CheckedSizeOf(const TKey& key, const TValue& value) {
        int size = SizeOf(key, value);
        if (size < 0) throw InvalidOperation("SizeOf result must > 0");
        return size;
    }
    void Append(const TKey& key, const TValue& value) {
        _size += CheckedSizeOf(key, value);
        _cacheMap[key] = _lruList.insert(_lruList.end(), {key, value});
    }
    TValue Take(const TKey& key) {
        auto found = _cacheMap.find(key);
        if (found == _cacheMap.end()) return nullptr;
        TValue value = found->second->Value;
        _size -= CheckedSizeOf(key, value);
        _lruList.erase(found->second);
        _cacheMap.erase(found);
        return value;
    }
};

}  // namespace NX
