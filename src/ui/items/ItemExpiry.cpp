#include "ui/items/ItemExpiry.h"

#include "core/Widgets.h"
#include "engine/input/Keys.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(ItemExpirationObj, _itemObj, _articleName, _limitTimeText, _showsAmount)
COMPONENT_FIELDS(ItemExpirationWnd, _itemExpirationObj, _baseObj, _apObj, _bpObj, _noDataObj)
COMPONENT_FIELDS(ItemExpirationReminderWnd, _scroller, _itemExpirationReminderObjTemplate)
COMPONENT_FIELDS(AlertItemExpireConversionWnd, _oriItem, _conversionItem, _content)
const WindowSetup ItemExpirationWnd::Setup {.Template = "Assets/Bundles/GUI/WarehouseWnd/ItemExpirationWnd"};
const WindowSetup ItemExpirationReminderWnd::Setup {.Template = "Assets/Bundles/GUI/Main/ItemExpirationReminderWnd"};
const WindowSetup AlertItemExpireConversionWnd::Setup {.Template = "Assets/Bundles/GUI/Main/AlertItemExpireConversionWnd"};

void ItemExpirationObj::SetData(const HeldItem& item) {
    _itemObj->Initialize(&ItemObj::ShowTip);
    if (_showsAmount) {
        _itemObj->SetData(item.Data);
    } else {
        _itemObj->SetData(item.Xml);
    }
    _articleName->text = FormatString(TextId("Popups.Amount"), item.Xml->Name, item.Data->Amount);
    _limitTimeText->text = GameTimeText(item.End());
}

void ItemExpirationWnd::Create() {
    Open<ItemExpirationWnd>();
}

void ItemExpirationWnd::SetData() {
    Array<HeldItem> items = UsableItems();
    items.RemoveIf([](const HeldItem& item) { return !item.IsDated(); });
    std::ranges::stable_sort(items, {}, [](const HeldItem& item) { return item.End().Ticks; });
    _noDataObj->Show(items.IsEmpty());
    for (const Handle<ItemExpirationObj>& row : _rows) row->Object().Destroy();
    _rows.Clear();
    for (const Handle<SceneObject>& section : {_baseObj, _apObj, _bpObj}) section->Hide();
    for (const HeldItem& item : items) {
        const ItemFeature feature = item.Xml->ItemFeature;
        const Handle<SceneObject>& section = feature == ItemFeature::AP ? _apObj : feature == ItemFeature::BP ? _bpObj : _baseObj;
        section->Show();
        _rows.Emplace(Duplicate(_itemExpirationObj, section))->SetData(item);
    }
}

Routine ItemExpirationReminderWnd::LoadWnd(Action<> endBack) {
    const Array<HeldItem> items = ItemsEndingSoon();
    if (items.IsEmpty()) co_return endBack();
    co_await OpenInLine<ItemExpirationReminderWnd>(endBack, items);
}

void ItemExpirationReminderWnd::SetData(const Array<HeldItem>& showDatas) {
    _list.Init(_scroller, _itemExpirationReminderObjTemplate, [](const HeldItem& item, ItemExpirationObj& obj) { obj.SetData(item); });
    _list.Show(showDatas);
}

void AlertItemExpireConversionWnd::Create(Conversions showDatas, uint32_t strId, Action<> endBack) {
    if (showDatas.IsEmpty()) return endBack();
    Open<AlertItemExpireConversionWnd>(endBack, showDatas, strId);
}

Routine AlertItemExpireConversionWnd::LoadWnd(Conversions showDatas, uint32_t strId, Action<> endBack) {
    if (showDatas.IsEmpty()) co_return endBack();
    co_await OpenInLine<AlertItemExpireConversionWnd>(endBack, showDatas, strId);
}

void AlertItemExpireConversionWnd::SetData(const Conversions& showDatas, uint32_t strId) {
    _showDatas = showDatas;
    _content->text = GetString(strId);
    for (const Handle<ItemObj>& icon : {_oriItem, _conversionItem}) icon->Initialize(&ItemObj::ShowTip);
    RunNext();
}

void AlertItemExpireConversionWnd::RunNext() {
    if (_showDatas.IsEmpty()) return Close();
    const Ref<ItemExpireConversionData> pair = _showDatas.First();
    _showDatas.RemoveAt(0);
    _oriItem->SetCount(pair->OriItemId, pair->OriItemAmount);
    _conversionItem->SetCount(pair->ConversionItemId, pair->ConversionItemAmount);
    EndPressRun(Object());  // a double click would skip this pair unread
}

}  // namespace game
