/*
 * Tests the window for returning players: its one-time award, its timed draws, and its exchange
 * and offers. The fixture logs in as the player "back" and can hand out items on the server. Tests
 * set exact balances or move the clock, act through the window, and compare the screen with the
 * server's own amounts.
 */
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "protocol/Account.h"
#include "protocol/Shops.h"
#include "rules/account/AccountRows.h"
#include "tests/client/PressTwice.h"
#include "tests/client/TestClient.h"
#include "tests/ui/draw/DrawSteps.h"
#include "tests/ui/passes/FinishQuests.h"
#include "ui/passes/sprint/VeteranReturnsComeBackAwardPage.h"
#include "ui/passes/sprint/VeteranReturnsWnd.h"
#include "ui/shop/ShopWnd.h"

using namespace game;

namespace {

constexpr uint32_t kLetter = 614, kInvitation = 112;

struct VeteranReturns : HomeClient {
    VeteranReturns() : HomeClient("back") {}

    void Open(const char* tab = nullptr) {
        VeteranReturnsWnd::Create();
        if (tab) Press(tab);
        Server.TakeRequests();
    }
    // Changes the server first and then settles, so that the client has the new amount before the
    // next press.
    void Give(uint32_t item, uint32_t amount) {
        Server.Change([&](server::Player& player) { player.GrantItem(item, amount); });
        Settle();
    }
};

}  // namespace

TEST_F(VeteranReturns, TheAwardIsClaimedOnce) {
    const uint32_t before = Server.Player().AmountOf(kInvitation);
    Open();
    EXPECT_FALSE(Sees("Time limit"));
    PressTwice(*this, Widget<VeteranReturnsWnd>("_allGetBtn"));
    EXPECT_EQ(Server.TakeRequests().Count(), 1u);
    // Five more, not ten, although the button was pressed twice.
    EXPECT_EQ(Server.Player().AmountOf(kInvitation), before + 5);
    EXPECT_TRUE(VeteranReturnsComeBackAwardPage::IsAwardGet());
    Pass(2);
    PressBack();
    EXPECT_FALSE(CanPress("Claim All"));
    // Asks the server directly, past the disabled button, to show that it refuses a second claim
    // by itself.
    EXPECT_EQ(Server.Ask(New<C2M_GetVeteranReturnsAward>())->Result, M2C_GetVeteranReturnsAward::ResultType::IsGet);
}

TEST_F(VeteranReturns, TheDrawsGoWhenTheirTimeIsOver) {
    Open("Recruit");
    EXPECT_TRUE(Sees("Time limit: 2d"));
    // The label rounds down: just under 72 hours read as 2d. After 71.5 hours at most half an hour
    // is left, shown in minutes, and one more hour passes the end, which removes the tab.
    Engine.Advance(0, 71.5 * 3600);
    Pass(1);
    EXPECT_TRUE(Sees("min"));
    Engine.Advance(0, 3600);
    Pass(1);
    EXPECT_FALSE(Sees("Recruit"));
    EXPECT_TRUE(Sees("We kept these for you"));
}

TEST_F(VeteranReturns, ADrawPlaysAndCanBeRepeated) {
    Give(kInvitation, 2);
    Open("Recruit");
    Press("Recruit 1");
    Press("_sureBtn");
    WatchDraw(*this);
    EXPECT_TRUE(CanPress("DrawCardResultOne/_drawCardBtnObj/_btn"));
    Press("Done");
    EXPECT_TRUE(Shown<VeteranReturnsWnd>());
}

TEST_F(VeteranReturns, LettersBuyWhatTheyPayFor) {
    Open("Exchange");
    Server.Change([](server::Player& player) {
        // Paying away the whole balance before granting 59 makes the amount exact, whatever the
        // sample player owned. The price is 60: with 59 the purchase is refused, and the one
        // letter given later makes it succeed and leaves 0.
        player.PayItem(kLetter, player.AmountOf(kLetter), M2C_BuyShopProduct::ResultType::DataError);
        player.GrantItem(kLetter, 59);
    });
    Settle();
    Press("Gilded Invitation");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(8127));
    Press("OK");
    Give(kLetter, 1);
    Press("Gilded Invitation");
    Press("_sureBtn");
    EXPECT_EQ(Server.Player().AmountOf(kLetter), 0u);
    Pass(2);
    PressBack();
    // What is sold out keeps its place until the page is shown again.
    EXPECT_TRUE(Sees("Sold out"));
}

TEST_F(VeteranReturns, WhoLacksGemsIsLedToTheShopAndHome) {
    Server.Change([](server::Player& player) {
        // Free and charged points are separate balances, and both must be empty for the purchase
        // to fail.
        player.Coins().FreePoint = 0;
        player.PayChargePoints(player.ChargePoints(), M2C_BuyShopProduct::ResultType::DataError);
    });
    Settle();
    Open("Offers");
    Press("Gilded Invitation");
    Press("_sureBtn");
    // The first confirmation was for the purchase; this one answers the question that follows and
    // leads to the shop.
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_TRUE(Shown<ShopWnd>());
    EXPECT_FALSE(Shown<VeteranReturnsWnd>());
}
