#include "libs/utilities/Json.h"
#include "libs/utilities/Values.h"

#include <gtest/gtest.h>

namespace {

using namespace NX;

enum class Size : uint8_t { Small = 1, Large = 2 };
ENUM(Size)
ENUM_NAMES("Test.Size", Size, Small, Large)

struct Item {
    int Id = 0;
    Text Name = "none";
    RECORD(Item)
};
RECORD_FIELDS("Test.Item", Item, Id, Name)

struct Bag : Item {
    bool Open = false;
    Size Kind = Size::Small;
    Decimal Weight;
    float Ratio = 0;
    uint64_t Count = 0;
    DateTime Time;
    std::optional<Guid> Owner;
    Array<int> Numbers;
    Array<Ref<Item>> Items;
    RECORD(Bag, Item)
};
RECORD_FIELDS("Test.Bag", Bag, Open, Kind, Weight, Ratio, Count, Time, Owner, Numbers, Items)

TEST(Json, WritesEveryKindOfField) {
    Bag bag;
    bag.Id = 7;
    bag.Name = "a\"\\\n\x01字";
    bag.Weight = Decimal::Parse("1.50");
    bag.Ratio = 0.1f;
    bag.Count = UINT64_MAX;
    bag.Time = DateTime(2021, 2, 3, 4, 5, 6, DateTimeKind::Utc);
    bag.Numbers = {1, 2};
    bag.Items = {New<Item>({.Id = 1, .Name = nullptr}), nullptr};
    Text json = ToJson(bag, {.LeaveOutNull = true});
    EXPECT_EQ(json,
              R"({"Open":false,"Kind":1,"Weight":1.50,"Ratio":0.1,"Count":18446744073709551615,"Time":"2021-02-03T04:05:06.0000000Z",)"
              R"("Numbers":[1,2],"Items":[{"Id":1},null],"Id":7,"Name":"a\"\\\n\u0001字"})");
    EXPECT_EQ(ToJson(FromJson<Bag>(ToJson(bag))), ToJson(bag));
    EXPECT_EQ(FromJson<char16_t>(ToJson(u'字')), u'字');
    EXPECT_EQ(ToJson(Item {.Id = 1, .Name = nullptr}, {.Indented = true}), "{\n  \"Id\": 1,\n  \"Name\": null\n}");
}

TEST(Json, ReadsWhatOthersWrite) {
    Bag bag = FromJson<Bag>(
        "\xEF\xBB\xBF { \"Id\" : \"12\", \"Other\": {\"a\":[1,{}], \"b\":null}, \"Kind\":\"Large\", \"Time\":\"2021/2/3 4:5:6\",\n"
        "\"Name\":\"\\u5b57\\ud83d\\ude00\\/\", \"Numbers\":null, \"Open\":true, \"Ratio\":1e-1, \"Weight\":null } ");
    EXPECT_EQ(bag.Id, 12);
    EXPECT_EQ(bag.Kind, Size::Large);
    EXPECT_EQ(bag.Time, DateTime(2021, 2, 3, 4, 5, 6));
    EXPECT_EQ(bag.Name, "字😀/");
    EXPECT_TRUE(bag.Numbers.IsNull() && bag.Open);
    EXPECT_EQ(bag.Ratio, 0.1f);
    EXPECT_EQ(FromJson<Array<int>>("[-1,1]"), (Array<int> {-1, 1}));
    EXPECT_EQ(ToJson(FromJson<Array<Decimal>>("[1.50,-1.5e-05,2E+3]")), "[1.50,-0.000015,2000]");
    EXPECT_EQ(FromJson<Item>("{}").Name, "none");
}

TEST(Json, SaysWhereATextIsWrong) {
    for (auto json : {"", "{", "{\"Id\":1,}", "{\"Id\":1}x", "{\"Id\":1.5}", "{\"Id\":99999999999}", "{\"Id\":true}", "{\"Name\":\"a",
                      "{\"Name\":\"\\x\"}", "{\"Name\":\"\\u12\"}", "[]", "{Id:1}", "{\"Name\":tru}"}) {
        EXPECT_THROW(FromJson<Item>(json), FormatError) << json;
    }
    EXPECT_THROW(FromJson<Item>("{\"Other\":" + std::string(100000, '[')), FormatError);
    try {
        FromJson<Item>("{\"Id\":\n  x}");
        FAIL();
    } catch (const FormatError& error) {
        EXPECT_STREQ(error.what(), "Expected a value (line 2, column 3).");
    }
}

}  // namespace
