/*
 * Checks how tables are filled from XML files and then queried. A load walks the files of each
 * table in turn, adds the rows whose completion hook accepts them, and calls the context's
 * finishing hook once at the end. The tests follow that path through the table order, key lookup,
 * grouping, repeated keys, failing rows, reloads and sorting. Most feed small XML texts through
 * Load(), where a file that is not given counts as empty.
 */
#include "libs/settings/TableRows.h"
#include "tests/libs/settings/TestRows.h"

#include <gtest/gtest.h>

namespace tables_test {
namespace {

// Collects one field of every row, in the order the table yields them. It works for whole tables
// and for a single group alike, since it needs no more than iteration over row handles with Get().
template <class R, class M>
auto Each(const R& rows, M member) {
    std::vector<std::remove_cvref_t<decltype((*rows.begin()).Get()->*member)>> values;
    for (auto row : rows) values.push_back(row.Get()->*member);
    return values;
}
using Ids = std::vector<uint32_t>;

TEST(Tables, AreSortedByPriorityAndThenByName) {
    Tables tables;
    std::vector<std::string_view> names;
    for (const PropertyMeta& meta : tables.Metas()) names.push_back(meta.Name);
    // Zulu leads through its load priority despite its name. The others are compared by character
    // code, so capitals come before small letters and "items" is last.
    EXPECT_EQ(names, (std::vector<std::string_view> {"Zulu", "Places", "Waves", "Zitems", "items"}));
    tables.Metas();
    // The model is created on the first call of Metas() and kept for the later ones.
    EXPECT_EQ(tables.Models, 1);
}

TEST(Tables, GiveEachFileAStepAndFinishOnce) {
    Tables tables;
    std::vector<std::string> steps;
    tables.LoadFromXmlFiles([&](const LoadXmlFileStep& step) {
        steps.push_back(std::string(Format("{0}/{1} {2}", step.Index, step.Total, step.FileName)));
        step.LoadXml("<root/>");
    });
    // Seven steps: one place file, two wave files, and the two item files once for Zitems and
    // again for items. The index starts at 0.
    EXPECT_EQ(steps, (std::vector<std::string> {"0/7 place.xml", "1/7 wave_1.xml", "2/7 wave_2.xml", "3/7 item.xml", "4/7 item_more.xml",
                                                "5/7 item.xml", "6/7 item_more.xml"}));
    EXPECT_EQ(tables.Finished, 1);
    EXPECT_TRUE(tables.Zulu.Stored());  // it has no file, but was renewed all the same
}

TEST(Tables, FindRowsByTheirKeys) {
    Tables tables;
    // A lookup in a table that was never loaded finds nothing and does not throw.
    EXPECT_FALSE(tables.items.Find(7));
    EXPECT_TRUE(tables.items.IsEmpty());
    // Rows are taken from elements with the file's name unless the row type says otherwise, so
    // `other` is passed over. The item with id 0 is read, but its hook returns false and it is
    // dropped.
    Load(tables, {{"item.xml", R"(<root><item id="7" Name="a"/><item id="3"/><item id="0"/><other id="9"/></root>)"},
                  {"item_more.xml", R"(<root><item_more id="5"/></root>)"},
                  {"place.xml", R"(<root><place Id="1" Place="-2"/><place Id="2" Place="1"/></root>)"}});
    EXPECT_EQ(Each(tables.items, &ItemRow::Id), (Ids {7, 3, 5}));  // in the order of the files, without the dropped one
    EXPECT_EQ(tables.items.Find(7)->Name, "a");
    EXPECT_EQ(tables.items.Find(7)->Loads, 1u);
    EXPECT_FALSE(tables.items.Find(0));
    EXPECT_EQ(tables.items.Indexes(), (Array<uint32_t> {7, 3, 5}));
    Row<ItemRow> row;
    EXPECT_TRUE(tables.items.TryFind(5, row));
    EXPECT_FALSE(tables.items.TryFind(6, row));

    // Both parts of the key count: the file has (1, -2) and (2, 1), so neither (1, 2) nor (1, 0)
    // is found.
    EXPECT_TRUE(tables.Places.Find({1, -2}));
    EXPECT_FALSE(tables.Places.Find({1, 2}));
    EXPECT_FALSE(tables.Places.Find({1, 0}));
}

TEST(Tables, GroupRowsInTheOrderOfTheFile) {
    Tables tables;
    // Group 9 has no Wave attribute, so Wave stays 0 and the hook drops its only row. The group
    // therefore never comes into being.
    Load(tables, {{"wave_1.xml", R"(<root><wave Group="7" Wave="1"/><wave Group="3" Wave="2"/><wave Group="9"/>
                                    <wave Group="7" Wave="3"/><wave Group="5" Wave="4"/></root>)"},
                  {"wave_2.xml", R"(<root><wave Group="1" Wave="5"/></root>)"}});
    // Groups stand in the order of their first row and keep their rows together: wave 3 moves up
    // behind wave 1 because both belong to group 7.
    EXPECT_EQ(Each(tables.Waves, &WaveRow::Wave), (std::vector<int32_t> {1, 3, 2, 4, 5}));
    EXPECT_EQ(tables.Waves.GroupIndexes(), (Array<uint32_t> {7, 3, 5, 1}));
    EXPECT_EQ(Each(tables.Waves.Find(7), &WaveRow::Wave), (std::vector<int32_t> {1, 3}));
    EXPECT_FALSE(tables.Waves.Find(9));
    EXPECT_THROW(tables.Waves.Find(7)[2], IndexOutOfRange);
}

TEST(Tables, RefuseARepeatedKey) {
    Tables tables;
    // Takes any number of File pairs, which become the map that Load() expects, and returns the
    // message of the ArgumentError.
    auto load = [&](auto... files) { return MessageOf<ArgumentError>([&] { Load(tables, {files...}); }); };
    using File = std::pair<const std::string_view, std::string_view>;
    EXPECT_EQ(load(File("place.xml", R"(<root><place Id="1" Place="2"/><place Id="1" Place="2"/></root>)")),
              "An item with the same key has already been added. Key: (1, 2)");
    // The row added before the repeated key stays in the table.
    EXPECT_EQ(tables.Places.Count(), 1u);
    // A group may not continue in a later file: 12 was already filled by wave_1.xml.
    EXPECT_EQ(load(File("wave_1.xml", R"(<root><wave Group="12" Wave="1"/></root>)"),
                   File("wave_2.xml", R"(<root><wave Group="8" Wave="2"/><wave Group="12" Wave="3"/><wave Group="4" Wave="4"/>
                                      <wave Group="8" Wave="5"/></root>)")),
              "An item with the same key has already been added. Key: 12");
    // Whole groups are added one after another. Group 8 comes first in the second file with waves
    // 2 and 5, so wave 5 is in although it stands last; group 4 comes after the fault and is not.
    EXPECT_EQ(Each(tables.Waves, &WaveRow::Wave), (std::vector<int32_t> {1, 2, 5}));  // the groups before the repeated one stay
    EXPECT_EQ(tables.Finished, 0);

    // When the files are read at the same time, the message names the file.
    const auto read = [](std::string_view file) {
        return file == "place.xml" ? R"(<root><place Place="2"/><place Place="2"/></root>)" : "<root/>";
    };
    EXPECT_EQ(MessageOf<ArgumentError>([&] { tables.LoadFromXmlFilesTogether(read); }),
              "place.xml: An item with the same key has already been added. Key: (0, 2)");
}

TEST(Tables, NameTheRowThatCannotBeCompleted) {
    Tables tables;
    // The hook throws IndexOutOfRange, but the caller gets an InvalidOperation that names the
    // row's type and key.
    EXPECT_EQ(MessageOf<InvalidOperation>([&] { Load(tables, {{"item.xml", R"(<root><item id="4" Name="broken"/></root>)"}}); }),
              "{ type = ItemRow, index = 4 }");
}

TEST(Tables, TakeNothingFromAFileThatCannotBeRead) {
    Tables tables;
    XmlLoad load = tables.LoadFromXmlFilesWithoutCallFinished();
    for (LoadXmlFileStep step; load.Next(step);) {
        if (step.FileName == "item.xml") {
            // Item 1 is valid, yet it must not reach the table, since a later row of the same file
            // fails. The throw is expected twice, because Zitems and items both read this file.
            EXPECT_THROW(step.LoadXml(R"(<root><item id="1"/><item id="2" Weight="heavy"/></root>)"), InvalidOperation);
        } else if (step.FileName == "item_more.xml") {
            step.LoadXml(R"(<root><item_more id="3"/></root>)");
        }
    }
    // The load goes on after the failed step, so the row of the next file is there.
    EXPECT_EQ(Each(tables.items, &ItemRow::Id), Ids {3});
}

TEST(Tables, KeepRowsReadableOverAReload) {
    Tables tables;
    Load(tables, {{"item.xml", R"(<root><item id="1" Name="old"/></root>)"}});
    // A handle to a row and a copy of the table, both taken before the reload. The reload fills
    // the table with new rows and leaves these as they were, so code that still holds them can go
    // on reading.
    Row<ItemRow> old = tables.items.Find(1);
    SettingDictionary<ItemRow> before = tables.items;
    Load(tables, {{"item.xml", R"(<root><item id="1" Name="new"/><item id="2"/></root>)"}});
    EXPECT_EQ(old->Name, "old");
    EXPECT_EQ(before.Count(), 1u);
    EXPECT_EQ(tables.items.Find(1)->Name, "new");

    tables.Clear();
    EXPECT_EQ(tables.Cleared, 1);  // the hook still saw the rows
    EXPECT_TRUE(tables.items.IsEmpty());
    EXPECT_EQ(old->Name, "old");
}

TEST(Tables, SortTheRowsOfASortedList) {
    Tables tables;
    // No file is loaded here, so the model is created by this call before Zulu is asked for its
    // class.
    tables.Metas();
    auto rows = std::make_shared<TableRows>(tables.Zulu.Class());
    for (uint32_t id : {5u, 2u, 9u}) static_cast<EarlyRow*>(rows->Make())->Id = id;
    rows->AddRange();
    tables.Zulu.Replace(rows);
    // Made in the order 5, 2, 9, the rows come out by key, so Find(9) and the position 2 give the
    // same row.
    EXPECT_EQ(Each(tables.Zulu, &EarlyRow::Id), (Ids {2, 5, 9}));
    EXPECT_EQ(tables.Zulu.Find(9), tables.Zulu[2]);
}

}  // namespace
}  // namespace tables_test
