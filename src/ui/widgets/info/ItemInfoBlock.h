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
    /// Gives an amount that only the owner knows.
    Func<int64_t()> GetShowValue;

    void SetData(Row<ItemSetting> itemXml, bool showAmount);
    /// Also shows when this stack expires.
    void SetData(const Ref<ItemData>& itemData);
    void UpdateAmount();
    /// 0 without an item.
    uint32_t ItemId() const;

private:
    void ShowTimeLimit(const Text& words);

    Asset<SpriteAtlas> _itemBackgroundAtlas, _itemAtlas, _itemTypeTagAtlas;
    Handle<Image> _itemBackground, _itemIcon, _typePic;
    Handle<Label> _typeWord, _name, _amount, _limitTimeText, _limitTimeZone;
    Handle<SceneObject> _amountObj, _limitTimeObj;
    Row<ItemSetting> _itemXml;
};

/// When a stack that the player got at `holdStart` expires: on the item's date or after its number of days, whichever comes first.
/// `DateTime::MaxTicks` without either.
DateTime ItemEnd(const ItemSetting& item, DateTime holdStart);
/// How long an item stays once the player gets it: "Kept for 7 days".
Text HoldTimeText(const ItemSetting& item);
/// `HoldTimeText`, or the item's date if that comes first. Empty for an item that does not expire.
Text TimeLimitText(const ItemSetting& item);

}  // namespace game
