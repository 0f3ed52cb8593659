/*
 * Describes AP and BP as two constant records and sells refills for both. The methods choose their
 * manager call or shop rows by the record, so one path serves the two kinds. `Buy` shows a
 * question that fits the coin of the offer; the player's consent runs `send`, which starts the
 * routine that asks the server, reports the gain and then calls back. One guard covers both kinds,
 * so a request for AP also holds up a purchase of BP.
 */
#include "ui/items/stamina/Stamina.h"

#include "core/Ask.h"
#include "core/Tables.h"
#include "core/alerts/AlertMessage.h"
#include "protocol/Shops.h"
#include "rules/shops/PriceLadder.h"
#include "settings/RowSearch.h"
#include "state/managers/Character.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/ShopManager.h"
#include "ui/items/stamina/RefillQuestions.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

const Stamina Stamina::AP {.Feature = ItemFeature::AP,
                           .Effect = ShopEffect::AddAP,
                           .Use = UseItemInfo::InfoFeature::AddAP,
                           .LimitParameter = ParameterDefine::Get_AP_Limit,
                           .UsedText = 4919,
                           .BoughtText = 4920,
                           .TitleText = 4911,
                           .CostText = 4912,
                           .NoLimitText = 4917};
const Stamina Stamina::BP {.Feature = ItemFeature::BP,
                           .Effect = ShopEffect::AddBP,
                           .Use = UseItemInfo::InfoFeature::AddBP,
                           .LimitParameter = ParameterDefine::Get_BP_Limit,
                           .UsedText = 4910,
                           .BoughtText = 4960,
                           .TitleText = 4951,
                           .CostText = 4952,
                           .NoLimitText = 4957};

namespace {

constexpr uint32_t kLimitText = 4922, kItemCostText = 10233;

// Held from the moment a request is sent until its routine ends, not while a question is merely
// open.
Busy purchase;

// The unnamed last parameter lives as long as the coroutine, so `purchase` stays busy through the
// wait and is released on each way out. `stamina` is a plain pointer and must outlive the wait, as
// the constants `AP` and `BP` do.
Routine BuyShopProduct(const Stamina* stamina, uint32_t shopId, Action<> buyEndDo, Busy::Hold) {
    const Ref<C2M_BuyShopProduct> request = New<C2M_BuyShopProduct>({.ShopId = shopId, .BuyAmount = 1});
    const Ref<M2C_BuyShopProduct> reply = co_await Ask(request);
    // Without a good reply `buyEndDo` doesn't run, so callers hear of successes only.
    if (!reply || ShopManager::CheckShowError(reply)) co_return;
    AlertMessage::Create(FormatString(stamina->BoughtText, stamina->IsAP() ? reply->AddApAmount : reply->AddBpAmount));
    buyEndDo();
}

}  // namespace

int32_t Stamina::Now() const {
    const FatigueManager& fatigue = Service<FatigueManager>();
    return IsAP() ? fatigue.GetAP(GData::ServerTime(), Max()) : fatigue.GetBP(GData::ServerTime(), Max());
}

// Depends on the level, so a refill whose `Parameter1` is 0 gains more or less as this value
// changes.
int32_t Stamina::Max() const {
    const int32_t level = Service<Character>().Level();
    return IsAP() ? Service<FatigueManager>().GetMaxAP(level) : Service<FatigueManager>().GetMaxBP(level);
}

int32_t Stamina::Limit() const {
    return GetParameter(LimitParameter);
}

Text Stamina::LimitText() const {
    return FormatString(kLimitText, Limit());
}

Array<Row<ShopSetting>> Stamina::Offers() const {
    return GetEffectShops(Tables(), Effect, GData::ServerTime());
}

Row<ShopSetting> Stamina::NextOffer() const {
    // An offer counts as available while at least one more can be bought, so the order of the rows
    // decides which price comes next.
    return FirstRowWhere(Offers(), [](Row<ShopSetting> offer) { return Service<ShopManager>().GetCanBuyAmount(offer, 1) != 0; });
}

// Limits of 2 and 3 with 2 and 1 already bought give 5 - 3, so "2/5". A single offer without a
// limit makes the sum pointless, and the given text is returned instead. With no offers the result
// is "0/0".
Text Stamina::PurchasesLeft(uint32_t noLimitText) const {
    int64_t total = 0, bought = 0;
    for (Row<ShopSetting> offer : Offers()) {
        if (offer->LimitAmount == 0) return GetString(noLimitText);
        total += offer->LimitAmount;
        bought += Service<ShopManager>().GetBuyAmount(offer);
    }
    return Format("{0}/{1}", total - bought, total);
}

void Stamina::Buy(Row<ShopSetting> shopXml, Action<uint32_t> goToShopWndDo, Action<> buyEndDo) const {
    if (purchase) return;  // the next offer may have another price
    PermanentControl* owner = GData::PermanentControl.Get();
    // Checks `purchase` again, since another purchase may have begun while this question was open.
    // The permanent control owns the action, so it doesn't depend on the window that called.
    const Action<> send {owner, [=, this] {
        if (!purchase) GData::StartRoutine(BuyShopProduct(this, shopXml->Id, buyEndDo, purchase.Take()));
    }};
    auto toTab = [=](ParameterDefine tab) { return Action<> {owner, [=] { goToShopWndDo(GetParameter<uint32_t>(tab)); }}; };
    // The content is copied into the callback because the window may ask for it after this method
    // has returned.
    auto askCost = [&](uint32_t itemId, Text content, Action<> notEnough) {
        AlertCostWnd::Create(itemId, shopXml->Price, GetString(TitleText), {owner, [content](int64_t) { return content; }}, notEnough,
                             send);
    };
    const uint32_t price = shopXml->Price, coin = shopXml->CoinParameter;
    switch (shopXml->CoinType) {
        case CoinType::Point:
        case CoinType::ChargePoint: {
            const Action<> getPoints = toTab(ParameterDefine::ShopWnd_BuyPoint_ShopTabId);
            if (IsAP()) return AddApByPointWnd::Create(shopXml, getPoints, send);
            return AddBpByPointWnd::Create(shopXml, getPoints, send);
        }
        // The last argument is empty: for an item there is no shop tab to lead to when the player
        // has too few.
        case CoinType::Item: return askCost(coin, FormatString(kItemCostText, price, ItemName(coin), price, GainOf(*shopXml)), {});
        case CoinType::Money:
            return askCost(MoneyItemId(), FormatString(CostText, ItemName(MoneyItemId()), price, GainOf(*shopXml)),
                           toTab(ParameterDefine::ShopWnd_BuyMoney_ShopTabId));
        default: return;
    }
}

}  // namespace game
