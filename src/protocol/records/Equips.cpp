#include "protocol/records/Equips.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(EquipEnchantData, Id, EquipId, SettingIndex, Effect, EffectValue, OldEffect, OldEffectValue, IsLock)
FIELDS(EquipData, UniqueId, AccountId, EquipId, Level, Exp, Rank, IsLock, Enchants)
FIELDS(EquipBookData, AccountId, EquipId)
FIELDS(UpdateEquipData, UpdateData, UpdateBookData)
FIELDS(EquipStrengthenCostExpItem, UseItemId, UseItemAmount)

}  // namespace protocol
