#include "core/GData.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/render/Stage.h"
#include "protocol/Account.h"
#include "protocol/LoginGifts.h"
#include "state/managers/CoinManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/ShopManager.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/Alerts.h"
#include "tests/ui/Stock.h"
#include "tests/ui/shop/Wares.h"
#include "ui/home/MainWnd.h"
#include "ui/home/display/MainWndAniSetWnd.h"
#include "ui/profile/PointDetailWnd.h"
#include "ui/shared/shop/TickedGoods.h"
#include "ui/shop/BuyPointLogWnd.h"
#include "ui/shop/ShopAreaWnd.h"
#include "ui/shop/ShopWnd.h"
#include "ui/shop/benefits/PassWindows.h"
#include "ui/shop/offers/IAPBuyConfirmSelectWnd.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/shop/questions/ShopChangeWnd.h"
#include "ui/shop/questions/ShopPointBuyWnd.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

using namespace game;

namespace {

using Result = M2C_BuyShopProduct::ResultType;

class Shop : public TestClient {
protected:
    Owner Caller;
    int Ends = 0;
    const Action<> CountEnd {&Caller, [this] { ++Ends; }};

    Shop() { ShowMainBar(); }
    void Change(std::function<void(server::Player&)> change) {
        Server.Change(change);
        Settle();
    }
    /// A card of the grid, which has four in a line.
    template <class T = ShopCommodity>
    Handle<T> Card(int index) {
        const Handle<SceneObject> slot = CellOf<ShopWnd>("_scroller", index / 4)->Object().Child(index % 4);
        return slot->Child(std::same_as<T, ShopExchange> ? 1 : 0)->template Get<T>();
    }
    Handle<ShopCommodity> Card(const char* name) {
        for (int i = 0;; ++i) {
            if (TextOf(Card(i), "_name") == name) return Card(i);
        }
    }
    Handle<Component> Line(int index) { return CellOf<ShopWnd>("_longScroller", index); }
    Text Title() { return TextOf<ShopWnd>("_title"); }
    void CloseRewards() {
        Pass(2);
        PressBack();
    }
    /// Buys a weekly good that opens the offer. The offer is shown when the rewards are closed.
    void EarnTravelOffer() {
        ShopWnd::Create(kWeeklyTab);
        Click(Card(0), "_btn");
        Press("Buy");
        EXPECT_FALSE(Shown<IAPBuyConfirmWnd>());
        CloseRewards();
    }
    void PayWithCoins(const char* button) {
        Press(button);
        Pass(0.5);
        Press("AlertYesNoWnd/_sureBtn");
    }
};

TEST_F(Shop, OpensOnTheFirstUnlockedTabInPlaceOfOneThatCannotBeShown) {
    Change([](server::Player& player) { player.Account()->Level = 9; });
    const std::pair<uint32_t, const char*> cases[] {
        {0, "Items"}, {kGemsTab, "Gems"}, {kFestivalTab, "Festival Shop"}, {kTowerTab, "Expedition Shop"}};
    for (auto [tab, title] : cases) {
        ShopWnd::Create(tab);
        EXPECT_EQ(Title(), title);
    }
    Press("Tower Shop");
    EXPECT_EQ(Title(), "Expedition Shop");
    Press("Weekly");
    EXPECT_EQ(Title(), "Parts Shop");
    ShopWnd::CreateGoItemExchange(241);
    EXPECT_EQ(Title(), "Guild Shop");
}

TEST_F(Shop, ItsButtonAndTheBackKeyFollowTheWayBack) {
    ShopWnd::Create(kItemsTab, ReturnHomeTo(&ShopWnd::Create, kGemsTab, Ref<ReturnTarget>()));
    EXPECT_EQ(TextOf<ShopWnd>("_backText"), GetString(8014));
    Press("ShopWnd/_closeBtn");
    EXPECT_EQ(Title(), "Gems");
    EXPECT_EQ(TextOf<ShopWnd>("_backText"), GetString(8015));

    ShopWnd::Create(kItemsTab, ReturnTo(&ShopWnd::Create, kGemsTab, Ref<ReturnTarget>()));
    EXPECT_EQ(TextOf<ShopWnd>("_backText"), GetString(8013));
    PressBack();
    EXPECT_EQ(Title(), "Gems");
    PressBack();
    Click<ShopAreaWnd>("_exchangeBtn");
    EXPECT_EQ(Title(), "Parts Shop");
}

TEST_F(Shop, ADoubleClickGoesBackOnceAndTwoQuickClicksGoBackTwice) {
    for (auto [gap, title] : {std::pair(0.15, "Gems"), std::pair(0.45, "Festival Shop")}) {
        ShopWnd::Create(kItemsTab, ReturnTo(&ShopWnd::Create, kGemsTab, ReturnTo(&ShopWnd::Create, kFestivalTab, Ref<ReturnTarget>())));
        const Vector2 arrow = Engine.PlaceOf(Widget<ShopWnd>("_closeBtn"));
        for (int click = 0; click < 2; ++click) {
            Engine.Press(arrow);
            Engine.Release();
            Pass(gap);
        }
        EXPECT_EQ(Title(), title);
    }
}

TEST_F(Shop, SellsAHomeBackgroundAndLeadsBackToTheDisplaySettings) {
    Change([](server::Player& player) { player.Coins().Money = 30'000; });
    auto chooseIt = [&] {
        Press("MainWndAniSetWnd/0/Button#2");  // a set needs a hero before it takes a background
        Press("BackgroundTab");
        Press("Summer Night Window");
    };
    MainWnd::Create();
    Press("_mainAniSetBtn");
    chooseIt();
    EXPECT_FALSE(Shown<MainWndAniSetWnd>());
    EXPECT_EQ(Title(), "Weekly");
    Widget<ShopWnd>("_scroller")->Get<ScrollList>()->JumpTo(99);
    Press("Summer Night Window");
    Press("Buy");
    CloseRewards();

    Press("ShopWnd/_closeBtn");
    chooseIt();
    Click<MainWndAniSetWnd>("_sureBtn");
    EXPECT_EQ(Server.Last<C2M_SetMainWndAniSet>()->AniSets.First()->MainBgId, 3u);
    EXPECT_FALSE(Shown<MainWndAniSetWnd>() || Shown<ShopWnd>() || Shown<AlertWnd>());
}

TEST_F(Shop, LeadsBackToThePointsOverTheHomeWindow) {
    PointDetailWnd::Create();
    Press("_buyPointBtn");
    EXPECT_EQ(Title(), "Gems");
    EXPECT_EQ(TextOf<ShopWnd>("_backText"), GetString(8014));
    Press("ShopWnd/_closeBtn");
    EXPECT_TRUE(Shown<MainWnd>() && Shown<PointDetailWnd>());
    PressBack();
    EXPECT_TRUE(Shown<MainWnd>() && !Shown<PointDetailWnd>());
}

TEST_F(Shop, SellsForMoneyAndPutsWhatIsSoldOutLast) {
    const uint32_t money = Service<CoinManager>().Money(), pages = Held(211);
    ShopWnd::Create(kItemsTab);
    Click(Card("Diary Page ×10"), "_btn");
    Press("Max");
    EXPECT_EQ(TextOf<ShopChangeWnd>("_afterHoleCostNum"), FormatString(8095, money - 10'000, 10'000));
    EXPECT_EQ(TextOf<ShopChangeWnd>("_showChangeNum"), "0/5");
    Press("Buy");
    CloseRewards();
    EXPECT_EQ(Service<CoinManager>().Money(), money - 10'000);
    EXPECT_EQ(Held(211), pages + 50);

    const auto goods = std::ranges::count(Tables().Shop, kItemsTab, [](Row<ShopSetting> good) { return good->ShopTabId; });
    Click(Card(static_cast<int>(goods) - 1), "_btn");
    EXPECT_EQ(TakeAlert(*this), GetString(8128));
}

TEST_F(Shop, ADoubleClickBuysNothing) {
    ShopWnd::Create(kItemsTab);
    Click(Card(0), "_btn");
    const Vector2 buy = Engine.PlaceOf(Widget<ShopChangeWnd>("_sureBtn")) - Vector2 {40, 0};
    PressBack();
    Pass(1);
    for (int click = 0; click < 2; ++click) {  // on the good that lies where the button was
        Engine.Press(buy);
        Engine.Release();
        Pass(0.2);
    }
    EXPECT_TRUE(CanPress("Buy"));
    EXPECT_FALSE(Server.Last<C2M_BuyShopProduct>());
}

TEST_F(Shop, AnOpenQuestionKnowsTheNewDaysLimit) {
    ShopWnd::Create(kItemsTab);
    Click(Card("Diary Page ×10"), "_btn");
    Press("_addBtn");
    Press("Buy");
    CloseRewards();
    Click(Card("Diary Page ×10"), "_btn");
    EXPECT_EQ(TextOf<ShopChangeWnd>("_showChangeNum"), "2/5");
    Engine.Advance(0, 86400);
    Pass(1);
    EXPECT_EQ(TextOf<ShopChangeWnd>("_showChangeNum"), "4/5");
}

TEST_F(Shop, AGoodThatIsGoneLosesItsTick) {
    Array<Row<ShopSetting>> listed = ListedGoods(kPartsTab);
    const Row<ShopSetting> stays = listed[1], ends = listed[2];
    TickedGoods ticked;
    ticked.SetCoin(stays, listed);
    for (const Row<ShopSetting>& good : {ends, stays}) ticked.Toggle(good);
    listed.RemoveAt(2);
    ticked.SetCoin(stays, listed);
    EXPECT_EQ(ticked.Ids(), Array<uint32_t> {stays->Id});
}

TEST_F(Shop, TellsOfRefusalsAndOfSilence) {
    Change([](server::Player& player) { player.Coins().Money = 1'999; });
    ShopWnd::Create(kItemsTab);
    Click(Card("Diary Page ×10"), "_btn");
    EXPECT_EQ(TakeAlert(*this), GetString(8124));
    Press("Monthly");
    Click(Card(5), "_btn");  // its sale has not begun
    EXPECT_EQ(TakeAlert(*this), GetString(8130));
    EXPECT_FALSE(Server.Last<C2M_BuyShopProduct>());

    Server.Ignore<C2M_BuyShopProduct>();
    Click(Card(0), "_btn");
    Press("Buy");
    Pass(40);
    TakeAlert(*this);
    Server.Reply<C2M_BuyShopProduct>({.Result = Result::NoBuyTimes});
    Click(Card(0), "_btn");
    Press("Buy");
    EXPECT_EQ(TakeAlert(*this), GetString(8128));
}

TEST_F(Shop, SpendsFreePointsFirstAndLeadsToMoreWhenTheyRunOut) {
    Change([](server::Player& player) {
        player.Coins().FreePoint = 30;
        player.PayChargePoints(100, ItemType::Normal);
    });
    ShopWnd::Create(kMonthlyTab);
    Click(Card(1), "_btn");
    EXPECT_TRUE(Sees(FormatString(8107, 130, 270)));
    Press("Buy");
    CloseRewards();
    EXPECT_EQ(Service<CoinManager>().ChargePoint(), 130u);

    Click(Card(4), "_btn");
    EXPECT_TRUE(Shown<ShopPointBuyTreasureWnd>());
    EXPECT_TRUE(Sees("Rice Ball ×3"));
    Press("Buy");
    Press("Go to Shop");
    EXPECT_FALSE(Shown<ShopPointBuyTreasureWnd>());
    EXPECT_EQ(Title(), "Gems");
}

TEST_F(Shop, BuysAllThatIsLeftOfTheTickedGoodsAndRestocksThem) {
    const uint32_t parts = Held(230);
    ShopWnd::Create(kPartsTab);
    Press("Restock");
    EXPECT_EQ(TakeAlert(*this), GetString(8138));

    for (int card : {1, 2, 0, 2}) Click(Card<ShopExchange>(card), "_mutiSelectBtn");
    Press("Buy All");
    Press("OK");
    CloseRewards();
    EXPECT_EQ(Server.Last<C2M_BuyShopProduct>()->ShopIds, (Array<uint32_t> {2122, 2121}));
    EXPECT_EQ(Held(230), parts - 8);
    EXPECT_FALSE(Sees("Buy All"));

    Press("Restock");
    Press("OK");
    EXPECT_EQ(TakeAlert(*this), GetString(8403));
    EXPECT_EQ(Service<ShopManager>().GetCanBuyAmount(2121, 1), 3u);
    EXPECT_EQ(NextRefreshOf(*Tables().ShopTab.Find(kPartsTab)).Bought, 1u);
}

TEST_F(Shop, SellsAMonthCardAndCountsItsDays) {
    PlayerPrefsManager::Set_NoShowIAPBuyNoteWnd(kMonthCard, true);
    ShopWnd::Create(kPassesTab);
    Click(Line(0), "_btn");
    PayWithCoins("Buy");
    CloseRewards();
    EXPECT_TRUE(Sees("Active, 29d left") || Sees("Active, 30d left"));
    EXPECT_FALSE(PlayerPrefsManager::Get_NoShowIAPBuyNoteWnd(kMonthCard));

    Press("VIPFuncAddObj/_btn");
    EXPECT_TRUE(Sees("Dew Gem ×50"));
    EXPECT_FALSE(Sees("Dew Gem ×200"));  // given once, at the start
    PressBack();
    Engine.Advance(0, 31 * 86400);
    Pass(1);
    EXPECT_FALSE(Sees("Your Passes"));
}

TEST_F(Shop, APassHasAPageOfItsOwnAndNoTierIsPaidTwice) {
    ShopWnd::Create(kPassesTab);
    Click(Line(5), "_btn");
    EXPECT_EQ(TextOf<IAPBuyConfirmWnd>("_titleText"), "Complete Rain Pass");
    PayWithCoins("Buy");
    EXPECT_EQ(TakeAlert(*this), GetString(8158));
    EXPECT_FALSE(Shown<IAPBuyConfirmWnd>());

    EXPECT_EQ(TextOf(Line(4), "_lockText"), FormatString(8064, Text("Complete Rain Pass")));
    Click(Line(4), "_btn");
    EXPECT_FALSE(CanPress("Buy"));
    PressBack();
    for (uint32_t tier : {231, 232, 233})
        EXPECT_NE(Server.Ask(New<C2M_CheckIAPShop>({.IAPId = tier}))->Result, M2C_CheckIAPShop::ResultType::Success);

    Click(Line(5), "_infoBtn");  // what is sold out goes to the end
    EXPECT_TRUE(Sees("Purchased"));
}

TEST_F(Shop, ATierAndItsSetExcludeEachOtherAlsoByAnotherProductOfTheGroup) {
    constexpr uint32_t kTier = 231, kSet = 233, kTwin = 999;
    Array<IAPSetting> products;
    for (Row<IAPSetting> product : Tables().IAP) {
        IAPSetting copy = *product;
        if (copy.Id == kSet) copy.GroupId = 99;
        products.Add(copy);
        copy.Id = kTwin;
        if (copy.GroupId == 99) products.Add(copy);
    }
    game::Fill(Service<GameSettingContext>().IAP, products);
    for (auto [bought, wanted] : {std::pair {kTwin, kTier}, {kTier, kTwin}}) {
        const Ref<IAPShopData> record = New<IAPShopData>({.IAPId = bought, .RefreshAmount = 1, .RefreshTime = GData::ServerTime()});
        Service<IAPShopManager>().LoadData({}, {}, {});
        EXPECT_TRUE(CanBuyNow(IAPShopManager::GetIAPSetting(wanted)));
        Service<IAPShopManager>().LoadData({record}, {}, {});
        EXPECT_FALSE(CanBuyNow(IAPShopManager::GetIAPSetting(wanted)));
    }
}

TEST_F(Shop, TheTabsOfTheExchangeLeadBackFromTheGems) {
    Change([](server::Player& player) { player.Coins().FreePoint = 0, player.Get<M2C_LoadAccountCharge>()->Datas.Clear(); });
    ShopWnd::Create(kExpeditionTab);
    EXPECT_EQ(TextOf<ShopWnd>("_titleText"), "Exchange");
    Press("Return Ticket");
    Press("Buy");
    Press("Go to Shop");
    EXPECT_EQ(Title(), "Gems");
    Press("ShopWnd/_btn");
    EXPECT_EQ(Title(), "Parts Shop");
}

TEST_F(Shop, AnOfferFollowsTheRewardsAndLeavesItsTabWhenItsTimeIsUp) {
    EarnTravelOffer();
    EXPECT_EQ(TextOf<IAPBuyConfirmWnd>("_titleText"), "Traveler's Pack");
    PressBack();

    Press("Packs");
    EXPECT_TRUE(Sees("Traveler's Pack"));
    Engine.Advance(0, 2 * 3600);
    Pass(1);
    EXPECT_FALSE(Sees("Traveler's Pack"));
}

TEST_F(Shop, AnOfferBoughtFromItsInformationLeavesItsTab) {
    EarnTravelOffer();
    PressBack();
    Press("Packs");
    Click(Card("Traveler's Pack"), "_infoBtn");
    PayWithCoins("Buy");
    CloseRewards();
    EXPECT_FALSE(Sees("Traveler's Pack"));
}

TEST_F(Shop, AnOfferThatOpensWithTheNewDayIsPresentedAtHomeOnce) {
    Change([](server::Player& player) {
        player.Account()->Level = 20;
        player.Get<M2C_LoadLoginGift>()->OpenDatas.Clear();  // their calendars would come first
    });
    Engine.Advance(0, 86400);
    MainWnd::Create();
    ASSERT_TRUE(PassUntil([&] { return bool(Shown<IAPBuyConfirmWnd>()); }, 5));
    EXPECT_EQ(TextOf<IAPBuyConfirmWnd>("_titleText"), "Level-Up Pack");
    Press("IAPBuyConfirmWnd/_closeBtn");
    MainWnd::Create();
    Pass(1);
    EXPECT_FALSE(Shown<IAPBuyConfirmWnd>());
}

TEST_F(Shop, OffersComeOneAfterTheOtherAndEndOnce) {
    const auto over = New<IAPShopTimeOpenData>({.IAPId = kLevelOffer, .StartTime = GData::ServerTime().AddDays(-2)});
    IAPBuyConfirmWnd::Create(CountEnd, {over, TimelessOffer(999)});
    EXPECT_EQ(Ends, 1);

    IAPBuyConfirmWnd::Create(CountEnd, {over, OpenOffer(*this, kTravelOffer), OpenOffer(*this, kLevelOffer)});
    EXPECT_EQ(TextOf<IAPBuyConfirmWnd>("_titleText"), "Traveler's Pack");
    Engine.Advance(0, 2 * 3600);
    Pass(1);
    EXPECT_EQ(TextOf<IAPBuyConfirmWnd>("_titleText"), "Level-Up Pack");
    EXPECT_TRUE(TextOf<IAPBuyConfirmWnd>("_tipText").StartsWith("21:59:"));
    PayWithCoins("Buy");
    EXPECT_EQ(Ends, 1);
    CloseRewards();
    EXPECT_FALSE(Shown<IAPBuyConfirmWnd>());
    EXPECT_EQ(Ends, 2);
}

TEST_F(Shop, ADoubleClickClosesOneOffer) {
    IAPBuyConfirmWnd::Create({}, {OpenOffer(*this, kTravelOffer), OpenOffer(*this, kLevelOffer)});
    const Vector2 cross = Engine.PlaceOf(Widget<IAPBuyConfirmWnd>("_closeBtn"));
    for (int click = 0; click < 2; ++click) {
        Engine.Press(cross);
        Engine.Release();
        Pass(0.2);
    }
    EXPECT_EQ(TextOf<IAPBuyConfirmWnd>("_titleText"), "Level-Up Pack");
}

TEST_F(Shop, TheBoxOfOffersGrowsForAPageThatListsContents) {
    IAPBuyConfirmWnd::Create({}, {TimelessOffer(kSeasonPass), OpenOffer(*this, kTravelOffer)});
    const float passHeight = Widget<IAPBuyConfirmWnd>("Box")->Size().Y;
    Click<IAPBuyConfirmWnd>("_closeBtn");
    EXPECT_GT(Widget<IAPBuyConfirmWnd>("Box")->Size().Y, passHeight);
}

TEST_F(Shop, ShowsWhatWasBoughtOfAnOfferWhosePageHasRunOutMeanwhile) {
    // The server grants it a little longer than this copy of the record says.
    auto offer = New(*OpenOffer(*this, kLevelOffer));
    offer->StartTime = offer->StartTime.AddDays(-1).AddSeconds(10);
    IAPBuyConfirmWnd::Create(CountEnd, {offer});
    Press("Buy");
    Pass(11);
    EXPECT_EQ(Ends, 1);
    Press("AlertYesNoWnd/_sureBtn");
    EXPECT_TRUE(Shown<MutiShowInfoWnd>());
}

TEST_F(Shop, TheListOfOffersStaysAfterAPurchase) {
    IAPBuyConfirmSelectWnd::Create({OpenOffer(*this, kTravelOffer), TimelessOffer(kGrowthFund)});
    Settle();
    Engine.Advance(0, 2 * 3600);
    Pass(1);
    EXPECT_FALSE(Sees("Buy") || Sees("Purchased"));
    Press("Growth Fund");
    PayWithCoins("Buy");
    CloseRewards();
    EXPECT_TRUE(Sees("Purchased"));
}

TEST_F(Shop, TheLogBeginsWithTheOldestPurchase) {
    Change([](server::Player& player) {
        player.Get<M2C_LoadAccountCharge>()->Datas.Add(New<AccountChargeData>(
            {.Id = player.NewId(), .BuyPoint = 1000, .BuyTime = DateTime(2026, 3, 1, 23, 30, 0, DateTimeKind::Utc), .UsedPoint = 250}));
    });
    BuyPointLogWnd::Create();
    const auto first = CellOf<BuyPointLogWnd>("_scroller", 0);
    EXPECT_EQ(TextOf(first, "_remainVal"), "750");
    EXPECT_EQ(TextOf(first, "_buyTimeVal"), "2026/03/02 07:30");
    EXPECT_EQ(TextOf(first, "_endTimeVal"), GetString(8308));
}

TEST_F(Shop, WritesTimesInTheirLargestUnits) {
    const DateTime now = GData::ServerTime();
    const struct {
        double Seconds;
        const char *OnCard, *InHub;
    } cases[] {{86400 + 300, "1d 5 min left", "A: 1d left"}, {7200, "2h left", "A: 2h left"}, {59, "59s left", "A: 59s left"}};
    for (const auto& each : cases) {
        EXPECT_EQ(SaleTimeLeft(now.AddSeconds(each.Seconds) - now), each.OnCard);
        EXPECT_EQ(GetLimitTimeVal("A", now.AddSeconds(each.Seconds), now), each.InHub);
    }
    EXPECT_EQ(GetLimitTimeVal("A", now.AddSeconds(-1), now), "");
}

TEST(ShopCatalog, TheMostToBuyFollowsLimitAndPurse) {
    using enum ShopLimitType;
    const struct {
        ShopLimitType Limit;
        uint32_t Price, CanBuy;
        int64_t Held, Most;
    } cases[] {{Day, 0, 3, 0, 3},   {Day, 10, 3, 25, 2},  {Day, 10, 3, 99, 3},
               {None, 0, 1, 99, 1}, {None, 10, 1, 99, 9}, {None, 1, 1, UINT32_MAX, INT32_MAX}};
    for (const auto& each : cases) EXPECT_EQ(MostToBuy({.LimitType = each.Limit, .Price = each.Price}, each.CanBuy, each.Held), each.Most);
}

TEST_F(Shop, TheServerRefusesWhatTheWindowWouldNotSend) {
    const uint32_t money = Server.Player().Coins().Money;
    const std::pair<C2M_BuyShopProduct, Result> cases[] {
        {{.ShopId = 1, .BuyAmount = 1}, Result::ShopXmlNull},
        {{.ShopId = 1101}, Result::BuyZero},
        {{.ShopId = 1101, .BuyAmount = 6}, Result::AmountMoreThanCanbuyAmount},
        {{.ShopId = 1319, .BuyAmount = 1}, Result::NoOpenShop},
        {{.ShopId = 1419, .BuyAmount = 1}, Result::NoEnoughChargePoint},
        {{.ShopIds = {1101, 1101}}, Result::RepeatMutiBuy},
        {{.ShopIds = {1101, 2128}}, Result::NoEnoughItem},
        {{.ShopId = 6142, .BuyAmount = 1, .Parameter = kPartsTab}, Result::ShopTabXmlBuyLimit},
        {{.ShopId = 6141, .BuyAmount = 1, .Parameter = kPartsTab}, Result::ShopTabXmlNoRefresh},
    };
    for (const auto& [request, result] : cases) EXPECT_EQ(Server.Ask(New<C2M_BuyShopProduct>(request))->Result, result);
    EXPECT_EQ(Server.Player().Coins().Money, money);
}

TEST_F(Shop, SaysWhyAPassThatRunsCannotBeBought) {
    GivePass(*this, kTicket);
    ShopWnd::Create(kPassesTab);
    Click(Line(1), "_btn");
    Press("Buy");
    EXPECT_EQ(TakeAlert(*this), GetString(8170));
}

TEST_F(Shop, APassSendsItsGiftOnceADay) {
    GivePass(*this, kMonthCard);
    auto gifts = [&] { return Server.Ask(New<C2M_CrossDayRefreshVIP>())->UpdateGiftBoxs.Count(); };
    EXPECT_EQ(gifts(), 0u);
    Server.Advance(TimeSpan::Days(1));
    EXPECT_EQ(gifts(), 1u);
    EXPECT_EQ(gifts(), 0u);
}

}  // namespace
