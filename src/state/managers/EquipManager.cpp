#include "state/managers/EquipManager.h"

#include "core/Tables.h"
#include "rules/equips/EquipProcess.h"
#include "rules/equips/EquipRows.h"
#include "settings/ParameterSetting.h"
#include "state/SoundLevels.h"
#include "state/managers/ItemManager.h"

namespace game {

static const ManagerService<EquipManager> service;

void EquipManager::LoadData(const Array<Ref<EquipData>>& datas, const Array<Ref<EquipBookData>>& bookDatas) {
    _equips.Load(WithSoundLevels(datas));
    _book.Load(bookDatas);
    SetReady();
}

void EquipManager::UpdateData(const Ref<UpdateEquipData>& data) {
    if (!data) return;
    UpdateData(data->UpdateData);
    UpdateData(data->UpdateBookData);
}

void EquipManager::UpdateData(const Array<Ref<EquipData>>& datas) {
    _equips.Update(WithSoundLevels(datas));
}

void EquipManager::UpdateData(const Array<Ref<EquipBookData>>& datas) {
    _book.Update(datas);
}

void EquipManager::RemoveEquipData(const Array<Guid>& removeIds) {
    for (const Guid& id : removeIds) _equips.Remove(id);
}

bool EquipManager::HaveEnchant(const Guid& equipId) const {
    Ref<EquipData> equip = GetData(equipId);
    return equip && !equip->Enchants.IsEmpty();
}

bool EquipManager::IsOverMax() const {
    return std::cmp_greater_equal(_equips.Count(), GetParameter(ParameterDefine::Equip_MaxGetAmount));
}

EquipManager::SetInfo EquipManager::GetEquipSetInfo(const Guid& equipId1, const Guid& equipId2, const Guid& equipId3) const {
    auto rowOf = [&](const Guid& id) { return _equips.ValueOf(id, &EquipData::EquipId); };
    return GetEquipSetInfo(rowOf(equipId1), rowOf(equipId2), rowOf(equipId3));
}

EquipManager::SetInfo EquipManager::GetEquipSetInfo(uint32_t equipId1, uint32_t equipId2, uint32_t equipId3) {
    SetInfo info {{equipId1, equipId2, equipId3}, Empty};
    if (Row<EquipSetSetting> set = Tables().EquipSettingRelation.GetEquipSetWithCount(info.EquipIds).first)
        info.SetEquipIds = set->EquipIds;
    info.SetEquipIds.RemoveIf([](uint32_t id) { return id == 0; });
    return info;
}

uint32_t EquipManager::GetEnchantItemId(EquipRare rare) {
    return EquipProcess::GetEnchantItemId(Tables(), rare);
}

uint32_t EquipManager::GetEnchantItemIdWithAmount(EquipRare rare, uint32_t costAmount) {
    auto hasEnough = [&](EquipRare of) { return Service<ItemManager>().GetItemAmount(GetEnchantItemId(of)) >= costAmount; };
    if (hasEnough(rare)) return GetEnchantItemId(rare);
    for (EquipRare other : {EquipRare::N, EquipRare::R, EquipRare::SR, EquipRare::SSR}) {
        if (other > rare && hasEnough(other)) return GetEnchantItemId(other);
    }
    return GetEnchantItemId(rare);
}

uint32_t EquipManager::EnchantLockItemId() {
    return EquipProcess::EnchantLockItemId(Tables());
}

uint32_t EquipManager::EnchantLockItemCostAmount() {
    return EquipProcess::EnchantLockItemCostAmount(Tables());
}

int64_t EquipManager::GetNextLevelExp(int32_t level) {
    return EquipProcess::GetNextLevelExp(Tables(), level);
}

LevelExp EquipManager::EquipAddExp(int64_t addExp, int32_t maxLv, LevelExp now) {
    return EquipProcess::EquipAddExp(Tables(), addExp, maxLv, now);
}

}  // namespace game
