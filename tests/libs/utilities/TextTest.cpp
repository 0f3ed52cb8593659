#include "libs/utilities/Array.h"
#include "libs/utilities/Text.h"
#include "libs/utilities/Utf8.h"

#include <gtest/gtest.h>

namespace {

using namespace NX;

TEST(Text, TellsNullFromEmpty) {
    Text null, empty = "", made = Text(std::string());
    EXPECT_TRUE(null.IsNull());
    EXPECT_FALSE(empty.IsNull() || made.IsNull());
    EXPECT_EQ(null, empty);
    EXPECT_EQ(null + empty, "");
    EXPECT_FALSE((null + empty).IsNull());
    EXPECT_TRUE(null.Trim().IsNull());
}

TEST(Text, SharesItsBytes) {
    Text text(std::string(1000, 'x'));
    Text copy = text;
    EXPECT_EQ(copy.View().data(), text.View().data());
    text += "y";
    EXPECT_EQ(copy.Length(), 1000u);
    EXPECT_TRUE(text.EndsWith("xy"));
}

TEST(Text, SplitsReplacesAndTrims) {
    EXPECT_EQ(Text("a,,b,").Split(","), (Array<Text> {"a", "", "b", ""}));
    EXPECT_EQ(Text("a,,b,").Split(",", true), (Array<Text> {"a", "b"}));
    EXPECT_EQ(Text("").Split(","), Array<Text> {""});
    EXPECT_EQ(Text("aXXbX").Replace("X", "YX"), "aYXYXbYX");
    EXPECT_EQ(Text(" \t字 a\n").Trim(), "字 a");
    EXPECT_EQ(Text("Ab字").ToUpper() + Text("Ab").ToLower(), "AB字ab");
}

TEST(Utf8, StepsOverWholeCharacters) {
    constexpr std::string_view text = "a勇𠮷";  // of 1, 3 and 4 bytes
    EXPECT_EQ(Utf8::Count(text), 3u);
    EXPECT_EQ(Utf8::CountUnits(text), 4u);
    EXPECT_EQ(Utf8::Start(text, 3), "a勇");
    EXPECT_EQ(Utf8::Start(text, 9), text);
    EXPECT_EQ(Utf8::After(text, 1), 4u);
    EXPECT_EQ(Utf8::After(text, 8), 8u);
    EXPECT_EQ(Utf8::Before(text, 8), 4u);
    EXPECT_EQ(Utf8::Before(text, 0), 0u);
    EXPECT_EQ(Utf8::Encode('a') + Utf8::Encode(U'é') + Utf8::Encode(U'勇') + Utf8::Encode(U'𠮷'), "aé勇𠮷");
}

}  // namespace
