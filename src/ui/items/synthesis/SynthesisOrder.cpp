/*
 * Works out what an order costs, how many pieces can be paid and what request states it. Cost
 * questions go through `CostsOf`, which picks the rule for a transformation or a synthesis; its
 * callers differ in the count and in the stock they claim. Nothing is cached, so the answers
 * follow the order's fields and the amounts held at that moment.
 */
#include "ui/items/synthesis/SynthesisOrder.h"

#include "core/Tables.h"
#include "settings/ParameterSetting.h"
#include "state/managers/ItemManager.h"

namespace game {

static uint32_t Held(uint32_t itemId) {
    return Service<ItemManager>().GetItemAmount(itemId);
}

uint32_t SafeItemId() {
    return GetParameter<uint32_t>(ParameterDefine::ItemShow_ItemSynthesisSafeItemId);
}

// `held` matters to a synthesis only; the cost of a transformation is worked out without it.
ItemCosts SynthesisOrder::CostsOf(uint32_t count, const ItemSynthesisTools::HeldAmount& held) const {
    if (IsTransform)
        return ItemSynthesisTools::GetTransformCost(Tables(), SynthesisXml, ItemXml, MaterialItemId, UseSafe, SafeItemId(), count);
    return ItemSynthesisTools::GetSynthesisCost(Tables(), ItemXml, UseSafe, SafeItemId(), count, held);
}

ItemCosts SynthesisOrder::Costs() const {
    return CostsOf(Count, Held);
}

// Claims the largest possible stock of each item, so that no shortage can shape the cost.
ItemCosts SynthesisOrder::CostsOfOne() const {
    return CostsOf(1, [](uint32_t) { return std::numeric_limits<uint32_t>::max(); });
}

// Doubles the count until it can't be paid, then halves the gap. If 13 can be paid, 1, 2, 4 and 8
// pass and 16 fails; then 12 passes, 14 fails and 13 passes. This relies on a larger count never
// being payable when a smaller one isn't.
uint32_t SynthesisOrder::MostCount() const {
    auto canPay = [this](uint32_t count) {
        const ItemCosts costs = CostsOf(count, Held);
        // An empty cost list means that nothing can be made, not that it is free. The cap ends the
        // doubling at 1,048,576 at the latest, so `unpaid` can't overflow.
        return count <= kMostCount && !costs.IsEmpty() &&
               std::ranges::all_of(costs, [](const AwardItem& cost) { return cost.ItemId == 0 || cost.Amount <= Held(cost.ItemId); });
    };
    // From below, since the cost of a count far beyond the stock may overflow.
    uint32_t paid = 0, unpaid = 1;
    while (canPay(unpaid)) {
        paid = unpaid;
        unpaid *= 2;
    }
    while (unpaid - paid > 1) {
        const uint32_t middle = paid + (unpaid - paid) / 2;
        if (canPay(middle)) {
            paid = middle;
        } else {
            unpaid = middle;
        }
    }
    return paid;
}

Array<Row<ItemSetting>> SynthesisOrder::Materials() const {
    Array<Row<ItemSetting>> materials = Empty;
    if (!ItemXml) return materials;
    if (IsTransform) {
        for (uint32_t id : SynthesisXml ? SynthesisXml->Items : Array<uint32_t>()) {
            if (Row<ItemSetting> other = Tables().Item.Find(id); other && other != ItemXml) materials.Add(other);
        }
        return materials;
    }
    Array<Row<ItemSynthesisSetSetting>> passed;
    // Walks from source to source: an item 3 made from 2, which is made from 1, lists 2 and then
    // 1. `passed` ends the walk if the tables form a circle.
    for (auto set = Tables().ItemSynthesisSets.Find(ItemXml->Id); set && !passed.Contains(set);
         set = Tables().ItemSynthesisSets.Find(set->SynthesisSourceId)) {
        Row<ItemSetting> source = Tables().Item.Find(set->SynthesisSourceId);
        if (!source) break;
        passed.Add(set);
        materials.Add(source);
    }
    return materials;
}

// Needs `ItemXml`, and for a transformation `SynthesisXml` as well.
Ref<C2M_ItemSynthesis> SynthesisOrder::Request() const {
    if (!IsTransform) return New<C2M_ItemSynthesis>({.itemId = ItemXml->Id, .synthesisNum = Count, .useSafe = UseSafe});
    return New<C2M_ItemSynthesis>({.itemId = ItemXml->Id,
                                   .synthesisId = SynthesisXml->Id,
                                   .selectMaterialItemId = MaterialItemId,
                                   .transformNum = Count,
                                   .useSafe = UseSafe});
}

}  // namespace game
