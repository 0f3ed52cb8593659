#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "ui/widgets/lists/ListView.h"

namespace protocol {
struct ItemData;
struct M2C_AddAP;
struct M2C_AddBP;
}  // namespace protocol

namespace game {

class ItemObj;
struct Stamina;
struct UseItemInfo;

/// One way to refill: a stack of items, or the shop.
class RefillObj final : public ListCell {
    COMPONENT(RefillObj)

public:
    void SetData(const Ref<ItemData>& stack);
    /// Shows the shop's next offer, or the last one when all are sold out.
    void SetData(const Stamina& stamina);

private:
    Handle<ItemObj> _itemObj;
    Handle<Label> _name, _content, _amount, _shopAmountText, _limitTimeText;
    Handle<SceneObject> _amountObj, _shopAmountObj, _limitTimeObj, _showOffObj;
    Array<Handle<SceneObject>> _limitToByObjs;
};

/// The base of `AddAPWnd` and `AddBPWnd`. It lists the player's items for one kind of stamina, and below them the shop's offer.
class RefillWnd : public Window {
    COMPONENT(RefillWnd)

public:
    /// `callUpdate` runs after each refill. `notEnoughCallBack` gets the shop's tab if the player lacks money or points and wants more.
    void SetData(const Stamina* stamina, Action<> callUpdate, Action<uint32_t> notEnoughCallBack);

protected:
    /// Whether the tables have several items that refill this stamina.
    static bool HasChoice(const Stamina& stamina);
    /// Buys without this window, or says that all offers are sold out.
    static void BuyDirectly(const Stamina& stamina, Action<uint32_t> notEnoughCallBack);
    bool CanClose() override { return !_busy; }
    void OnOutdated() override { CreateObjs(); }

private:
    Handle<ScrollList> _scroller;
    Handle<RefillObj> _objTemplate;

    ListView<Ref<ItemData>, RefillObj> _list;  // null is the shop
    const Stamina* _stamina = nullptr;
    Action<> _callUpdate;
    Action<uint32_t> _notEnoughCallBack;
    Busy _busy;

    void CreateObjs();
    /// False when `gain` would exceed the limit. The player is then told so.
    bool HasRoomFor(int32_t gain) const;
    void UseItem(const Ref<ItemData>& stack);
    void Buy();
    void GoToShop(uint32_t shopTabId);

    void UseItemBack(const UseItemInfo& info);
    void AddAPRecv(Ref<M2C_AddAP> reply);
    void AddBPRecv(Ref<M2C_AddBP> reply);
    void Used(int32_t gain);
    void Refilled();
};

}  // namespace game
