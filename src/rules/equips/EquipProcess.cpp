#include "rules/equips/EquipProcess.h"

#include "settings/ParameterSetting.h"
#include "settings/Texts.h"

namespace game {

uint32_t EquipProcess::GetEnchantItemId(const GameSettingContext& settings, EquipRare rare) {
    switch (rare) {
        case EquipRare::N: return GetParameter<uint32_t>(settings, ParameterDefine::Item_Enchant_N_ItemId);
        case EquipRare::R: return GetParameter<uint32_t>(settings, ParameterDefine::Item_Enchant_R_ItemId);
        case EquipRare::SR: return GetParameter<uint32_t>(settings, ParameterDefine::Item_Enchant_SR_ItemId);
        case EquipRare::SSR: return GetParameter<uint32_t>(settings, ParameterDefine::Item_Enchant_SSR_ItemId);
        default: return 0;
    }
}

uint32_t EquipProcess::EnchantLockItemId(const GameSettingContext& settings) {
    return GetParameter<uint32_t>(settings, ParameterDefine::Item_EnchantLockItemId);
}

uint32_t EquipProcess::EnchantLockItemCostAmount(const GameSettingContext& settings) {
    return GetParameter<uint32_t>(settings, ParameterDefine::Equip_EnchantLockItem_Cost_Amount);
}

}  // namespace game
