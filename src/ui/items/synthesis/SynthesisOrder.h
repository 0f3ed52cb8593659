#pragma once

#include "protocol/Items.h"
#include "rules/items/ItemRows.h"
#include "rules/items/ItemSynthesisTools.h"

namespace game {

/// The item that makes a synthesis cheaper; 0 when the tables name none.
uint32_t SafeItemId();

/// What the player wants to make, and what that takes of the items that are held now.
struct SynthesisOrder {
    static constexpr uint32_t kMostCount = 999'999;

    Row<ItemSetting> ItemXml {};
    uint32_t Count = 0;
    bool UseSafe = false;
    /// Of the material, another item of its group, and not of the item's own source.
    bool IsTransform = false;
    Row<ItemSynthesisSetting> SynthesisXml {};
    uint32_t MaterialItemId = 0;

    ItemCosts Costs() const;
    /// What a single one takes, when the player lacks nothing.
    ItemCosts CostsOfOne() const;
    /// The largest count that can be paid; 0 when there is none.
    uint32_t MostCount() const;
    /// What a page lists: the item's sources down their chain, or the rest of its group.
    Array<Row<ItemSetting>> Materials() const;
    Ref<C2M_ItemSynthesis> Request() const;

private:
    ItemCosts CostsOf(uint32_t count, const ItemSynthesisTools::HeldAmount& held) const;
};

}  // namespace game
