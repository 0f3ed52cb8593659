#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "protocol/Stamina.h"
#include "server/rules/Login.h"
#include "state/managers/CoinManager.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/Days.h"
#include "tests/ui/items/Goods.h"
#include "ui/items/ItemExpiry.h"
#include "ui/items/stamina/AddAPWnd.h"
#include "ui/items/stamina/AddBPWnd.h"
#include "ui/items/stamina/RefillQuestions.h"
#include "ui/items/stamina/Stamina.h"
#include "ui/items/synthesis/ItemSynthesisWnd.h"
#include "ui/items/synthesis/SynthesisPage.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

using namespace game;

namespace {

struct Supplies : TestClient {
    Owner Caller;
    int Calls = 0;
    Action<> Count {&Caller, [this] { ++Calls; }};

    void Change(const std::function<void(server::Player&)>& change) {
        Server.Change(change);
        Settle();
    }
    void Have(std::initializer_list<std::pair<uint32_t, uint32_t>> items) {
        Change([&](server::Player& player) {
            for (auto [id, amount] : items) SetHeld(player, id, amount);
        });
    }
    static GameSettingContext& OwnTables() { return Service<GameSettingContext>(); }
};

using Synthesis = Supplies;
using Expiry = Supplies;

struct Refill : Supplies {
    // The rows of `AddAPWnd`. `AddBPWnd` also has the shop in the third row.
    enum Entry { Baskets, RiceBalls, Shop };
    void PressEntry(int entry) { Press(CellOf<AddAPWnd>("_scroller", entry)->Object().Find("_btn")); }
    void LeaveRoom(int32_t room) {
        Change([=](server::Player& player) { player.SetAP(Stamina::AP.Limit() - room); });
    }
};

}  // namespace

TEST_F(Synthesis, MakesMissingMaterialsFromTheirOwnSource) {
    Have({{kPureFireEssence, 0}, {kRichFireEssence, 1}, {kFireEssence, 30}});
    ItemSynthesisWnd::Create(Count, kPureFireEssence);
    Press("Max");
    EXPECT_TRUE(Sees("Uses 28"));
    Press("_pageSynthesis/_sureBtn");
    Click<ItemSynthesisChangeWnd>("_sureBtn");
    EXPECT_EQ(std::tuple(Held(kPureFireEssence), Held(kRichFireEssence), Held(kFireEssence)), std::tuple(2u, 0u, 2u));
    EXPECT_EQ(Calls, 1);
    constexpr uint32_t kCraftItems = 1104;
    EXPECT_EQ(Server.Player().Quest(*Tables().Quest.Find(kCraftItems))->FinCount, 2) << "as if they had been made one by one";
    Pass(2);
    PressBack();
    EXPECT_TRUE(Sees("Not enough materials"));
    EXPECT_FALSE(CanPress(Widget<ItemSynthesisWnd>("_pageSynthesis")->Find("_sureBtn")));
}

TEST_F(Synthesis, TransformsThePickedMaterialAndCountsAnewWithTheSafeItem) {
    Have({{kFireEssence, 0}, {kOtherEssence, 30}, {kStabilizer, 4}});
    ItemSynthesisWnd::Create({}, kRichFireEssence);
    Press("Convert");
    Press(CellOf<ItemSynthesisWnd>("_leftScroller", 0)->Object().Below<ItemSynthesisObj>());
    EXPECT_FALSE(CanPress(Widget<ItemSynthesisWnd>("_pageTransform")->Find("_sureBtn")));
    Press(Widget<ItemSynthesisWnd>("_pageTransform")->Find("_materialRoot")->Child(0)->Find("_itemObj"));
    Press("Max");
    Press("_useSafeBtn");
    EXPECT_TRUE(Sees("Uses 2"));
    Press("Max");
    Press("_pageTransform/_sureBtn");
    Click<ItemSynthesisChangeWnd>("_sureBtn");
    EXPECT_EQ(std::tuple(Held(kFireEssence), Held(kOtherEssence), Held(kStabilizer)), std::tuple(4u, 22u, 0u));
}

TEST_F(Synthesis, SendsNothingOnCancelAndTellsOfARefusal) {
    Server.Reply<C2M_ItemSynthesis>({.Result = M2C_ItemSynthesis::ResultType::ItemNoEnough});
    // An item that is first listed on a page without a tab is not preselected, even if another page lists it too.
    game::Fill(OwnTables().ItemSynthesises, {{.Id = 1, .Page = ItemSynthesisPage::精錬石, .Items = {kPureFireEssence}},
                                             {.Id = 2, .Page = ItemSynthesisPage::氣息, .Items = {kRichFireEssence, kPureFireEssence}}});
    ItemSynthesisWnd::Create(Count, kPureFireEssence);
    Press("_pageSynthesis/_sureBtn");
    Press("Cancel");
    EXPECT_FALSE(Server.Last<C2M_ItemSynthesis>());
    Press("_pageSynthesis/_sureBtn");
    Click<ItemSynthesisChangeWnd>("_sureBtn");
    EXPECT_EQ(Server.Last<C2M_ItemSynthesis>()->itemId, kRichFireEssence);
    EXPECT_TRUE(Sees(GetString(30023)));
    EXPECT_EQ(Calls, 0);
}

TEST_F(Synthesis, IsSentOnceHoweverOftenItIsConfirmed) {
    const uint32_t before = Held(kRichFireEssence);
    ItemSynthesisWnd::Create({}, kRichFireEssence);
    Press("_pageSynthesis/_sureBtn");
    PressTwice(*this, Widget<ItemSynthesisChangeWnd>("_sureBtn"));
    EXPECT_EQ(Held(kRichFireEssence), before + 1);
}

TEST_F(Synthesis, CopesWithRecipesThatAreFreeOrGoInACircle) {
    Have({{kFireEssence, 300'002}});
    game::Fill(OwnTables().ItemSynthesisSets, {{.Id = 321, .SynthesisSourceId = 311, .SynthesisCostNum = 3},
                                               {.Id = 322, .SynthesisSourceId = 312},
                                               {.Id = 323, .SynthesisSourceId = 313, .SynthesisCostNum = 2},
                                               {.Id = 313, .SynthesisSourceId = 323, .SynthesisCostNum = 2}});
    EXPECT_EQ(SynthesisOrder {ItemRow(321)}.MostCount(), 100'000u);
    EXPECT_EQ(SynthesisOrder {ItemRow(322)}.MostCount(), 999'999u);
    EXPECT_EQ(SynthesisOrder {ItemRow(323)}.Materials().Count(), 2u);
}

TEST_F(Refill, SeveralItemsMayExceedTheLimitAsShown) {
    LeaveRoom(70);
    AddAPWnd::Create(Count, {});
    PressEntry(Baskets);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), Stamina::AP.LimitText());
    PressBack();

    const uint32_t before = Held(kRiceBall);
    PressEntry(RiceBalls);
    Press("Max");
    const Text promised = TextOf<UseItemWnd>("_addNewValue");
    Press("Use");
    EXPECT_EQ(Stamina::AP.Now(), Stamina::AP.Limit() + 20);
    EXPECT_EQ(Format("{0}", Stamina::AP.Now()), promised);
    EXPECT_EQ(Held(kRiceBall), before - 3);
    EXPECT_EQ(Calls, 1);
}

TEST_F(Refill, UsesAnItemForMorale) {
    const int32_t before = Stamina::BP.Now();
    AddBPWnd::Create({}, {});
    Press(CellOf<AddBPWnd>("_scroller", 1)->Object().Find("_btn"));
    PressTwice(*this, Widget<UseItemWnd>("_sureBtn"));
    EXPECT_EQ(Stamina::BP.Now(), before + 1);
    EXPECT_TRUE(Sees("Restored 1 Morale."));
}

TEST_F(Refill, ARefusedUseShowsItsText) {
    Server.Reply<C2M_AddAP>({.Result = M2C_AddAP::ResultType::Amount_Not_Enough});
    AddAPWnd::Create(Count, {});
    PressEntry(RiceBalls);
    Press("Use");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(4925));
    EXPECT_EQ(Calls, 0);
}

TEST_F(Refill, BuysTheOffersInTheirOrder) {
    const uint32_t points = Service<CoinManager>().Point();
    AddAPWnd::Create(Count, {});
    for (int i = 0; i < 4; ++i) {
        PressEntry(Shop);
        const Text promised = TextOf<AddApByPointWnd>("_addNewValue");
        Press("AddApByPointWnd/_sureBtn");
        EXPECT_EQ(Format("{0}", Stamina::AP.Now()), promised);
    }
    EXPECT_EQ(Service<CoinManager>().Point(), points - 3 * 50 - 100);
    EXPECT_TRUE(Sees("4/8"));
    EXPECT_EQ(Calls, 4);
}

TEST_F(Refill, ANewDayTakesBackYesterdaysPrice) {
    AddAPWnd::Create({}, {});
    Change([](server::Player& player) { SellOut(player, Stamina::AP.NextOffer()->Id); });
    PressEntry(Shop);
    EXPECT_TRUE(Sees("Spend Dew Gem ×100 to restore 100 Stamina?"));
    LetDaysPass(*this, 1);
    EXPECT_FALSE(Shown<AddApByPointWnd>());
    PressEntry(Shop);
    LetDaysPass(*this, 1);
    EXPECT_TRUE(Sees("Spend Dew Gem ×50 to restore 100 Stamina?"));
}

TEST_F(Refill, AnOfferForItemsOrChargePointsTakesWhatItNamesOnce) {
    const CoinManager& coins = Service<CoinManager>();
    auto pressShop = [&] { Press(CellOf<AddBPWnd>("_scroller", Shop)->Object().Find("_btn")); };
    Change([](server::Player& player) { SellOut(player, kMoraleForPoints); });
    const int32_t bp = Stamina::BP.Now();
    const uint32_t free = coins.FreePoint(), charge = coins.ChargePoint();
    AddBPWnd::Create(Count, {});

    Have({{kOldParts, 19}});
    pressShop();
    Press("AlertCostWnd/_sureBtn");
    EXPECT_TRUE(Sees(GetString(10226)));
    PressBack();
    PressBack();
    Have({{kOldParts, 45}});
    pressShop();
    EXPECT_TRUE(Sees("Spend Old Parts ×20?"));
    PressTwice(*this, Widget<AlertCostWnd>("_sureBtn"));

    pressShop();
    EXPECT_TRUE(Sees("Spend Dawn Gem ×30 to restore 3 Morale?"));
    EXPECT_FALSE(Sees("Dew Gem"));
    PressTwice(*this, Widget<AddBpByPointWnd>("_sureBtn"));
    EXPECT_EQ(std::tuple(Stamina::BP.Now(), Held(kOldParts), coins.FreePoint(), coins.ChargePoint(), Calls),
              std::tuple(bp + 6, 25u, free, charge - 30, 2));
}

TEST_F(Refill, WithoutPointsItLeadsToTheShop) {
    Change([](server::Player& player) { player.PayPoints(player.AmountOf(102), ItemType::Normal); });
    uint32_t tab = 0;
    AddAPWnd::Create({}, {&Caller, [&](uint32_t id) { tab = id; }});
    PressEntry(Shop);
    Press("AddApByPointWnd/_sureBtn");
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_EQ(tab, GetParameter<uint32_t>(ParameterDefine::ShopWnd_BuyPoint_ShopTabId));
    EXPECT_FALSE(Shown<AddAPWnd>());
}

TEST_F(Refill, WithOneKindOfItemItBuysWithoutAWindow) {
    ShopSetting offer = *Stamina::BP.NextOffer();
    offer.CoinType = CoinType::Money;
    game::Fill(OwnTables().Item, {*ItemRow(kMoney), *ItemRow(kGingerTea)});
    game::Fill(OwnTables().Shop, {offer});
    AddBPWnd::Create({}, {});
    EXPECT_TRUE(Sees("Spend Leaf Coin ×30 to restore 3 Morale?"));
    Press("AlertCostWnd/_sureBtn");
    EXPECT_TRUE(Sees("Got 3 Morale."));

    AddAPWnd::Create({}, {});
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(8128));
}

TEST_F(Expiry, TheEarlierEndCounts) {
    const DateTime start = server::kSampleTime;
    const ItemSetting both {.HoldTime = 7, .ExpireTime = start.AddDays(10)};
    EXPECT_EQ((HeldItem {New<ItemData>({.HoldStartTime = start}), &both}.End()), start.AddDays(7));
    EXPECT_EQ((HeldItem {New<ItemData>({.HoldStartTime = start.AddDays(5)}), &both}.End()), start.AddDays(10));
}

TEST_F(Expiry, RemindsOnlyOfWhatEndsSoon) {
    Await(ItemExpirationReminderWnd::LoadWnd(Count));
    EXPECT_EQ(Calls, 1);
    Change(AgeBaskets);
    Await(ItemExpirationReminderWnd::LoadWnd(Count));
    EXPECT_TRUE(Sees("Picnic Basket"));
    EXPECT_FALSE(Sees("Honey Cocoa"));
    PressBack();
    EXPECT_EQ(Calls, 2);
}

TEST_F(Expiry, ALoginConvertsExpiredItemsAndThePairsAreShownInTurn) {
    Array<Ref<ItemExpireConversionData>> pairs;
    const uint32_t riceBalls = Held(kRiceBall), baskets = Held(kPicnicBasket);
    Change([&](server::Player& player) {
        player.GrantItem(kPicnicBasket, 2);
        for (const Ref<ItemData>& stack : player.Items()) stack->HoldStartTime = player.Now.AddDays(-8);
        pairs = server::Arrive(player)->ItemExpireConversionDatas;
    });
    ASSERT_EQ(pairs.Count(), 2u);
    EXPECT_EQ(Held(kRiceBall), riceBalls + baskets + 2);

    AlertItemExpireConversionWnd::Create(pairs, 2047, Count);
    PressBack();
    EXPECT_EQ(Calls, 0);
    Press("OK");
    EXPECT_EQ(Calls, 1);
}

TEST_F(Supplies, PointsThatAreCountedElsewhereAreNotSaidToBeMissing) {
    constexpr uint32_t kRiceBall = 201, kWarSupplies = 105, kPassMark = 106, kNewcomerPoints = 109;
    for (uint32_t item : {kRiceBall, kWarSupplies, kPassMark, kNewcomerPoints}) {
        ShowTipInfo::ShowWnd(Tables().Item.Find(item));
        EXPECT_EQ(Sees("Owned"), item == kRiceBall) << item;
        PressBack();
    }
}
