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

ItemCosts SynthesisOrder::Costs() const {
    if (IsTransform)
        return ItemSynthesisTools::GetTransformCost(Tables(), SynthesisXml, ItemXml, MaterialItemId, UseSafe, SafeItemId(), Count);
    return ItemSynthesisTools::GetSynthesisCost(Tables(), ItemXml, UseSafe, SafeItemId(), Count, Held);
}

ItemCosts SynthesisOrder::CostsOfOne() const {
    SynthesisOrder one = *this;
    one.Count = 1;
    if (IsTransform) return one.Costs();
    auto holdsAll = [](uint32_t) { return std::numeric_limits<uint32_t>::max(); };
    return ItemSynthesisTools::GetSynthesisCost(Tables(), ItemXml, UseSafe, SafeItemId(), 1, holdsAll);
}

uint32_t SynthesisOrder::MostCount() const {
    auto canPay = [order = *this](uint32_t count) mutable {
        order.Count = count;
        const ItemCosts costs = order.Costs();
        return count <= kMostCount && !costs.IsEmpty() &&
               std::ranges::all_of(costs, [](const AwardItem& cost) { return cost.ItemId == 0 || cost.Amount <= Held(cost.ItemId); });
    };
    // From below, since the cost of a count far beyond the stock may overflow.
    uint32_t paid = 0, unpaid = 1;
    while (canPay(unpaid)) paid = std::exchange(unpaid, 2 * unpaid);
    while (unpaid - paid > 1) {
        const uint32_t middle = paid + (unpaid - paid) / 2;
        (canPay(middle) ? paid : unpaid) = middle;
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
    for (auto set = Tables().ItemSynthesisSets.Find(ItemXml->Id); set && !passed.Contains(set);
         set = Tables().ItemSynthesisSets.Find(set->SynthesisSourceId)) {
        Row<ItemSetting> source = Tables().Item.Find(set->SynthesisSourceId);
        if (!source) break;
        passed.Add(set);
        materials.Add(source);
    }
    return materials;
}

Ref<C2M_ItemSynthesis> SynthesisOrder::Request() const {
    if (!IsTransform) return New<C2M_ItemSynthesis>({.itemId = ItemXml->Id, .synthesisNum = Count, .useSafe = UseSafe});
    return New<C2M_ItemSynthesis>({.itemId = ItemXml->Id,
                                   .synthesisId = SynthesisXml->Id,
                                   .selectMaterialItemId = MaterialItemId,
                                   .transformNum = Count,
                                   .useSafe = UseSafe});
}

}  // namespace game
