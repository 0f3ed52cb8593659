#include "core/Game.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/Shops.h"
#include "rules/events/ActivityRewardRows.h"
#include "server/Player.h"
#include "settings/RowSearch.h"
#include "tests/client/PressTwice.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/LateReply.h"
#include "tests/ui/draw/DrawSteps.h"
#include "tests/ui/passes/call/CallSamples.h"
#include "ui/passes/call/NewReturnCallLinkRows.h"
#include "ui/passes/call/NewReturnCallLinkWnds.h"
#include "ui/passes/call/NewReturnCallPages.h"
#include "ui/shop/questions/ShopChangeWnd.h"

using namespace game;

namespace {

struct Calls : HomeClient {
    explicit Calls(const Text& player = "mid") : HomeClient(player) {}

    Ref<NewReturnCallClient> Record() { return Server.Ask(New<C2M_LoadNewReturnCall>({.ActivityId = kCallEvent}))->client; }
    void HavePoints(uint32_t points) {
        Record();  // pays what others have earned for the player, so that it isn't added later
        Server.Change([&](server::Player& player) { player.Kept<NewReturnCallData>().CallPoint = points; });
    }
};
struct Callers : Calls {
    Callers() : Calls("late") {}
};

}  // namespace

TEST_F(Calls, OpensOnlyWithARecordAndItsRows) {
    using Load = M2C_LoadNewReturnCall;
    for (auto [reply, words] : {std::pair {Load {.Result = Load::ResultType::TimeEnd}, 32504u},
                                {Load {.Result = Load::ResultType::Success, .client = New<NewReturnCallClient>()}, 32502u}}) {
        Server.Reply<C2M_LoadNewReturnCall>(reply);
        OpenCalls(*this);
        EXPECT_TRUE(Sees(GetString(words)));
        EXPECT_FALSE(Shown<NewReturnCallWnd>());
        Pass(5);
    }
}

TEST_F(Calls, ANewPlayerFindsSomebodyAndHasQuestsTheNextDays) {
    int updates = 0;
    Owner home;
    OpenCalls(*this, {&home, [&] { ++updates; }});
    Press("New Keeper");
    EXPECT_TRUE(Sees("Become somebody's buddy"));
    Press("Become Buddies");
    Type("_inviteIdInput", "２０００");
    Press("Search");
    // Some have no room for another buddy.
    for (int row = 0; !Sees("Asked"); ++row) Click(CellOf<NewReturnCallLinkCreateWnd>("_scroller", row), "_requestBtn");
    EXPECT_EQ(updates, 1);
    PressBack();
    PressBack();

    LetDaysPass(*this, 5);
    OpenCalls(*this);
    Press("New Keeper");
    PressTwice(*this, Widget<NewReturnCallPageNew>("_allGetBtn"));
    EXPECT_EQ(Record()->NewPoint, 30u);
    EXPECT_TRUE(Sees("Newcomer Points"));
    Pass(2);
    PressBack();
    EXPECT_FALSE(CanPress(Widget<NewReturnCallPageNew>("_allGetBtn")));
    Press("View Buddies");
    EXPECT_TRUE(Shown<NewReturnCallLinkCheckWnd>());
    EXPECT_TRUE(Sees("Buddies"));
}

TEST_F(Calls, WhoHasAskedThePlayerCanBeAskedInTurn) {
    LetDaysPass(*this, 5);
    OpenCalls(*this);
    Press("New Keeper");
    Press("Become Buddies");
    const auto requests = Record()->Links;
    for (const auto& request : requests) {  // some have no room for another buddy
        if (Sees("Asked")) break;
        Type("_inviteIdInput", server::ProfileOf(Server.Player(), request->AccountId).InviteId);
        Press("Search");
        Click(CellOf<NewReturnCallLinkCreateWnd>("_scroller", 0), "_requestBtn");
    }
    EXPECT_TRUE(Sees("Asked"));
}

TEST_F(Callers, RequestsAreAnsweredOneByOne) {
    OpenCalls(*this);
    const int32_t before = Record()->BeLinkCount;
    Press("Requests");
    PressTwice(*this, Widget(CellOf<NewReturnCallLinkConfirmWnd>("_scroller", 0), "_confirmBtn"));
    EXPECT_EQ(Record()->BeLinkCount, before + 1);
    const size_t left = Record()->Links.Count();
    Click(CellOf<NewReturnCallLinkConfirmWnd>("_scroller", 0), "_rejectBtn");
    EXPECT_EQ(Record()->Links.Count(), left - 1);
    EXPECT_EQ(TextOf<NewReturnCallLinkConfirmWnd>("_titleText"), FormatString(32035, before + 1, 5));
    PressBack();
    // The page behind has heard of it.
    EXPECT_TRUE(Sees(FormatString(32004, before + 1, 5)));
}

TEST_F(Callers, TheRequestsOpenAlsoWhenTheReloadFails) {
    OpenCalls(*this);
    Server.Reply<C2M_LoadNewReturnCall>({.Result = M2C_LoadNewReturnCall::ResultType::Load_Db_Fail});
    Press("Requests");
    EXPECT_TRUE(Shown<NewReturnCallLinkConfirmWnd>());
}

TEST_F(Callers, HelpComesOnceADay) {
    OpenCalls(*this);
    const uint32_t before = Record()->CallPoint;
    const auto buddy = [&] { return CellOf<NewReturnCallPageCall>("_scroller", 0); };
    PressTwice(*this, Widget(buddy(), "_helpBtn"));
    EXPECT_TRUE(Sees("Invite Points"));
    Pass(2);
    PressBack();
    EXPECT_EQ(Record()->CallPoint, before + 5);
    EXPECT_FALSE(CanPress(Widget(buddy(), "_helpBtn")));
    PressBack();
    LetDaysPass(*this, 1);
    OpenCalls(*this);
    EXPECT_TRUE(CanPress(Widget(buddy(), "_helpBtn")));
}

TEST_F(Calls, APageStaysWhenItsTabGoes) {
    OpenCalls(*this);
    Press("New Keeper");
    auto record = Record();
    record->IsNew = false;
    Server.Reply<C2M_LoadNewReturnCall>({.Result = M2C_LoadNewReturnCall::ResultType::Success, .client = record});
    Shown<NewReturnCallWnd>()->ReloadPage();
    Settle();
    EXPECT_FALSE(Sees("New Keeper"));
    EXPECT_TRUE(Shown<NewReturnCallPageNew>());
    Press("Your Buddies");
    EXPECT_FALSE(Shown<NewReturnCallPageNew>());
}

TEST_F(Callers, PointsBuyOneGoodOrAllThatIsTicked) {
    HavePoints(150);
    OpenCalls(*this);
    Press("Point Shop");
    Click(Ware(*this, 0), "_btn");
    Click<ShopChangeWnd>("_sureBtn");
    Pass(2);
    PressBack();
    EXPECT_EQ(Record()->CallPoint, 140u);
    EXPECT_TRUE(Sees("140"));

    // Ten of the second and ten of the third.
    for (int ware : {1, 2}) Click(Ware(*this, ware), "_mutiSelectBtn");
    EXPECT_TRUE(Sees("80"));
    Press("_mutiBuyBtn");
    Press("OK");
    EXPECT_EQ(Server.Last<C2M_BuyShopProduct>()->ShopIds.Count(), 2u);
    EXPECT_EQ(Record()->CallPoint, 60u);
}

TEST_F(Callers, PointsThatALateReplyHasSpentAreGone) {
    HavePoints(150);
    OpenCalls(*this);
    Press("Point Shop");
    Click(Ware(*this, 0), "_btn");
    AnswerLate(*this, [&] { Click<ShopChangeWnd>("_sureBtn"); });
    EXPECT_TRUE(Sees("140"));
}

TEST_F(Callers, ATickDoesNotOutlastItsTab) {
    HavePoints(150);
    OpenCalls(*this);
    Press("Point Shop");
    Click(Ware(*this, 1), "_mutiSelectBtn");
    EXPECT_TRUE(CanPress("_mutiBuyBtn"));
    Press(FormatString(32004, Record()->BeLinkCount, 5));
    Press("Point Shop");
    EXPECT_FALSE(CanPress("_mutiBuyBtn"));
}

TEST_F(Callers, AGoodThatBringsAHeroIsToldOfAfterTheDraw) {
    const auto background = FirstRowWhere(Tables().Shop, [](Row<ShopSetting> good) { return good->Effect == ShopEffect::MainBG; });
    Server.Reply<C2M_BuyShopProduct>({.UpdateShops = {New<ShopData>({.ShopId = background->Id})}, .DrawResults = {DrawnHero(kAnSR)}});
    HavePoints(10);
    OpenCalls(*this);
    Press("Point Shop");
    Click(Ware(*this, 0), "_btn");
    Click<ShopChangeWnd>("_sureBtn");
    EXPECT_FALSE(Shown<AlertWnd>());
    PassDraw(*this);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(8181));
}

TEST_F(Callers, WhatThePointsDoNotCoverIsRefusedWithoutARequest) {
    HavePoints(9);
    OpenCalls(*this);
    Press("Point Shop");
    Click(Ware(*this, 0), "_btn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(32521));
    Press("OK");
    PressBack();
    // Four of them cost 4,294,967,300, which 32 bits would cut to 4.
    game::Fill(Service<GameSettingContext>().Shop, {{.Id = 1,
                                                     .ShopTabId = 43,
                                                     .Sale = Solution::Yes,
                                                     .LimitType = ShopLimitType::Limit,
                                                     .LimitAmount = 4,
                                                     .CoinType = CoinType::NewReturnCall_CallPoint,
                                                     .Price = 1'073'741'825,
                                                     .Effect = ShopEffect::GiveItem,
                                                     .Parameter1 = 211,
                                                     .Parameter2 = 1}});
    OpenCalls(*this);
    Press("Point Shop");
    Click(Ware(*this, 0), "_mutiSelectBtn");
    Press("_mutiBuyBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(32521));
    EXPECT_FALSE(Server.Last<C2M_BuyShopProduct>());
}
