#pragma once

#include "ui/passes/call/CallEvent.h"
#include "ui/shared/shop/ShopPurchase.h"
#include "ui/shared/shop/TickedGoods.h"
#include "ui/widgets/lists/GridView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class NewReturnCallWnd;

/// The shop of a page. The page's points buy one good, or all that are ticked.
class NewReturnCallShop final : public TabPage {
    COMPONENT(NewReturnCallShop)

public:
    /// Call it once.
    void SetWindow(NewReturnCallWnd& wnd, CallRole role);
    void UpdatePage() override;

protected:
    void Init() override;
    /// Unlike `OnLeft`, this also runs when another tab of the window is opened.
    void OnHidden() override { _multiBuyList.Clear(); }

private:
    Handle<PriceTag> _points, _mutiBuyPrice;
    Handle<Button> _mutiBuyBtn;
    Handle<ScrollList> _scroller;
    Handle<ShopCell> _cellTemplate;
    Handle<SceneObject> _noDataTip;

    Handle<NewReturnCallWnd> _wnd;
    CallRole _role {};
    GridView<Row<ShopSetting>, ShopCell> _shopShowXmls;
    TickedGoods _multiBuyList;
    ShopPurchase _purchase;

    const CallRoleFacts& Facts() const { return CallRoleFacts::Of(_role); }
    uint32_t CoinItemId() const;
    uint32_t Points() const;
    void ShopCellBack(ShopCell::ActionType actionType, AnyRow entry);
    void ShopBuy(Row<ShopSetting> good);
    void UpdateMutiSelectPrice();
    void MutiBuyBtnClick();
};

}  // namespace game
