#pragma once

#include "ui/widgets/icons/ItemObj.h"

namespace game {

/// An item of experience that the player holds down to feed. It counts how many of the stack are used up so far; the steps while it is
/// held are the owner's, see `FeedPage`.
class ExpItemObj final : public Component {
    COMPONENT(ExpItemObj)

public:
    Action<ExpItemObj&> PointerDownAction, PointerUpAction;
    /// A click on the item's icon.
    Action<Row<ItemSetting>> ClickItemAction;
    /// How many items one step takes.
    uint32_t AddAmountOfOnce = 1;

    /// The text is shown for a press when nothing is left; 0 for none.
    void Initialize(uint32_t addAmountOfOnce, uint32_t amountNotEnoughStringId = 0);
    /// Without a row it hides itself. `Reset` then finds the player's stack. `checkNewValue` tells what bonuses make of the gain.
    void SetData(Row<ItemSetting> itemXml, const std::function<int64_t(int64_t)>& checkNewValue = {});
    /// Reads the stack anew, with nothing used of it.
    void Reset();

    /// What one step gives.
    int64_t AddExp() const;
    // 0 without a stack.
    uint32_t ItemId() const { return _item ? _item->ItemId : 0; }
    uint32_t OriginAmount() const { return _item ? _item->Amount : 0; }
    uint32_t UseAmount() const { return _useAmount; }
    /// No more than the stack has.
    void SetUseAmount(uint32_t amount);
    bool HasAmount() const { return _useAmount < OriginAmount(); }

protected:
    void OnCreated() override;

private:
    Handle<ItemObj> _itemObj;
    Handle<Label> _baseExp, _addExp, _name, _addAmountOfOnce;
    Handle<SceneObject> _eventTrigger, _blackLock;
    Row<ItemSetting> _itemXml;
    Ref<ItemData> _item;
    uint32_t _useAmount = 0;
    Text _amountNotEnoughString;

    void PointerDown(const PointerEvent&);
    void PointerUp(const PointerEvent&);
    void ItemObjCallBack(Icon::ActionType type, ItemObj& icon);
};

}  // namespace game
