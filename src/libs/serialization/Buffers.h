#pragma once

#include "libs/utilities/Array.h"

#include <optional>
#include <span>

namespace NX::Serialization {

/// Values may lie this many objects and arrays deep. It keeps hostile bytes, and records that refer to each other in a circle,
/// from exhausting the stack.
inline constexpr int MaxDepth = 100;

/// Stands in the place of a type code or of an element count where there is no value.
inline constexpr uint32_t NullCode = 0xFFFFFFFF;

/// A growing buffer that values are written to.
class Writer {
public:
    Writer() = default;
    Writer(const Writer&) = delete;
    Writer& operator=(const Writer&) = delete;
    ~Writer();

    /// The calling thread's own writer, emptied. It keeps its memory from call to call.
    static Writer& OfThread();

    std::span<const uint8_t> Written() const noexcept { return {_first, _at}; }
    Bytes ToBytes() const { return Bytes(_first, _at); }
    void Clear() noexcept { _at = _first; }

    /// Makes room for `size` more bytes. Whoever writes there calls `Advance` with the new end.
    uint8_t* Room(size_t size) {
        if (static_cast<size_t>(_end - _at) < size) [[unlikely]]
            Grow(size);
        return _at;
    }
    void Advance(uint8_t* end) noexcept { _at = end; }

    template <class T>
    void Write(T value) {
        uint8_t* at = Room(sizeof value);
        std::memcpy(at, &value, sizeof value);
        _at = at + sizeof value;
    }
    void WriteBytes(const void* bytes, size_t size);
    /// A length in groups of 7 bits, the lowest first.
    void WriteLength(uint32_t length);

private:
    friend class Formatter;

    uint8_t* _first = nullptr;
    uint8_t* _at = nullptr;
    uint8_t* _end = nullptr;
    int _depth = 0;

    void Grow(size_t size);
};

/// Reads values from bytes, one after the other. The bytes belong to the caller and must outlive the reader.
class Reader {
public:
    /// With `borrowTexts` the texts that are read point into `data` and copy nothing, so the bytes must outlive them too.
    explicit Reader(std::span<const uint8_t> data, size_t offset = 0, bool borrowTexts = false);

    size_t Position() const noexcept { return static_cast<size_t>(_at - _first); }
    size_t Left() const noexcept { return static_cast<size_t>(_end - _at); }

    /// The next `size` bytes. Throws `EndOfData` when there are fewer, like every read.
    const uint8_t* Take(size_t size) {
        if (size > Left()) [[unlikely]]
            ThrowEndOfData();
        const uint8_t* at = _at;
        _at += size;
        return at;
    }
    template <class T>
    T Read() {
        T value;
        std::memcpy(&value, Take(sizeof value), sizeof value);
        return value;
    }
    uint32_t ReadLength();
    char16_t ReadChar();
    /// The number of an array's elements, none for a null array. A count that the bytes left cannot hold throws at once.
    std::optional<uint32_t> ReadCount(size_t smallestElement = 4);

private:
    friend class Formatter;

    const uint8_t* _first;
    const uint8_t* _at;
    const uint8_t* _end;
    bool _borrowTexts;
    int _depth = 0;

    [[noreturn]] static void ThrowEndOfData();
};

}  // namespace NX::Serialization
