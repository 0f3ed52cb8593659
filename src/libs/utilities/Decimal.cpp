#include "libs/utilities/Decimal.h"

#include "libs/utilities/Errors.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <tuple>

namespace NX {

namespace {

using U128 = unsigned __int128;

constexpr int kMaxScale = 28;
constexpr int kBits = 96;

constexpr auto kPowers = [] {
    std::array<uint64_t, 20> powers {1};
    for (size_t i = 1; i < powers.size(); ++i) powers[i] = powers[i - 1] * 10;
    return powers;
}();
constexpr double kFloatPowers[] {1e0,  1e1,  1e2,  1e3,  1e4,  1e5,  1e6,  1e7,  1e8,  1e9,  1e10, 1e11, 1e12, 1e13, 1e14,
                                 1e15, 1e16, 1e17, 1e18, 1e19, 1e20, 1e21, 1e22, 1e23, 1e24, 1e25, 1e26, 1e27, 1e28};
constexpr int kStep = 9;  // digits that can be appended to a 96-bit number within 128 bits
constexpr int kMaxPower = static_cast<int>(kPowers.size()) - 1;

/// Numbers below kRoom[n] still fit into 96 bits with n more digits. An equal one may or may not.
constexpr auto kRoom = [] {
    std::array<U128, 20> room {U128 {1} << kBits};
    for (size_t i = 1; i < room.size(); ++i) room[i] = room[i - 1] / 10;
    return room;
}();

/// Divides a number whose high half is below the divisor.
uint64_t DivideHalves(U128 value, uint64_t divisor, uint64_t& rest) {
#ifdef __x86_64__
    uint64_t quotient;
    asm("divq %4" : "=a"(quotient), "=d"(rest) : "a"(static_cast<uint64_t>(value)), "d"(static_cast<uint64_t>(value >> 64)), "r"(divisor));
    return quotient;
#else
    rest = static_cast<uint64_t>(value % divisor);
    return static_cast<uint64_t>(value / divisor);
#endif
}

/// A magnitude with room for every product, and for every sum of two numbers of the same scale.
struct Wide {
    uint64_t Limbs[3] {};

    constexpr Wide(U128 value) : Limbs {static_cast<uint64_t>(value), static_cast<uint64_t>(value >> 64)} {}

    int Bits() const {
        for (int i = 2; i >= 0; --i) {
            if (Limbs[i]) return i * 64 + std::bit_width(Limbs[i]);
        }
        return 0;
    }
    U128 Low() const { return U128 {Limbs[1]} << 64 | Limbs[0]; }

    Wide& Add(const Wide& other) {
        U128 sum = 0;
        for (int i = 0; i < 3; ++i) {
            sum += U128 {Limbs[i]} + other.Limbs[i];
            Limbs[i] = static_cast<uint64_t>(sum);
            sum >>= 64;
        }
        return *this;
    }
    /// `other` must not be larger.
    Wide& Subtract(const Wide& other) {
        bool borrow = false;
        for (int i = 0; i < 3; ++i) {
            U128 taken = U128 {other.Limbs[i]} + borrow;
            borrow = Limbs[i] < taken;
            Limbs[i] -= static_cast<uint64_t>(taken);
        }
        return *this;
    }
    Wide& Multiply(uint64_t factor) {
        U128 carry = 0;
        for (uint64_t& limb : Limbs) {
            carry += U128 {limb} * factor;
            limb = static_cast<uint64_t>(carry);
            carry >>= 64;
        }
        return *this;
    }
    /// Appends zeros.
    Wide& Shift(int digits) {
        for (; digits > 0; digits -= kMaxPower) Multiply(kPowers[std::min(digits, kMaxPower)]);
        return *this;
    }
    /// Returns the remainder.
    uint64_t Divide(uint64_t divisor) {
        uint64_t rest = 0;
        for (int i = 2; i >= 0; --i) {
            if (rest | Limbs[i]) Limbs[i] = DivideHalves(U128 {rest} << 64 | Limbs[i], divisor, rest);
        }
        return rest;
    }
    friend std::strong_ordering operator<=>(const Wide& a, const Wide& b) {
        return std::tie(a.Limbs[2], a.Limbs[1], a.Limbs[0]) <=> std::tie(b.Limbs[2], b.Limbs[1], b.Limbs[0]);
    }
};

/// Cuts digits off the end of a number and remembers enough of them to round what is left.
struct Cutter {
    uint64_t Last = 0;  // the digits that were cut last, a number below `Power`
    uint64_t Power = 10;
    bool Behind = false;  // whether any digit behind them is not 0

    void Cut(Wide& value, int digits) {
        for (; digits > 0; digits -= kMaxPower) {
            Behind |= Last != 0;
            Power = kPowers[std::min(digits, kMaxPower)];
            Last = value.Divide(Power);
        }
    }
    bool RoundsUp(bool odd) const { return Last > Power / 2 || (Last == Power / 2 && (Behind || odd)); }
};

/// How many digits a number must lose to fit into 96 bits. It can be one too few, so call it again after the cut.
int Excess(const Wide& value) {
    int bits = value.Bits() - kBits;
    return bits <= 0 ? 0 : (bits - 1) * 77 / 256 + 1;  // 77 / 256 is about log10(2)
}

[[noreturn]] void ThrowOverflow() {
    throw OverflowError("The number is too large for a decimal.");
}

}  // namespace

/// Reaches the parts of a decimal for the functions of this file.
struct DecimalParts {
    static U128 Magnitude(const Decimal& value) { return U128 {value._high} << 64 | value._low; }
    static Decimal Make(U128 magnitude, int scale, bool negative) {
        Decimal result;
        result._low = static_cast<uint64_t>(magnitude);
        result._high = static_cast<uint32_t>(magnitude >> 64);
        result._scale = static_cast<uint8_t>(scale);
        result._negative = negative && magnitude;
        return result;
    }

    /// Rounds to what a decimal can hold; false when the value is too large. With `rest` the value goes on behind its last digit. That
    /// counts only if at least one digit has to be cut.
    static bool TryFit(Wide value, int scale, bool negative, bool rest, Decimal& result) {
        Cutter cutter {.Behind = rest};
        while (true) {
            const int digits = std::max(scale - kMaxScale, Excess(value));
            if (digits <= 0) break;
            if (digits > scale) return false;
            cutter.Cut(value, digits);
            scale -= digits;
        }
        U128 magnitude = value.Low();
        if (cutter.RoundsUp(magnitude & 1)) ++magnitude;
        if (magnitude >> kBits) {
            if (!scale) return false;
            --scale;
            magnitude = (magnitude + 5) / 10;
        }
        result = Make(magnitude, scale, negative);
        return true;
    }
    static Decimal Fit(const Wide& value, int scale, bool negative, bool rest = false) {
        Decimal result;
        if (!TryFit(value, scale, negative, rest, result)) ThrowOverflow();
        return result;
    }

    /// Brings both magnitudes to the larger scale. False when they may not fit into 96 bits there, which is rare.
    static bool TryAlign(const Decimal& a, const Decimal& b, U128& x, U128& y) {
        x = Magnitude(a);
        y = Magnitude(b);
        int shift = a._scale - b._scale;
        if (!shift) return true;
        U128& shifted = shift > 0 ? y : x;
        shift = std::abs(shift);
        if (shifted >> 64 || shift > kMaxPower) return false;
        shifted *= kPowers[shift];
        return !(shifted >> kBits);
    }

    static Decimal Add(const Decimal& a, const Decimal& b, bool bNegative) {
        int scale = std::max(a._scale, b._scale);
        U128 x, y;
        if (TryAlign(a, b, x, y)) {
            if (a._negative != bNegative) return x < y ? Make(y - x, scale, bNegative) : Make(x - y, scale, a._negative);
            if (!((x + y) >> kBits)) return Make(x + y, scale, bNegative);
        }
        Wide wideX = Wide(Magnitude(a)).Shift(scale - a._scale);
        Wide wideY = Wide(Magnitude(b)).Shift(scale - b._scale);
        if (a._negative == bNegative) return Fit(wideX.Add(wideY), scale, bNegative);
        return wideX < wideY ? Fit(wideY.Subtract(wideX), scale, bNegative) : Fit(wideX.Subtract(wideY), scale, a._negative);
    }

    /// Without trailing zeros behind the decimal point.
    static Decimal Trim(const Decimal& value) {
        uint64_t low = value._low, high = value._high;
        int scale = value._scale;
        // 2^64 ends in 6, so the last digit needs no long division.
        while (scale > 0 && !(low & 1) && (low % 10 + high * 6) % 10 == 0) {
            uint64_t rest = high % 10;
            high /= 10;
            low = DivideHalves(U128 {rest} << 64 | low, 10, rest);
            --scale;
        }
        return Make(U128 {high} << 64 | low, scale, value._negative);
    }

    /// Divides magnitudes of at most 64 bits in two steps of long division. False when that is not enough for the quotient.
    static bool TryDivide(const Decimal& a, const Decimal& b, Decimal& result) {
        if (a._high | b._high) return false;
        const uint64_t divisor = b._low;
        uint64_t rest = a._low % divisor;
        U128 quotient = a._low / divisor;
        int scale = a._scale - b._scale;
        const bool exact = !rest;
        if (rest) {
            quotient = quotient * kPowers[kMaxPower] + DivideHalves(U128 {rest} * kPowers[kMaxPower], divisor, rest);
            scale += kMaxPower;
        }
        if (rest) {
            int digits = kMaxScale - scale;
            if (digits > kMaxPower) return false;
            while (digits >= 0 && quotient > kRoom[digits]) --digits;
            if (digits < 0 || quotient == kRoom[digits]) return false;
            quotient = quotient * kPowers[digits] + DivideHalves(U128 {rest} * kPowers[digits], divisor, rest);
            scale += digits;
            const bool roundsUp = rest > divisor - rest || (rest == divisor - rest && quotient & 1);
            quotient += roundsUp;
        }
        if (scale < 0 || scale > kMaxScale || quotient >> kBits) return false;
        result = Make(quotient, scale, a._negative != b._negative);
        if (!exact) result = Trim(result);
        return true;
    }

    /// Takes the steps that the server takes, in double precision, so that both round the same way.
    static Decimal FromFloat(double value, int significant) {
        double scaled = std::abs(value);
        if (!(scaled < 0x1p96)) ThrowOverflow();
        if (scaled < 0x1p-95) return {};
        int power = std::min(significant - 1 - ((std::ilogb(scaled) + 1) * 19728 >> 16), kMaxScale);  // 19728 / 65536 is about log10(2)
        if (power == -1 && scaled < kFloatPowers[significant]) power = 0;
        if (power < 0) {
            scaled /= kFloatPowers[-power];
        } else {
            scaled *= kFloatPowers[power];
        }
        if (scaled < kFloatPowers[significant - 1] && power < kMaxScale) {
            scaled *= 10;
            ++power;
        }
        Wide whole(static_cast<uint64_t>(std::nearbyint(scaled)));
        return power < 0 ? Fit(whole.Shift(-power), 0, value < 0) : Trim(Fit(whole, power, value < 0));
    }
};

using Parts = DecimalParts;

Decimal::Decimal(float value) : Decimal(Parts::FromFloat(value, 7)) {}
Decimal::Decimal(double value) : Decimal(Parts::FromFloat(value, 15)) {}

Decimal Decimal::FromParts(uint32_t low, uint32_t middle, uint32_t high, bool negative, uint8_t scale) {
    if (scale > kMaxScale) throw ArgumentOutOfRange("scale");
    return Parts::Make(U128 {high} << 64 | uint64_t {middle} << 32 | low, scale, negative);
}

bool Decimal::TryParse(std::string_view text, Decimal& value) {
    bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    constexpr U128 kFull = ~U128 {0} / 10 - 1;
    U128 magnitude = 0;
    int scale = 0;
    bool point = false, rest = false, digits = false;
    for (char c : text) {
        if (c == '.' && !point) {
            point = true;
            continue;
        }
        if (c < '0' || c > '9') return false;
        digits = true;
        if (magnitude > kFull) {
            if (!point) return false;
            rest |= c != '0';
            continue;
        }
        magnitude = magnitude * 10 + static_cast<unsigned>(c - '0');
        scale += point;
    }
    return digits && Parts::TryFit(magnitude, scale, negative, rest, value);
}

Decimal Decimal::Parse(std::string_view text) {
    Decimal value;
    if (!TryParse(text, value)) throw FormatError("This is no decimal number: " + Text(text));
    return value;
}

int64_t Decimal::ToLong() const {
    U128 whole = Parts::Magnitude(Truncate());
    if (whole > U128 {INT64_MAX} + _negative) throw OverflowError("The number is too large for an integer.");
    auto bits = static_cast<uint64_t>(whole);
    return static_cast<int64_t>(_negative ? 0 - bits : bits);
}

int32_t Decimal::ToInt() const {
    int64_t whole = ToLong();
    if (whole != static_cast<int32_t>(whole)) throw OverflowError("The number is too large for an integer.");
    return static_cast<int32_t>(whole);
}

double Decimal::ToDouble() const {
    double magnitude = (static_cast<double>(_low) + _high * 0x1p64) / kFloatPowers[_scale];
    return _negative ? -magnitude : magnitude;
}

float Decimal::ToFloat() const {
    return static_cast<float>(ToDouble());
}

Text Decimal::ToText() const {
    char buffer[32];
    char* end = buffer + sizeof buffer;
    char* at = end;
    U128 left = Parts::Magnitude(*this);
    for (int place = 0; left || place <= _scale; ++place) {
        if (place && place == _scale) *--at = '.';
        *--at = static_cast<char>('0' + static_cast<int>(left % 10));
        left /= 10;
    }
    if (_negative) *--at = '-';
    return Text(std::string_view(at, static_cast<size_t>(end - at)));
}

Decimal Decimal::Truncate() const {
    Wide magnitude = Parts::Magnitude(*this);
    Cutter().Cut(magnitude, _scale);
    return Parts::Make(magnitude.Low(), 0, _negative);
}

Decimal Decimal::Floor() const {
    Decimal whole = Truncate();
    return _negative && whole != *this ? whole - 1 : whole;
}

Decimal Decimal::Ceiling() const {
    return -(-*this).Floor();
}

Decimal Decimal::Round(int places) const {
    if (places < 0 || places > kMaxScale) throw ArgumentOutOfRange("places");
    if (places >= _scale) return *this;
    Wide magnitude = Parts::Magnitude(*this);
    Cutter cutter;
    cutter.Cut(magnitude, _scale - places);
    return Parts::Make(magnitude.Low() + cutter.RoundsUp(magnitude.Limbs[0] & 1), places, _negative);
}

Decimal Decimal::operator-() const noexcept {
    return Parts::Make(Parts::Magnitude(*this), _scale, !_negative);
}

Decimal operator+(const Decimal& a, const Decimal& b) {
    return Parts::Add(a, b, b._negative);
}

Decimal operator-(const Decimal& a, const Decimal& b) {
    return Parts::Add(a, b, !b._negative);
}

Decimal operator*(const Decimal& a, const Decimal& b) {
    const int scale = a._scale + b._scale;
    const bool negative = a._negative != b._negative;
    if (!(a._high | b._high)) {
        U128 product = U128 {a._low} * b._low;
        if (!(product >> kBits) && scale <= kMaxScale) return Parts::Make(product, scale, negative);
        return Parts::Fit(product, scale, negative);
    }
    Wide product = Wide(Parts::Magnitude(a)).Multiply(b._low);
    Wide high = Wide(Parts::Magnitude(a)).Multiply(b._high);
    product.Limbs[1] += high.Limbs[0];
    product.Limbs[2] += high.Limbs[1] + (product.Limbs[1] < high.Limbs[0]);
    return Parts::Fit(product, scale, negative);
}

Decimal operator/(const Decimal& a, const Decimal& b) {
    U128 divisor = Parts::Magnitude(b);
    if (!divisor) throw OverflowError("A number cannot be divided by zero.");
    if (Decimal result; Parts::TryDivide(a, b, result)) return result;
    U128 quotient = Parts::Magnitude(a) / divisor;
    U128 rest = Parts::Magnitude(a) % divisor;
    bool negative = a._negative != b._negative;
    bool exact = !rest;
    int scale = a._scale - b._scale;
    for (; rest && !(quotient >> kBits) && scale <= kMaxScale; scale += kStep) {
        rest *= kPowers[kStep];
        quotient = quotient * kPowers[kStep] + rest / divisor;
        rest %= divisor;
    }
    if (scale < 0 && !(quotient >> kBits)) return Parts::Fit(Wide(quotient).Shift(-scale), 0, negative);
    Decimal result = Parts::Fit(quotient, scale, negative, rest != 0);
    return exact ? result : Parts::Trim(result);
}

Decimal operator%(const Decimal& a, const Decimal& b) {
    if (b.IsZero()) throw OverflowError("A number cannot be divided by zero.");
    U128 rest = Parts::Magnitude(a);
    U128 divisor = Parts::Magnitude(b);
    if (a._scale >= b._scale) {
        Wide shifted = Wide(divisor).Shift(a._scale - b._scale);
        if (Wide(rest) < shifted) return a;
        return Parts::Make(rest % shifted.Low(), a._scale, a._negative);
    }
    rest %= divisor;
    for (int digits = b._scale - a._scale; digits > 0; digits -= kStep) rest = rest * kPowers[std::min(digits, kStep)] % divisor;
    return Parts::Make(rest, b._scale, a._negative);
}

bool operator==(const Decimal& a, const Decimal& b) noexcept {
    return a <=> b == 0;
}

std::strong_ordering operator<=>(const Decimal& a, const Decimal& b) noexcept {
    if (a._negative != b._negative) return b._negative <=> a._negative;
    U128 x, y;
    if (Parts::TryAlign(a, b, x, y)) return a._negative ? y <=> x : x <=> y;
    Wide wideX = Wide(Parts::Magnitude(a)).Shift(b._scale - a._scale);
    Wide wideY = Wide(Parts::Magnitude(b)).Shift(a._scale - b._scale);
    return a._negative ? wideY <=> wideX : wideX <=> wideY;
}

}  // namespace NX
