#pragma once

#include "ui/passes/sprint/SprintWindow.h"
#include "ui/shared/shop/ShopCell.h"
#include "ui/shared/shop/ShopPurchase.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

class ResShowObj;

/// One of the shop's tabs for returning players.
class VeteranReturnsShopPage final : public SprintPage {
    COMPONENT(VeteranReturnsShopPage)

public:
    /// Call it once. `setIndex` chooses the tab.
    void InitPage(uint32_t setIndex, Action<uint32_t> goShopWnd);
    void UpdatePage() override;
    bool HasAllGetBtn() const override { return false; }
    Text TimeLine() const override;

protected:
    void Init() override;
    void OnLeft() override { _showXmls.StartOver(); }

private:
    Handle<ScrollList> _cellScroller;
    Handle<VeteranReturnsShopCell> _cellTemplate;
    Handle<ResShowObj> _resObj;
    Handle<Button> _fund_Settlement_Act_Btn, _specified_Commercial_Transaction_Law_Btn;
    Handle<Label> _rightTitle, _timeResetText;

    Row<ShopTabSetting> _selectTabXml;
    Array<Row<IAPSetting>> _products;
    Array<Row<ShopSetting>> _goods;
    GridView<AnyRow, VeteranReturnsShopCell> _showXmls;
    ShopPurchase _purchase;

    void LoadXmls();
    void ShopCellBack(ShopCell::ActionType type, AnyRow entry);
};

}  // namespace game
