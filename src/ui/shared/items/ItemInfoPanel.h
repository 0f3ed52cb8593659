#pragma once

#include "ui/shared/ways/GetWayRouter.h"
#include "ui/widgets/info/GetWayObj.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace protocol {
struct ItemData;
}  // namespace protocol

namespace game {

class ItemInfoBlock;
struct ItemSetting;

/// Shows an item, and below it its description and its sources under two tabs. It fills its parent.
class ItemInfoPanel final : public Component {
    COMPONENT(ItemInfoPanel)

public:
    enum class TabType : uint8_t { Detail, GetWay };

    /// Runs when the player presses a source that a window can show.
    Action<GetWayType, AnyRow> OnPlace;

    // The selected tab stays selected. An item without sources shows its description.
    void SetData(Row<ItemSetting> itemXml);
    /// Also tells when this stack expires.
    void SetData(const Ref<ItemData>& itemData);
    void SetEmpty();

    void UpdateAmount();
    /// 0 without an item.
    uint32_t ItemId() const;

private:
    Handle<ItemInfoBlock> _itemInfoBlock;
    Handle<Label> _comment;
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<SceneObject> _detailPage, _getWayPage;
    Handle<ScrollList> _getwayScroller;
    Handle<GetWayObj> _getWayObjTemplate;

    TabSet<TabType> _tabs;
    ListView<AnyRow, GetWayObj> _list;
    Row<ItemSetting> _itemXml;
    Array<AnyRow> _showXmls;
    bool _isInit = false;

    void Init();
    void ShowSources(Row<ItemSetting> itemXml);
    void ShowTab(TabType tab);
    void ObjClickBack(GetWayObj::ActionType actionType, Handle<SuperIcon> icon, Handle<GetWayObj> obj);
};

}  // namespace game
