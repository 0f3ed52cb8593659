#pragma once

#include "libs/utilities/Text.h"

namespace NX {

/// An exact decimal number: a 96-bit whole number, a sign and a count of decimal places from 0 to 28. Sums, differences and
/// products are exact while they fit and are otherwise rounded to the nearest value, ties to the even last digit, as are
/// quotients. Comparisons are by value. A result beyond about 7.9e28 throws `OverflowError`; so does dividing by zero.
class Decimal {
public:
    constexpr Decimal() noexcept = default;
    template <std::integral I>
    constexpr Decimal(I value) noexcept
        : _low(value < 0 ? uint64_t {0} - static_cast<uint64_t>(static_cast<int64_t>(value)) : static_cast<uint64_t>(value)),
          _negative(value < 0) {}
    /// At most 7 (`float`) or 15 (`double`) significant digits are kept, ties to even.
    explicit Decimal(float value);
    explicit Decimal(double value);
    /// From the parts of the magnitude. Throws `ArgumentError` when `scale` is above 28.
    static Decimal FromParts(uint32_t low, uint32_t middle, uint32_t high, bool negative, uint8_t scale);

    static bool TryParse(std::string_view text, Decimal& value);
    static Decimal Parse(std::string_view text);

    uint64_t Low64() const noexcept { return _low; }
    uint32_t High32() const noexcept { return _high; }
    uint8_t Scale() const noexcept { return _scale; }
    bool IsNegative() const noexcept { return _negative; }
    bool IsZero() const noexcept { return !_low && !_high; }

    /// Truncated toward zero; out of range throws `OverflowError`.
    int32_t ToInt() const;
    int64_t ToLong() const;

    float ToFloat() const;
    double ToDouble() const;
    /// All decimal places that the number holds ("1.50").
    Text ToText() const;

    // These round toward zero, down, up, and to `places` with ties to even.
    Decimal Truncate() const;
    Decimal Floor() const;
    Decimal Ceiling() const;
    Decimal Round(int places = 0) const;

    Decimal operator-() const noexcept;
    friend Decimal operator+(const Decimal& a, const Decimal& b);
    friend Decimal operator-(const Decimal& a, const Decimal& b);
    friend Decimal operator*(const Decimal& a, const Decimal& b);
    friend Decimal operator/(const Decimal& a, const Decimal& b);
    friend Decimal operator%(const Decimal& a, const Decimal& b);
    Decimal& operator+=(const Decimal& other) { return *this = *this + other; }
    Decimal& operator-=(const Decimal& other) { return *this = *this - other; }
    Decimal& operator*=(const Decimal& other) { return *this = *this * other; }
    Decimal& operator/=(const Decimal& other) { return *this = *this / other; }
    friend bool operator==(const Decimal& a, const Decimal& b) noexcept;
    friend std::strong_ordering operator<=>(const Decimal& a, const Decimal& b) noexcept;

private:
    friend struct DecimalParts;

    uint64_t _low = 0;
    uint32_t _high = 0;
    uint8_t _scale = 0;
    bool _negative = false;
};

}  // namespace NX
