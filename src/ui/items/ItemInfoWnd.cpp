#include "ui/items/ItemInfoWnd.h"

#include "core/Widgets.h"
#include "rules/items/ItemRows.h"
#include "ui/widgets/info/ItemInfoBlock.h"

namespace game {

COMPONENT_FIELDS(ItemDescription, _itemInfoBlock, _comment)
COMPONENT_FIELDS(ItemInfoWnd, _description)
COMPONENT_FIELDS(UseItemInfoWnd, _description, _sureBtn)
const WindowSetup ItemInfoWnd::Setup {.Template = "Assets/Bundles/GUI/ItemInfoWnd/ItemInfoWnd"};
const WindowSetup UseItemInfoWnd::Setup {.Template = "Assets/Bundles/GUI/ItemInfoWnd/UseItemInfoWnd"};

void ItemDescription::SetData(Row<ItemSetting> itemXml, Func<int64_t()> getShowValue, bool showCount) {
    _itemInfoBlock->GetShowValue = std::move(getShowValue);
    _itemInfoBlock->SetData(itemXml, showCount);
    _comment->text = itemXml ? itemXml->Comment : Text("");
}

void ItemDescription::UpdateAmount() {
    _itemInfoBlock->UpdateAmount();
}

void ItemInfoWnd::Create(Row<ItemSetting> itemXml, Func<int64_t()> getShowValue, bool showCount) {
    Open<ItemInfoWnd>(itemXml, getShowValue, showCount);
}

void ItemInfoWnd::SetData(Row<ItemSetting> itemXml, const Func<int64_t()>& getShowValue, bool showCount) {
    _description->SetData(itemXml, getShowValue, showCount);
}

void UseItemInfoWnd::Create(Row<ItemSetting> itemXml, Func<int64_t()> getShowValue, bool showCount, Action<Row<ItemSetting>> onSure) {
    Open<UseItemInfoWnd>(onSure, itemXml, getShowValue, showCount);
}

void UseItemInfoWnd::SetData(Row<ItemSetting> itemXml, const Func<int64_t()>& getShowValue, bool showCount) {
    _description->SetData(itemXml, getShowValue, showCount);
    _sureBtn->Click.Add({this, [this, itemXml] { AnswerFirst(itemXml); }});
}

}  // namespace game
