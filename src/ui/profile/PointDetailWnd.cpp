#include "ui/profile/PointDetailWnd.h"

#include "core/Widgets.h"
#include "core/extensions/GUIExtensions.h"
#include "rules/items/ItemRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/CoinManager.h"
#include "ui/shop/BuyPointLogWnd.h"
#include "ui/shop/ShopWnd.h"
#include "ui/widgets/counters/Currency.h"

namespace game {

COMPONENT_FIELDS(PointDetailWnd, _itemAtlas, _itemSmallAtlas, _pointIcon, _pointSmallIcons, _pointName, _pointAllAmount,
                 _freePointHaveAmount, _chargePointHaveAmount, _buyPointBtn, _chargePointDetailBtn)
const WindowSetup PointDetailWnd::Setup {.Template = "Assets/Bundles/GUI/PointDetailWnd/PointDetailWnd"};

void PointDetailWnd::Create() {
    Open<PointDetailWnd>();
}

void PointDetailWnd::SetData() {
    if (Row<ItemSetting> item = Tables().Item.Find(FreePointItemId())) {
        _pointIcon->sprite = _itemAtlas->Find(item->Icon);
        for (const Handle<Image>& icon : _pointSmallIcons) icon->sprite = _itemSmallAtlas->Find(item->Icon);
        _pointName->text = item->Name;
    }
    ShowAmounts();
    _chargePointDetailBtn->Click.Add([] { BuyPointLogWnd::Create(); });
    _buyPointBtn->Click.Add({this, &PointDetailWnd::BuyPoints});
}

void PointDetailWnd::ShowAmounts() {
    const auto& coins = Service<CoinManager>();
    _pointAllAmount->text = GUIExtensions::Thousands(coins.Point());
    _freePointHaveAmount->text = GUIExtensions::Thousands(coins.FreePoint());
    _chargePointHaveAmount->text = GUIExtensions::Thousands(coins.ChargePoint());
}

void PointDetailWnd::BuyPoints() {
    ShopWnd::Create(GetParameter<uint32_t>(ParameterDefine::ShopWnd_BuyPoint_ShopTabId), ReturnHomeTo(&PointDetailWnd::ReopenOverHome));
    Close();
}

}  // namespace game
