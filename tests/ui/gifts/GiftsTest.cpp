#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "network/Network.h"
#include "protocol/Gifts.h"
#include "protocol/LoginGifts.h"
#include "server/GameServer.h"
#include "state/managers/CoinManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/LoginGiftManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/draw/DrawSteps.h"
#include "ui/gifts/GiftBoxSortWnd.h"
#include "ui/gifts/GiftBoxWnd.h"
#include "ui/gifts/LoginGiftWnd.h"
#include "ui/widgets/popups/AlertEquipLimitWnd.h"
#include "ui/widgets/rewards/AwardOneGet.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

using namespace game;

namespace {

using Kind = GiftBoxType;
using Ids = Array<uint32_t>;

/// Both days count from the sample time. With 0 for `expiresOn` the gift never expires.
Ref<GiftBoxData> Gift(Kind kind, uint32_t id, int createdOn = 1, int expiresOn = 0, uint32_t amount = 1) {
    auto day = [](int number) { return number ? server::kSampleTime.AddDays(number) : DateTime(); };
    return New<GiftBoxData>({.UniqueId = Guid::NewGuid(),
                             .BoxType = kind,
                             .ItemId = id,
                             .Amount = amount,
                             .CreateTime = day(createdOn),
                             .ExpireTime = day(expiresOn)});
}

Ids IdsOf(const Gifts& gifts) {
    Ids ids;
    for (const Ref<GiftBoxData>& gift : gifts) ids.Add(gift->ItemId);
    return ids;
}

TEST_F(TestClient, GiftsAreNarrowedAndOrdered) {
    // 211 trains heroes, 112 is an ordinary item (type 0), and no item has the other ids.
    const Gifts gifts {Gift(Kind::Item, 211, 2, 9), Gift(Kind::Item, 112, 2, 5), Gift(Kind::Equip, 7, 3), Gift(Kind::Sticker, 8, 1, 5),
                       Gift(Kind::Item, 9, 1, 7)};
    EXPECT_EQ(IdsOf(GiftBoxSortData {}.Filtered(gifts, GiftKindTab::Equip)), Ids {7});
    EXPECT_EQ(IdsOf(GiftBoxSortData {}.Filtered(gifts, GiftKindTab::Bred)), Ids {211});
    EXPECT_EQ(IdsOf(GiftBoxSortData {}.Filtered(gifts, GiftKindTab::Other)), (Ids {112, 8}));
    EXPECT_EQ(IdsOf(GiftBoxSortData {GiftBoxFilterType::Item}.Filtered(gifts, GiftKindTab::All)), (Ids {211, 112, 9}));

    using enum GiftBoxSortType;
    const std::tuple<GiftBoxSortType, bool, Ids> orders[] {
        {CreateTime, true, {7, 112, 211, 8, 9}},   {CreateTime, false, {8, 9, 112, 211, 7}}, {ArticleType, true, {211, 7, 112, 8, 9}},
        {ArticleType, false, {7, 112, 8, 9, 211}}, {ExpireTime, true, {211, 9, 112, 8, 7}},  {ExpireTime, false, {7, 112, 8, 9, 211}}};
    for (const auto& [key, isDown, expected] : orders)
        EXPECT_EQ(IdsOf(GiftBoxSortData {.SortType = key, .IsDownOrder = isDown}.Sorted(gifts)), expected) << int(key) << isDown;
}

TEST(GiftBox, CollectAllTakesTheGearThatHasRoomAndNoHero) {
    const Gifts gifts {Gift(Kind::Equip, 1, 1, 9, 2), Gift(Kind::Equip, 2, 1, 8, 4), Gift(Kind::Hero, 3), Gift(Kind::Equip, 4, 1, 0, 3),
                       Gift(Kind::Quest, 5)};
    EXPECT_EQ(GiftsToCollect(gifts, 5), (Array<Guid> {gifts[4]->UniqueId, gifts[3]->UniqueId, gifts[0]->UniqueId}));
    EXPECT_EQ(GiftsToCollect(gifts, -1), Array<Guid> {gifts[4]->UniqueId});
}

TEST_F(HomeClient, ClaimAllLeavesOutOnlyAGiftThatTheTablesHaveLost) {
    constexpr uint32_t kLostItem = 987654, kQuestWithoutTitle = 1001;
    Server.Change([](server::Player& player) {
        player.SendGift(GiftBoxType::Item, kLostItem, 1, "");
        player.SendGift(GiftBoxType::Quest, kQuestWithoutTitle, 1, "");
    });
    GiftBoxWnd::Create();
    Press("Claim All");
    EXPECT_TRUE(Shown<MutiShowInfoWnd>());
    for (const Ref<GiftBoxData>& gift : WaitingGifts()) EXPECT_TRUE(gift->BoxType == Kind::Hero || gift->ItemId == kLostItem);
}

TEST_F(HomeClient, GiftBoxIsEmptiedOnce) {
    const uint32_t money = Service<CoinManager>().Money();
    GiftBoxWnd::Create();
    EXPECT_EQ(TextOf<GiftBoxWnd>("_amountText"), "Unclaimed: 9");
    Press("Claim All");
    EXPECT_TRUE(Shown<MutiShowInfoWnd>());
    EXPECT_EQ(Service<CoinManager>().Money(), money + 5000);
    const Array<Guid> taken = Server.Last<C2M_GetAllGift>()->Gifts;
    for (const Guid& id : taken) EXPECT_EQ(Server.Ask(New<C2M_GetAllGift>({.Gifts = {id}}))->Result, M2C_GetAllGift::ResultType::HaveGet);
    PressBack();

    Press("Claim All");
    EXPECT_TRUE(Sees("Heroes are claimed one by one."));
    Pass(4);
    Press("Claim");
    PassDraw(*this);
    EXPECT_TRUE(Service<HeroManager>().GetHero(10020u));
    Pass(2);
    PressBack();
    EXPECT_TRUE(Sees("There are no gifts here."));

    Press("History");
    EXPECT_EQ(Shown<GiftBoxWnd>()->GetGiftBoxDatas().Count(), 9u);
    Press("Unclaimed");
    Server.TakeRequests();
    Press("History");
    EXPECT_TRUE(Server.TakeRequests().empty());
}

TEST_F(HomeClient, ClaimAllIsGrayWhenOnlyHeroesWait) {
    Array<Guid> taken;
    for (const Ref<GiftBoxData>& gift : WaitingGifts()) {
        if (gift->BoxType != Kind::Quest && gift->BoxType != Kind::Hero) taken.Add(gift->UniqueId);
    }
    Server.Ask(New<C2M_GetAllGift>({.Gifts = taken}));
    GiftBoxWnd::Create();
    EXPECT_EQ(Shown<GiftBoxWnd>()->GetGiftBoxDatas().Count(), 2u);
    EXPECT_FALSE(Widget<GiftBoxWnd>("_getAllCover")->IsVisible());
    Press("Claim All");
    EXPECT_TRUE(Widget<GiftBoxWnd>("_getAllCover")->IsVisible());
}

TEST_F(HomeClient, GiftBoxGoesOnAfterATimeOut) {
    GiftBoxWnd::Create();
    Server.Ignore<C2M_GetAllGift>();
    Press("Claim All");
    PressBack();  // does nothing, or nobody would see the rewards
    EXPECT_TRUE(Shown<GiftBoxWnd>());
    Pass(30);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(1006));
    PressBack();
    Server.Reply<C2M_GetAllGift>({.Result = M2C_GetAllGift::ResultType::OutOfExpire});
    Press("Claim All");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(4238));
}

TEST_F(HomeClient, GiftsWhoseReplyIsLostComeOnce) {
    const uint32_t money = Service<CoinManager>().Money();
    Server.On<C2M_GetAllGift>([&](auto&, const auto& request) { return Server.Ask(request), nullptr; });
    GiftBoxWnd::Create();
    Press("Claim All");
    Pass(30);
    PressBack();
    EXPECT_EQ(IdsOf(Shown<GiftBoxWnd>()->GetGiftBoxDatas()), Ids {10020});
    EXPECT_EQ(Service<CoinManager>().Money(), money + 5000);
    EXPECT_EQ(IdsOf(WaitingGifts()), Ids {10020});
}

TEST_F(HomeClient, GearWithoutRoomStaysInTheBox) {
    Server.Change([](server::Player& player) {
        player.Get<M2C_LoadGiftBoxs>()->Datas = {Gift(Kind::Equip, player.Equips()[0]->EquipId, 1, 0, 100'000)};
    });
    GiftBoxWnd::Create();
    Press("GiftBoxWnd/_btn");  // the tab for gear
    Press("Claim");
    EXPECT_TRUE(Shown<AlertEquipLimitWnd>());
    PressBack();
    Press("Claim All");
    EXPECT_TRUE(Shown<AlertEquipLimitWnd>());
}

TEST_F(HomeClient, GiftOrderIsKeptAndTheFilterIsNot) {
    GiftBoxWnd::Create();
    auto choose = [&] {
        for (const char* aim : {"_sortBtn", "Items", "Expires", "Ascending"}) Press(aim);
    };
    choose();
    PressBack();
    EXPECT_EQ(TextOf<GiftBoxWnd>("_sortText"), "Date");
    choose();
    Click<GiftBoxSortWnd>("_sureBtn");
    EXPECT_EQ(Shown<GiftBoxWnd>()->GetGiftBoxDatas().Count(), 3u);
    const GiftBoxSortData kept = GiftBoxSortData::FromPlayerPrefs();
    EXPECT_EQ(std::tuple(kept.SortType, kept.IsDownOrder), std::tuple(GiftBoxSortType::ExpireTime, false));
    Press("Other");
    Press("All");
    EXPECT_EQ(Shown<GiftBoxWnd>()->GetGiftBoxDatas().Count(), 9u);
}

TEST_F(HomeClient, NewLoginGiftsArePresentedOneAfterTheOther) {
    Service<LoginGiftManager>().SetLogiGiftTarget({2, 3, 99});
    Owner caller;
    int ends = 0;
    LoginGiftWnd::Create({&caller, [&] { ++ends; }});
    for (auto [title, reward] : {std::pair {"Seven Festival Nights", "Dew Gem"}, {"The Keeper's Calendar", ""}}) {
        EXPECT_EQ(TextOf<LoginGiftWnd>("_title"), title);
        EXPECT_EQ(Widget<LoginGiftWnd>("_arrows")->IsVisible(), !*reward);
        EXPECT_FALSE(Shown<AwardOneGet>());
        Press("_maskNextBtn");
        EXPECT_TRUE(TextOf<AwardOneGet>("_comment").Contains(reward));
        Pass(2);
        PressBack();
        Press("_maskNextBtn");
    }
    EXPECT_EQ(ends, 1);

    for (const Ref<LoginGiftOpenData>& calendar : Service<LoginGiftManager>().GetLoginGiftOpenDatas()) calendar->EndTime = {};
    LoginGiftWnd::Create();
    Press("_arrowLeftBtn");
    Pass(3);
    EXPECT_EQ(TextOf<LoginGiftWnd>("_day"), "5");
    EXPECT_EQ(TextOf<LoginGiftWnd>("_time"), "From 2026/06/04 05:00 (UTC+8)");
    EXPECT_FALSE(Shown<AwardOneGet>());
    Engine.Click(Widget<LoginGiftWnd>("_checkBoxes")->Find("_tarLayout")->Child(0));  // a page dot lets the press through
    EXPECT_FALSE(Shown<LoginGiftWnd>());
}

TEST(LoginGifts, ComeOnceADayAndOnlyCyclicOnesBeginAgain) {
    server::GameServer server({.Player = server::Sample::Mid});
    auto ask = [&] { return server.Ask(New<C2M_CrossDayRefreshLoginGift>()); };
    server.Change([](server::Player& player) {
        for (const Ref<LoginGiftData>& progress : player.Get<M2C_LoadLoginGift>()->Datas) progress->LoginGiftCount = 30;
    });
    EXPECT_EQ(ask()->Result, CrossDayRefreshLoginGiftResultType::NoLoginGiftCanGet);
    server.Advance(TimeSpan::Days(1));
    const auto reply = ask();
    ASSERT_EQ(reply->UpdateLoginGifts.Count(), 1u);
    EXPECT_EQ(std::pair(reply->UpdateLoginGifts[0]->GroupId, reply->UpdateLoginGifts[0]->LoginGiftCount), std::pair(2u, 1));
    EXPECT_EQ(reply->CreateItemUpdateData->UpdateItems[0]->ItemId, 211u);
    EXPECT_EQ(ask()->Result, CrossDayRefreshLoginGiftResultType::NoLoginGiftCanGet);
}

}  // namespace
