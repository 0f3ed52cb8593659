/*
 * Writes one XML row for every file of every table, reads it back through the serializer and
 * compares each column with what was written. TextFor makes the text for a column and TextOf turns
 * the value in memory back into text, so the two must agree for each kind of type. ColumnsOf gives
 * the writer and the check the same order of columns, and both count up by one for each, which is
 * how a column finds its number again.
 */
#include "libs/settings/TableRows.h"
#include "libs/settings/XmlSettingSerializer.h"
#include "settings/GameSettingContext.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

// Each column gets its own number, in ascending order, which every load check accepts. Arrays get as many items as any table reads.
constexpr int kItems = 5;

std::string TextFor(const TypeInfo& type, int number) {
    switch (type.Kind) {
        case TypeKind::Boolean: return "true";
        case TypeKind::Single:
        // A half has an exact binary form, so a float gives the same text back.
        case TypeKind::Decimal: return std::to_string(number) + ".5";
        case TypeKind::Enum:
            // A member with the value 0 would look like a column that was never read, so the
            // second member is taken unless the first is not zero or is the only one.
            return std::string((type.Members[0].Value || type.Members.size() == 1 ? type.Members[0] : type.Members[1]).FileName);
        default: return std::to_string(number);
    }
}

std::string TextOf(const TypeInfo& type, const void* value) {
    switch (type.Kind) {
        case TypeKind::Boolean: return *static_cast<const bool*>(value) ? "true" : "false";
        case TypeKind::Single: return std::string(Format("{0}", *static_cast<const float*>(value)));
        case TypeKind::Decimal: return std::string(static_cast<const Decimal*>(value)->ToText());
        case TypeKind::Text: return std::string(*static_cast<const Text*>(value));
        case TypeKind::Enum: return std::string(type.FindMember(ReadMember(type, value))->FileName);
        case TypeKind::Int64: return std::to_string(*static_cast<const int64_t*>(value));
        case TypeKind::UInt16: return std::to_string(*static_cast<const uint16_t*>(value));
        // Signed and unsigned 32-bit values share this case, as the numbers written are small and
        // positive and read the same either way.
        default: return std::to_string(*static_cast<const uint32_t*>(value));
    }
}

std::vector<const FieldInfo*> ColumnsOf(const TypeInfo& row) {
    std::vector<const FieldInfo*> columns;
    // The fields of the row itself come first, then those of its base types.
    for (const TypeInfo* type = &row; type; type = type->Base ? &type->Base() : nullptr) {
        for (const FieldInfo& field : type->Fields) columns.push_back(&field);
    }
    return columns;
}

std::string FileWithOneRow(const XmlSettingFileAttribute& file, const TypeInfo& row, int first) {
    std::string attributes, elements;
    for (const FieldInfo* column : ColumnsOf(row)) {
        const TypeInfo& type = column->Type();
        std::string name(column->FileName);
        if (type.Kind == TypeKind::Array) {
            // An array becomes repeated child elements, and other columns become attributes. An
            // array at number 3 gets 3 to 7, yet the next column gets 4, since the count moves on
            // by one for each column.
            for (int i = 0; i < kItems; ++i) elements += "<" + name + ">" + TextFor(type.Element(), first + i) + "</" + name + ">";
        } else {
            attributes += " " + name + "=\"" + TextFor(type, first) + "\"";
        }
        ++first;
    }
    std::string node(file.NodeName);
    return "<root><" + node + attributes + ">" + elements + "</" + node + "></root>";
}

TEST(Rows, OfEveryTableTakeAllTheirColumnsFromXml) {
    GameSettingContext context;
    // An empty list would let the loop pass without checking anything. The number has to change
    // whenever a table is added or removed.
    ASSERT_EQ(context.Metas().size(), 115u);
    for (const PropertyMeta& meta : context.Metas()) {
        SCOPED_TRACE(meta.Name);
        const TypeInfo& row = meta.Row->Type();
        auto rows = std::make_shared<TableRows>(*meta.Row);
        int first = 1;
        for (const XmlSettingFileAttribute& file : meta.Row->Files) {
            XmlSettingSerializer(row).ReadXml(FileWithOneRow(file, row, first), file, *rows);
            // Rows from different files get different numbers, and so different ids, while they
            // are collected in one TableRows.
            first += 1000;
        }
        ASSERT_EQ(rows->All().size(), meta.Row->Files.size());

        int number = 1;
        for (const FieldInfo* column : ColumnsOf(row)) {
            SCOPED_TRACE(column->Name);
            const TypeInfo& type = column->Type();
            // The value is found by its byte offset from the start of the row. Only the row of the
            // first file is checked, so the numbers start at 1 again.
            const void* value = static_cast<const char*>(rows->All()[0]) + column->Offset;
            if (type.Kind == TypeKind::Array) {
                Items items = type.Ops->View(value);
                ASSERT_EQ(items.Count, kItems);
                // With the count known to be right, looking at the last item shows that the items
                // were stored in order and at the right distance.
                const char* last = static_cast<const char*>(items.First) + (kItems - 1) * type.Element().Size;
                EXPECT_EQ(TextOf(type.Element(), last), TextFor(type.Element(), number + kItems - 1));
            } else {
                EXPECT_EQ(TextOf(type, value), TextFor(type, number));
            }
            ++number;
        }
    }
}

}  // namespace
