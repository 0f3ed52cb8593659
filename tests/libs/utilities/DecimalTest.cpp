#include "libs/utilities/Decimal.h"
#include "libs/utilities/Errors.h"

#include <boost/multiprecision/cpp_int.hpp>
#include <gtest/gtest.h>
#include <random>

namespace {

using namespace NX;
using Big = boost::multiprecision::cpp_int;

const Big kLimit = Big(1) << 96;

Big Power(int exponent) {
    return boost::multiprecision::pow(Big(10), static_cast<unsigned>(exponent));
}

Big Coefficient(const Decimal& value) {
    Big magnitude = (Big(value.High32()) << 64) + value.Low64();
    return value.IsNegative() ? Big(-magnitude) : magnitude;
}

/// What a decimal must hold for numerator / denominator: as many of `scale` places as fit, ties to even; nothing on overflow.
std::optional<std::pair<Big, int>> Expected(Big numerator, Big denominator, int scale) {
    bool negative = (numerator < 0) != (denominator < 0);
    numerator = abs(numerator);
    denominator = abs(denominator);
    for (scale = std::min(scale, 28); scale >= 0; --scale) {
        Big shifted = numerator * Power(scale);
        Big quotient = shifted / denominator;
        Big twice = (shifted % denominator) * 2;
        if (twice > denominator || (twice == denominator && quotient % 2 == 1)) ++quotient;
        if (quotient < kLimit) return std::pair(negative ? Big(-quotient) : quotient, scale);
    }
    return {};
}

class RandomDecimals {
public:
    Decimal Next() {
        uint64_t low = _random() >> _random() % 64;
        uint32_t high = _random() % 2 ? 0 : static_cast<uint32_t>(_random() >> (32 + _random() % 32));
        if (_random() % 4 == 0) low = low / 1000 * 1000 + (_random() % 2 ? 500 : 0);
        int scale = static_cast<int>(_random() % (_random() % 2 ? 29 : 6));
        return Decimal::FromParts(static_cast<uint32_t>(low), static_cast<uint32_t>(low >> 32), high, _random() % 2,
                                  static_cast<uint8_t>(scale));
    }

private:
    std::mt19937_64 _random {20};
};

TEST(Decimal, ComputesLikeBigIntegers) {
    RandomDecimals random;
    for (int i = 0; i < 5000; ++i) {
        Decimal a = random.Next(), b = random.Next();
        int scale = std::max(a.Scale(), b.Scale());
        Big x = Coefficient(a) * Power(scale - a.Scale()), y = Coefficient(b) * Power(scale - b.Scale());
        auto check = [&](const char* name, auto run, const std::optional<std::pair<Big, int>>& expected, bool sameScale) {
            SCOPED_TRACE(testing::Message() << a.ToText() << name << b.ToText());
            if (!expected) {
                EXPECT_THROW(run(), OverflowError);
                return;
            }
            Decimal result = run();
            auto [coefficient, places] = *expected;
            EXPECT_EQ(Coefficient(result) * Power(places), coefficient * Power(result.Scale()));
            if (sameScale) EXPECT_EQ(result.Scale(), places);
        };
        check(" + ", [&] { return a + b; }, Expected(x + y, Power(scale), scale), true);
        check(" - ", [&] { return a - b; }, Expected(x - y, Power(scale), scale), true);
        check(" * ", [&] { return a * b; }, Expected(Coefficient(a) * Coefficient(b), Power(a.Scale() + b.Scale()), a.Scale() + b.Scale()),
              true);
        if (b.IsZero()) continue;
        check(" / ", [&] { return a / b; }, Expected(x, y, 28), false);
        check(" % ", [&] { return a % b; }, std::pair(Big(x % y), scale), false);
        EXPECT_EQ(a <=> b, x.compare(y) <=> 0) << a.ToText() << " <=> " << b.ToText();
        EXPECT_EQ(Decimal::Parse(a.ToText()), a);
        int places = static_cast<int>(i % 29);
        if (places < a.Scale()) EXPECT_EQ(Coefficient(a.Round(places)), Expected(Coefficient(a), Power(a.Scale()), places)->first);
        if (HasFailure()) return;
    }
}

TEST(Decimal, TextsKeepTheirPlaces) {
    struct {
        Decimal Value;
        const char* Text;
    } cases[] {
        {Decimal::Parse("1.50") + 1, "2.50"},
        {Decimal::Parse("-0.050"), "-0.050"},
        {Decimal(1) / 3, "0.3333333333333333333333333333"},
        {Decimal(1) / 4, "0.25"},
        {Decimal::Parse("2.50") / 5, "0.50"},
        {Decimal(INT64_MIN), "-9223372036854775808"},
        {Decimal::Parse("0.12345678901234567890123456785"), "0.1234567890123456789012345678"},
        {Decimal::Parse("79228162514264337593543950335.4"), "79228162514264337593543950335"},
        {-Decimal(0), "0"},
    };
    for (auto& [value, text] : cases) EXPECT_EQ(value.ToText(), text);
    Decimal value;
    for (auto text : {"", "-", ".", "1e3", "1,5", " 1", "79228162514264337593543950336"})
        EXPECT_FALSE(Decimal::TryParse(text, value)) << text;
}

TEST(Decimal, FloatsKeepTheirSignificantDigits) {
    struct {
        Decimal Value;
        const char* Text;
    } cases[] {
        {Decimal(0.1f), "0.1"},
        {Decimal(0.33333334f), "0.3333333"},
        {Decimal(-1.05f), "-1.05"},
        {Decimal(16777216.0f), "16777220"},
        {Decimal(1e-7f), "0.0000001"},
        {Decimal(1e20f), "100000000000000000000"},
        {Decimal(1e-30f), "0"},
        {Decimal(0.1), "0.1"},
        {Decimal(1.0 / 3), "0.333333333333333"},
        {Decimal(123456789.5), "123456789.5"},
        {Decimal(0.99999999f), "1"},
    };
    for (auto& [value, text] : cases) EXPECT_EQ(value.ToText(), text);
    EXPECT_THROW(Decimal {1e29f}, OverflowError);
    EXPECT_THROW(Decimal {std::nan("")}, OverflowError);
}

TEST(Decimal, RoundsToWholeNumbers) {
    struct {
        const char* Text;
        int Truncated, Floor, Ceiling, Rounded;
    } cases[] {{"2.5", 2, 2, 3, 2}, {"-2.5", -2, -3, -2, -2}, {"3.51", 3, 3, 4, 4}, {"-0.1", 0, -1, 0, 0}, {"7", 7, 7, 7, 7}};
    for (auto& c : cases) {
        Decimal value = Decimal::Parse(c.Text);
        EXPECT_EQ(value.ToInt(), c.Truncated) << c.Text;
        EXPECT_EQ(value.Floor(), c.Floor) << c.Text;
        EXPECT_EQ(value.Ceiling(), c.Ceiling) << c.Text;
        EXPECT_EQ(value.Round(), c.Rounded) << c.Text;
    }
    EXPECT_EQ(Decimal(INT64_MIN).ToLong(), INT64_MIN);
    EXPECT_THROW((Decimal(INT64_MAX) + 1).ToLong(), OverflowError);
    EXPECT_THROW(Decimal(int64_t {1} << 31).ToInt(), OverflowError);
    EXPECT_THROW(Decimal(1) / 0, OverflowError);
    EXPECT_EQ(Decimal::Parse("1.25").ToDouble(), 1.25);
}

}  // namespace
