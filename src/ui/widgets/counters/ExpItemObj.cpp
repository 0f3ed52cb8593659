#include "ui/widgets/counters/ExpItemObj.h"

#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "rules/items/ItemRows.h"
#include "state/managers/ItemManager.h"

namespace game {

COMPONENT_FIELDS(ExpItemObj, _itemObj, _baseExp, _addExp, _name, _eventTrigger, _blackLock, _addAmountOfOnce)

void ExpItemObj::OnCreated() {
    _eventTrigger->Pointer(PointerKind::Down).Add({this, &ExpItemObj::PointerDown});
    _eventTrigger->Pointer(PointerKind::Up).Add({this, &ExpItemObj::PointerUp});
}

void ExpItemObj::Initialize(uint32_t addAmountOfOnce, uint32_t amountNotEnoughStringId) {
    _itemObj->Initialize({this, &ExpItemObj::ItemObjCallBack});
    AddAmountOfOnce = addAmountOfOnce;
    _addAmountOfOnce->text = FormatString(TextId(addAmountOfOnce == 1 ? "Widgets.UseOne" : "Widgets.UseUpTo"), addAmountOfOnce);
    _amountNotEnoughString = amountNotEnoughStringId == 0 ? Text() : GetString(amountNotEnoughStringId);
}

void ExpItemObj::SetData(Row<ItemSetting> itemXml, const std::function<int64_t(int64_t)>& checkNewValue) {
    _itemXml = itemXml;
    _item = nullptr;
    Show(bool(itemXml));
    if (!itemXml) return;
    _itemObj->SetData(itemXml);
    const int64_t gain = checkNewValue ? checkNewValue(AddExp()) : AddExp();
    _baseExp->text = Format("+{0}", AddExp());
    _baseExp->Show(gain != AddExp());
    _addExp->text = Format("+{0}", gain);
    _name->text = itemXml->Name;
}

void ExpItemObj::Reset() {
    const auto& items = Service<ItemManager>();
    if (_item) {
        _item = items.GetItem(_item->UniqueId);
    } else if (_itemXml) {
        _item = items.GetItem(_itemXml->Id);
    }
    SetUseAmount(0);
}

int64_t ExpItemObj::AddExp() const {
    return _itemXml ? int64_t {_itemXml->Parameter1} * AddAmountOfOnce : 0;
}

void ExpItemObj::SetUseAmount(uint32_t amount) {
    _useAmount = std::min(amount, OriginAmount());
    _itemObj->SetAmount(OriginAmount() - _useAmount, true);
    _blackLock->Show(!HasAmount());
}

void ExpItemObj::PointerDown(const PointerEvent&) {
    if (!_itemXml) return;
    if (HasAmount()) {
        PointerDownAction(*this);
    } else if (!_amountNotEnoughString.IsEmpty()) {
        AlertMessage::Create(_amountNotEnoughString);
    }
}

void ExpItemObj::PointerUp(const PointerEvent&) {
    if (_itemXml && OriginAmount() != 0) PointerUpAction(*this);
}

void ExpItemObj::ItemObjCallBack(Icon::ActionType type, ItemObj& icon) {
    if (type == Icon::ActionType::Click && icon.ItemXml) ClickItemAction(icon.ItemXml);
}

}  // namespace game
