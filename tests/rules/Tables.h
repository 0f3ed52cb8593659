#pragma once

#include "libs/settings/TableRows.h"

namespace game {

/// Puts rows into a table, through their load checks: Fill(settings.EquipSet, {{.Id = 1, .EquipIds = {11, 12}}})
template <template <class> class Table, class R>
void Fill(Table<R>& table, const Array<std::type_identity_t<R>>& rows) {
    auto stored = std::make_shared<TableRows>(Table<R>::Class());
    for (const R& row : rows) *static_cast<R*>(stored->Make()) = row;
    stored->AddRange();
    table.Replace(std::move(stored));
}

}  // namespace game
