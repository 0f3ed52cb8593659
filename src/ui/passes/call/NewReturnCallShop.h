#pragma once

#include "ui/passes/call/CallEvent.h"
#include "ui/shared/shop/ShopPurchase.h"
#include "ui/shared/shop/TickedGoods.h"
#include "ui/widgets/lists/GridView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class NewReturnCallWnd;

/// The shop of a page, where its points buy one good, or all that is ticked.
class NewReturnCallShop final : public TabPage {
    COMPONENT(NewReturnCallShop)

public:
    /// Once.
    void SetWindow(NewReturnCallWnd& wnd, CallRole role);
    void UpdatePage() override;

protected:
    void Init() override;
    /// Another tab has taken its place, here or above.
    void OnHidden() override { _mutiBuyList.Clear(); }

private:
    Handle<PriceTag> _points, _mutiBuyPrice;
    Handle<Button> _mutiBuyBtn;
    Handle<ScrollList> _scroller;
    Handle<ShopCell> _cellTemplate;
    Handle<SceneObject> _noDataTip;

    Handle<NewReturnCallWnd> _wnd;
    CallRole _role {};
    GridView<Row<ShopSetting>, ShopCell> _shopShowXmls;
    TickedGoods _mutiBuyList;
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
