#pragma once

#include "protocol/Message.h"
#include "protocol/SharedKeys.h"

namespace protocol {

struct EquipEnchantData : ProtocolBase {
    Guid Id;
    Guid EquipId;
    int32_t SettingIndex = 0;  // the slot on the piece, from 1
    EnchantEffect Effect {};
    Decimal EffectValue;
    EnchantEffect OldEffect {};  // what restoring brings back
    Decimal OldEffectValue;
    bool IsLock = false;
    MESSAGE(EquipEnchantData)
};

/// One piece of equipment.
struct EquipData : ProtocolBase {
    Guid UniqueId;
    Guid AccountId;
    uint32_t EquipId = 0;
    int32_t Level = 0;
    int64_t Exp = 0;
    int32_t Rank = 0;
    bool IsLock = false;
    Array<Ref<EquipEnchantData>> Enchants = Empty;
    MESSAGE(EquipData)
};

/// The player has owned this equipment.
struct EquipBookData : ProtocolBase {
    Guid AccountId;
    uint32_t EquipId = 0;
    MESSAGE(EquipBookData)
};

struct UpdateEquipData : ProtocolBase {
    Array<Ref<EquipData>> UpdateData;
    Array<Ref<EquipBookData>> UpdateBookData;
    MESSAGE(UpdateEquipData)
};

struct EquipStrengthenCostExpItem : ProtocolBase {
    uint32_t UseItemId = 0;
    uint32_t UseItemAmount = 0;
    MESSAGE(EquipStrengthenCostExpItem)
};

}  // namespace protocol
