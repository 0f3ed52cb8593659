/*
 * Turns values into a flat row of bytes and back. The writer holds pointers into one block and
 * asks for room before it copies; the reader moves a single pointer forward through `Take`, which
 * checks what is left. Lengths and counts are tested before a caller can act on them.
 */
#include "libs/serialization/Buffers.h"

namespace NX::Serialization {

namespace {

constexpr size_t kFirstCapacity = 65535;

}  // namespace

Writer::~Writer() {
    std::free(_first);
}

Writer& Writer::OfThread() {
    thread_local Writer writer;
    writer.Clear();
    writer._depth = 0;
    return writer;
}

// The block may move, so the position is kept as a distance, and pointers from an earlier `Room`
// no longer hold. With 65000 bytes used and 1000 wanted, the capacity goes from 65535 to 131070.
void Writer::Grow(size_t size) {
    size_t used = static_cast<size_t>(_at - _first);
    size_t capacity = std::max({kFirstCapacity, static_cast<size_t>(_end - _first) * 2, used + size});
    void* place = std::realloc(_first, capacity);
    if (!place) throw std::bad_alloc();
    _first = static_cast<uint8_t*>(place);
    _at = _first + used;
    _end = _first + capacity;
}

void Writer::WriteBytes(const void* bytes, size_t size) {
    if (!size) return;
    uint8_t* at = Room(size);
    std::memcpy(at, bytes, size);
    _at = at + size;
}

void Writer::WriteLength(uint32_t length) {
    uint8_t* at = Room(5);
    // 300 becomes 0xAC 0x02; a set high bit says that more follows.
    for (; length >= 0x80; length >>= 7) *at++ = static_cast<uint8_t>(length | 0x80);
    *at++ = static_cast<uint8_t>(length);
    _at = at;
}

Reader::Reader(std::span<const uint8_t> data, size_t offset, bool borrowTexts)
    : _first(data.data()), _at(_first), _end(_first + data.size()), _borrowTexts(borrowTexts) {
    Take(offset);
}

void Reader::ThrowEndOfData() {
    throw EndOfData();
}

uint32_t Reader::ReadLength() {
    uint64_t length = 0;
    for (int shift = 0; shift < 35; shift += 7) {
        uint8_t byte = *Take(1);
        length |= uint64_t {byte & 0x7Fu} << shift;
        if (byte & 0x80) continue;
        // Five groups can carry 35 bits, hence the 64-bit sum and this limit.
        if (length > std::numeric_limits<int32_t>::max()) break;
        return static_cast<uint32_t>(length);
    }
    throw FormatError("A text's length is not a valid number.");
}

char16_t Reader::ReadChar() {
    uint8_t first = *Take(1);
    if (first < 0x80) return first;
    int more = first >= 0xE0 ? 2 : 1;
    // 0xE2 0x82 0xAC gives 0x2, then 0x82, then 0x20AC.
    unsigned unit = first & (more == 2 ? 0x0F : 0x1F);
    for (const uint8_t *at = Take(static_cast<size_t>(more)), *end = at + more; at != end; ++at) {
        if ((*at & 0xC0) != 0x80) unit = 0xFFFFFF;  // fails the check below
        unit = unit << 6 | (*at & 0x3F);
    }
    if (first < 0xC0 || first >= 0xF0 || unit > 0xFFFF) throw FormatError("A character is not valid UTF-8.");
    return static_cast<char16_t>(unit);
}

std::optional<uint32_t> Reader::ReadCount(size_t smallestElement) {
    uint32_t count = Read<uint32_t>();
    if (count == NullCode) return std::nullopt;
    // Dividing avoids the overflow of a multiplication.
    if (count > Left() / smallestElement) ThrowEndOfData();
    return count;
}

}  // namespace NX::Serialization
