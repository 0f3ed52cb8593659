#include "ui/widgets/info/ItemInfoBlock.h"

#include "core/EnvironmentValue.h"
#include "core/GameTime.h"
#include "core/LogManager.h"
#include "core/Widgets.h"
#include "rules/items/ItemRows.h"
#include "state/extensions/ItemExtensions.h"
#include "state/managers/ItemManager.h"
#include "ui/widgets/counters/Currency.h"

namespace game {

COMPONENT_FIELDS(ItemInfoBlock, _itemBackgroundAtlas, _itemAtlas, _itemTypeTagAtlas, _itemBackground, _itemIcon, _typePic, _typeWord, _name,
                 _amountObj, _amount, _limitTimeObj, _limitTimeText, _limitTimeZone)

DateTime ItemEnd(const ItemSetting& item, DateTime holdStart) {
    const DateTime ofItem = item.ExpireTime.Ticks != 0 ? item.ExpireTime : DateTime {DateTime::MaxTicks};
    return item.HoldTime != 0 ? std::min(ofItem, holdStart.AddDays(item.HoldTime)) : ofItem;
}

Text HoldTimeText(const ItemSetting& item) {
    constexpr uint32_t kHeldForDays = 1275;
    return FormatString(kHeldForDays, EnvironmentValue(EnvironmentVariableDefine::TimeReset), item.HoldTime);
}

Text TimeLimitText(const ItemSetting& item) {
    if (item.ExpireTime.Ticks != 0 && ItemEnd(item, GData::ServerTime()) == item.ExpireTime) return GameTimeText(item.ExpireTime);
    return item.HoldTime != 0 ? HoldTimeText(item) : Text();
}

uint32_t ItemInfoBlock::ItemId() const {
    return _itemXml ? _itemXml->Id : 0;
}

void ItemInfoBlock::SetData(Row<ItemSetting> itemXml, bool showAmount) {
    _itemXml = itemXml;
    if (!itemXml) {
        LogManager::LogWarning("itemXml is null.");
        _itemBackground->Hide();
        _name->text = "";
        _amount->text = "--";
        return;
    }
    ItemExtensions::SetRankPic(itemXml->Rank, _itemBackground, _itemBackgroundAtlas);
    ItemExtensions::SetIcon(itemXml->Icon, _itemIcon, _itemAtlas);
    ItemExtensions::SetTypeTagPic(itemXml->ItemType, _typePic, _itemTypeTagAtlas);
    ItemExtensions::SetTypeTagText(itemXml->ItemType, _typeWord, Tables());
    _name->text = itemXml->Name;

    ShowTimeLimit(TimeLimitText(*itemXml));
    _amountObj->Show(showAmount && (GetShowValue || !IsCountedElsewhere(ItemId())));
    if (showAmount) UpdateAmount();
}

void ItemInfoBlock::SetData(const Ref<ItemData>& itemData) {
    SetData(itemData ? Tables().Item.Find(itemData->ItemId) : nullptr, false);
    if (!_itemXml) return;
    if (_itemXml->HoldTime != 0) ShowTimeLimit(GameTimeText(ItemEnd(*_itemXml, itemData->HoldStartTime)));
    _amountObj->Show();
    _amount->text = Format("{0}", Service<ItemManager>().GetItemAmount(ItemId()));
}

void ItemInfoBlock::ShowTimeLimit(const Text& words) {
    _limitTimeText->text = words;
    _limitTimeZone->Show(words != HoldTimeText(*_itemXml));
    _limitTimeObj->Show(!words.IsEmpty());
}

void ItemInfoBlock::UpdateAmount() {
    if (!_itemXml) return;
    const Currency currency = CurrencyOf(ItemId());
    const bool isCoin = currency == Currency::Money || currency == Currency::Point;
    _amount->text = Format("{0}", GetShowValue && !isCoin ? GetShowValue() : HeldAmount(ItemId()));
}

}  // namespace game
