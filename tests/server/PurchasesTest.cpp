#include "engine/http/Http.h"
#include "libs/utilities/Json.h"
#include "protocol/Gifts.h"
#include "server/Publisher.h"
#include "server/people/Habits.h"
#include "server/rules/Purchases.h"
#include "tests/engine/TemporaryFolder.h"

#include <gtest/gtest.h>

using namespace server;

namespace {

using Check = M2C_CheckIAPShop::ResultType;
using Result = M2C_IAPResult::ResultType;

template <class F>
Row<IAPSetting> FirstProduct(F fits) {
    for (Row<IAPSetting> product : SampleTables().IAP) {
        if (product->Platform == PayPlatform::QTM && product->BuyConditionLimitTimeMinute == 0 && fits(*product)) return product;
    }
    throw KeyNotFound("The sample world has no such product.");
}

Row<IAPSetting> FirstProductWith(IAPEffect effect) {
    return FirstProduct([&](const IAPSetting& product) { return product.Effect == effect && product.Price > 0; });
}

Text LogInAt(const Publisher& publisher) {
    return engine::Url::Query(publisher.Answer({.Target = "/login/?callback=http://127.0.0.1:1/"})->Location, "token");
}

struct Purchases : testing::Test {
    GameServer Server {{.Player = Sample::Mid}};
    const Text Token = LogInAt(Publisher(Server));

    Ref<M2C_IAPResult> Pay(const Text& token, const Text& productId, const Text& store = "MarivelInAppPurchase") {
        return Server.Ask(New<C2M_IAPResult>({.Receipt = ToJson(IAPResult {store, "", ToJson(MarivelPurchaseData {token, productId})})}));
    }
    Check CheckOf(Row<IAPSetting> product) { return Server.Ask(New<C2M_CheckIAPShop>({.IAPId = product->Id}))->Result; }
    int32_t& Coins() { return Server.Player().Kept<PublisherUser>().Coins; }
};

}  // namespace

TEST_F(Purchases, ABadReceiptCostsNothing) {
    const Row<IAPSetting> gems = FirstProductWith(IAPEffect::ChargePoint);
    Coins() = 1;
    EXPECT_EQ(Server.Ask(New<C2M_IAPResult>({.Receipt = "{"}))->Result, Result::ReceiptConvertError);
    EXPECT_EQ(Pay(Token, gems->ProductId, "Other")->Result, Result::UnknownPlatform);
    EXPECT_EQ(Pay("", gems->ProductId)->Result, Result::VerifyFail);
    EXPECT_EQ(Pay(Token, "none")->Result, Result::UnknownProduct);
    EXPECT_EQ(Pay(Token, gems->ProductId)->Result, Result::PointNotEnough);
    EXPECT_EQ(Server.Ask(New<C2M_IAPFree>({.IAPId = gems->Id}))->Result, Result::IAPDataCheckError);
    EXPECT_EQ(Coins(), 1);
}

TEST_F(Purchases, GrantsPointsAndPackagesUpToTheirLimit) {
    const Row<IAPSetting> gems = FirstProductWith(IAPEffect::ChargePoint);
    const uint32_t before = Server.Player().ChargePoints();
    EXPECT_FALSE(Pay(Token, gems->ProductId)->UpdateCharges.IsEmpty());
    EXPECT_EQ(Server.Player().ChargePoints(), before + gems->GetPoint);

    const Row<IAPSetting> once = FirstProduct([](const IAPSetting& it) { return it.TreasureId() != 0 && it.LimitAmount == 1; });
    EXPECT_FALSE(Pay(Token, once->ProductId)->ShowResult.IsEmpty());
    EXPECT_EQ(CheckOf(once), Check::OverLimit);
    EXPECT_EQ(Pay(Token, once->ProductId)->Result, Result::IAPDataCheckError);
}

TEST_F(Purchases, APaymentForALostProductHoldsUpNoOther) {
    constexpr uint32_t kLost = 987654;
    const Row<IAPSetting> gems = FirstProductWith(IAPEffect::ChargePoint);
    Array<uint32_t>& paid = Server.Player().Kept<PublisherUser>().PaidProducts;
    paid = {kLost, gems->Id};
    EXPECT_EQ(Server.Ask(New<C2M_ReceiveQTMPayment>())->IAPId, gems->Id);
    EXPECT_EQ(Server.Ask(New<C2M_ReceiveQTMPayment>())->Result, Result::CheckNoData);
    EXPECT_EQ(CheckOf(gems), Check::Success);
    EXPECT_EQ(Server.Player().Kept<PublisherUser>().PaidProducts, Array {kLost});
}

TEST_F(Purchases, ACardIsRenewedUntilItHasRunOut) {
    const Row<IAPSetting> card = FirstProductWith(IAPEffect::MonthCard);
    Server.Change([](Player& player) { player.Get<M2C_LoadVIP>()->Datas.Clear(); });
    EXPECT_EQ(Pay(Token, card->ProductId)->UpdateVIP->StackCount, 0);
    EXPECT_EQ(Pay(Token, card->ProductId)->UpdateVIP->StackCount, 1);
    Server.Advance(TimeSpan::Days(2 * card->VIPEffectDay()));
    EXPECT_EQ(Pay(Token, card->ProductId)->UpdateVIP->StartTime, Server.Now());
}

TEST_F(Purchases, ATicketIsSoldAgainOnceItsGraceIsOver) {
    const Row<IAPSetting> ticket = FirstProductWith(IAPEffect::PeriodTicket);
    Pay(Token, ticket->ProductId);
    Server.Advance(TimeSpan::Days(ticket->VIPEffectDay()) + TimeSpan::Hours(23));
    EXPECT_EQ(CheckOf(ticket), Check::IsBuyExpire);
    Server.Advance(TimeSpan::Hours(1));
    EXPECT_EQ(CheckOf(ticket), Check::Success);
}

TEST_F(Purchases, ACardGivesAsManyDailyGiftsAsItHasDaysAtAnyHour) {
    for (const IAPEffect effect : {IAPEffect::MonthCard, IAPEffect::PeriodTicket}) {
        const Row<IAPSetting> card = FirstProductWith(effect);
        // The player logs in an hour before or after that of the purchase. In the last case the program is also open when the card ends.
        for (const auto [hoursLater, staysOpen] : {std::pair(-1, false), {1, false}, {1, true}}) {
            Server.Change([](Player& player) { player.Get<M2C_LoadVIP>()->Datas.Clear(); });
            Pay(Token, card->ProductId);
            const DateTime bought = Server.Now();
            const auto isFromToday = [&](const Ref<GiftBoxData>& gift) {
                return gift->CreateTime == Server.Now() && gift->Comment.Contains(Format("IAPSetting#{0}.", card->Id));
            };
            int64_t gifts = 0;
            for (uint32_t day = 1; day < card->VIPEffectDay() + 3; ++day) {
                Server.SetTime(bought + TimeSpan::Days(day) + TimeSpan::Hours(hoursLater));
                if (staysOpen) Server.Change([](Player& player) { OnTimePasses::Run(player, player.Now); });
                Server.Ask(New<C2M_ClientLogin>({.ProtocolHash = GameServer::ProtocolHash(), .Token = Token}));
                gifts += std::ranges::count_if(Server.Player().Get<M2C_LoadGiftBoxs>()->Datas, isFromToday);
            }
            EXPECT_EQ(gifts, card->VIPEffectDay()) << card->Name << ' ' << hoursLater << ' ' << staysOpen;
        }
    }
}

TEST_F(Purchases, StaminaStillRecoversWhenACardThatRaisedItsLimitHasEnded) {
    const Row<IAPSetting> card = FirstProductWith(IAPEffect::MonthCard);
    auto logIn = [&] { Server.Ask(New<C2M_ClientLogin>({.ProtocolHash = GameServer::ProtocolHash(), .Token = Token})); };
    auto playOn = [&] { Server.Change([](Player& player) { OnTimePasses::Run(player, player.Now); }); };
    for (const std::function<void()>& goOn : std::initializer_list<std::function<void()>> {logIn, playOn}) {
        Server.Change([](Player& player) { player.Get<M2C_LoadVIP>()->Datas.Clear(); });
        Pay(Token, card->ProductId);
        Server.Advance(TimeSpan::Days(card->VIPEffectDay()) - TimeSpan::Minutes(1));
        Server.Change([](Player& player) { player.SetAP(0); });
        Server.Advance(TimeSpan::Minutes(1));
        goOn();
        Server.Advance(TimeSpan::Minutes(5));
        EXPECT_EQ(Server.Player().AP(), 1);

        Server.Change([](Player& player) { player.SetAP(0); });
        goOn();
        Server.Advance(TimeSpan::Minutes(5));
        EXPECT_EQ(Server.Player().AP(), 1) << "What is spent after the card's end recovers no faster.";
    }
}

TEST_F(Purchases, StaminaRecoversFromTheEndOfACardAlsoForWhoeverIsAway) {
    const Row<IAPSetting> card = FirstProductWith(IAPEffect::MonthCard);
    Server.Change([](Player& player) { player.Get<M2C_LoadVIP>()->Datas.Clear(); });
    Pay(Token, card->ProductId);
    Server.Advance(TimeSpan::Days(card->VIPEffectDay()) - TimeSpan::Minutes(1));
    Server.Change([](Player& player) { player.SetAP(0); });
    Server.Advance(TimeSpan::Minutes(1) + TimeSpan::Hours(5));
    Server.Ask(New<C2M_ClientLogin>({.ProtocolHash = GameServer::ProtocolHash(), .Token = Token}));
    EXPECT_EQ(Server.Player().AP(), 60);
}

TEST(PagePayment, OutlivesTheProgramAndIsGrantedOnce) {
    TemporaryFolder folder;
    const GameServerOptions saved {.SaveFile = folder.Path + "/player"};
    {
        GameServer paidAt(saved);
        Publisher(paidAt).Answer({.Target = "/buy?page=1"});
    }
    for (const bool isWaiting : {true, false}) {
        GameServer server(saved);
        EXPECT_EQ(server.Ask(New<C2M_ClientLogin>({.ProtocolHash = GameServer::ProtocolHash()}))->ResultData->NeedCheckIap, isWaiting);
        EXPECT_EQ(server.Ask(New<C2M_ReceiveQTMPayment>())->Result, isWaiting ? Result::Success : Result::CheckNoData);
        EXPECT_EQ(server.Player().Get<M2C_LoadIAPShop>()->Datas.First()->RefreshAmount, 1u);
    }
}
