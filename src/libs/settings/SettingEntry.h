#pragma once

#include "libs/utilities/Values.h"

namespace NX::Settings {

/// Names a file that holds rows of a table, and the element of one row in it: the file's name without its extension unless given.
struct XmlSettingFileAttribute {
    std::string_view FileName;
    std::string_view NodeName = FileName.substr(0, FileName.rfind('.'));
};

/// Tables of a lower priority are loaded first. A row class can declare its own as `SettingLoadPriority`.
inline constexpr uint8_t DefaultPriority = 100;

/// A row class is a plain struct whose fields are the table's columns. Beside them it says where its rows stand, what its key is,
/// and whether a row that was read is kept:
///
///     struct FeatureSetting {
///         static constexpr XmlSettingFileAttribute Files[] {{"feature.xml"}};
///         uint32_t Id = 0;
///         Text FeatureName;
///         uint32_t Index() const { return Id; }              // or GroupKey(), where several rows share a key
///         bool OnLoadFinished() { return true; }             // false drops the row; fills computed members
///         void TimeInitialize(const Text& timeZone);         // only where columns hold game times: fills the moments in UTC
///         ROW(FeatureSetting)
///     };
///     ROW_FIELDS("GameCore.Heros.FeatureSetting", FeatureSetting, Id, FeatureName)
///
/// Members that are computed at load stand in the struct but not in ROW_FIELDS.
template <class R>
concept SettingEntry = requires(R row) {
    { row.OnLoadFinished() } -> std::same_as<bool>;
};

}  // namespace NX::Settings

#define ROW(Class) RECORD(Class)
/// When a column has another name in the table files than its member, write As("group_id", GroupId).
#define ROW_FIELDS(fullName, Class, ...) RECORD_FIELDS(fullName, Class, __VA_ARGS__)
