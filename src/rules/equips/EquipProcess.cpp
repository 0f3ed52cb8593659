#include "rules/equips/EquipProcess.h"

#include "rules/items/ItemRows.h"
#include "settings/GameSettingContext.h"
#include "settings/ParameterSetting.h"
#include "settings/RowSearch.h"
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

Row<MaterialSetting> EquipProcess::GetRankUpMaterial(const GameSettingContext& settings, uint32_t materialId, int32_t rank) {
    return FirstRowWhere(settings.Materials.Find(materialId), [rank](auto step) { return step->Level == rank; });
}

int32_t EquipProcess::GetRankUpPlayerLv(const GameSettingContext& settings, int32_t rank) {
    using enum ParameterDefine;
    constexpr ParameterDefine kLimits[] {Equip_RankUp_PlayerLv_Limit_1, Equip_RankUp_PlayerLv_Limit_2, Equip_RankUp_PlayerLv_Limit_3};
    return GetParameter<int32_t>(settings, rank >= 1 && rank <= std::ssize(kLimits) ? kLimits[rank - 1] : Equip_RankUp_PlayerLv_Limit_4);
}

}  // namespace game
