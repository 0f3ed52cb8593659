#include "libs/utilities/Format.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {

using namespace NX;

TEST(Format, FillsPlaceholders) {
    EXPECT_EQ(Format("{1} of {0}{{0}}", 3, "two"), "two of 3{0}");
    EXPECT_EQ(Format("[{0,4}|{0,-4}|{1,3}]", 12, "字"), "[  12|12  |  字]");
    EXPECT_EQ(Format("{0}{1}{2}", true, Text(), nullptr), "True");
    EXPECT_EQ(Format("{0} {0,900000}", 1), "1 {0,900000}");
    for (auto format : {"{", "}", "{0", "{1}", "{x}", "{0,}", "{0:X8", "{-1}"}) EXPECT_THROW(Format(format, 1), FormatError) << format;
}

TEST(Format, WritesNumbers) {
    struct {
        FormatArg Value;
        const char *How, *Text;
    } cases[] {
        {-1, "X8", "FFFFFFFF"},
        {uint8_t {10}, "x", "a"},
        {int8_t {-1}, "X", "FF"},
        {7, "D3", "007"},
        {-7, "D3", "-007"},
        {7, "0000", "0007"},
        {1234567, "N0", "1,234,567"},
        {-1234567.891, "N2", "-1,234,567.89"},
        {UINT64_MAX, "", "18446744073709551615"},
        {UINT64_MAX, "N0", "18,446,744,073,709,551,615"},
        {Decimal::Parse("0.12345"), "P2", "12.35%"},
        {Decimal::Parse("12.5"), "P0", "1,250%"},
        {Decimal::Parse("1.50"), "", "1.50"},
        {0.995, "F2", "1.00"},
        {9.996, "0.00", "10.00"},
        {-0.001, "F2", "0.00"},
        {12.5f, "0.00", "12.50"},
        {0.5, "#.##", ".5"},
        {1234.5, "#,##0.#", "1,234.5"},
        {0, "P2", "0.00%"},
        {-3, "+#;(#)", "(3)"},
        {-0.00001, "+#.##%;-#.##%;+0.00%", "+0.00%"},
        {0.256, "0.0%", "25.6%"},
        {0.1f, "", "0.1"},
        {1e20, "", "1E+20"},
        {1.5e-7, "", "1.5E-07"},
        {123456789.0, "", "123456789"},
        {std::nan(""), "N2", "NaN"},
        {-INFINITY, "", "-Infinity"},
    };
    for (auto& [value, how, text] : cases) EXPECT_EQ(value.ToText(how), text) << how;
    EXPECT_THROW(FormatArg(1).ToText("Q7"), FormatError);
}

TEST(Format, WritesOtherValues) {
    EXPECT_EQ(Format("{0:yyyy/MM/dd HH:mm}", DateTime(2021, 2, 3, 4, 5)), "2021/02/03 04:05");
    EXPECT_EQ(Format("{0:h\\:mm}", TimeSpan::Minutes(65)), "1:05");
    EXPECT_EQ(Format("{0}", Guid()), "00000000-0000-0000-0000-000000000000");
}

}  // namespace
