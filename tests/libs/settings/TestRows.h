/*
 * Declares the row types, the context that holds them and two helpers for the tests of XML and
 * binary loading. A row type states its files, its key through Index() or GroupKey(), and a
 * completion hook that decides whether the row is kept. Tables counts the calls of its own hooks,
 * which lets tests check how often and when they run.
 */
#pragma once

#include "libs/settings/SettingContext.h"

// Small tables for the tests of the table library.

namespace tables_test {

using namespace NX;
using namespace NX::Settings;

// The values have a gap, so a number cannot be taken for a position in the list of names.
enum class Kind : uint8_t { Plain, Rare = 3 };
ENUM(Kind)
enum class Places : int32_t { None = 0, Left = 1, Right = 2 };
ENUM(Places)

struct ItemRow {
    static constexpr XmlSettingFileAttribute Files[] {{"item.xml"}, {"item_more.xml"}};

    uint32_t Id = 0;
    Text Name;
    Kind ItemKind {};
    Places Where {};
    // Not zero, so a test can tell an attribute that was absent from one that was read as 0.
    float Weight = 1.5f;
    bool Open = false;
    Decimal Price;
    int64_t Big = 0;
    Array<uint32_t> Parts;
    Array<Text> Notes;

    uint32_t Loads = 0;  // how often its check ran

    uint32_t Index() const { return Id; }
    // Returning false drops the row, here one without an id. The name "broken" makes it throw, for
    // tests of failing rows.
    bool OnLoadFinished() {
        ++Loads;
        if (Name == "broken") throw IndexOutOfRange();
        return Id != 0;
    }
    ROW(ItemRow)
};

struct PlaceKey {
    uint32_t Id = 0;
    int32_t Place = 0;
    // Orders by Id, then by Place, and provides the equality as well.
    friend constexpr auto operator<=>(const PlaceKey&, const PlaceKey&) = default;
};
struct PlaceRow {
    static constexpr XmlSettingFileAttribute Files[] {{"place.xml"}};

    uint32_t Id = 0;
    int32_t Place = 0;

    PlaceKey Index() const { return {Id, Place}; }
    bool OnLoadFinished() { return true; }
    ROW(PlaceRow)
};

struct WaveRow {
    // Both files use `wave` elements, which has to be said because the file names differ from it.
    static constexpr XmlSettingFileAttribute Files[] {{"wave_1.xml", "wave"}, {"wave_2.xml", "wave"}};

    uint32_t Group = 0;
    int32_t Wave = 0;

    uint32_t GroupKey() const { return Group; }
    bool OnLoadFinished() { return Wave != 0; }
    ROW(WaveRow)
};

/// First of all tables, whatever its name, and without files.
struct EarlyRow {
    static constexpr uint8_t SettingLoadPriority = 5;

    uint32_t Id = 0;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return true; }
    ROW(EarlyRow)
};

class Tables final : public SettingContext {
public:
    SettingDictionary<ItemRow> items, Zitems;
    SettingDictionary<PlaceRow> Places;
    SettingGroup<WaveRow> Waves;
    SortedSettingList<EarlyRow> Zulu;
    SETTING_TABLES

public:
    int Models = 0, Finished = 0, Cleared = 0;

    void OnLoadFinished() override { ++Finished; }

protected:
    void OnModelCreated() override { ++Models; }
    // Counts a clear only if items still had rows at that moment.
    void OnClear() override { Cleared += items.Count() != 0; }
};

/// Loads files by their names; one that is missing here has no rows.
void Load(SettingContext& context, const std::map<std::string_view, std::string_view>& files);

/// The message of what `run` throws.
template <class E, class F>
std::string MessageOf(F run) {
    // Only E and types derived from it are caught; another exception leaves the function and fails
    // the test.
    try {
        run();
    } catch (const E& error) {
        return error.what();
    }
    return "nothing thrown";
}

}  // namespace tables_test
