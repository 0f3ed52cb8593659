#include "ui/items/ItemIntactInfoWnd.h"

#include "core/LogManager.h"
#include "core/Widgets.h"
#include "rules/items/ItemRows.h"

namespace game {

COMPONENT_FIELDS(ItemIntactInfoWnd, _itemInfo)
const WindowSetup ItemIntactInfoWnd::Setup {.Template = "Assets/Bundles/GUI/ItemIntactInfoWnd/ItemIntactInfoWnd"};

void ItemIntactInfoWnd::Create(Row<ItemSetting> itemXml, Action<OpenWndType, AnyRow> openWndAction) {
    if (!itemXml) return LogManager::LogWarning("itemSetting is null.");
    Open<ItemIntactInfoWnd>(openWndAction, itemXml);
}

void ItemIntactInfoWnd::SetData(Row<ItemSetting> itemXml) {
    _itemInfo->OnPlace = {this, [this](OpenWndType type, AnyRow xml) { Answer(type, xml); }};
    _itemInfo->SetData(itemXml);
}

}  // namespace game
