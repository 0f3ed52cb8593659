/*
 * Works out what one request can do to a piece with the items, money and spare copies held now,
 * and builds that request. CalStrengthenDatas alternates two steps: plan levels up to the cap of
 * the current tier, then try to pay for the next tier. It ends when the cap is out of reach or the
 * tier is refused. The work is done on a clone, so planning again doesn't alter the piece.
 */
#include "ui/equipment/strengthen/EquipStrengthenPlan.h"

#include "core/Tables.h"
#include "rules/battle/BattleEquip.h"
#include "rules/equips/EquipProcess.h"
#include "rules/items/ItemRows.h"
#include "state/extensions/EquipExtensions.h"
#include "state/managers/CoinManager.h"
#include "state/managers/EquipManager.h"
#include "state/managers/ItemManager.h"
#include "ui/shared/equipment/CheckEquipInTeam.h"

namespace game {

namespace {

struct ExpItem {
    uint32_t Id;
    int64_t Exp;
    uint32_t Held;  // in its first stack
};

/// The items that give gear experience, the largest first.
Array<ExpItem> HeldExpItems() {
    const auto& items = Service<ItemManager>();
    Array<ExpItem> held;
    for (Row<ItemSetting> item : Tables().Item) {
        // An item worth less than 1 is left out, because PlanLevels divides by this value.
        if (item->ItemType != ItemType::EquipStrengthen || item->Parameter1 < 1 || items.GetItemAmount(item->Id) == 0) continue;
        if (Ref<ItemData> stack = items.GetItem(item->Id)) held.Add({item->Id, item->Parameter1, stack->Amount});
    }
    // PlanLevels spends in this order, so small items are left to fill the remainder.
    std::ranges::stable_sort(held, std::greater(), &ExpItem::Exp);
    return held;
}

/// Uses as many items as fit into the need, and then the smallest one that covers the rest.
LevelExp PlanLevels(const Array<ExpItem>& items, LevelExp from, int32_t maxLv, ItemCosts& used) {
    if (from.Level >= maxLv) return from;
    int64_t addExp = 0;
    // Experience already gained in the current level is subtracted. With 30 gained and steps of
    // 100 and 150, the need is 220.
    int64_t need = -from.Exp;
    for (int32_t level = from.Level; level < maxLv; ++level) {
        const int64_t next = EquipManager::GetNextLevelExp(level);
        if (next == 0) break;  // the curve has ended
        need += next;
    }
    auto use = [&](const ExpItem& item, int64_t count) {
        used.Add(item.Id, static_cast<uint32_t>(count));
        addExp += count * item.Exp;
        need -= count * item.Exp;
    };
    for (const ExpItem& item : items) {
        // Rounds down, so this pass can't overshoot. A need of 220 with two items of 100 and three
        // of 15 takes two and one, leaving 5.
        if (const int64_t count = std::min<int64_t>(need / item.Exp, item.Held); count > 0) use(item, count);
    }
    const ExpItem* covering = nullptr;
    for (const ExpItem& item : items) {
        // The gap of 5 is then closed by another 15, which gives 10 too much. If no item
        // qualifies, the piece stays short of the cap.
        const bool covers = item.Exp >= need && used.AmountOf(item.Id) < item.Held;
        if (covers && (!covering || item.Exp < covering->Exp)) covering = &item;
    }
    if (need > 0 && covering) use(*covering, 1);
    return EquipManager::EquipAddExp(addExp, maxLv, from);
}

/// Adds the cost of the tier to the plan. If that can't be paid, or the tier not reached, it returns false and changes nothing.
bool PlanRank(const BattleEquip& equip, int32_t rank, int32_t playerLv, EquipStrengthenPlan& plan) {
    Row<MaterialSetting> material = EquipProcess::GetRankUpMaterial(Tables(), equip.MaterialId(), rank);
    if (rank > equip.MaxRank() || !material || playerLv < EquipProcess::GetRankUpPlayerLv(Tables(), rank)) return false;
    // The sum has 64 bits, so the prices of several tiers can't wrap around in it.
    if (Service<CoinManager>().Money() < uint64_t {material->Money} + plan.TotalCostMoney) return false;
    // Reserving the copies of earlier tiers keeps a piece from being spent twice.
    const Array<Guid> copies = FindSpareCopies(equip, material->EquipRankupSelfNum, plan.CostEquipShows);
    if (copies.Count() < material->EquipRankupSelfNum) return false;

    // A copy, so that a shortage further down leaves the plan untouched. Its amounts include
    // earlier tiers: after 5 for one tier, another 8 need a stock of 13.
    ItemCosts costs = plan.CostShows;
    for (uint32_t i = 0; i < std::min(material->Items.Count(), material->Amounts.Count()); ++i) {
        if (material->Amounts[i] == 0) continue;
        costs.Add(material->Items[i], material->Amounts[i]);
        if (Service<ItemManager>().GetItemAmount(material->Items[i]) < costs.AmountOf(material->Items[i])) return false;
    }
    plan.CostShows = costs;
    plan.TotalCostMoney += material->Money;
    plan.CostEquipShows.AddRange(copies);
    return true;
}

}  // namespace

// May return fewer than asked for, so the caller has to compare the count.
Array<Guid> FindSpareCopies(const BattleEquip& equip, uint32_t count, const Array<Guid>& reserved) {
    Array<Guid> copies = Empty;
    for (const Ref<EquipData>& other : Service<EquipManager>().Datas()) {
        if (copies.Count() == count) break;
        const bool isCopy = other->EquipId == equip.EquipId() && other->UniqueId != equip.UniqueId();
        if (!isCopy || other->IsLock || other->Level != 1 || other->Exp != 0) continue;
        if (!reserved.Contains(other->UniqueId) && !CheckEquipInTeam::IsEquipInTeam(other->UniqueId)) copies.Add(other->UniqueId);
    }
    return copies;
}

EquipStrengthenPlan EquipStrengthenPlan::CalStrengthenDatas(const BattleEquip& targetData, int32_t playerLv, bool rankSelectCheck) {
    EquipStrengthenPlan plan {.AfterEquipData = EquipExtensions::Clone(targetData.Data)};
    EquipData& after = *plan.AfterEquipData;
    const Array<ExpItem> items = HeldExpItems();
    // Without a table row there is no cap, and the plan stays an unchanged clone.
    while (targetData.Xml) {
        // The server takes the experience of all ranks as one sum, so each rank plans it from the start.
        const int32_t maxLv = targetData.Xml->GetMaxLevel(after.Rank);
        // With caps of 20 and 40, a piece at level 1 is planned from 1 to 20 and then, in place of
        // that, from 1 to 40.
        plan.CostExpItems = {};
        const LevelExp reached = PlanLevels(items, {targetData.Level(), targetData.Exp()}, maxLv, plan.CostExpItems);
        after.Level = reached.Level;
        after.Exp = reached.Exp;
        // PlanRank stands last because it charges the plan, which must not happen below the cap or
        // when tiers are not wanted.
        if (reached.Level < maxLv || !rankSelectCheck || !PlanRank(targetData, after.Rank + 1, playerLv, plan)) break;
        ++after.Rank;
    }
    // Added after the loop, since each pass plans these items anew and would count them again.
    for (auto [itemId, amount] : plan.CostExpItems) plan.CostShows.Add(itemId, amount);
    return plan;
}

bool EquipStrengthenPlan::Changes(const EquipData& before) const {
    return AfterEquipData->Level != before.Level || AfterEquipData->Exp != before.Exp || AfterEquipData->Rank != before.Rank;
}

// RankUpLevel is the tier to reach, not a number of tiers. Money and materials stay in the plan
// and are not sent.
Ref<C2M_EquipStrengthen> EquipStrengthenPlan::ToRequest() const {
    auto request = New<C2M_EquipStrengthen>(
        {.EquipId = AfterEquipData->UniqueId, .RankUpLevel = AfterEquipData->Rank, .RankUpCostEeuipIds = CostEquipShows});
    for (auto [itemId, amount] : CostExpItems)
        request->CostExpItems.Add(New<EquipStrengthenCostExpItem>({.UseItemId = itemId, .UseItemAmount = amount}));
    return request;
}

const ResultTexts<M2C_EquipStrengthen>& EquipStrengthenTexts() {
    using enum M2C_EquipStrengthen::ResultType;
    static const ResultTexts<M2C_EquipStrengthen> texts {Others::FormattedName,
                                                         {{Load_DB_Fail, 1008},
                                                          {DbAccount_Not_Find, 1008},
                                                          Run(Equip_Not_Find, 915, 2),
                                                          Run(Level_Not_Max, 926, 4),
                                                          {Item_Amount_Not_Enough, 918},
                                                          {Level_Max, 917},
                                                          Run(ItemSetting_Not_Find, 919, 2),
                                                          {RankUp_PlayerLv_Limit, 969}}};
    return texts;
}

}  // namespace game
