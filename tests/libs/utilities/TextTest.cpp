#include "libs/utilities/Array.h"
#include "libs/utilities/Text.h"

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

}  // namespace
