#include "ui/shop/questions/ShopPointBuyWnd.h"

#include "core/Widgets.h"
#include "rules/items/ItemRows.h"
#include "state/managers/ShopManager.h"
#include "ui/shop/ShopWnd.h"
#include "ui/shop/benefits/BenefitList.h"
#include "ui/shop/questions/ShopChangeWnd.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(ShopChangeWnd, _itemSmallAtlas, _superIcon, _costIcon, _articleName, _beforeHoleCostNum, _afterHoleCostNum, _showChangeNum,
                 _articleBg, _showChangeNumObj)
COMPONENT_FIELDS(ShopPointBuyWnd, _superIcon, _showChangeNum, _showChangeNumObj)
COMPONENT_FIELDS(ShopPointBuyTreasureWnd, _lineTemplate, _treasureContent)
const WindowSetup ShopChangeWnd::Setup {.Template = "Assets/Bundles/GUI/ShopWnd/ShopChangeWnd", .Assets = {ShopWnd::shopAtlasPath}};
const WindowSetup ShopPointBuyWnd::Setup {.Template = "Assets/Bundles/GUI/ShopWnd/ShopPointBuyWnd"};
const WindowSetup ShopPointBuyTreasureWnd::Setup {.Template = "Assets/Bundles/GUI/ShopWnd/ShopPointBuyTreasureWnd"};

static Action<> WithRow(const Action<Row<ShopSetting>>& callBack, Row<ShopSetting> shopXml) {
    return Action<>::Around(callBack, [=] { callBack(shopXml); });
}

void ShopChangeWnd::Create(const ShopChangeItemWndInfo& data, Action<const ShopChangeItemWndInfo&, int32_t> callBack) {
    Open<ShopChangeWnd>(Action<int32_t>::Around(callBack, [=](int32_t amount) { callBack(data, amount); }), data);
}

void ShopChangeWnd::SetData(const ShopChangeItemWndInfo& data) {
    _data = data;
    const ShopSetting& good = *data.ShopXml;
    _articleName->text = good.Name;
    SetItemIcon(_costIcon, _itemSmallAtlas, data.CostItemId);
    _beforeHoleCostNum->text = Format("{0}", data.HoldCostNum);
    _showChangeNumObj->Show(data.TotalShowChangeNum > 0);
    if (good.Banner.IsEmpty()) {
        _superIcon->SetData(data.GetArticleType, data.GetArticleId, 0);
    } else if (good.Effect == ShopEffect::MainBG) {
        _articleBg->Show(false);
    } else {
        _superIcon->SetShopBanner(Loaded<SpriteAtlas>(ShopWnd::shopAtlasPath), data.ShopXml);
    }
    AmountQuestion::SetData({.Most = data.MaxSelectNum});
}

void ShopChangeWnd::OnAmountChanged() {
    constexpr uint32_t kRemains = 8095;
    const int64_t cost = _data.OneCostUseNum * Amount();
    _afterHoleCostNum->text = FormatString(kRemains, std::abs(_data.HoldCostNum - cost), cost);
    _showChangeNum->text = Format("{0}/{1}", _data.HoldShowChangeNum - Amount(), _data.TotalShowChangeNum);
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
