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
    /// With the offer that is next, or the last one when all are bought.
    void SetData(const Stamina& stamina);

private:
    Handle<ItemObj> _itemObj;
    Handle<Label> _name, _content, _amount, _shopAmountText, _limitTimeText;
    Handle<SceneObject> _amountObj, _shopAmountObj, _limitTimeObj, _showOffObj;
    Array<Handle<SceneObject>> _limitToByObjs;
};

/// What `AddAPWnd` and `AddBPWnd` are: the player's items of one kind of stamina, and below them the shop's refill.
class RefillWnd : public Window {
    COMPONENT(RefillWnd)

public:
    void SetData(const Stamina* stamina, Action<> callUpdate, Action<uint32_t> notEnoughCallBack);

protected:
    /// Where the tables have less than two such items there is nothing to choose: it begins the purchase, and gives true.
    static bool BuysDirectly(const Stamina& stamina, Action<uint32_t> notEnoughCallBack);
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
    /// Tells the player when it has not.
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
