#pragma once

#include "core/Prelude.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "protocol/records/Items.h"

namespace game {

struct ItemSetting;

/// The head of an item's information: picture, kind, name, expiry and how many the player holds.
class ItemInfoBlock final : public Component {
    COMPONENT(ItemInfoBlock)

public:
    /// For an amount that no stack holds.
    Func<int64_t()> GetShowValue;

    void SetData(Row<ItemSetting> itemXml, bool showAmount);
    /// With the day on which this stack expires.
    void SetData(const Ref<ItemData>& itemData);
    void UpdateAmount();
    /// 0 without an item.
    uint32_t ItemId() const;

private:
    Asset<SpriteAtlas> _itemBackgroundAtlas, _itemAtlas, _itemTypeTagAtlas;
    Handle<Image> _itemBackground, _itemIcon, _typePic;
    Handle<Label> _typeWord, _name, _amount, _limitTimeText;
    Handle<SceneObject> _amountObj, _limitTimeObj;
    Row<ItemSetting> _itemXml;
};

/// When a stack that is held since `holdStart` ends: the earlier of the item's date and the last of its days; the end of time without
/// either.
DateTime ItemEnd(const ItemSetting& item, DateTime holdStart);
/// How long an item stays once the player gets it: "Kept for 7 days, until 5:00".
Text HoldTimeText(const ItemSetting& item);
/// The same, or the item's date where that comes first; empty for an item that stays.
Text TimeLimitText(const ItemSetting& item);

}  // namespace game
