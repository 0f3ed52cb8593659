#pragma once

#include "ui/widgets/icons/ItemObj.h"

namespace game {

/// An item that gives experience and is fed by holding it down. It counts how many of the stack are used so far. The owner makes the steps,
/// see `FeedPage`.
class ExpItemObj final : public Component {
    COMPONENT(ExpItemObj)

public:
    Action<ExpItemObj&> PointerDownAction, PointerUpAction;
    Action<Row<ItemSetting>> ClickItemAction;
    /// How many items one step takes.
    uint32_t AddAmountOfOnce = 1;

    /// `amountNotEnoughStringId` answers a press when nothing is left; 0 for no text.
    void Initialize(uint32_t addAmountOfOnce, uint32_t amountNotEnoughStringId = 0);
    /// Shows the item, or hides without a row. Call `Reset` next, which reads the player's stack. `checkNewValue` gives the experience with
    /// all bonuses.
    void SetData(Row<ItemSetting> itemXml, const std::function<int64_t(int64_t)>& checkNewValue = {});
    /// Reads the stack anew and counts nothing as used.
    void Reset();

    /// The experience of one step, without bonuses.
    int64_t AddExp() const;
    // 0 without a stack.
    uint32_t ItemId() const { return _item ? _item->ItemId : 0; }
    uint32_t OriginAmount() const { return _item ? _item->Amount : 0; }
    uint32_t UseAmount() const { return _useAmount; }
    /// At most the size of the stack.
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
