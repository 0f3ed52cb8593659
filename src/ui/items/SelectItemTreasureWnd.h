#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "protocol/Items.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

class ItemObj;
class SelectAmountObj;
class SuperIcon;
struct ItemSetting;
struct TreasureSetting;

/// An article that a chest offers, and how many chests the player opens for it.
class SelectItemTreasureObj final : public Component {
    COMPONENT(SelectItemTreasureObj)

public:
    /// Call it once. `changeBack` gets the index and the amount that the player wants, and returns the amount that is possible.
    void Initialize(Func<int32_t(uint32_t, int32_t)> changeBack);
    void SetData(uint32_t setIndex, Row<TreasureSetting> treasureSetting, int32_t selectAmount, int32_t maxAmount);

private:
    Handle<SuperIcon> _superIcon;
    Handle<Label> _name, _haveAmount, _amount;
    Handle<SceneObject> _haveHeroObj, _haveHeroNoTag, _haveNumObj;
    Handle<SelectAmountObj> _selector;

    uint32_t _setIndex = 0;
    int32_t _selectAmount = 0;

    void SetAmount(int32_t selectAmount);
};

/// Lets the player choose what to take from chests of one kind, and opens them. It answers with the server's reply.
class SelectItemTreasureWnd final : public AnswerWindow<Ref<M2C_SelectTreasureItem>> {
    COMPONENT(SelectItemTreasureWnd)

public:
    static const WindowSetup Setup;
    /// Does nothing if the stack is used up or holds no such chests.
    static void Create(const Guid& itemGid, Action<Ref<M2C_SelectTreasureItem>> callBack);
    void SetData(const Guid& itemGid, Row<ItemSetting> itemXml);

protected:
    bool CanClose() override { return !_busy; }
    void OnOutdated() override;

private:
    struct SelectNumData {
        Row<TreasureSetting> TreasureXml;
        int32_t SelectNum = 0;
    };

    Handle<ItemObj> _itemIcon;
    Handle<Label> _itemName, _itemAmount, _selectAmount;
    Handle<Button> _sureBtn;
    Handle<SceneObject> _sureBlack;
    Handle<ScrollList> _scroller;
    Handle<SelectItemTreasureObj> _selectItemTreasureObjTemplate;

    GridView<uint32_t, SelectItemTreasureObj> _grid;  // of indexes into _showDatas
    Array<SelectNumData> _showDatas;
    Guid _itemGid;
    Row<ItemSetting> _itemXml;
    int32_t _maxAmount = 0;
    Busy _busy;

    /// Also limits the choice to the chests that are left.
    void ShowHeld();
    int32_t Total() const;
    void UpdateSelectAmount();
    int32_t SelectItemTreasureObjBack(uint32_t index, int32_t amount);
    void SureBtnClick();
    void SelectTreasureItemRecv(Ref<M2C_SelectTreasureItem> reply);
};

}  // namespace game
