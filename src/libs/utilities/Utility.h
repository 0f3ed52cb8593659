#pragma once

#include "libs/utilities/Array.h"

#include <iosfwd>
#include <span>

namespace NX {

/// Small helpers without a better home. Integer division truncates toward zero.
namespace Utility {

/// `rate` thousandths of `value`. For small values the product wraps at 32 bits, as on the server.
constexpr int Rate(int value, int rate) {
    if (value >= -524288 && value <= 524287) return value * rate / 1000;
    return static_cast<int>(int64_t {value} * rate / 1000);
}

/// A NaN stays as it is.
template <class T>
constexpr T Clamp(T x, std::type_identity_t<T> min, std::type_identity_t<T> max) {
    return x < min ? min : x > max ? max : x;
}

/// Rounds toward zero. A value beyond the type's range gives the nearest number within it, NaN gives 0.
template <std::integral T, std::floating_point F>
constexpr T Truncate(F value) {
    constexpr F end = static_cast<F>(uint64_t {1} << (std::numeric_limits<T>::digits - 1)) * 2;
    if (value != value) return 0;
    if (value >= end) return std::numeric_limits<T>::max();
    return value <= static_cast<F>(std::numeric_limits<T>::min()) ? std::numeric_limits<T>::min() : static_cast<T>(value);
}

/// `t` thousandths of the way from `a` to `b`.
template <std::signed_integral T>
constexpr T Lerp1000(T a, std::type_identity_t<T> b, std::type_identity_t<T> t) {
    return a + (b - a) * t / 1000;
}
constexpr float Lerp(float a, float b, float t) {
    return (b - a) * t + a;
}

/// Upper-case digits without separators.
Text ToHexString(std::span<const uint8_t> array);
/// Pairs of digits, either case. Throws `FormatError`.
Bytes HexStringToByteArray(std::string_view hexString);

Bytes SHA256Hash(std::span<const uint8_t> bytes);
Bytes MD5Hash(std::span<const uint8_t> bytes);
/// The MD5 digest as 32 upper-case hexadecimal digits.
Text CalcMD5String(std::span<const uint8_t> bytes);
Text CalcMD5String(const Text& text);

/// "1023 B", "1.5 KB", "1 MB"
Text ToHumanReadableDataSize(int64_t byteCount);

/// Cuts a text into pieces that are no wider than `goalWidth`, where an ASCII character is 1 wide and any other 2. A character that is
/// wider than the goal stands alone; at the start of the text, an empty piece comes before it.
Array<Text> SeparateStringByWidth(const Text& input, int goalWidth);

/// An underscore in place of each run of characters that some systems forbid in file names, and of dots at the end.
Text MakeValidFileName(std::string_view name);

void CopyTo(std::istream& src, std::ostream& dest);

inline void MemSet(Bytes& array, uint8_t value) {
    ThrowIfNull(array, "array");
    std::ranges::fill(array, value);
}

}  // namespace Utility

/// For sets of flags that are kept as plain numbers.
namespace BitMask {

template <std::unsigned_integral T>
constexpr bool HasFlag(T flags, std::type_identity_t<T> mask) {
    return (flags & mask) == mask;
}
template <std::unsigned_integral T>
constexpr void ClearFlag(T& flags, std::type_identity_t<T> mask) {
    flags = static_cast<T>(flags & ~mask);
}
template <std::unsigned_integral T>
constexpr void SetFlag(T& flags, std::type_identity_t<T> mask, bool set) {
    flags = static_cast<T>(set ? flags | mask : flags & ~mask);
}

}  // namespace BitMask
}  // namespace NX
