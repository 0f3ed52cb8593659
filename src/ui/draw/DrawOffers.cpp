/*
 * Works out what the draw buttons of a banner show, from its draw sets, the shop tables, the
 * purchase counts and what the player holds. `DrawEntriesOf` lists the buttons, `OfferOf` turns
 * one entry into price, background and step award, and `RepeatOf` maps a finished draw back to an
 * entry. The code keeps no state: each call reads the managers and the server time anew, so a
 * result is out of date once the player draws, buys or gains items. An empty result means that the
 * button cannot be offered.
 */
#include "ui/draw/DrawOffers.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "protocol/DrawCards.h"
#include "rules/draw/DrawCardProcess.h"
#include "rules/items/ItemRows.h"
#include "rules/purchases/IAPRows.h"
#include "rules/shops/ShopRows.h"
#include "state/managers/CoinManager.h"
#include "state/managers/DrawCardManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/ShopManager.h"
#include "ui/shared/shop/ShopCatalog.h"
#include "ui/widgets/counters/Currency.h"

namespace game {

namespace {

using enum DrawOffer::BgObjIndex;

// The payment side of an offer. `PriceOf` fills it from the set's draw type, and `OfferOf`
// overwrites parts of it when the replacement item pays.
struct Price {
    enum class Style : uint8_t { Plain, Point, Paid };

    uint32_t ItemId = 0;
    // Empty for draw types other than `Shop` and `IAP`, which can then be paid only with the
    // replacement item.
    std::optional<uint32_t> Cost {};
    int64_t Left = -1;
    Style Look = Style::Plain;
    DrawOffer::BgObjIndex Base = blue;
};

// `Draw_Cost_Type_Id` is a key into a different table for each draw type, so the type decides
// which manager may read it. Other types have nothing to buy and give false.
bool HasPurchaseLeft(const DrawSet& set) {
    if (set.DrawType == DrawCardCostType::IAP) return Service<IAPShopManager>().GetCanBuyAmount(set.Draw_Cost_Type_Id, 1) != 0;
    return set.DrawType == DrawCardCostType::Shop && Service<ShopManager>().GetCanBuyAmount(set.Draw_Cost_Type_Id, 1) != 0;
}

bool HoldsPrice(Row<ShopSetting> good) {
    const CoinManager& coins = Service<CoinManager>();
    if (!good) return false;
    switch (good->CoinType) {
        case CoinType::Money: return coins.Money() >= good->Price;
        case CoinType::Point: return coins.Point() >= good->Price;
        case CoinType::ChargePoint: return coins.ChargePoint() >= good->Price;
        case CoinType::Item: return Service<ItemManager>().GetItemAmount(good->CoinParameter) >= good->Price;
        default: return false;
    }
}

bool IsAvailable(const DrawSet& set) {
    return HasPurchaseLeft(set) || HoldsReplacement(set);
}

// IAP sets skip `HoldsPrice`: they have no coin balance to compare, and their id must not be
// looked up in the `Shop` table.
bool IsAffordable(const DrawSet& set) {
    const bool canPay = set.DrawType == DrawCardCostType::IAP || HoldsPrice(Tables().Shop.Find(set.Draw_Cost_Type_Id));
    return (canPay && HasPurchaseLeft(set)) || HoldsReplacement(set);
}

// Limited to sets of one draw, because ten times a larger set would not be ten draws.
bool TakesTenfold(const DrawSet& set) {
    return set.Draw_Replace_Item_Id && set.Draw_Amount == 1;
}

/// The price. Null unless `row` is on sale and `first`, if the set names one, is sold out.
template <class T>
std::optional<Price> SaleOf(const DrawSet& set, Row<T> row, Row<T> first, const auto& manager) {
    if (!row || !row->OnSale(GData::ServerTime())) return {};
    // A set that names a predecessor stays hidden while that one can still be bought. If the
    // predecessor's row is missing, the set stays hidden too.
    if (set.Draw_Cost_Pre_Type_Id && (!first || manager.GetCanBuyAmount(first, 1) != 0)) return {};
    // The zero value of the row's own enum stands for no limit. Then `Left` is -1, which keeps it
    // apart from 0, sold out.
    const bool isLimited = row->LimitType != decltype(row->LimitType) {};
    return Price {.Cost = row->Price, .Left = isLimited ? int64_t {manager.GetCanBuyAmount(row, row->LimitAmount)} : -1};
}

std::optional<Price> ShopPrice(const DrawSet& set) {
    const Row<ShopSetting> good = Tables().Shop.Find(set.Draw_Cost_Type_Id);
    std::optional<Price> price = SaleOf(set, good, Tables().Shop.Find(set.Draw_Cost_Pre_Type_Id), Service<ShopManager>());
    // `SaleOf` gives nothing for a null row, so `good` may be dereferenced only after this check.
    if (!price) return {};
    switch (good->CoinType) {
        case CoinType::Money: price->ItemId = MoneyItemId(); break;
        case CoinType::Item: price->ItemId = good->CoinParameter; break;
        case CoinType::ChargePoint: price->Look = Price::Style::Paid; break;
        case CoinType::Point:
            price->ItemId = FreePointItemId();
            price->Look = Price::Style::Point;
            break;
        default: return {};
    }
    return price;
}

std::optional<Price> PriceOf(const DrawSet& set) {
    if (set.DrawType == DrawCardCostType::Shop) return ShopPrice(set);
    // `Price()` and not `{}`: an empty optional would make `OfferOf` hide the button before it
    // looks at the replacement item.
    if (set.DrawType != DrawCardCostType::IAP) return Price();
    std::optional<Price> price = SaleOf(set, IAPShopManager::GetIAPSetting(set.Draw_Cost_Type_Id),
                                        IAPShopManager::GetIAPSetting(set.Draw_Cost_Pre_Type_Id), Service<IAPShopManager>());
    if (!price) return {};
    price->ItemId = PublisherCoinItemId();
    price->Base = green;
    return price;
}

// Counts the draws of the set, not of the entry, so a tenfold entry is white like a single draw. A
// set of ten is purple_sp for charged points, purple for points, green for IAP and blue otherwise.
DrawOffer::BgObjIndex BackgroundOf(const DrawSet& set, const Price& price) {
    const bool isPaid = price.Look == Price::Style::Paid;
    if (set.Draw_Amount < 2) return isPaid ? white_sp : white;
    if (isPaid) return purple_sp;
    return price.Look == Price::Style::Point ? purple : price.Base;
}

std::optional<ExtraItem> NextStepAward(Row<DrawCardSetting> banner, const DrawSet& set) {
    if (!banner->Draw_Extra_Id || !set.Draw_Extra_Open) return {};
    const DrawSteps steps = DrawCardProcess::GetDrawSteps(Tables(), *banner, Service<DrawCardManager>().GetDrawTimes(banner));
    for (Row<DrawExtraItemSetting> step : steps.Steps) {
        // Step counts are relative to the lap. With LapStart 20, DrawTimes 25 and a set of 10, the
        // step at 10 is reached (30 <= 35), but the step at 20 is not (40 > 35).
        const bool willBeReached = steps.LapStart + step->DrawTimes <= steps.DrawTimes + set.Draw_Amount;
        if (steps.IsReached(*step) || !willBeReached) continue;
        // The first matching step decides, so one without items ends the search instead of passing
        // it on to a later step.
        return step->ExtraItems.IsEmpty() ? std::nullopt : std::optional(step->ExtraItems.First());
    }
    return {};
}

bool IsOnSale(const DrawSet& set) {
    auto isOnSale = [&](auto row) { return row && row->OnSale(GData::ServerTime()) && HasPurchaseLeft(set); };
    if (set.DrawType == DrawCardCostType::Shop) return isOnSale(Tables().Shop.Find(set.Draw_Cost_Type_Id));
    // Types without a shop row have no sale period or limit that could end, so they count as on
    // sale.
    return set.DrawType != DrawCardCostType::IAP || isOnSale(IAPShopManager::GetIAPSetting(set.Draw_Cost_Type_Id));
}

bool IsHeroRow(Row<TreasureSetting> row) {
    return row->ArticleType == ArticleType::Hero;
}

}  // namespace

// The product is taken in 64 bits. For ten draws, an amount above 429,496,729 would wrap in 32
// bits and make the items seem sufficient.
bool HoldsReplacement(const DrawSet& set, uint32_t times) {
    return set.Draw_Replace_Item_Id &&
           Service<ItemManager>().GetItemAmount(set.Draw_Replace_Item_Id) >= uint64_t {set.Draw_Replace_Item_Amount} * times;
}

bool HoldsOnlyHeroes(uint32_t treasureGroup) {
    return std::ranges::all_of(Tables().Treasures.Find(treasureGroup), &IsHeroRow);
}

bool HoldsNoHero(uint32_t treasureGroup) {
    const auto rows = Tables().Treasures.Find(treasureGroup);
    // `none_of` is true for an empty range, so the check of `rows` is what makes an unknown group
    // false.
    return rows && std::ranges::none_of(rows, &IsHeroRow);
}

bool IsListed(const DrawCardSetting& banner) {
    if (!banner.IsOpen(GData::ServerTime()) || banner.TargetShowWnd != TargetShowWndType::None) return false;
    // This flag is tested first and is the stricter one: some set must be payable now.
    // `NoDrawCountHide` asks only for a purchase left or enough replacement items.
    if (banner.CanDrawToShow) return std::ranges::any_of(banner.DrawSets, &IsAffordable);
    return !banner.NoDrawCountHide || std::ranges::any_of(banner.DrawSets, &IsAvailable);
}

Array<DrawEntry> DrawEntriesOf(const DrawCardSetting& banner) {
    Array<DrawEntry> entries;
    auto canDrawTenfold = [](const DrawSet& set) { return TakesTenfold(set) && HoldsReplacement(set, SingleMutiDrawCount); };
    // Only the first suitable set gets a tenfold entry, and it keeps its normal entry as well. If
    // set 0 of two qualifies, the result is {0, true}, {0, false}, {1, false}.
    const auto tenfold = std::ranges::find_if(banner.DrawSets, canDrawTenfold);
    if (tenfold != banner.DrawSets.end()) {
        entries.Add({.Index = static_cast<int32_t>(tenfold - banner.DrawSets.begin()), .SingleMutiDraw = true});
    }
    for (int32_t i = 0; i < std::ssize(banner.DrawSets); ++i) entries.Add({.Index = i});
    return entries;
}

std::optional<DrawOffer> OfferOf(Row<DrawCardSetting> banner, DrawEntry entry) {
    if (!banner || entry.Index < 0 || entry.Index >= std::ssize(banner->DrawSets)) return {};
    const DrawSet& set = banner->DrawSets[entry.Index];
    std::optional<Price> price = PriceOf(set);
    if (!price) return {};

    const bool isTenfold = entry.SingleMutiDraw && TakesTenfold(set);
    const uint32_t times = isTenfold ? SingleMutiDrawCount : 1;
    // The replacement item goes before the normal price whenever the player holds enough of it.
    const bool paysWithItem = HoldsReplacement(set, times);
    if (paysWithItem) {
        price->ItemId = set.Draw_Replace_Item_Id;
        price->Cost = set.Draw_Replace_Item_Amount * times;
        if (price->Look == Price::Style::Paid) price->Look = Price::Style::Point;
    } else if (isTenfold || !price->Cost || (set.Draw_Not_Draw_Hide && price->Left <= 0)) {
        // A tenfold entry has no other way to pay, because the shop price covers a single draw.
        return {};
    }
    // `Left` can be 0 while the items still pay. The button then does not count as sold out.
    return DrawOffer {.SingleMutiDraw = isTenfold,
                      .CostItemId = price->ItemId,
                      .Cost = *price->Cost,
                      .Left = price->Left,
                      .IsSoldOut = price->Left == 0 && !paysWithItem,
                      .Background = BackgroundOf(set, *price),
                      .StepAward = NextStepAward(banner, set)};
}

std::optional<DrawEntry> RepeatOf(Row<DrawCardSetting> banner, const M2C_DrawCard& drawn) {
    if (!banner || banner->Id != drawn.DrawCardId) return {};
    const auto set = std::ranges::find(banner->DrawSets, drawn.SetId, &DrawSet::DrawSetId);
    if (set == banner->DrawSets.end()) return {};
    // The repeat has to be paid the same way as the draw before. A draw paid with items does not
    // fall back to the shop price when they run out, and a bought one needs its row still on sale
    // with a purchase left.
    const bool canRepeat = drawn.UseReplaceItem ? HoldsReplacement(*set, drawn.SingleMutiDraw ? SingleMutiDrawCount : 1) : IsOnSale(*set);
    if (!canRepeat) return {};
    return DrawEntry {static_cast<int32_t>(set - banner->DrawSets.begin()), drawn.SingleMutiDraw};
}

}  // namespace game
