#pragma once

#include "core/alerts/ResultTexts.h"
#include "protocol/Equips.h"
#include "rules/items/ItemCosts.h"

namespace game {

class BattleEquip;

/// Up to `count` other copies of the piece that can be used up: new, not locked, not worn and not `reserved`.
Array<Guid> FindSpareCopies(const BattleEquip& equip, uint32_t count, const Array<Guid>& reserved = {});

/// How far one request can raise a piece with what the player holds, and what that takes.
struct EquipStrengthenPlan {
    uint32_t TotalCostMoney = 0;
    ItemCosts CostShows;  // the materials, and then the items of experience
    ItemCosts CostExpItems;
    Array<Guid> CostEquipShows = Empty;
    Ref<EquipData> AfterEquipData;

    /// Plans levels up to the cap and, with `rankSelectCheck`, every tier that can be paid.
    static EquipStrengthenPlan CalStrengthenDatas(const BattleEquip& targetData, int32_t playerLv, bool rankSelectCheck);

    bool IsFree() const { return TotalCostMoney == 0 && CostEquipShows.IsEmpty() && CostShows.IsEmpty(); }
    bool Changes(const EquipData& before) const;
    Ref<C2M_EquipStrengthen> ToRequest() const;
};

const ResultTexts<M2C_EquipStrengthen>& EquipStrengthenTexts();

}  // namespace game
