/*
 * Exercises the binary form of a table context: sample tables are saved to bytes, read into a
 * fresh context and compared through their XML. Saving with and without compression or a secret
 * goes through the same options on both sides. Hand-written byte payloads cover null rows, null
 * tables and broken streams. Such payloads must list the tables in the registry's own order, Zulu,
 * Places, Waves, Zitems, items, because the bytes carry no table names.
 */
#include "libs/settings/SettingContextSeriailization.h"
#include "libs/settings/SettingIO.h"
#include "libs/settings/TableRows.h"
#include "tests/libs/settings/TestRows.h"

#include <gtest/gtest.h>

namespace tables_test {
namespace {

using Options = SettingContextSeriailizationOptions;
using Extensions = SettingContextSeriailizationExtensions;

const Options kPlain {.SerializeCompressed = false};

/// Every table as XML, to compare registries.
std::string Dump(SettingContext& tables) {
    // The tables are joined in the order of Metas(), so two dumps are equal only if each table
    // holds the same rows in the same order. ItemRow::Loads is not among the row's named fields
    // and does not show up here, so a test that cares about it checks it separately.
    std::string all;
    for (const PropertyMeta& meta : tables.Metas()) {
        all.append(XmlSettingSerializer(meta.Row->Type()).WriteXml(meta.Table(tables).Entries(), "row"));
    }
    return all;
}

// Loads two waves from XML, then swaps in item rows built in memory, so Zulu, Places and Zitems
// stay empty. Ids run from 1 to `items`. Parts has id % 4 elements, so id 4 gives an empty list
// and id 7 gives three. Notes holds a null beside a text, so that both have to survive the trip.
std::unique_ptr<Tables> Sample(uint32_t items = 3) {
    auto tables = std::make_unique<Tables>();
    Load(*tables, {{"wave_1.xml", R"(<root><wave Group="7" Wave="1"/><wave Group="3" Wave="2"/></root>)"}});
    auto rows = std::make_shared<TableRows>(tables->items.Class());
    for (uint32_t id = 1; id <= items; ++id) {
        auto& row = *static_cast<ItemRow*>(rows->Make());
        row = {.Id = id, .Name = Format("Item {0}", id * 7919u), .Parts = Array<uint32_t>(id % 4), .Notes = {"a", nullptr}};
    }
    rows->AddRange();
    tables->items.Replace(rows);
    return tables;
}

TEST(DataFile, GivesBackEveryTable) {
    auto tables = Sample(5000);
    // The same options must be used for saving and loading. The cases are compressed, plain, a
    // secret with the default algorithm, and a secret with a named one.
    for (const Options& options :
         {Options(), kPlain, Options {.SerializeSecret = "abc"}, Options {.SerializeSecret = "abc", .SecretAlgorithm = "AES-256-CBC"}}) {
        Bytes file = Extensions::SaveToSerializeStream(*tables, options);
        Tables read;
        Extensions::LoadFromSerializeStream(read, file, options);
        EXPECT_EQ(Dump(read), Dump(*tables));
        EXPECT_EQ(read.Finished, 1);
        // The completion hook ran once for the row read back, so reading neither skips nor repeats
        // it.
        EXPECT_EQ(read.items.Find(5000)->Loads, 1u);
    }
}

TEST(DataFile, CutsThePayloadIntoChunks) {
    auto tables = Sample(60000);
    Bytes payload = Extensions::SaveToSerializeStream(*tables, kPlain);
    // More than 2 MiB, which guarantees that the payload spans more than one chunk of 1 MiB.
    ASSERT_GT(payload.Count(), 1u << 21);
    Bytes file = Extensions::SaveToSerializeStream(*tables);
    // The flag of a packed chunk, then its size, 1048576, in groups of 7 bits.
    EXPECT_EQ(Bytes(file.begin(), file.begin() + 4), (Bytes {0x01, 0x80, 0x80, 0x40}));
    EXPECT_LT(file.Count(), payload.Count() / 2);
    // With a secret and the default algorithm the length comes out as a multiple of 8.
    EXPECT_EQ(Extensions::SaveToSerializeStream(*tables, {.SerializeSecret = "k"}).Count() % 8, 0u);
}

TEST(DataFile, CanBeReadTableByTable) {
    auto tables = Sample();
    Bytes file = Extensions::SaveToSerializeStream(*tables);
    Tables read;
    std::vector<std::string> steps;
    auto load = Extensions::LoadFromSerializeFileWithoutCallFinished(
        read, file, {.DebugOutput = [&](const Text& line) { steps.push_back(std::string(line)); }});
    // Each Next() reads one table and reports it with an index that starts at 1. The debug line
    // comes before the step is returned.
    for (LoadSerializeFileProgress progress; load.Next(progress);) {
        steps.push_back(std::string(Format("{0}/{1} {2}", progress.Index, progress.Total, progress.Entities.value_or(99))));
    }
    // ItemRow appears twice because two tables hold that type: Zitems comes first and is empty,
    // then items brings its three rows.
    EXPECT_EQ(steps, (std::vector<std::string> {"DP Test.EarlyRow x0", "1/5 0", "DP Test.PlaceRow x0", "2/5 0", "DP Test.WaveRow x2",
                                                "3/5 2", "DP Test.ItemRow x0", "4/5 0", "DP Test.ItemRow x3", "5/5 3"}));
    // This way of loading leaves the finishing hook to the caller, yet the rows are complete
    // without it.
    EXPECT_EQ(read.Finished, 0);
    EXPECT_EQ(Dump(read), Dump(*tables));
}

/// The bytes of these tables in a row.
Bytes Payload(std::initializer_list<std::initializer_list<uint8_t>> tables) {
    Bytes payload;
    for (auto table : tables) payload.AddRange(table);
    return payload;
}
constexpr auto kNone = {uint8_t {0}, uint8_t {0}, uint8_t {0}, uint8_t {0}};          // a table without rows
constexpr auto kNull = {uint8_t {255}, uint8_t {255}, uint8_t {255}, uint8_t {255}};  // a null table

TEST(DataFile, SkipsNullRowsAndTakesNullTablesAsEmpty) {
    Tables tables;
    // A row count of 1 as four bytes, low byte first, then four bytes of 255 where the row would
    // start, which mark it as null.
    std::initializer_list<uint8_t> oneNullRow = {1, 0, 0, 0, 255, 255, 255, 255};
    // In table order: Zulu is null, Places has the single null row, the other three are empty. The
    // three bytes after the last table are ignored.
    Extensions::LoadFromSerializeStream(tables, Payload({kNull, oneNullRow, kNone, kNone, kNone, {1, 2, 3}}), kPlain);
    EXPECT_EQ(tables.Finished, 1);
    EXPECT_TRUE(tables.Places.IsEmpty());
}

TEST(DataFile, RefusesWhatIsBroken) {
    // Without options the bytes are read as chunks: a flag, the unpacked size and, for a packed
    // chunk, the packed size before its content. With kPlain they are the payload itself.
    auto message = [](const Bytes& file, const Options& options = {}) {
        Tables tables;
        return MessageOf<Error>([&] { Extensions::LoadFromSerializeStream(tables, file, options); });
    };
    const std::string end = "Unexpected end of stream";
    EXPECT_EQ(message({}), end);
    // Two empty tables where the context expects five, so reading the third runs out of bytes.
    EXPECT_EQ(message(Payload({kNone, kNone}), kPlain), end);
    EXPECT_EQ(message({0, 20, 0, 0}), end);             // fewer bytes than the chunk says
    EXPECT_EQ(message({1, 4, 5, 0, 0, 0, 0, 0}), end);  // the packed chunk is longer than its content
    // 0x80 says that another group of the size follows, but the stream ends there.
    EXPECT_EQ(message({1, 0x80}), end);
    EXPECT_EQ(message({1, 0, 0}), end);  // an empty chunk is passed over
    EXPECT_EQ(message({5, 20, 2, 0, 0}), "Chunks with multiple passes are not supported.");
    // The size decodes to 4294967295, while only two packed bytes follow. It is refused for the
    // claim itself.
    EXPECT_EQ(message({1, 0xFF, 0xFF, 0xFF, 0xFF, 0x0F, 2, 0, 0}), "A packed chunk cannot hold as much as it says.");
    EXPECT_EQ(message({1, 20, 2, 0, 0}), "A packed chunk is broken.");
    // One row is announced for Zulu, and the four bytes after the count are taken as its type
    // code.
    EXPECT_EQ(message(Payload({{1, 0, 0, 0, 9, 9, 9, 9}}), kPlain), "Not supported serialize type code: 0x09090909.");
    // A context that was never loaded cannot be saved.
    EXPECT_THROW(Extensions::SaveToSerializeStream(*std::make_unique<Tables>()), InvalidOperation);

    Bytes secret = Extensions::SaveToSerializeStream(*Sample(), {.SerializeSecret = "abc"});
    // Only the fact that an error is thrown is checked for a wrong secret, not its text.
    EXPECT_NE(message(secret, {.SerializeSecret = "abd"}), "nothing thrown");
}

TEST(DataFile, KeepsTheTablesBeforeAFault) {
    auto tables = Sample();
    // Saving does not run the completion hook, so the name goes into the file unhindered and
    // throws only when the row is read back.
    const_cast<Text&>(tables->items.Find(2)->Name) = "broken";
    Bytes file = Extensions::SaveToSerializeStream(*tables);
    Tables read;
    Load(read, {{"item.xml", R"(<root><item id="9"/></root>)"}});
    EXPECT_EQ(MessageOf<Error>([&] { Extensions::LoadFromSerializeStream(read, file); }), "{ type = ItemRow, index = 2 }");
    // Waves come before items and have already been taken over. The failing table keeps its former
    // row 9, and Finished still counts only the XML load above.
    EXPECT_EQ(read.Waves.Count(), 2u);
    EXPECT_TRUE(read.items.Find(9));
    EXPECT_EQ(read.Finished, 1);
}

}  // namespace
}  // namespace tables_test
