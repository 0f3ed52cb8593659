/*
 * Plays purchases through client and server, from the shop's question to the granted product. With
 * URLIndex 0 the product is paid in coins by a C2M_IAPResult request; with a page index the
 * payment happens on a web page, and the client fetches the product with C2M_ReceiveQTMPayment,
 * for instance when the server sends M2C_CheckIap. Buy starts a purchase, Yes confirms it, and
 * Replies gathers the results handed to the buyer. Later tests cut the connection between these
 * steps or put another seller in place, and check that a payment is granted once.
 */
#include "core/EscapeManager.h"
#include "core/GData.h"
#include "core/ServerOption.h"
#include "core/Widgets.h"
#include "engine/platform/Browser.h"
#include "libs/utilities/Json.h"
#include "network/Network.h"
#include "rules/purchases/IAPRows.h"
#include "state/managers/CumulativeStoredManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/ItemManager.h"
#include "tests/client/ServerLine.h"
#include "tests/ui/home/HomeSamples.h"
#include "tests/ui/platform/PublisherClient.h"
#include "ui/home/MainWnd.h"
#include "ui/home/offers/IAPBuyNoteWnd.h"
#include "ui/platform/web/CallWebGL.h"
#include "ui/platform/web/QTMHelpers.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/shared/shop/BuyProduct.h"
#include "ui/shop/ShopWnd.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/widgets/rewards/AwardOneGet.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

using namespace game;

namespace {

using Check = M2C_CheckIAPShop::ResultType;
using Result = M2C_IAPResult::ResultType;

constexpr uint32_t kDailyGift = 220, kPaidDraw = 241, kSpendingEvent = 1;

class Purchase : public PublisherClient {
protected:
    /// A product of the first web page, sold for coins unless a test changes that.
    IAPSetting Product;
    Array<Result> Replies;
    // Keeps the result of each reply in order, so one comparison checks both what came and how
    // often.
    const PurchaseReply Take {this, [this](Ref<M2C_IAPResult> reply) { Replies.Add(reply->Result); }};

    Purchase() : PublisherClient("mid") {
        for (Row<IAPSetting> row : Tables().IAP) {
            // The test for Id 0 keeps the first match and passes over later ones. Product is a
            // copy, so tests may change it without touching the table.
            if (row->Platform == PayPlatform::QTM && row->URLIndex == 1 && Product.Id == 0) Product = *row;
        }
        Product.URLIndex = 0;
        ShowMainBar();
        ShopWnd::Create(0);
        Settle();
    }
    // The half second lets the server's check and the coin query finish, so that a question or
    // alert is up when this returns.
    void Buy() {
        QTMFacade::BuyProduct(&Product, Take);
        Pass(0.5);
    }
    int32_t& Coins() { return Server.Player().Kept<server::PublisherUser>().Coins; }
    // How often the product was bought: by the server's records, and as the client knows it.
    uint32_t TimesGranted() {
        const auto bought = server::Find(Server.Player().Get<M2C_LoadIAPShop>()->Datas, &IAPShopData::IAPId, Product.Id);
        return bought ? bought->RefreshAmount : 0;
    }
    uint32_t TimesKnown() { return Service<IAPShopManager>().GetBuyAmount(Product.Id); }
    uint32_t Spent() { return Service<CumulativeStoredManager>().HaveAmount(kSpendingEvent); }
    // Takes the requests out while counting, so each call covers the time since the previous one.
    int64_t TakeClaims() { return std::ranges::count(Server.TakeRequests(), Text(TypeOf<C2M_ReceiveQTMPayment>().Name)); }

    /// Ends the connection at the next such request. With `isHeard` only the reply is lost; else the server never gets the request.
    template <class Request>
    void CutAt(bool isHeard) {
        // The handler removes itself, so just one request is cut. With isHeard the server carries
        // out the request first, and closing the session then loses the reply; without it the
        // request has no effect. The null result means that no reply is sent.
        Server.On<Request>([this, isHeard](const server::Session& session, const Ref<Request>& request) {
            if (isHeard) Server.Ask(request);
            Server.Restore<Request>();
            session.Close();
            return nullptr;
        });
    }
    /// What the next start does up to the home window's pop-ups.
    void ComeBack() {
        // The restart drops what the client knew, so afterwards its counts come from the server,
        // and MainCheckPayment claims payments that are still open.
        Server.CutConnections();
        StartAgain();
        LogIn(*this);
        Await(Facade().MainCheckPayment(0, true));
    }
};

}  // namespace

TEST_F(Purchase, PaysWithCoinsAndShowsWhatWasBought) {
    const int32_t before = Coins();
    int ends = 0;
    BuyProduct(&Product, {.Granted = Take, .End = {this, [&] { ++ends; }}});
    EXPECT_EQ(Question(), FormatString(8193, before, Product.Name, Product.Price));
    Yes();
    EXPECT_EQ(Replies, Array {Result::Success});
    EXPECT_EQ(Coins(), before - static_cast<int32_t>(Product.Price));
    EXPECT_EQ(TimesKnown(), 1u);
    // With a reward on screen, End waits until the player has closed it, as the back key does
    // below.
    EXPECT_EQ(ends, 0);
    Pass(2);
    PressBack();
    Pass(1);
    EXPECT_EQ(ends, 1);

    // An empty reply counts as a failure: there is no reward to close, so End follows with the
    // alert.
    Server.Reply<C2M_IAPResult>({});
    BuyProduct(&Product, {.End = {this, [&] { ++ends; }}});
    Yes();
    EXPECT_EQ(TakeAlert(), GetString(8158));
    EXPECT_EQ(ends, 2);

    Server.Reply<C2M_IAPResult>({.Result = Result::VerifyFail});
    BuyProduct(&Product, {.Granted = Take});
    Yes();
    EXPECT_EQ(TakeAlert(), GetString(8149));
    EXPECT_EQ(Replies.Count(), 1u);
}

TEST_F(Purchase, TooFewCoinsLeadToThePaymentPage) {
    Coins() = 1;
    Buy();
    EXPECT_EQ(Question(), GetString(8192));
    Yes();
    // The page is not held, so the payment is completed at once. It adds coins but does not buy
    // the product: the balance is the remaining 1 plus one payment.
    EXPECT_TRUE(TakePage().StartsWith(kAddress + "//payment?jwt="));
    EXPECT_EQ(Coins(), 1 + server::Publisher::CoinsOfAPayment);
}

TEST_F(Purchase, AFailedCoinQueryFreesTheScreen) {
    const std::pair<HttpAnswer, std::string_view> failures[] {
        {Silence(), "Query Coin request faulted: Timed out."},
        {Says("<html>"), "Query Coin request faulted: The answer cannot be read."},
        {Says(R"({"result": "7", "reason": "no"})"), "Query Coin response faulted: no(7)"}};
    for (const auto& [answer, words] : failures) {
        Scripted = {{"getUserCoins", answer}};
        Buy();
        // A lock left behind by a failed query would keep the player from leaving the screen.
        EXPECT_FALSE(GData::EscapeManager->Lock);
        EXPECT_EQ(TakeAlert(), words);
        EXPECT_EQ(TakeErrors(), Array<Text> {words});
    }
}

TEST_F(Purchase, NobodyIsAskedToPayOnceTheSessionHasEnded) {
    for (const bool isAtTitle : {false, true}) {
        // Without this the second round would find the first round's coin query and stop waiting
        // too early.
        Calls.Clear();
        QTMFacade::BuyProduct(&Product, Take);
        // Stops once the query is sent, so that the session ends while the purchase is still under
        // way and its question has yet to appear.
        ASSERT_TRUE(PassUntil([this] { return !CallTo("getUserCoins").Address.IsEmpty(); }, 3));
        if (isAtTitle) {
            SetStage();  // what the title brings
        } else {
            game::Network::Instance->EndSession(1006);
        }
        Pass(1);
        EXPECT_FALSE(Shown<AlertYesNoWnd>()) << isAtTitle;
        if (!isAtTitle) LogIn(*this);
    }
}

TEST_F(Purchase, TheTitleSaysNothingOfAClaimThatTheSessionLeftBehind) {
    HoldPages();
    Product.URLIndex = 1;
    Buy();
    Yes();
    game::Network::Instance->EndSession(1006);
    SetStage();  // what the title brings
    // Leaves time for a claim from the ended session to report itself, which it must not do at the
    // title.
    Pass(6);
    EXPECT_EQ(TakeAlert(), "");
}

TEST_F(Purchase, AGuestIsAskedToBindFirstAndThenPaysWithTheNewToken) {
    Scripted = {{"getUserInfo", Says(R"({"result": "0000", "user_info": {}})")}};
    GetUser();
    HoldPages();
    Buy();
    EXPECT_EQ(Question(), GetString(8194));
    Yes();
    const Text page = TakePage();
    EXPECT_EQ(Url::Query(page, "game_account"), "player");

    Scripted.clear();
    // The token in the page's return has to match the server's, or the purchase that follows would
    // be refused.
    Server.Player().Kept<server::PublisherUser>().Token = "new-token";
    Return(page, "bind=success&token=new-token");
    Buy();
    Yes();
    EXPECT_EQ(Replies, Array {Result::Success});
}

TEST_F(Purchase, AFreeProductIsGrantedOnceAndCountsAsNoSpending) {
    Product = *IAPShopManager::GetIAPSetting(kDailyGift);
    auto held = [&] { return Service<ItemManager>().GetItemAmount(Product.ItemId()); };
    const uint32_t before = held(), spent = Spent();
    Buy();
    Buy();
    EXPECT_EQ(TakeAlert(), GetString(8164));
    EXPECT_EQ(Replies, Array {Result::Success});
    EXPECT_EQ(held(), before + Product.ItemAmount());
    EXPECT_EQ(Spent(), spent);
}

TEST_F(Purchase, APaidDrawBringsItsHeroesAndCountsAsSpending) {
    Product = *IAPShopManager::GetIAPSetting(kPaidDraw);
    const uint32_t spent = Spent();
    Ref<M2C_DrawCard> drawn;
    QTMFacade::BuyProduct(&Product, {this, [&](Ref<M2C_IAPResult> reply) { drawn = reply->RecvDrawCard; }});
    Yes();
    ASSERT_TRUE(drawn);
    EXPECT_EQ(drawn->DrawResults.Count(), 10u);
    EXPECT_EQ(Spent(), spent + Product.Price);
    // Compares the client's own running total with the one it loads from the server after a
    // restart.
    ComeBack();
    EXPECT_EQ(Spent(), spent + Product.Price);
}

TEST_F(Purchase, AFreeClaimTakesOneReplyWhateverItSays) {
    // Price 0 sends the client down the free way, but the server goes by its own price and
    // refuses.
    Product.Price = 0;  // which the server knows better
    Buy();
    // A result that comes after the claim was answered must not reach Take again.
    Server.Send(New<M2C_IAPResult>());
    Settle();
    EXPECT_EQ(Replies, Array {Result::IAPDataCheckError});

    Server.Ignore<C2M_IAPFree>();
    Buy();
    Pass(10);
    EXPECT_EQ(TakeAlert(), GetString(1006));
}

TEST_F(Purchase, RefusalsHaveTheirTexts) {
    // A code without a text of its own is shown as its number, as with 99. The last two have fixed
    // English texts instead of numbered ones.
    const std::pair<Check, Text> checks[] {{Check::Account_Not_Find, GetString(8162)},
                                           {Check::LoginCheckKeyError, GetString(8180)},
                                           {Check::NoOpenShop, GetString(8165)},
                                           {Check::ShopTabCondNotAchieved, GetString(8167)},
                                           {Check::GroupLimit, GetString(8179)},
                                           {Check {99}, Text("99")},
                                           {Check::OverCanBuyLimitTime, "This offer has ended."},
                                           {Check::IsBuyExpire, "You can buy this pass again later."}};
    for (const auto& [check, words] : checks) {
        Server.Reply<C2M_CheckIAPShop>({.Result = check});
        Buy();
        EXPECT_EQ(TakeAlert(), words);
    }
    EXPECT_TRUE(Replies.IsEmpty());

    // An id that the client does not know leaves the name in the text empty. CheckNoData and
    // TransactionIdRepeat stay silent, so a claim with nothing to fetch does not disturb the
    // player.
    const std::pair<M2C_IAPResult, Text> claims[] {{{.CheckResult = Check::OverLimit}, GetString(8164)},
                                                   {{.IAPId = 987654}, FormatString(1045, "")},
                                                   {{.Result = Result::CheckNoData}, Text()},
                                                   {{.Result = Result::TransactionIdRepeat}, Text()},
                                                   {{.Result = Result::VerifyFailCanRetry}, GetString(8149)},
                                                   {{.Result = Result::PointNotEnough}, GetString(8143)}};
    for (const auto& [reply, words] : claims) {
        Server.Reply<C2M_ReceiveQTMPayment>(reply);
        Await(Facade().MainCheckPayment(0, true));
        EXPECT_EQ(TakeAlert(), words);
    }
}

TEST_F(Purchase, AStoresProductIsLeftToTheStore) {
    Product.Platform = PayPlatform::Apple;
    Buy();
    EXPECT_FALSE(Shown<AlertYesNoWnd>());
    EXPECT_TRUE(Replies.IsEmpty());
}

TEST_F(Purchase, APaymentOnAPageIsClaimedAtTheServersNotice) {
    Product.URLIndex = 1;
    Buy();
    EXPECT_FALSE(Shown<AlertYesNoWnd>());
    EXPECT_EQ(TimesKnown(), 1u);
    TakePage();

    // A page address of "0", as for index 1, and an index beyond the list, as for 2, both mean
    // that no page opens.
    ServerOption::Instance->QTMSdkParameter.QPLBuyURLs = {"0"};
    Server.Reply<C2M_CheckIAPShop>({});
    for (int32_t page : {1, 2}) {
        Product.URLIndex = page;
        Buy();
        EXPECT_EQ(TakePage(), "");
    }
}

TEST_F(Purchase, ClaimsAreTenSecondsApart) {
    Await(Facade().MainCheckPayment(0, false));
    EXPECT_EQ(TakeClaims(), 0);

    HoldPages();
    Product.URLIndex = 1;
    Buy();
    EXPECT_EQ(Question(), GetString(8191));
    Yes();
    // Counted from the answer to the question, no claim is sent in the first 3 seconds, not even
    // by TryOpenBuyResult. One has gone out by 7 seconds and another by 12. A further call right
    // after that sends nothing.
    Pass(3);
    Facade().TryOpenBuyResult(false);
    EXPECT_EQ(TakeClaims(), 0);
    Pass(4);
    EXPECT_EQ(TakeClaims(), 1);
    Pass(5);
    EXPECT_EQ(TakeClaims(), 1) << "What was told meanwhile may be another payment.";
    Facade().TryOpenBuyResult(false);
    Settle();
    EXPECT_EQ(TakeClaims(), 0);
}

TEST_F(Purchase, TheSecondOfTwoQuickPaymentsIsClaimedToo) {
    Product.URLIndex = 1;
    for (uint32_t times : {1u, 2u}) {
        Buy();
        // The second payment follows after about a second, too soon for a claim of its own, so the
        // second round waits 11 seconds for the delayed one.
        Pass(times == 1 ? 1 : 11);
        TakeAlert();
        EXPECT_EQ(TimesKnown(), times);
    }
}

TEST_F(Purchase, WhatAPaymentBringsWaitsForAScreenThatStays) {
    auto showsRewards = [&] { return Shown<AwardOneGet>() || Shown<MutiShowInfoWnd>(); };
    MainScreen::ReleaseResource();  // on the way into a battle
    Server.Player().Kept<server::PublisherUser>().PaidProducts.Add(Product.Id);
    Server.Send(New<M2C_CheckIap>());
    Pass(2);
    // The product is claimed and counted at once; just its display waits for the shop to open.
    EXPECT_EQ(TimesKnown(), 1u);
    EXPECT_FALSE(showsRewards());
    ShopWnd::Create(0);
    Pass(2);
    EXPECT_TRUE(showsRewards());
}

TEST_F(Purchase, AtHomeOffersAndRemindersWaitUntilWhatWasPaidForIsSeen) {
    Server.Player().Kept<server::PublisherUser>().PaidProducts.Add(Product.Id);
    Server.Change([](server::Player& player) {
        TurnEverythingOn(player);
        AddMonthCard(player, 2.9);
    });
    Service<IAPShopManager>().GetOpenTimeTargets = {Server.Player().Get<M2C_LoadIAPShop>()->OpenTimeDatas.First()->IAPId};
    GData::Arrival.IsLoginIn = true;
    MainWnd::Create();
    Pass(2);
    EXPECT_TRUE(Shown<MutiShowInfoWnd>());
    EXPECT_FALSE(Shown<IAPBuyConfirmWnd>());
    // Each window waits for the one before it: closing the rewards brings the offer, and closing
    // the offer brings the reminder.
    PressBack();
    Pass(2);
    EXPECT_TRUE(Shown<IAPBuyConfirmWnd>());
    EXPECT_FALSE(Shown<IAPBuyNoteWnd>());
    Click<IAPBuyConfirmWnd>("_closeBtn");
    Pass(1);
    EXPECT_TRUE(Shown<IAPBuyNoteWnd>());
}

TEST_F(Purchase, AtHomeTheBackKeyClosesTheAlertOfAFailedClaim) {
    Server.Reply<C2M_ReceiveQTMPayment>({.Result = Result::VerifyFail});
    GData::Arrival.IsLoginIn = true;
    MainWnd::Create();
    Pass(3);
    EXPECT_TRUE(Shown<AlertWnd>());
    // No time passes before the check, so the key itself has to close the alert.
    PressBack();
    EXPECT_FALSE(Shown<AlertWnd>());
}

TEST_F(Purchase, CoinsAndProductChangeHandsTogetherOrNotAtAll) {
    const int32_t before = Coins();
    // In the first round the server never gets the request: no product, and the coins stay. In the
    // second it has sold the product but its reply is lost, so the count is 1 and one price is
    // gone. Since the first round changed nothing, both compare with the same starting balance.
    for (const bool isHeard : {false, true}) {
        CutAt<C2M_IAPResult>(isHeard);
        Buy();
        Yes();
        Pass(11);
        EXPECT_EQ(TakeAlert(), GetString(1006));
        Await(Facade().MainCheckPayment(0, true));  // resumes the session
        EXPECT_EQ(TimesKnown(), isHeard);
        ComeBack();
        EXPECT_EQ(TimesGranted(), isHeard);
        EXPECT_EQ(Coins(), before - (isHeard ? static_cast<int32_t>(Product.Price) : 0));
    }
}

namespace {

// The points at which the connection is lost: before the page is paid, so the server's notice
// finds nobody; when the claim is sent, so the server does not get it; or after the server has
// handled the claim, so its reply is lost.
enum class Break { BeforeTheNotice, BeforeTheClaim, BeforeItsReply };
struct BrokenPurchase : Purchase, testing::WithParamInterface<Break> {};

}  // namespace

TEST_P(BrokenPurchase, APaymentOnAPageIsGrantedOnce) {
    const auto pay = std::exchange(Browser::Instead, {});
    Product.URLIndex = 1;
    Buy();
    if (GetParam() == Break::BeforeTheNotice) {
        Server.CutConnections();
    } else {
        CutAt<C2M_ReceiveQTMPayment>(GetParam() == Break::BeforeItsReply);
    }
    pay(TakePage());
    Pass(11);
    EXPECT_EQ(TimesGranted(), GetParam() == Break::BeforeItsReply);

    // The first return fetches what is still owed, and the second shows that the same payment is
    // not granted again.
    for (int start = 0; start < 2; ++start) {
        ComeBack();
        EXPECT_EQ(TimesGranted(), 1u);
        EXPECT_EQ(TimesKnown(), 1u);
    }
}
INSTANTIATE_TEST_SUITE_P(At, BrokenPurchase, testing::Values(Break::BeforeTheNotice, Break::BeforeTheClaim, Break::BeforeItsReply));

TEST_F(Purchase, AWaitingPaymentComesBeforeTheNextPurchase) {
    Server.Player().Kept<server::PublisherUser>().PaidProducts.Add(Product.Id);
    // The payment was booked without a notice, so this attempt discovers it. The old payment is
    // claimed instead, and the new purchase ends without a reply to Take.
    Buy();
    EXPECT_EQ(TakeAlert(), GetString(1044));
    EXPECT_EQ(TimesKnown(), 1u);
    EXPECT_TRUE(Replies.IsEmpty());
}

TEST_F(Purchase, AProductThatAHelperHasInProcessComesFirst) {
    // Claims to have a purchase in process and keeps the callback, so the test decides when the
    // answer comes.
    struct Seller final : QTMPlayerHelper {
        PurchaseReply Waiting;
        bool HaveProductProcess() const override { return true; }
        void SendResult(const PurchaseReply& callBackRecv) override { Waiting = callBackRecv; }
    };
    auto helper = std::make_unique<Seller>();
    // Taken before the move; the facade then owns the helper, and the reference holds as long as
    // that facade does.
    Seller& seller = *helper;
    QTMHelper::Instance = std::make_unique<QTMFacade>(std::move(helper));

    Buy();
    EXPECT_EQ(TakeAlert(), GetString(1044));
    seller.Waiting(New<M2C_IAPResult>({.IAPId = Product.Id}));
    EXPECT_EQ(TakeAlert(), FormatString(1045, Product.Name));

    // Started rather than awaited, because the routine waits for the helper's answer given below.
    // The server is not asked before that.
    GData::StartRoutine(Facade().MainCheckPayment(0, true));
    Pass(1);
    EXPECT_EQ(TakeClaims(), 0);
    seller.Waiting(New<M2C_IAPResult>());
    Pass(1);
    EXPECT_EQ(TakeClaims(), 1);
}

TEST_F(Purchase, AHostingPageSellsAndAnswersByName) {
    struct Page final : HostingPage {
        Text Order;
        // Registers itself for as long as the object lives, so the client sells through this page
        // until the test ends.
        Page() { Current = this; }
        ~Page() override { Current = nullptr; }
        void GetCurrentUser() override {}
        void RedirectUrl() override {}
        void QTMShop(const Text& json) override { Order = json; }
    } page;
    Platform::Settings().Kind = PlatformKind::Web;
    auto sell = [&](const Text& answer) {
        Facade().WebBuy(Product, Take);
        // The screen is locked from the order to the page's answer, whatever that answer is. The
        // answer reaches the client by the names of an object and a method, so renaming either
        // breaks the page's call.
        EXPECT_TRUE(GData::EscapeManager->Lock);
        World::FindNamed("QTMHelper")->Get<Component>()->Call("QTMShopBack", {.Text = answer});
        EXPECT_FALSE(GData::EscapeManager->Lock);
        return TakeAlert();
    };
    EXPECT_EQ(sell("userCancelled"), GetString(1042));
    EXPECT_EQ(sell("fail"), GetString(1041));
    const auto order = FromJson<CallWebGL::QTMShopData>(page.Order);
    EXPECT_EQ(order.sku_id, Product.ProductId);
    EXPECT_EQ(order.setId, 1);

    Server.Player().Kept<server::PublisherUser>().PaidProducts.Add(Product.Id);
    EXPECT_EQ(sell("ok"), "");
    // An "ok" without a new order must not bring a second result, so Replies still holds one.
    Facade().QTMShopBack("ok");
    Settle();
    EXPECT_EQ(Replies, Array {Result::Success});
}
