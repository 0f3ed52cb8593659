#include "ui/shared/shop/AskForOffer.h"

#include "core/Tables.h"
#include "ui/shared/shop/ShopCatalog.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

void AskForOffer(AlertCostPointWnd::ShowData offer, uint32_t textId, const Action<uint32_t>& openShop, std::optional<uint32_t> gain) {
    const ShopSetting& good = *offer.ShopXml;
    auto text = [=](const auto&... values) { return gain ? FormatString(textId, values..., *gain) : FormatString(textId, values...); };
    auto leadTo = [&](ParameterDefine tab) {
        return Action<>::Around(openShop, [openShop, tab] { openShop(GetParameter<uint32_t>(tab)); });
    };
    auto ask = [&](uint32_t itemId, auto question, const Action<>& getMore) {
        AlertCostWnd::Create(itemId, good.Price, offer.Title, Func<Text(int64_t)>::Around(offer.CallBack, question), getMore,
                             offer.CallBack);
    };
    if (IsPaidInPoints(good)) {
        auto question = [=](uint32_t paid, uint32_t free) { return text(ItemName(FreePointItemId()), paid + free); };
        offer.GetContent = Func<Text(uint32_t, uint32_t)>::Around(offer.CallBack, question);
        offer.NotEnoughCallBack = leadTo(ParameterDefine::ShopWnd_BuyPoint_ShopTabId);
        AlertCostPointWnd::Create(offer);
    } else if (good.CoinType == CoinType::Money) {
        auto question = [=](int64_t cost) { return text(ItemName(MoneyItemId()), cost); };
        ask(MoneyItemId(), question, leadTo(ParameterDefine::ShopWnd_BuyMoney_ShopTabId));
    } else if (good.CoinType == CoinType::Item) {
        // An item's text gets cost, name and cost, the others get name and cost. So a table can word it for one kind only.
        const uint32_t itemId = good.CoinParameter;
        ask(itemId, [=](int64_t cost) { return text(cost, ItemName(itemId), cost); }, {});
    }
}

}  // namespace game
