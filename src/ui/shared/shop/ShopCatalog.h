#pragma once

#include "core/Prelude.h"
#include "protocol/Purchases.h"
#include "protocol/Shops.h"
#include "rules/purchases/IAPRows.h"
#include "rules/shops/ShopRows.h"
#include "settings/ParameterSetting.h"

// What the shop offers the player now, apart from how it is shown. A good is a row of the shop's table, paid inside the game; a product is
// paid with real money.

namespace game {

/// The item that stands for the publisher's coins, in which products are priced.
uint32_t PublisherCoinItemId();
/// The item whose picture stands beside a good's price. Both kinds of points have the picture of the free ones.
uint32_t CostItemId(const ShopSetting& good);
bool IsPaidInPoints(const ShopSetting& good);

/// The tabs on sale, in their order; with a sub type only those that have it.
Array<Row<ShopTabSetting>> OpenTabs(ShopTabType type, std::optional<ShopSubTabType> subType = {});

/// Whether something in the tab is free; its badge shows that.
bool HasFreeTake(Row<ShopTabSetting> tab);

// What a tab lists, in its order: what is sold out comes last.
Array<Row<ShopSetting>> ListedGoods(uint32_t tabId);
Array<Row<IAPSetting>> ListedProducts(const ShopTabSetting& tab);

// Why a good or a product can't be bought, as far as the client knows; the price is not checked.
M2C_BuyShopProduct::ResultType CheckGood(Row<ShopSetting> good);
M2C_CheckIAPShop::ResultType CheckProduct(Row<IAPSetting> product);
/// How many can be bought at once with `held` coins, when the limit allows `canBuy`.
int32_t MostToBuy(const ShopSetting& good, uint32_t canBuy, int64_t held);

/// The name of the owned product that excludes this one: another of its group, or of the same tiers of a pass.
std::optional<Text> OwnedInstead(Row<IAPSetting> product);
/// On sale, not sold out, and barred neither by its group nor by a pass that still runs.
bool CanBuyNow(Row<IAPSetting> product);
bool IsGrowthFund(const IAPSetting& product);

struct SalePeriod {
    DateTime StartTime, EndTime;  // without an end, `EndTime` is not set
};
/// When the product is on sale. A timed offer runs from its opening; one that has not opened counts as over.
SalePeriod PeriodOf(const IAPSetting& product);

/// The points that a product brings, and what its pack holds.
Array<Ref<ShowGetResult>> PointsAndPackOf(const IAPSetting& product);
/// `PointsAndPackOf`, and the product's single item.
Array<Ref<ShowGetResult>> ContentsOf(const IAPSetting& product);

/// The deadlines of the tabs of one kind and of their products, a line each.
Array<Text> DeadlinesOf(ShopTabType type);
/// "Festival: 2d left"; empty once it is over.
Text GetLimitTimeVal(const Text& name, DateTime end, DateTime now);
/// The two largest units that are not 0: "1d 5 min left".
Text SaleTimeLeft(TimeSpan left);

/// A daily good of the tab was bought today, so that a refresh has something to bring back.
bool HasBoughtToday(const ShopTabSetting& tab, bool onSaleOnly);
bool IsDailyGood(const ShopSetting& good);

/// How the next refresh of an exchange tab is sold.
struct TabRefresh {
    Row<ShopSetting> Good;                        // null when there is none left
    Array<Row<ShopSetting>> EffectShops = Empty;  // all refreshes of the tab
    uint32_t Bought = 0;
};
TabRefresh NextRefreshOf(const ShopTabSetting& tab);

}  // namespace game
