#pragma once

#include "libs/settings/SettingTables.h"
#include "settings/Prelude.h"

namespace game {

/// The name of a table's row: `NameIn(Tables().Tower, id, &TowerSetting::Title)`. Empty when there is no such row.
template <class R>
Text NameIn(const SettingDictionary<R>& table, uint32_t id, Text R::* name) {
    Row<R> row = table.Find(id);
    return row ? (*row).*name : Text("");
}

}  // namespace game
