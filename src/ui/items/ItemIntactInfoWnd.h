#pragma once

#include "core/ReturnTarget.h"
#include "core/Window.h"
#include "ui/shared/items/ItemInfoPanel.h"

namespace game {

/// Tells about an item and its sources. A press on a source closes the window and then reports the source.
///
///     ItemIntactInfoWnd::Create(item, {this, [this](GetWayType type, AnyRow xml) { _ways.Go(type, xml, WayBack()); }});
class ItemIntactInfoWnd final : public AnswerWindow<GetWayType, AnyRow> {
    COMPONENT(ItemIntactInfoWnd)

public:
    using OpenWndType = GetWayType;

    static const WindowSetup Setup;
    static void Create(Row<ItemSetting> itemXml, Action<OpenWndType, AnyRow> openWndAction);
    void SetData(Row<ItemSetting> itemXml);

protected:
    void OnOutdated() override { _itemInfo->UpdateAmount(); }

private:
    Handle<ItemInfoPanel> _itemInfo;
};

}  // namespace game
