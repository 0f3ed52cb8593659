/*
 * Tests what the player may buy, what a purchase changes and how long its benefits last. The
 * fixture puts products on sale for the player's platform and builds purchase records, which reach
 * the managers through server replies or a direct LoadData. Limits, conditions and benefits are
 * worked out from row, record and time together, so the same record gives different answers on
 * different days. Purchases also spread beyond the shops: they reach the draw cards, the stamina
 * tip, the saved spending and the list of transactions waiting to be confirmed.
 */
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/DrawCards.h"
#include "protocol/Login.h"
#include "protocol/Purchases.h"
#include "protocol/Shops.h"
#include "rules/draw/DrawCardRows.h"
#include "rules/purchases/IAPRows.h"
#include "rules/purchases/VIPProcess.h"
#include "state/PurchaserExtensions.h"
#include "state/SpendUnitInfo.h"
#include "state/managers/Character.h"
#include "state/managers/DrawCardManager.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/ShopManager.h"
#include "state/managers/StageManager.h"
#include "state/managers/VIPManager.h"
#include "tests/state/StateClient.h"

namespace game {

namespace {

// Keeps the three managers at hand and sets the platform, since a product of another platform
// can't be bought.
class PurchaseState : public StateClient {
protected:
    IAPShopManager& Products = Service<IAPShopManager>();
    ShopManager& Shop = Service<ShopManager>();
    VIPManager& Vip = Service<VIPManager>();

    PurchaseState() { Service<Character>().SetPlatform(ClientLoginPlatform::Test_Normal); }

    // Works on its own copy of the list. A product without a platform becomes a Test product, so
    // the tests name a platform just where it matters. The product id joins id and platform, which
    // keeps it unique.
    void Sell(Array<IAPSetting> products) {
        for (IAPSetting& product : products) {
            product.Sale = true;
            if (product.Platform == PayPlatform::None) product.Platform = PayPlatform::Test;
            product.ProductId = Format("{0}.{1}", product.Id, product.Platform);
        }
        Fill(Rows.IAP, products);
    }
    static Ref<IAPShopData> Bought(uint32_t id, uint32_t times, DateTime when) {
        // `when` decides whether `times` still counts: for a daily limit, purchases from yesterday
        // are forgotten.
        return New<IAPShopData>({.IAPId = id, .RefreshAmount = times, .RefreshTime = when});
    }
    static Ref<ShopData> BoughtInShop(uint32_t id, uint32_t times, DateTime when) {
        return New<ShopData>({.ShopId = id, .RefreshAmount = times, .RefreshTime = when});
    }
};

}  // namespace

TEST_F(PurchaseState, LimitsCountInTheirPeriodAndOnThePlayersPlatform) {
    Sell({{.Id = 1, .LimitType = IAPLimitType::Day, .LimitAmount = 3},
          {.Id = 2, .LimitType = IAPLimitType::Limit, .LimitAmount = 3},
          {.Id = 3, .LimitType = IAPLimitType::Day},
          {.Id = 4, .Platform = PayPlatform::Apple},
          {.Id = 5}});
    Receive<M2C_LoadIAPShop>({.Datas = {Bought(1, 2, Yesterday), Bought(2, 2, Yesterday)}});
    // Asked for 9 each: product 1 has its 3 back because its purchases were yesterday, while the
    // lasting limit of product 2 leaves 3 - 2 = 1. Product 3 has a daily limit with no amount,
    // which allows none. Product 4 is for another platform, and 5 has no limit.
    for (auto [id, left] : {std::pair {1u, 3u}, {2, 1}, {3, 0}, {4, 0}, {5, 9}}) EXPECT_EQ(Products.GetCanBuyAmount(id, 9), left) << id;

    Fill(Rows.Shop, {{.Id = 1, .ShopTabId = 1, .Sale = Solution::Yes, .LimitType = ShopLimitType::Day, .LimitAmount = 1},
                     {.Id = 2, .ShopTabId = 1, .Sale = Solution::Yes, .LimitType = ShopLimitType::Day, .Price = 5}});
    ShopTabSetting tab {.Id = 1};
    Owner bar;
    int changes = 0;
    Shop.UpdateAction.Add({&bar, [&] { ++changes; }});
    // The tip comes from shop product 1, which costs nothing and is still available today.
    EXPECT_TRUE(Shop.HaveShopTabTip(&tab, Now));
    // A reply without records must not report a change, so the two replies together count as one.
    Receive<M2C_BuyShopProduct>({.UpdateShops = nullptr});
    Receive<M2C_BuyShopProduct>({.UpdateShops = {BoughtInShop(1, 1, Now)}});
    EXPECT_EQ(changes, 1);
    // Product 2 can still be bought but has a price, and that raises no tip.
    EXPECT_FALSE(Shop.HaveShopTabTip(&tab, Now));
    // A daily limit without an amount means no limit here, unlike product 3 of the IAP rows above,
    // which allowed 0.
    EXPECT_EQ(Shop.GetCanBuyAmount(2, 9), 9u);
}

TEST_F(PurchaseState, ProductsWaitForTheirCondition) {
    using enum IAPBuyConditionype;
    Sell({{.Id = 1}});
    Fill(Rows.Shop, {{.Id = 1, .CoinType = CoinType::Point}, {.Id = 2, .CoinType = CoinType::Item}, {.Id = 3}});
    // The two ways to draw differ in the coin of their shop, in size and in number of draws, so a
    // wrong count shows up in the cases below.
    Fill(Rows.DrawCard, {{.Id = 1,
                          .Draw_1_Cost_Type = DrawCardCostType::Shop,
                          .Draw_1_Cost_Type_Id = 1,
                          .Draw_1_Amount = 10,
                          .Draw_1_Treasure_Id = 1,
                          .Draw_1_Extra_Open = Solution::Yes,
                          .Draw_2_Cost_Type = DrawCardCostType::Shop,
                          .Draw_2_Cost_Type_Id = 2,
                          .Draw_2_Amount = 1,
                          .Draw_2_Treasure_Id = 1}});
    Products.LoadData({Bought(1, 2, Now)}, {}, {});
    Shop.LoadData({}, {BoughtInShop(1, 2, Now), BoughtInShop(2, 5, Now)});
    // The win was yesterday. It counts for a product without a limit but not for a daily one.
    Service<StageManager>().LoadData({New<StageData>({.StageId = 1, .WinTimes = 1, .DailyTimes = 1, .DailyUpdateTime = Yesterday})}, {});
    Service<DrawCardManager>().LoadData({New<DrawCardRecord>({.DrawCardId = 1, .Draw_1_Times = 2, .Draw_2_Times = 5})});
    struct Case {
        IAPBuyConditionype Condition;
        uint32_t Target, Count;
        bool IsMet;
        IAPLimitType Limit {};
    };
    // A target without a record isn't met even with a count of 0, as 儲值商品ID 2 and 商品ID 3 show.
    // 商城幣招募觸發 counts the draws paid through the Point shop: 2 is enough for it and 3 is not, so
    // the five draws through the Item shop stay out. 指定招募觸發 counts cards, two draws of 10 making
    // 20. AP消耗觸發 passes here with any count, because that count is compared when the offers are
    // listed.
    for (Case at : {Case {儲值商品ID, 1, 2, true},
                    {儲值商品ID, 1, 3, false},
                    {儲值商品ID, 2, 0, false},
                    {商品ID, 2, 5, true},
                    {商品ID, 3, 0, false},
                    {玩家等級小於, 1, 0, true},
                    {玩家等級大於, 2, 0, false},
                    {關卡勝利觸發, 1, 0, true},
                    {關卡勝利觸發, 1, 0, false, IAPLimitType::Day},
                    {商城幣招募觸發, 1, 2, true},
                    {商城幣招募觸發, 1, 3, false},
                    {商城幣招募觸發, 9, 0, true},
                    {指定招募觸發, 1, 20, true},
                    {指定招募觸發, 1, 21, false},
                    {獲得角色觸發, 1, 0, false},
                    {創角時間小於, 0, 0, true},
                    {創角時間大於, 0, 0, false},
                    {AP消耗觸發, 0, 99, true}}) {
        IAPSetting product {.BuyCondition = at.Condition,
                            .BuyConditionParameter1 = at.Target,
                            .BuyConditionParameter2 = at.Count,
                            .LimitType = at.Limit,
                            .BuyConditionParameter4DateTime = Today};
        EXPECT_EQ(Products.BuyConditionCheck(&product, Now, kReset, Yesterday), at.IsMet)
            << int(at.Condition) << ' ' << at.Target << ' ' << at.Count;
    }
}

TEST_F(PurchaseState, OffersShowForTheirMinutes) {
    Sell({{.Id = 1, .BuyCondition = IAPBuyConditionype::AP消耗觸發, .BuyConditionParameter2 = 10, .BuyConditionLimitTimeMinute = 60}});
    auto offer = [&](uint32_t id, uint32_t count, int minutes) {
        return New<IAPShopTimeOpenData>({.IAPId = id, .CastNum = count, .StartTime = Now - TimeSpan::Minutes(minutes)});
    };
    Ref<IAPShopTimeOpenData> open = offer(1, 10, 59);
    // One offer passes. The others fail in turn: the 60 minutes are just over, the count of 9
    // misses the 10, the entry is null, and product 2 has no row.
    EXPECT_EQ(Products.GetShowOpenTimeDatas(Now, {offer(1, 10, 60), offer(1, 9, 0), nullptr, offer(2, 10, 0), open}), Array {open});
}

TEST_F(PurchaseState, APurchaseCountsOnce) {
    Sell({{.Id = 1, .GroupId = 1, .Name = "Basket", .Price = 30}, {.Id = 2, .GroupId = 1}, {.Id = 3}});
    // A purchase reply can carry the reply of a draw. Its records must reach DrawCardManager too,
    // as the check for card 4 shows.
    M2C_IAPResult result {.TransactionId = "t1",
                          .IAPId = 1,
                          .UpdateIAPShop = Bought(1, 1, Now),
                          .RecvDrawCard = New<M2C_DrawCard>({.UpdateDrawCardRecords = {New<DrawCardRecord>({.DrawCardId = 4})}})};
    Receive(result);
    // The server reports the same transaction again, this time with a record of 2 purchases.
    // Neither the record nor the price may be taken a second time, and "t1" waits just once.
    result.Result = M2C_IAPResult::ResultType::TransactionIdRepeat;
    result.UpdateIAPShop = Bought(1, 2, Now);
    Receive(result);
    EXPECT_EQ(Products.GetBuyAmount(1), 1u);
    EXPECT_EQ(PlayerPrefsManager::SpendMoney.Get(), 30);
    EXPECT_EQ(PurchaserExtensions::WaitConfirmPurchases, Array<Text> {"t1"});
    // Update confirms what is waiting and empties the list.
    PurchaserExtensions::Update();
    EXPECT_TRUE(PurchaserExtensions::WaitConfirmPurchases.IsEmpty());
    EXPECT_TRUE(Service<DrawCardManager>().GetData(4));

    Text name;
    // Product 2 shares group 1 with product 1. Product 3 has no group, and products without one
    // don't form a group together.
    EXPECT_TRUE(Products.HasGroupIaps(2));
    EXPECT_FALSE(Products.HasGroupIaps(3));
    // True means that another product of the group has been bought, and `name` then tells which.
    // Product 1 isn't blocked by its own purchase.
    EXPECT_FALSE(Products.IAPGroupCheck(Products.GetIAPSetting(1), name));
    EXPECT_TRUE(Products.IAPGroupCheck(Products.GetIAPSetting(2), name));
    EXPECT_EQ(name, "Basket");
}

TEST_F(PurchaseState, TicketsAndCardsLastAndAddUp) {
    Sell({{.Id = 1, .Effect = IAPEffect::PeriodTicket, .Parameter1 = 7, .Parameter2 = 30},
          {.Id = 2, .Effect = IAPEffect::MonthCard, .Parameter1 = 7, .Parameter2 = 30, .Parameter3 = 45}});
    Fill(Rows.Parameter, {{ParameterDefine::PassProtectionTime, 24}});
    Fill(Rows.VIP, {{.Id = 1, .GroupId = 7, .ArticleType = VIPArticleType::主線關卡掉落物增加倍數, ._article_amount = 0.25f},
                    {.Id = 2, .GroupId = 7, .ArticleType = VIPArticleType::道具},
                    {.Id = 3, .GroupId = 8}});
    Row<IAPSetting> ticket = Products.GetIAPSetting(1), card = Products.GetIAPSetting(2);
    auto begun = [&](double daysAgo, DateTime updated) {
        // A StackCount of 1 is one purchase on top of the first, so each product runs for 2 x 30 =
        // 60 days.
        auto twice = [&](uint32_t id) {
            return New<VIPData>({.IAPId = id, .UpdateTime = updated, .StartTime = Now.AddDays(-daysAgo), .StackCount = 1});
        };
        Vip.LoadData({twice(1), twice(2)});
    };
    begun(14, Yesterday);
    // 1 + 0.25 for each of the two products. The second purchase of a product adds days, not a
    // higher rate.
    EXPECT_EQ(Vip.GetVIPPeriodAdd(Now).主線關卡掉落物增加倍數, 1.5f);
    // Two products with the two rows of group 7 each.
    EXPECT_EQ(Vip.GetVIPPeriodAllAdd().Count(), 4u);
    // After 14 of 60 days, 46 are left, more than the 45 of Parameter3, so the card can't be
    // bought again yet. A day later exactly 45 are left and it can.
    EXPECT_TRUE(Vip.GetBuyLimit(card, Now));
    EXPECT_FALSE(Vip.GetBuyLimit(card, Now.AddDays(1)));
    EXPECT_FALSE(Vip.CheckCrossDayRefresh());

    // The card is over after 60 days. The ticket has 24 more hours of protection, which puts its
    // end at 61 days, half a day from now.
    begun(60.5, Yesterday);
    EXPECT_TRUE(Vip.GetBuyLimit(ticket, Now));
    EXPECT_FALSE(Vip.CalcHaveFunc(card, Now));
    EXPECT_EQ(Vip.GetVIPPeriodAllAdd().First().EndTime, Now.AddDays(0.5));
    // A product has run out since the last update, and that was before today, so the data must be
    // fetched again. With an update from today, as below, the answer is no.
    EXPECT_TRUE(Vip.CheckCrossDayRefresh());
    begun(61.5, Today);
    EXPECT_FALSE(Vip.CalcHaveFunc(ticket, Now));
    EXPECT_FALSE(Vip.CheckCrossDayRefresh());
}

TEST_F(PurchaseState, TheStaminaTipNamesTheProductsInForceThatRaiseTheAP) {
    Sell({{.Id = 1, .Name = "Card", .Effect = IAPEffect::MonthCard, .Parameter1 = 7, .Parameter2 = 30},
          {.Id = 2, .Name = "Over", .Effect = IAPEffect::MonthCard, .Parameter1 = 7, .Parameter2 = 1}});
    Fill(Rows.VIP, {{.Id = 1, .GroupId = 7, .ArticleType = VIPArticleType::AP上限擴充, ._article_amount = 20},
                    {.Id = 2, .GroupId = 7, .ArticleType = VIPArticleType::每日關卡次數增加, ._article_amount = 1},
                    {.Id = 3, .GroupId = 8, .ArticleType = VIPArticleType::AP上限擴充, ._article_amount = 5}});
    Fill(Rows.String, {{{254, "+{0} of {1}"}}});
    const auto& fatigue = Service<FatigueManager>();
    // Taken before the VIP data is loaded, so the comparison below covers just the added part.
    const Text plain = fatigue.GetExpAPBPTip();
    auto bought = [&](uint32_t id) { return New<VIPData>({.IAPId = id, .StartTime = Now.AddDays(-2)}); };
    // Product 1 is in force with 2 of 30 days used. Product 2 lasted a single day and 3 has no
    // row. Of the articles in group 7, just AP上限擴充 belongs in the tip.
    Vip.LoadData({bought(1), bought(2), bought(3)});
    EXPECT_EQ(fatigue.GetExpAPBPTip(), plain + "\n\n+20 of Card");
    EXPECT_EQ(fatigue.GetMaxAP(1), 60);
}

TEST_F(PurchaseState, TheDrawHistoryIsFetchedOnceASession) {
    auto& draws = Service<DrawCardManager>();
    Receive<M2C_GetDrawCardLog>({.Datas = {New<DrawCardLog>({.Id = Id(1)})}});
    // A draw adds its own log to the fetched history, so there are two entries without another
    // fetch.
    Receive<M2C_DrawCard>({.Logs = {New<DrawCardLog>({.Id = Id(2)})}});
    EXPECT_TRUE(draws.IsLoadLog());
    EXPECT_EQ(draws.DrawCardLogDatas().Count(), 2u);
    Receive<M2C_LoadDrawCard>({});  // a draw whose reply was lost is missing in it
    EXPECT_FALSE(draws.IsLoadLog());
}

TEST_F(PurchaseState, ShopRefusalsHaveTheirTexts) {
    // Makes this text show its arguments, so the test can see that the limit from the Parameter
    // row is filled in.
    ShowArguments({4922});
    Fill(Rows.Parameter, {{ParameterDefine::Get_AP_Limit, 999}});
    using enum M2C_BuyShopProduct::ResultType;
    for (auto [result, text] : {std::pair {Success, ""},
                                {DataError, "string#8123"},
                                {ShopTabCondNotAchieved, "string#8131"},
                                {APIsFull, "4922: 999"},
                                {BPIsFull, "BPIsFull"},
                                {NewReturnCall_NoEnoughCallPoint, "string#32521"}}) {
        EXPECT_EQ(Shop.CheckShowError(New<M2C_BuyShopProduct>({.Result = result})), result != Success);
        EXPECT_EQ(TakeAlert(), text);
    }
}

// The units keep pointers into `offers`, so the array has to live as long as they do. Offers 2 and
// 4 have the same unit, and there the higher id comes first.
TEST(SpendUnitInfo, SortsByUnitAndThenByTheLaterOffer) {
    ShopSetting offers[] {
        {.Id = 1, .CoinType = CoinType::Item}, {.Id = 2}, {.Id = 3, .CoinType = CoinType::NewReturnCall_NewPoint}, {.Id = 4}};
    Array<SpendUnitInfo> units {{offers}, {offers + 1}, {offers + 2}, {offers + 3}};
    std::ranges::sort(units, [](const auto& a, const auto& b) { return a.CompareTo(&b) < 0; });
    Ids ids;
    for (const SpendUnitInfo& unit : units) ids.Add(unit.ShopId());
    EXPECT_EQ(ids, (Ids {3, 4, 2, 1}));
}

}  // namespace game
