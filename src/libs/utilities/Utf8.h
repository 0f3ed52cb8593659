#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>

/// Steps through texts character by character and counts them. A character is a code point here; its place is that of its first byte.
namespace NX::Utf8 {

/// False for the bytes inside a character.
constexpr bool IsFirst(char byte) {
    return (byte & 0xC0) != 0x80;
}

constexpr size_t Count(std::string_view text) {
    return static_cast<size_t>(std::ranges::count_if(text, IsFirst));
}

/// The place of the next character, or the end.
constexpr size_t After(std::string_view text, size_t at) {
    if (at < text.size()) ++at;
    while (at < text.size() && !IsFirst(text[at])) ++at;
    return at;
}

/// The place of the character before this one, or 0.
constexpr size_t Before(std::string_view text, size_t at) {
    if (at > 0) --at;
    while (at > 0 && !IsFirst(text[at])) --at;
    return at;
}

/// The length in UTF-16 units: two for a character of four bytes, one for any other.
constexpr size_t CountUnits(std::string_view text) {
    return Count(text) + static_cast<size_t>(std::ranges::count_if(text, [](char byte) { return static_cast<uint8_t>(byte) >= 0xF0; }));
}

/// As many whole characters from the start as fit into so many UTF-16 units.
constexpr std::string_view Start(std::string_view text, size_t units) {
    size_t end = 0;
    while (end < text.size()) {
        const size_t next = After(text, end), own = CountUnits(text.substr(end, next - end));
        if (own > units) break;
        units -= own;
        end = next;
    }
    return text.substr(0, end);
}

inline std::string Encode(uint32_t code) {
    if (code < 0x80) return {static_cast<char>(code)};
    int more = code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
    std::string bytes {static_cast<char>(0xFF00 >> (more + 1) | code >> more * 6)};
    while (more-- > 0) bytes += static_cast<char>(0x80 | (code >> more * 6 & 0x3F));
    return bytes;
}

}  // namespace NX::Utf8
