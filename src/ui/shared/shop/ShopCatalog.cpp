#include "ui/shared/shop/ShopCatalog.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/items/ItemRows.h"
#include "rules/purchases/IAPProcess.h"
#include "rules/shops/PriceLadder.h"
#include "settings/Settings.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/ShopManager.h"
#include "state/managers/StageManager.h"
#include "state/managers/VIPManager.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/ItemReward.h"

namespace game {

namespace {

constexpr uint32_t kDeadline = 8032, kDeadlineCount = 8033, kTimeLeft = 8054;

struct TimePart {
    uint32_t TextId;
    int Count;
};

/// The units that are not 0, from the largest.
Array<TimePart> PartsOf(TimeSpan span) {
    Array<TimePart> parts {{8056, span.Day()}, {8057, span.Hour()}, {8058, span.Minute()}, {8059, span.Second()}};
    parts.RemoveIf([](const TimePart& part) { return part.Count < 1; });
    return parts;
}

bool HasLevel(uint32_t level) {
    return std::cmp_greater_equal(Service<Character>().Level(), level);
}

bool IsUnlocked(const ShopSetting& good) {
    switch (good.OpenCondType) {
        case ShopOpenCondType::HaveHero: return Service<HeroManager>().GetHero(good.OpenCondPar) != nullptr;
        case ShopOpenCondType::ClearStage: return Service<StageManager>().StageIsPass(good.OpenCondPar);
        case ShopOpenCondType::PlayerLevel: return HasLevel(good.OpenCondPar);
        default: return true;
    }
}

bool IsBeforeEnd(DateTime end) {
    return end == DateTime() || end > GData::ServerTime();
}

bool HasEnd(DateTime end) {
    return end != DateTime() && end.Ticks != DateTime::MaxTicks;
}

bool IsSoldOut(Row<IAPSetting> product) {
    return Service<IAPShopManager>().GetCanBuyAmount(product, 1) == 0;
}

bool IsSoldOut(Row<ShopSetting> good) {
    return Service<ShopManager>().GetCanBuyAmount(good, 1) == 0;
}

template <class T>
Array<Row<T>> InShowOrder(Array<Row<T>> rows) {
    std::ranges::stable_sort(rows, {}, [](Row<T> row) { return std::pair(IsSoldOut(row), row->ShowOrder); });
    return rows;
}

/// The tab's products for the player's platform, without timed offers that are not open and products that hide when they are sold out.
Array<Row<IAPSetting>> ProductsOf(const ShopTabSetting& tab) {
    Array<Row<IAPSetting>> products = Empty;
    for (Row<IAPSetting> product : Tables().IAP) {
        if (product->ShopTabId != tab.Id || product->Platform != IAPShopManager::GetPayPlatform()) continue;
        if (product->BuyConditionLimitTimeMinute != 0 && GData::ServerTime() > PeriodOf(*product).EndTime) continue;
        if (!product->CantBuyHidden || !IsSoldOut(product)) products.Add(product);
    }
    return products;
}

}  // namespace

uint32_t PublisherCoinItemId() {
    return GetParameter<uint32_t>(ParameterDefine::ItemShow_QTMItemId);
}

uint32_t CostItemId(const ShopSetting& good) {
    using enum ParameterDefine;
    switch (good.CoinType) {
        case CoinType::Money: return MoneyItemId();
        case CoinType::Point:
        case CoinType::ChargePoint: return FreePointItemId();
        case CoinType::Item: return good.CoinParameter;
        case CoinType::NewReturnCall_NewPoint: return GetParameter<uint32_t>(ItemShow_NewReturnCall_NewPointItemId);
        case CoinType::NewReturnCall_ReturnPoint: return GetParameter<uint32_t>(ItemShow_NewReturnCall_ReturnPointItemId);
        case CoinType::NewReturnCall_CallPoint: return GetParameter<uint32_t>(ItemShow_NewReturnCall_CallPointItemId);
    }
    return 0;
}

bool IsPaidInPoints(const ShopSetting& good) {
    return good.CoinType == CoinType::Point || good.CoinType == CoinType::ChargePoint;
}

Array<Row<ShopTabSetting>> OpenTabs(ShopTabType type, std::optional<ShopSubTabType> subType) {
    Array<Row<ShopTabSetting>> tabs = ShopManager::GetOpenShopTab(GData::ServerTime());
    tabs.RemoveIf([&](Row<ShopTabSetting> tab) { return tab->TabType != type || (subType && tab->TabSubType != *subType); });
    return tabs;
}

bool HasFreeTake(Row<ShopTabSetting> tab) {
    const DateTime now = GData::ServerTime();
    return Service<ShopManager>().HaveShopTabTip(tab, now) ||
           Service<IAPShopManager>().HaveShopTabTip(tab, now, ResetTime(), Service<Character>().CreateRoleTime());
}

Array<Row<ShopSetting>> ListedGoods(uint32_t tabId) {
    Array<Row<ShopSetting>> goods = Empty;
    for (Row<ShopSetting> good : Tables().Shop) {
        if (good->ShopTabId == tabId && good->Sale == Solution::Yes && IsBeforeEnd(good->EndTime) && IsUnlocked(*good)) goods.Add(good);
    }
    return InShowOrder(std::move(goods));
}

Array<Row<IAPSetting>> ListedProducts(const ShopTabSetting& tab) {
    if (tab.TabType == ShopTabType::Exchange) return Empty;
    const DateTime now = GData::ServerTime();
    Array<Row<IAPSetting>> products = ProductsOf(tab);
    products.RemoveIf([&](Row<IAPSetting> product) {
        const bool isShown = product->PreRelease ? product->Sale && IsBeforeEnd(product->EndTime) : product->OnSale(now);
        return !isShown || !Service<IAPShopManager>().BuyConditionCheck(product, now, ResetTime(), Service<Character>().CreateRoleTime());
    });
    return InShowOrder(std::move(products));
}

M2C_BuyShopProduct::ResultType CheckGood(Row<ShopSetting> good) {
    using enum M2C_BuyShopProduct::ResultType;
    const Row<ShopTabSetting> tab = Tables().ShopTab.Find(good->ShopTabId);
    if (!good->OnSale(GData::ServerTime())) return NoOpenShop;
    if (!tab) return DataError;
    if (!tab->OnSale(GData::ServerTime())) return NoOpenShop;
    if (!ShopManager::IsTabUnlocked(*tab)) return ShopTabCondNotAchieved;
    return IsSoldOut(good) ? NoBuyTimes : Success;
}

M2C_CheckIAPShop::ResultType CheckProduct(Row<IAPSetting> product) {
    using enum M2C_CheckIAPShop::ResultType;
    const Row<ShopTabSetting> tab = Tables().ShopTab.Find(product->ShopTabId);
    if (!product->OnSale(GData::ServerTime())) return NoOpenShop;
    if (!tab) return IAPXmlError;
    if (!tab->OnSale(GData::ServerTime())) return NoOpenShop;
    if (!ShopManager::IsTabUnlocked(*tab)) return ShopTabCondNotAchieved;
    return IsSoldOut(product) ? OverLimit : Success;
}

int32_t MostToBuy(const ShopSetting& good, uint32_t canBuy, int64_t held) {
    const bool isLimited = good.LimitType != ShopLimitType::None;
    if (!isLimited && good.Price == 0) return 1;
    int64_t most = isLimited ? canBuy : INT32_MAX;
    if (good.Price != 0) most = std::min(most, held / good.Price);
    return static_cast<int32_t>(std::min<int64_t>(most, INT32_MAX));
}

std::optional<Text> OwnedInstead(Row<IAPSetting> product) {
    const IAPShopManager& shop = Service<IAPShopManager>();
    Text name;
    if (shop.IAPGroupCheck(product, name)) return name;
    for (uint32_t id : IAPProcess::OverlappingProducts(Tables(), product->Id)) {
        const Row<IAPSetting> other = IAPShopManager::GetIAPSetting(id);
        if (other && shop.HasGroupIaps(other)) return other->Name;
    }
    return std::nullopt;
}

bool CanBuyNow(Row<IAPSetting> product) {
    const DateTime now = GData::ServerTime();
    return !OwnedInstead(product) && !IsSoldOut(product) && product->OnSale(now) && !Service<VIPManager>().GetBuyLimit(product, now);
}

bool IsGrowthFund(const IAPSetting& product) {
    return product.Id == GetParameter<uint32_t>(ParameterDefine::IAPShop_GrowthFund) ||
           product.Id == GetParameter<uint32_t>(ParameterDefine::IAPShop_GrowthFund2);
}

SalePeriod PeriodOf(const IAPSetting& product) {
    if (product.BuyConditionLimitTimeMinute == 0) return {product.StartTime, product.EndTime};
    const Ref<IAPShopTimeOpenData> offer = Service<IAPShopManager>().GetOpenTimeData(product.Id);
    if (!offer) return {GData::ServerTime().AddDays(-2), GData::ServerTime().AddDays(-1)};
    return {offer->StartTime, offer->StartTime + TimeSpan::Minutes(product.BuyConditionLimitTimeMinute)};
}

Array<Ref<ShowGetResult>> PointsAndPackOf(const IAPSetting& product) {
    Array<Ref<ShowGetResult>> results = Empty;
    if (product.GetPoint != 0) results.Add(ItemReward(ChargePointItemId(), product.GetPoint));
    if (product.GetFreePoint != 0) results.Add(ItemReward(FreePointItemId(), product.GetFreePoint));
    results.AddRange(SuperIcon::CreateData(Tables().Treasures.Find(product.TreasureId())));
    return results;
}

Array<Ref<ShowGetResult>> ContentsOf(const IAPSetting& product) {
    Array<Ref<ShowGetResult>> results = PointsAndPackOf(product);
    if (Tables().Item.Find(product.ItemId())) results.Add(ItemReward(product.ItemId(), product.ItemAmount()));
    return results;
}

Array<Text> DeadlinesOf(ShopTabType type) {
    const DateTime now = GData::ServerTime();
    const Array<Row<ShopTabSetting>> tabs = OpenTabs(type);
    Array<Text> lines = Empty;
    auto add = [&](const Text& name, DateTime end) {
        if (HasEnd(end) && now <= end) lines.Add(GetLimitTimeVal(name, end, now));
    };
    for (Row<ShopTabSetting> tab : tabs) add(tab->TabName, tab->EndTime);
    if (type != ShopTabType::Shop) return lines;
    for (Row<ShopTabSetting> tab : tabs) {
        Array<Row<IAPSetting>> products = ProductsOf(*tab);
        std::ranges::stable_sort(products, {}, [](Row<IAPSetting> product) { return std::pair(product->Id, product->ShowOrder); });
        for (Row<IAPSetting> product : products) {
            if (product->OnSale(now)) add(product->Name, product->EndTime);
        }
    }
    return lines;
}

Text GetLimitTimeVal(const Text& name, DateTime end, DateTime now) {
    if (now > end) return "";
    const Array<TimePart> parts = PartsOf(end - now);
    const Text unit = parts.IsEmpty() ? Text("") : FormatString(parts.First().TextId, FormatString(kDeadlineCount, parts.First().Count));
    return FormatString(kDeadline, name, unit);
}

Text SaleTimeLeft(TimeSpan left) {
    const Array<TimePart> parts = PartsOf(left);
    auto part = [&](uint32_t index) { return index < parts.Count() ? FormatString(parts[index].TextId, parts[index].Count) : Text(""); };
    return FormatString(kTimeLeft, part(0), part(1));
}

bool IsDailyGood(const ShopSetting& good) {
    return good.CanReset && good.LimitType == ShopLimitType::Day;
}

bool HasBoughtToday(const ShopTabSetting& tab, bool onSaleOnly) {
    // By the device's clock; the server judges the refresh by its own.
    const DateTime today = NextReset(Period::Daily, Clock::UtcNow(), ResetTime()).AddDays(-1);
    return std::ranges::any_of(Tables().Shop, [&](Row<ShopSetting> good) {
        if (good->ShopTabId != tab.Id || !IsDailyGood(*good) || (onSaleOnly && !good->OnSale(GData::ServerTime()))) return false;
        const Ref<ShopData> bought = Service<ShopManager>().GetData(good->Id);
        return bought && bought->RefreshTime >= today;
    });
}

TabRefresh NextRefreshOf(const ShopTabSetting& tab) {
    const ShopManager& shop = Service<ShopManager>();
    Array<Row<ShopSetting>> own = GetEffectShops(Tables(), ShopEffect::ShopTabRefresh, GData::ServerTime());
    own.RemoveIf([&](Row<ShopSetting> good) { return good->Parameter1 != tab.Id; });

    const uint32_t servedTab = own.IsEmpty() ? 0 : tab.Id;  // 0: the refreshes that serve any tab
    TabRefresh refresh;
    for (Row<ShopSetting> good : Tables().Shop) {
        if (good->Effect == ShopEffect::ShopTabRefresh && good->Parameter1 == servedTab) refresh.EffectShops.Add(good);
    }
    if (own.IsEmpty()) {
        refresh.Good = shop.GetShopTabDailyRefreshXml(tab.Id, ResetTime());
        refresh.Bought = shop.GetShopTabDailyBuyTimes(tab.Id, ResetTime());
    }
    for (Row<ShopSetting> good : own) {
        refresh.Bought += shop.GetBuyAmount(good);
        if (!refresh.Good && !IsSoldOut(good)) refresh.Good = good;
    }
    return refresh;
}

}  // namespace game
