#pragma once

// Which of the player's stacks the windows list, and in which order.

#include "protocol/records/Items.h"
#include "rules/items/ItemRows.h"

namespace game {

/// A stack with its row.
struct HeldItem {
    Ref<ItemData> Data;
    Row<ItemSetting> Xml;

    bool IsDated() const { return Xml->HoldTime != 0 || Xml->ExpireTime.Ticks != 0; }
    /// The earlier of the item's date and the end of this stack's days; the end of time without either.
    DateTime End() const;
};

/// Those that can be used now, in the order of `ItemManager`.
Array<HeldItem> UsableItems();
/// Those that end in the present game day or the next.
Array<HeldItem> ItemsEndingSoon();
/// The soonest first; of one end, the lower id.
Array<HeldItem> RefillItems(ItemFeature feature);
/// One of the warehouse's two tabs of items.
Array<HeldItem> WarehouseItems(bool nurtured);

/// It serves to raise heroes or gear.
bool IsNurturedItem(ItemType itemType);
/// The rows with this feature, held or not, by their ids.
Array<Row<ItemSetting>> ItemsWith(ItemFeature feature);
/// The first row with this feature; null when there is none.
Row<ItemSetting> FirstItemWith(ItemFeature feature);

}  // namespace game
