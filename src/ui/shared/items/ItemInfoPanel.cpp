#include "ui/shared/items/ItemInfoPanel.h"

#include "core/Widgets.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "state/extensions/ItemExtensions.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/info/ItemInfoBlock.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

namespace game {

COMPONENT_FIELDS(ItemInfoPanel, _itemInfoBlock, _comment, _tabBtns, _detailPage, _getWayPage, _getwayScroller, _getWayObjTemplate)

/// Empty for a source that no window shows.
static std::optional<GetWayType> TypeOfWay(AnyRow xml) {
    if (xml.As<StageSetting>()) return GetWayType::StageInfoWnd;
    if (xml.As<ShopTabSetting>()) return GetWayType::ShopWnd;
    if (xml.As<ItemSynthesisSetting>() || xml.As<ItemSynthesisSetSetting>()) return GetWayType::ItemSynthesisWnd;
    if (auto area = xml.As<StageAreaSetting>(); area && area->AreaType == StageAreaType::Main) return GetWayType::StageMapWnd;
    if (auto arrive = xml.As<ArriveSetting>(); arrive && arrive->Type == ArriveType::常駐RAID) return GetWayType::PermanentRaid;
    return {};
}

void ItemInfoPanel::Init() {
    if (std::exchange(_isInit, true)) return;
    _list.Init(_getwayScroller, _getWayObjTemplate, [](const AnyRow& xml, GetWayObj& obj) { obj.SetData(xml); });
    _list.OnNew = {this, [this](GetWayObj& obj) { obj.InitObj({this, &ItemInfoPanel::ObjClickBack}); }};
    _tabs.Bind(_tabBtns, {{TabType::Detail}, {TabType::GetWay}});
    _tabs.OnShow = {this, &ItemInfoPanel::ShowTab};
}

void ItemInfoPanel::SetData(Row<ItemSetting> itemXml) {
    _itemInfoBlock->SetData(itemXml, /*showAmount=*/true);
    _comment->text = itemXml ? itemXml->Comment : Text("");
    ShowSources(itemXml);
}

void ItemInfoPanel::SetData(const Ref<ItemData>& itemData) {
    Row<ItemSetting> itemXml = itemData ? Tables().Item.Find(itemData->ItemId) : nullptr;
    if (!itemXml) return SetEmpty();
    _itemInfoBlock->SetData(itemData);
    _comment->text = itemXml->Comment;
    if (itemXml->HoldTime != 0) _comment->text = Format("{0}\n{1}", itemXml->Comment, HoldTimeText(*itemXml));
    ShowSources(itemXml);
}

void ItemInfoPanel::SetEmpty() {
    SetData(Row<ItemSetting>());
}

void ItemInfoPanel::UpdateAmount() {
    _itemInfoBlock->UpdateAmount();
}

uint32_t ItemInfoPanel::ItemId() const {
    return _itemInfoBlock->ItemId();
}

void ItemInfoPanel::ShowSources(Row<ItemSetting> itemXml) {
    Init();
    if (itemXml != _itemXml) _list.StartOver();
    _itemXml = itemXml;
    _showXmls.Clear();
    if (itemXml) _showXmls.AddRange(ItemExtensions::GetItemGetWayXmls(Tables(), itemXml->Id, ResetTime()));
    _tabs.SetAvailable(TabType::GetWay, !_showXmls.IsEmpty());
    _tabs.Select(_tabs.Selected());  // shows it anew, or the first tab if this one is hidden now
}

void ItemInfoPanel::ShowTab(TabType tab) {
    _detailPage->Show(tab == TabType::Detail);
    _getWayPage->Show(tab == TabType::GetWay);
    if (tab == TabType::GetWay) _list.Update(_showXmls);
}

void ItemInfoPanel::ObjClickBack(GetWayObj::ActionType actionType, Handle<SuperIcon> icon, Handle<GetWayObj> obj) {
    if (actionType == GetWayObj::ActionType::ShowIconInfo) return ShowTipInfo::ShowWnd(icon->Xml);
    const std::optional<GetWayType> type = TypeOfWay(obj->Xml);
    if (type) OnPlace(*type, type == GetWayType::ItemSynthesisWnd ? _itemXml : obj->Xml);
}

}  // namespace game
