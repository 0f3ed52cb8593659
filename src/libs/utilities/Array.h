#pragma once

#include "libs/utilities/Errors.h"

#include <algorithm>
#include <cstring>
#include <initializer_list>
#include <limits>
#include <memory>
#include <new>
#include <ranges>

namespace NX {

/// `Array<T> Items = Empty;` starts without elements but not null.
inline constexpr struct EmptyArray {
} Empty;

/// A growing array that can be null. A null array reads as empty; an index out of range throws `IndexOutOfRange`.
/// Copying copies the elements; pass `const Array<T>&` to code that doesn't keep the array.
template <class T>
class Array {
public:
    using value_type = T;
    using iterator = T*;
    using const_iterator = const T*;

    constexpr Array() noexcept = default;
    constexpr Array(std::nullptr_t) noexcept {}
    Array(EmptyArray) noexcept : _data(Nothing()) {}
    /// `count` elements with their default value.
    explicit Array(uint32_t count) : Array() { Resize(count); }
    Array(std::initializer_list<T> items) : Array(items.begin(), items.end()) {}
    template <std::input_iterator I, std::sentinel_for<I> S>
    Array(I first, S last) : Array() {
        Clear();
        if constexpr (std::sized_sentinel_for<S, I>) {
            Append(first, CheckedCount(static_cast<size_t>(last - first)));
        } else {
            for (; first != last; ++first) Add(*first);
        }
    }
    Array(const Array& other) : Array() { CopyFrom(other); }
    Array(Array&& other) noexcept { Swap(other); }
    Array& operator=(Array other) noexcept {
        Swap(other);
        return *this;
    }
    ~Array() { Free(); }

    bool IsNull() const noexcept { return !_data; }
    bool IsEmpty() const noexcept { return !_count; }
    uint32_t Count() const noexcept { return _count; }

    T& operator[](size_t index) {
        if (index >= _count) ThrowIndexOutOfRange();
        return _data[index];
    }
    const T& operator[](size_t index) const {
        if (index >= _count) ThrowIndexOutOfRange();
        return _data[index];
    }
    T& First() { return (*this)[0]; }
    const T& First() const { return (*this)[0]; }
    T& Last() { return (*this)[size_t {_count} - 1]; }
    const T& Last() const { return (*this)[size_t {_count} - 1]; }

    T* begin() noexcept { return _data; }
    T* end() noexcept { return _data + _count; }
    const T* begin() const noexcept { return _data; }
    const T* end() const noexcept { return _data + _count; }
    size_t size() const noexcept { return _count; }
    bool empty() const noexcept { return !_count; }

    template <class... A>
    T& Emplace(A&&... args) {
        if (_count == _capacity) return Grow(T(std::forward<A>(args)...));
        return *new (_data + _count++) T(std::forward<A>(args)...);
    }
    void Add(T item) { Emplace(std::move(item)); }
    template <std::ranges::input_range R>
    void AddRange(const R& items) {
        for (const auto& item : items) Add(item);
    }
    void Insert(size_t index, T item) {
        if (index > _count) ThrowIndexOutOfRange();
        Add(std::move(item));
        std::rotate(begin() + index, end() - 1, end());
    }
    void RemoveAt(size_t index) {
        if (index >= _count) ThrowIndexOutOfRange();
        std::move(begin() + index + 1, end(), begin() + index);
        Resize(_count - 1);
    }
    /// Removes the elements for which `fits` is true, and returns their number.
    template <class F>
    uint32_t RemoveIf(F fits) {
        uint32_t left = static_cast<uint32_t>(std::remove_if(begin(), end(), fits) - begin());
        uint32_t removed = _count - left;
        if (removed) Resize(left);
        return removed;
    }
    /// Empties the array; a null one becomes empty.
    void Clear() { Resize(0); }
    /// New elements have their default value.
    void Resize(uint32_t count) {
        if (!_data) _data = Nothing();
        if (count > _capacity) Reserve(count);
        while (_count > count) std::destroy_at(_data + --_count);
        if (_count == count) return;
        std::uninitialized_value_construct(_data + _count, _data + count);
        _count = count;
    }
    void Reserve(uint32_t capacity) {
        if (capacity > _capacity) Move(capacity);
    }

    int32_t IndexOf(const T& item) const {
        const T* at = std::find(begin(), end(), item);
        return at == end() ? -1 : static_cast<int32_t>(at - begin());
    }
    bool Contains(const T& item) const { return IndexOf(item) >= 0; }

    friend bool operator==(const Array& a, const Array& b) { return std::equal(a.begin(), a.end(), b.begin(), b.end()); }

private:
    T* _data = nullptr;
    uint32_t _count = 0;
    uint32_t _capacity = 0;

    // Marks an array that is empty but not null.
    static T* Nothing() noexcept {
        alignas(T) static std::byte place[sizeof(T)];
        return reinterpret_cast<T*>(place);
    }
    static uint32_t CheckedCount(size_t count) {
        if (count > std::numeric_limits<uint32_t>::max()) throw OverflowError("An array cannot hold that many elements.");
        return static_cast<uint32_t>(count);
    }
    void Swap(Array& other) noexcept {
        std::swap(_data, other._data);
        std::swap(_count, other._count);
        std::swap(_capacity, other._capacity);
    }
    void CopyFrom(const Array& other) {
        if (other.IsNull()) return;
        Clear();
        Append(other._data, other._count);
    }
    // Copies all elements in one call, which for plain data is one copy of memory.
    template <class I>
    void Append(I first, uint32_t count) {
        Reserve(CheckedCount(size_t {_count} + count));
        std::uninitialized_copy_n(first, count, _data + _count);
        _count += count;
    }
    T& Grow(T item) {  // by value, since the item may lie in this array
        Move(CheckedCount(std::max<size_t>(4, size_t {_capacity} * 2)));
        return *new (_data + _count++) T(std::move(item));
    }
    void Move(uint32_t capacity) {
        T* place = static_cast<T*>(::operator new(sizeof(T) * size_t {capacity}, std::align_val_t(alignof(T))));
        // By hand: the library's algorithm is slow to compile, and every file has a dozen kinds of arrays.
        if constexpr (std::is_trivially_copyable_v<T>) {
            if (_count) std::memcpy(static_cast<void*>(place), _data, sizeof(T) * _count);
        } else {
            for (uint32_t i = 0; i < _count; ++i) new (place + i) T(std::move(_data[i]));
        }
        uint32_t count = _count;
        Free();
        _data = place;
        _count = count;
        _capacity = capacity;
    }
    void Free() noexcept {
        std::destroy_n(_data, _count);
        if (_capacity) ::operator delete(_data, std::align_val_t(alignof(T)));
        _data = nullptr;
        _count = _capacity = 0;
    }
};

using Bytes = Array<uint8_t>;

}  // namespace NX
