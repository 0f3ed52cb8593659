#pragma once

#include "core/Window.h"
#include "ui/widgets/icons/Icon.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/lists/RecycleList.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class ItemObj;
class SynthesisPage;
struct ItemSetting;
struct ItemSynthesisSetting;
enum class ItemSynthesisPage : uint8_t;

/// An item of a group. It is covered while it cannot be chosen.
class ItemSynthesisObj final : public Component {
    COMPONENT(ItemSynthesisObj)

public:
    void SetData(Row<ItemSetting> itemXml, bool blaskMask, bool selected, Action<Icon::ActionType> actionCal);

private:
    Handle<ItemObj> _itemObj;
    Handle<SceneObject> _blackMask;
};

/// A group of items under its title.
class ItemSynthesisList final : public ListCell {
    COMPONENT(ItemSynthesisList)

public:
    void SetData(const ItemSynthesisSetting& xml, const std::function<void(Row<ItemSetting>, ItemSynthesisObj&)>& fill);
    /// For the template: the height of a cell that shows this group.
    float HeightFor(const ItemSynthesisSetting& xml) const;

private:
    Handle<ItemSynthesisObj> _itemSynthesisObjTemplate;
    Handle<Label> _titleText;
    Handle<GridLayout> _cellRoot;
    RecycleList<ItemSynthesisObj> _itemSynthesisObjs;
};

/// Makes items from others. It lists groups of items on the left, and a page on the right makes the selected one.
class ItemSynthesisWnd final : public Window {
    COMPONENT(ItemSynthesisWnd)

public:
    enum class RightTabType : int32_t { 合成, 轉換 };  // synthesis, transformation

    static const WindowSetup Setup;
    /// The callback runs after each success.
    static void Create(Action<> updateItemCallback, uint32_t selectItemId = 0);
    void SetData(Action<> updateItemCallback, uint32_t selectItemId);

protected:
    bool CanClose() override;
    void OnOutdated() override;

private:
    Array<Handle<TabButtonObj>> _leftTabBtns, _rightTabBtns;
    Handle<ScrollList> _leftScroller;
    Handle<ItemSynthesisList> _itemSynthesisListTemplate;
    Handle<SynthesisPage> _pageSynthesis, _pageTransform;

    TabSet<ItemSynthesisPage> _leftTabs;
    TabSet<RightTabType> _rightTabs;
    ListView<Row<ItemSynthesisSetting>, ItemSynthesisList> _list;
    Row<ItemSynthesisSetting> _leftSynthesisXml;
    Row<ItemSetting> _leftItemXml;
    Action<> _updateItemCallback;

    void Preselect(uint32_t itemId);
    void UpdatePage();
    bool CanSelect(Row<ItemSetting> itemXml) const;
    /// Keeps the selected item if it can be made here, else selects another.
    void CheckCanSelectItem(const Array<Row<ItemSynthesisSetting>>& xmls);
    void FillGroup(const Row<ItemSynthesisSetting>& xml, ItemSynthesisList& list);
    void UpdateRight();
    const Handle<SynthesisPage>& ShownPage() const;

    void OnLeftItemObj(Row<ItemSynthesisSetting> xml, Row<ItemSetting> itemXml, Icon::ActionType actionType);
    void UpdateItemBack();
};

}  // namespace game
