#pragma once

#include "core/Prelude.h"
#include "protocol/records/Equips.h"
#include "protocol/records/Heroes.h"

namespace game {

// A damaged record can have levels or enchantments beyond all tables. One such hero or piece would keep whole lists from opening, so it is
// logged and left out: the player's own by the managers, those of others where they are shown.

bool HasPossibleLevels(const HeroData& hero);
bool HasPossibleLevels(const EquipData& piece);

/// Leaves out the records with impossible levels. Null entries stay.
template <class T>
Array<Ref<T>> WithPossibleLevels(Array<Ref<T>> records) {
    records.RemoveIf([](const Ref<T>& record) { return record && !HasPossibleLevels(*record); });
    return records;
}

}  // namespace game
