#pragma once

#include "protocol/records/Equips.h"
#include "settings/Experience.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The player's equipment, and the book of all kinds that it ever had.
class EquipManager final : public LoginManager<EquipManager> {
public:
    struct SetInfo {
        Array<uint32_t> EquipIds;     // the kinds of the three pieces; 0 for a missing one
        Array<uint32_t> SetEquipIds;  // all members of the set whose effect they give; empty without one
    };

    void LoadData(const Array<Ref<EquipData>>& datas, const Array<Ref<EquipBookData>>& bookDatas);
    void UpdateData(const Ref<UpdateEquipData>& data);
    void UpdateData(const Array<Ref<EquipData>>& datas);
    void UpdateData(const Array<Ref<EquipBookData>>& datas);
    void RemoveEquipData(const Array<Guid>& removeIds);

    const Array<Ref<EquipData>>& Datas() const { return _equips.All(); }
    const Array<Ref<EquipBookData>>& BookDatas() const { return _book.All(); }
    Ref<EquipData> GetData(const Guid& key) const { return _equips.Find(key); }
    bool HaveBook(uint32_t equipId) const { return _book.Contains(equipId); }
    bool HaveEnchant(const Guid& equipId) const;
    /// True when no more pieces can be held.
    bool IsOverMax() const;
    SetInfo GetEquipSetInfo(const Guid& equipId1, const Guid& equipId2, const Guid& equipId3) const;
    static SetInfo GetEquipSetInfo(uint32_t equipId1, uint32_t equipId2, uint32_t equipId3);

    static uint32_t GetEnchantItemId(EquipRare rare);
    /// The material for this rarity. If there is too little of it, the next rarer one of which there is enough, if any.
    static uint32_t GetEnchantItemIdWithAmount(EquipRare rare, uint32_t costAmount);
    static uint32_t EnchantLockItemId();
    static uint32_t EnchantLockItemCostAmount();
    static int64_t GetNextLevelExp(int32_t level);
    static LevelExp EquipAddExp(int64_t addExp, int32_t maxLv, LevelExp now);

private:
    RecordStore<&EquipData::UniqueId> _equips;
    RecordStore<&EquipBookData::EquipId> _book;
};

}  // namespace game
