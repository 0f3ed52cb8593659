#pragma once

#include "protocol/records/Rewards.h"
#include "ui/widgets/icons/Icon.h"

namespace game {

struct ItemSetting;

/// The icon of an item: its rank, picture, amount and the tags of use and expiry. Without a row or record it hides itself.
class ItemObj final : public Icon {
    COMPONENT(ItemObj)

public:
    /// The last stack that was shown.
    Ref<ItemData> Data;
    Row<ItemSetting> ItemXml;

    /// Needed only to receive the presses.
    void Initialize(Action<ActionType, ItemObj&> actionCal = {});
    /// The usual callback: a click opens the information on the item.
    static void ShowTip(ActionType type, ItemObj& icon);
    bool IsInit() const { return _isInit; }

    // The first two show the item without an amount.
    void SetData(Row<ItemSetting> itemXml);
    void SetData(uint32_t itemId);
    void SetData(Row<ItemSetting> itemXml, uint32_t amount);
    void SetData(const Ref<ItemData>& data);
    void SetData(const Ref<BaseItem>& item);
    void SetData(const Ref<ShowGetResult>& result);

    /// Shows the item with the amount `count`, even if that is 0.
    void SetCount(uint32_t itemId, int64_t count);
    /// Shows `amount`. 0 is shown only with `isZeroShow`.
    void SetAmount(int64_t amount, bool isZeroShow);
    /// A bag of money shows what it is worth.
    void SetAmount(Row<ItemSetting> itemXml, uint32_t amount);
    void ShowRank(bool show);
    void SetSelect(bool selected) { _select->Show(selected); }
    /// Does not change the tag, which shows on every item whose contents the player selects.
    void SetShowUseTag(bool show);
    bool ShowUseTag() const { return _showUseTag; }

    const Handle<Label>& AmountText() const { return _amount; }
    /// The parent for an owner's own frame of selection.
    const Handle<SceneObject>& OutSelectTrans() const { return _outSelectTrans; }

protected:
    void Report(ActionType type) override { _actionCal(type, *this); }

private:
    Asset<SpriteAtlas> _itemAtlas, _itemBackgroundAtlas;
    Handle<Image> _iconRank, _icon;
    Handle<Label> _amount;
    Handle<SceneObject> _select, _outSelectTrans, _limitTimeTag, _limitTimeEventTag, _useTag;
    Action<ActionType, ItemObj&> _actionCal;
    bool _isInit = false, _showUseTag = false, _showsRank = true;

    void CheckInit();
    void ShowAmountOf(uint32_t itemId, uint32_t amount);
    void UpdateUseTag();
};

}  // namespace game
