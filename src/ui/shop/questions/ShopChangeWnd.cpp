#include "ui/shop/questions/ShopChangeWnd.h"

#include "core/Widgets.h"
#include "state/managers/ShopManager.h"
#include "ui/shared/shop/ShopCatalog.h"
#include "ui/shop/ShopWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(ShopChangeWnd, _itemSmallAtlas, _superIcon, _costIcon, _articleName, _beforeHoleCostNum, _afterHoleCostNum, _showChangeNum,
                 _articleBg, _showChangeNumObj)
const WindowSetup ShopChangeWnd::Setup {.Template = "Assets/Bundles/GUI/ShopWnd/ShopChangeWnd", .Assets = {ShopWnd::shopAtlasPath}};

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

void ShopChangeWnd::OnOutdated() {
    const ShopSetting& good = *_data.ShopXml;
    // The points of an event are known to its window alone.
    if (good.CoinType == CoinType::Money || good.CoinType == CoinType::Item) _data.HoldCostNum = HeldAmount(_data.CostItemId);
    const uint32_t canBuy = Service<ShopManager>().GetCanBuyAmount(_data.ShopXml, 1);
    const int32_t most = MostToBuy(good, canBuy, _data.HoldCostNum);
    if (most < 1) return Close();
    _data.HoldShowChangeNum = canBuy;
    _beforeHoleCostNum->text = Format("{0}", _data.HoldCostNum);
    SetMost(most);
    AmountQuestion::OnOutdated();
}

void ShopChangeWnd::OnAmountChanged() {
    constexpr uint32_t kRemains = 8095;
    const int64_t cost = _data.OneCostUseNum * Amount();
    _afterHoleCostNum->text = FormatString(kRemains, std::abs(_data.HoldCostNum - cost), cost);
    _showChangeNum->text = Format("{0}/{1}", _data.HoldShowChangeNum - Amount(), _data.TotalShowChangeNum);
}

}  // namespace game
