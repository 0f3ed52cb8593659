#include "ui/shop/questions/ShopPointBuyWnd.h"

#include "core/Widgets.h"
#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"
#include "state/managers/ShopManager.h"
#include "ui/shop/benefits/BenefitList.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(ShopPointBuyWnd, _superIcon, _showChangeNum, _showChangeNumObj)
COMPONENT_FIELDS(ShopPointBuyTreasureWnd, _lineTemplate, _treasureContent)
const WindowSetup ShopPointBuyWnd::Setup {.Template = "Assets/Bundles/GUI/ShopWnd/ShopPointBuyWnd"};
const WindowSetup ShopPointBuyTreasureWnd::Setup {.Template = "Assets/Bundles/GUI/ShopWnd/ShopPointBuyTreasureWnd"};

static Action<> WithRow(const Action<Row<ShopSetting>>& callBack, Row<ShopSetting> shopXml) {
    return Action<>::Around(callBack, [=] { callBack(shopXml); });
}

void ShopPointBuyWnd::Create(Row<ShopSetting> shopXml, Action<Row<ShopSetting>> callBack, Action<> notEnoughCallBack) {
    Open<ShopPointBuyWnd>(WithRow(callBack, shopXml), shopXml, notEnoughCallBack);
}

void ShopPointBuyWnd::SetData(Row<ShopSetting> shopXml, Action<> notEnoughCallBack) {
    _shopXml = shopXml;
    const bool isChargeOnly = shopXml->CoinType == CoinType::ChargePoint;
    SetQuestion(GetString(TextId("Shop.Purchase")), shopXml->Name, std::move(notEnoughCallBack));
    ShowCost(PointCost::Of(shopXml->Price, isChargeOnly), !isChargeOnly);
    _superIcon->SetItem(shopXml->Parameter1, 0);
    _showChangeNumObj->Show(shopXml->LimitType != ShopLimitType::None);
    _showChangeNum->text = Format("{0}/{1}", Service<ShopManager>().GetCanBuyAmount(shopXml, 1), shopXml->LimitAmount);
}

std::optional<CostQuestion::Shortage> ShopPointBuyWnd::FindShortage() const {
    return PointShortage(_shopXml->Price, _shopXml->CoinType == CoinType::ChargePoint ? _shopXml->Price : 0);
}

void ShopPointBuyTreasureWnd::Create(Row<ShopSetting> shopXml, Action<Row<ShopSetting>> callBack, Action<> notEnoughCallBack) {
    Open<ShopPointBuyTreasureWnd>(WithRow(callBack, shopXml), shopXml, notEnoughCallBack);
}

void ShopPointBuyTreasureWnd::SetData(Row<ShopSetting> shopXml, Action<> notEnoughCallBack) {
    ShopPointBuyWnd::SetData(shopXml, std::move(notEnoughCallBack));
    const Row<ItemSetting> item = Tables().Item.Find(shopXml->Parameter1);
    if (!item || item->ItemFeature != ItemFeature::AllGetTeasure) return;
    for (const Ref<ShowGetResult>& content : SuperIcon::CreateData(Tables().Treasures.Find(item->Parameter1))) {
        Duplicate(_lineTemplate, _treasureContent)
            ->SetArticle(content->ShowType, content->ShowId, content->ShowAmount, content->ShowAmount);
    }
}

}  // namespace game
