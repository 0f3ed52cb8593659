#pragma once

#include "libs/settings/SettingTables.h"
#include "settings/Prelude.h"

namespace game {

/// What the table calls a row: `NameIn(Tables().Hero, id, &HeroSetting::Name)`. Empty when there is none.
template <class R>
Text NameIn(const SettingDictionary<R>& table, uint32_t id, Text R::* name) {
    Row<R> row = table.Find(id);
    return row ? (*row).*name : Text("");
}

}  // namespace game
