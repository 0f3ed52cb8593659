#pragma once

#include "protocol/Items.h"
#include "rules/items/ItemRows.h"
#include "rules/items/ItemSynthesisTools.h"

namespace game {

/// The item that makes a synthesis cheaper; 0 when the tables name none.
uint32_t SafeItemId();

/// What the player wants to make, and what it costs with the items that they hold now.
struct SynthesisOrder {
    static constexpr uint32_t kMostCount = 999'999;

    Row<ItemSetting> ItemXml {};
    uint32_t Count = 0;
    bool UseSafe = false;
    /// True: it is made from `MaterialItemId`, another item of its group. False: from its own source.
    bool IsTransform = false;
    Row<ItemSynthesisSetting> SynthesisXml {};
    uint32_t MaterialItemId = 0;

    ItemCosts Costs() const;
    /// The cost of a single one for a player who lacks nothing.
    ItemCosts CostsOfOne() const;
    /// The largest count that can be paid; 0 when there is none.
    uint32_t MostCount() const;
    /// What the page lists: the item's chain of sources, or the other items of its group.
    Array<Row<ItemSetting>> Materials() const;
    Ref<C2M_ItemSynthesis> Request() const;

private:
    ItemCosts CostsOf(uint32_t count, const ItemSynthesisTools::HeldAmount& held) const;
};

}  // namespace game
