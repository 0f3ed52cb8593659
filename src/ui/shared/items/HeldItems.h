#pragma once

// Which of the player's stacks the windows list, and in which order.

#include "protocol/records/Items.h"
#include "rules/items/ItemRows.h"

namespace game {

struct HeldItem {
    Ref<ItemData> Data;
    Row<ItemSetting> Xml;

    bool IsDated() const { return Xml->HoldTime != 0 || Xml->ExpireTime.Ticks != 0; }
    /// When the stack expires, by the item's date or by its days, whichever is earlier; else the end of time.
    DateTime End() const;
};

/// The stacks that can be used now, in the order of `ItemManager`.
Array<HeldItem> UsableItems();
/// The stacks that expire on this game day or the next.
Array<HeldItem> ItemsEndingSoon();
/// The usable stacks with this feature, by expiry and id.
Array<HeldItem> RefillItems(ItemFeature feature);
/// One of the warehouse's two tabs of items.
Array<HeldItem> WarehouseItems(bool nurtured);

/// True for an item that raises heroes or gear.
bool IsNurturedItem(ItemType itemType);
/// The rows with this feature, held or not, by their ids.
Array<Row<ItemSetting>> ItemsWith(ItemFeature feature);
/// Null when there is none.
Row<ItemSetting> FirstItemWith(ItemFeature feature);

}  // namespace game
