/*
 * Covers the XML form of rows: which values sit in attributes and which in elements, what is
 * refused, and how faults are located. Single rows go through SettingIO, while the error texts are
 * checked by loading a table, which adds the file name. A round trip and the parser for lists and
 * times inside one attribute complete the picture.
 */
#include "libs/settings/SettingIO.h"
#include "libs/settings/XmlAttributeValueParser.h"
#include "tests/libs/settings/TestRows.h"

#include <gtest/gtest.h>

namespace tables_test {
namespace {

// Wraps the given pieces in one item with id 1 and returns that row, so a test spells out only
// what it is about.
ItemRow Read(std::string_view attributes, std::string_view elements = "") {
    return SettingIO::ReadXml<ItemRow>(Format("<root><item id=\"1\" {0}>{1}</item></root>", attributes, elements), "item")[0];
}

TEST(XmlFiles, HoldScalarsAsAttributesAndListsAsElements) {
    // Flags may come in any order: 右 is 2 and 左 is 1, which makes 3. Blanks around numbers are
    // dropped, while a Text keeps them, as the last Notes element shows. List elements may be
    // scattered among others and are collected in their order, and unknown attributes and elements
    // are ignored.
    ItemRow row = Read(R"(Name="a &amp;&#10;b" ItemKind="Rare" Where="右 左" Weight=" 2.5e1 " Open="1" Price="-0.50" Big="+5" Unknown="x")",
                       "<part>3</part><Notes>x<![CDATA[<y>]]></Notes><other/><part> 4 </part><Notes/><Notes> </Notes>");
    EXPECT_EQ(row.Name, "a &\nb");
    EXPECT_EQ(row.ItemKind, Kind::Rare);
    EXPECT_EQ(row.Where, Places(3));
    EXPECT_EQ(row.Weight, 25);
    EXPECT_TRUE(row.Open);
    // The trailing zero is part of a Decimal and must survive.
    EXPECT_EQ(row.Price.ToText(), "-0.50");
    EXPECT_EQ(row.Big, 5);
    EXPECT_EQ(row.Parts, (Array<uint32_t> {3, 4}));
    EXPECT_EQ(row.Notes, (Array<Text> {"x<y>", "", " "}));
}

TEST(XmlFiles, LeaveWhatTheyDoNotNameAsItWasMade) {
    ItemRow row = Read("Name=''");
    // An attribute that is present but empty gives an empty text. One that is absent leaves the
    // field as the row type made it, so Parts is still null.
    EXPECT_FALSE(row.Name.IsNull());
    EXPECT_EQ(row.Weight, 1.5f);
    EXPECT_TRUE(row.Parts.IsNull());
}

TEST(XmlFiles, RefuseValuesThatDoNotFit) {
    // An enum is accepted only by its name in files, so neither `Plain`, which is spelled 一般
    // there, nor the number 3 will do. 9223372036854775808 is one more than an int64_t holds. In
    // the flags one unknown name spoils the known one beside it.
    for (std::string_view bad : {"Weight=''", "Weight='inf'", "Weight='0x1'", "Open='yes'", "ItemKind='Plain'", "ItemKind='3'",
                                 "Price='1e3'", "Big='+-5'", "Big='9223372036854775808'", "Where='左 下'"}) {
        EXPECT_THROW(Read(bad), InvalidOperation) << bad;
    }
    EXPECT_THROW(Read("", "<part>-1</part>"), InvalidOperation);
    EXPECT_THROW(Read("", "<part>4294967296</part>"), InvalidOperation);
    EXPECT_EQ(Read("", "<part>4294967295</part>").Parts[0], 4294967295u);
}

TEST(XmlFiles, SayWhereTheFaultLies) {
    Tables tables;
    auto load = [&](std::string_view xml) { return MessageOf<Error>([&] { Load(tables, {{"item.xml", xml}}); }); };
    // Char 14 is the W of Weight. The é takes two bytes in UTF-8 but counts as one character, and
    // \r\n counts as one line break.
    EXPECT_EQ(load("<root>\r\n <item id=\"1\"/>\n  <item é=\"\" Weight=\"heavy\"/>\n</root>"),
              "Load xml data to ItemRow type error occurred\nPosition: Line 3 Char 14\nAttribute: 'Weight'\nContent: \n"
              "  <item é=\"\" Weight=\"heavy\"/>\nFile: item.xml");
    // One name is longer than "root" and one is shorter, so a comparison of only the beginning
    // would not pass. Char 2 is the start of the name, after the angle bracket.
    for (std::string_view xml : {"<roots/>", "<rot><item/></root>"})
        EXPECT_EQ(load(xml), "There is an error in item.xml (1, 2): The document element must be \"root\".");
    for (std::string_view xml :
         {"<root><item id=\"1\"/>\n<item></root>", "<root>\n<item id=\"2\"><item id=\"3\"/></root>", "<root>\n<item><part>1</part></root>"})
        EXPECT_EQ(load(xml), "There is an error in item.xml (2, 2): 'item' is not closed.");
    EXPECT_EQ(load("<root><item>\n<part>1<part>2</part></item></root>"), "There is an error in item.xml (2, 2): 'part' is not closed.");
    EXPECT_TRUE(load("").starts_with("There is an error in item.xml (1, 1)"));
}

TEST(XmlFiles, MayHaveAnotherEncoding) {
    // The byte order mark of little-endian UTF-16. Each ASCII character is then followed by a zero
    // byte.
    std::string utf16 = "\xFF\xFE";
    for (char c : std::string_view("<root><item id=\"1\" Name=\"abc\"/></root>")) utf16 += {c, '\0'};
    EXPECT_EQ(SettingIO::ReadXml<ItemRow>(utf16, "item")[0].Name, "abc");
    Tables tables;
    Load(tables, {{"item.xml", utf16}});
    EXPECT_EQ(tables.items.Find(1)->Name, "abc");
}

TEST(XmlFiles, GiveBackWhatWasWritten) {
    Array<ItemRow> rows(2);
    rows[0] = {
        .Id = 1, .Name = "<a> \"&\"\n\t'", .ItemKind = Kind::Plain, .Where = Places(3), .Weight = 0.1f, .Parts = {1, 2}, .Notes = {" & "}};
    // The smallest int64_t has no positive counterpart, so it cannot be read as a positive number
    // and then negated.
    rows[1] = {.Id = 2, .Big = std::numeric_limits<int64_t>::min()};
    Text xml = SettingIO::WriteXml<ItemRow>(rows, "item");
    auto read = SettingIO::ReadXml<ItemRow>(xml, "item");
    // Writing the rows that were read gives the same text again, which covers all the named fields
    // at once.
    EXPECT_EQ(SettingIO::WriteXml<ItemRow>(read, "item"), xml);
    EXPECT_EQ(read[0].Name, rows[0].Name);
    EXPECT_EQ(read[0].Weight, 0.1f);
    // A null text comes back as null, not as an empty one.
    EXPECT_TRUE(read[1].Name.IsNull());
}

TEST(XmlFiles, MayHoldListsAndTimesInOneText) {
    using Parser = XmlAttributeValueParser;
    // Empty pieces between, before and after separators are skipped, and blanks around a number
    // are dropped.
    EXPECT_EQ(Parser::GetIntArray(",1, -2 ,,3,", ','), (Array<int32_t> {1, -2, 3}));
    EXPECT_EQ(Parser::GetFloatArray("1.5|2e1", '|'), (Array<float> {1.5f, 20}));
    EXPECT_TRUE(Parser::GetUIntArray(nullptr, ',').IsEmpty());
    EXPECT_THROW(Parser::GetUIntArray("1,x", ','), FormatError);
    // An empty text stands for the default time, but one of blanks alone is an error.
    EXPECT_EQ(Parser::GetDateTime("", "yyyy/M/d"), DateTime());
    EXPECT_EQ(Parser::GetDateTime(" 2024/3/1 ", "yyyy/M/d"), DateTime(2024, 3, 1));
    EXPECT_EQ(MessageOf<FormatError>([] { Parser::GetDateTime("  ", "yyyy/M/d"); }), "DateTime format 'yyyy/M/d' with '  '");
}

}  // namespace
}  // namespace tables_test
