/*
 * Shows an item with its amount and tags. The overloads for ids and records look up the row and
 * end in the overload for a bare row, which draws everything except the amount. That overload
 * clears the amount, so the others set it afterwards.
 */
#include "ui/widgets/icons/ItemObj.h"

#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/items/ItemRows.h"
#include "state/extensions/ItemExtensions.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

namespace game {

COMPONENT_FIELDS(ItemObj, _itemAtlas, _itemBackgroundAtlas, _iconRank, _icon, _amount, _select, _outSelectTrans, _limitTimeTag,
                 _limitTimeEventTag, _useTag)

static Row<ItemSetting> FindItem(uint32_t itemId) {
    Row<ItemSetting> row = Tables().Item.Find(itemId);
    // The null row is still returned, and `SetData` then hides the icon.
    if (!row) LogManager::LogWarningFormat("ItemSetting isn't exist. Item Id = {0}", itemId);
    return row;
}

void ItemObj::Initialize(Action<ActionType, ItemObj&> actionCal) {
    _actionCal = std::move(actionCal);
    if (_actionCal) TakePresses();
    for (const auto& mark : {_select, _limitTimeTag, _useTag}) mark->Hide();
    _isInit = true;
}

void ItemObj::ShowTip(ActionType type, ItemObj& icon) {
    if (type == ActionType::Click && icon.ItemXml) ShowTipInfo::ShowWnd(icon.ItemXml);
}

// Lets an icon be used without `Initialize`. The test matters, because a second run without an
// action would replace the owner's callback and hide the selection.
void ItemObj::CheckInit() {
    if (!_isInit) Initialize();
}

void ItemObj::SetData(Row<ItemSetting> itemXml) {
    CheckInit();
    ItemXml = itemXml;
    Show(bool(itemXml));
    if (!itemXml) return;
    _amount->text = "";
    SetSprite(_icon, _itemAtlas, itemXml->Icon, {.NativeSize = true});
    ItemExtensions::SetRankPic(itemXml->Rank, _iconRank, _itemBackgroundAtlas);
    // Applies the stored choice again after the rank's picture is set, so `ShowRank` may be called
    // before or after the data.
    ShowRank(_showsRank);
    UpdateUseTag();
    // A fixed date goes before a holding time: an item that has both shows only the event tag.
    const bool hasDate = itemXml->ExpireTime.Ticks != 0;
    _limitTimeEventTag->Show(hasDate);
    _limitTimeTag->Show(!hasDate && itemXml->HoldTime != 0);
}

void ItemObj::SetData(uint32_t itemId) {
    SetData(FindItem(itemId));
}

void ItemObj::SetData(Row<ItemSetting> itemXml, uint32_t amount) {
    SetData(itemXml);
    SetAmount(itemXml, amount);
}

// Only this overload changes `Data`. After one of the others it may belong to a different item
// than `ItemXml`.
void ItemObj::SetData(const Ref<ItemData>& data) {
    Data = data;
    if (!data) return Hide();
    ShowAmountOf(data->ItemId, data->Amount);
}

void ItemObj::SetData(const Ref<BaseItem>& item) {
    if (!item) return Hide();
    ShowAmountOf(item->ItemId, item->Amount);
}

void ItemObj::SetData(const Ref<ShowGetResult>& result) {
    if (!result) return Hide();
    ShowAmountOf(result->ShowId, result->ShowAmount);
}

void ItemObj::ShowAmountOf(uint32_t itemId, uint32_t amount) {
    SetData(FindItem(itemId), amount);
}

void ItemObj::SetCount(uint32_t itemId, int64_t count) {
    SetData(itemId);
    SetAmount(count, /*isZeroShow=*/true);
}

void ItemObj::SetAmount(int64_t amount, bool isZeroShow) {
    _amount->text = isZeroShow ? Format("{0}", amount) : AmountOrNothing(amount);
}

// Three bags with a `Parameter1` of 500 show 1500, while three of an ordinary item show 3. The
// product is computed in 64 bits. The zero test looks at the count, not the product, so bags that
// are worth 0 show "0" and a count of 0 shows nothing.
void ItemObj::SetAmount(Row<ItemSetting> itemXml, uint32_t amount) {
    const int64_t worth = itemXml && itemXml->ItemFeature == ItemFeature::Money ? itemXml->Parameter1 : 1;
    SetAmount(amount * worth, amount != 0);
}

void ItemObj::ShowRank(bool show) {
    _showsRank = show;
    _iconRank->Enable(show);
}

void ItemObj::SetShowUseTag(bool show) {
    _showUseTag = show;
    UpdateUseTag();
}

void ItemObj::UpdateUseTag() {
    _useTag->Show(ItemXml && ItemXml->ItemFeature == ItemFeature::SelectTeasure);
}

}  // namespace game
