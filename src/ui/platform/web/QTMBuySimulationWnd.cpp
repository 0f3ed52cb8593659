/*
 * Shows a purchase for confirmation, with the product's icon, texts, unit price and total. Create
 * passes the callback, product row and count to Open, SetData fills the widgets from the row and
 * count, and a click on the button calls Answer.
 */
#include "ui/platform/web/QTMBuySimulationWnd.h"

#include "core/Widgets.h"
#include "engine/platform/Platform.h"
#include "rules/purchases/IAPRows.h"

namespace game {

static constexpr Text shopAtlasPath = "Assets/Bundles/LoadData/BannerShopIcon/BannerShopIcon";

COMPONENT_FIELDS(QTMBuySimulationWnd, _sureBtn, _iapIcon, _gameName, _iapName, _iapContent, _price, _buyCount, _totalPrice, _havePoint)
const WindowSetup QTMBuySimulationWnd::Setup {.Template = "Assets/Bundles/GUI/Common/QTMBuySimulationWnd", .Assets = {shopAtlasPath}};

void QTMBuySimulationWnd::Create(Row<IAPSetting> iapXml, int32_t buyCount, Action<> callBack) {
    Open<QTMBuySimulationWnd>(std::move(callBack), iapXml, buyCount);
}

void QTMBuySimulationWnd::OnCreated() {
    _sureBtn->Click.Add({this, [this] { Answer(); }});
}

void QTMBuySimulationWnd::SetData(Row<IAPSetting> iapXml, int32_t buyCount) {
    // If the atlas is not loaded, the icon keeps the sprite it already has.
    if (auto icons = Loaded<SpriteAtlas>(shopAtlasPath)) _iapIcon->sprite = icons->Find(iapXml->ProductIcon);
    _gameName->text = Platform::ProductName();
    _iapName->text = iapXml->ProductName;
    _iapContent->text = iapXml->ProductComment;
    _price->text = FormatString(TextId("Shop.UnitPrice"), iapXml->Price);
    _buyCount->text = FormatString(TextId("Shop.HowMany"), buyCount);
    // Multiplied in 64 bits, since price times count can exceed 32: 3,000,000,000 times 2 gives
    // 6,000,000,000.
    _totalPrice->text = FormatString(TextId("Shop.TotalPoints"), int64_t {iapXml->Price} * buyCount);
    _havePoint->text = FormatString(TextId("Shop.HeldPoints"), 0);
}

}  // namespace game
