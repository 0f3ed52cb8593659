/*
 * Gives the fuzz targets a settings context in which one row type serves both a dictionary and a
 * group. The macro after each type lists its names, fields or tables, so a new column has to be
 * added there as well as in the struct.
 */
#pragma once

#include "libs/settings/SettingContext.h"

// Tables with every kind of column, for the fuzz targets that read table files.

using namespace NX;
using namespace NX::Settings;

namespace fuzz {

// The gap leaves 1 and 2 without a name.
enum class Kind : uint8_t { Plain, Rare = 3 };
ENUM(Kind)
ENUM_NAMES("F.Kind", Kind, As("一般", Plain), Rare)
enum class Places : int32_t { None = 0, Left = 1, Right = 2 };
ENUM(Places)
FLAG_NAMES("F.Places", Places, None, As("左", Left), Right)

struct Row {
    static constexpr XmlSettingFileAttribute Files[] {{"row.xml"}};

    uint32_t Id = 0;
    Text Name;
    fuzz::Kind Kind {};
    fuzz::Places Places {};
    float Weight = 1.5f;
    double Exact = 0;
    bool Open = false;
    Decimal Price;
    int64_t Big = 0;
    uint16_t Small = 0;
    Array<uint32_t> Parts;
    Array<Text> Notes;
    Array<fuzz::Kind> Kinds;

    uint32_t Index() const { return Id; }
    uint32_t GroupKey() const { return Small; }
    // False for an Id of 0, which is also what a row has when its data sets none.
    bool OnLoadFinished() { return Id != 0; }
    ROW(Row)
};
ROW_FIELDS("F.Row", Row, Id, Name, As("kind", Kind), Places, Weight, Exact, Open, Price, Big, Small, Parts, Notes, Kinds)

struct Tables final : SettingContext {
    SettingDictionary<Row> Rows;
    SettingGroup<Row> Groups;
    SETTING_TABLES
};
SETTING_TABLE_LIST(Tables, Rows, Groups)

}  // namespace fuzz
