/*
 * Tests the login window from the first press to the arrival at the main scene, with a scripted
 * publisher and a test server behind it. A login passes through the publisher's look-up, its login
 * page where needed, the user and binding requests, the server's connection file and finally the
 * login request. The tests break these steps one after another and check the alert, the state of
 * the start button and the log. Many end by removing the fault and logging in normally, which
 * proves that a failure leaves nothing behind that blocks the next try.
 */
#include "core/Doors.h"
#include "core/GameDefine.h"
#include "core/LoadMask.h"
#include "core/ServerOption.h"
#include "core/Widgets.h"
#include "core/platform/PlatformNative.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "network/NetworkExtension.h"
#include "tests/ui/platform/PublisherClient.h"
#include "ui/platform/AlertTermsOfService.h"
#include "ui/platform/LoginWnd.h"
#include "ui/platform/marivel/DeepLink.h"
#include "ui/platform/web/QTMHelpers.h"

using namespace game;

namespace {

// Counts arrivals at the main scene. The counter is static because the connected handler captures
// nothing, so the constructor has to reset it for each test.
class Login : public PublisherClient {
protected:
    static inline int Arrivals = 0;

    Login() {
        Arrivals = 0;
        Doors::MainScene.Connect([](Ref<ReturnTarget>, Action<>) { ++Arrivals; });
    }
    void Open() {
        LoginWnd::Create("", {}, {});
        Pass(1);
    }
    void Start() {
        Click<LoginWnd>("_gameStartBtn");
        Pass(1);
    }
    // Needs a load mask in the world, since the result of the search is used unchecked.
    static bool ShowsThatItWaits() { return World::FindFirst<LoadMask>()->IsConnecting(); }
    // Call this after lifting the fault. It first requires that no earlier try arrived, then that
    // one plain press arrives exactly once and without an alert.
    void ExpectThatItWorksNow() {
        EXPECT_EQ(Arrivals, 0);
        Start();
        EXPECT_EQ(TakeAlert(), "");
        EXPECT_EQ(Arrivals, 1);
    }
};

}  // namespace

TEST_F(Login, OnePressLeadsHome) {
    Open();
    // Without a stored invite id the text shows a dash; the login stores the real one, as checked
    // further down.
    EXPECT_EQ(TextOf<LoginWnd>("_idText"), FormatString(4007, "-"));
    EXPECT_FALSE(CanPress("_marivelLogOutBtn"));
    EXPECT_EQ(Engine.TakeSounds().Count(), 1u);
    Start();

    EXPECT_EQ(Arrivals, 1);
    const Ref<C2M_ClientLogin> sent = Server.Last<C2M_ClientLogin>();
    EXPECT_EQ(sent->Account, "player");
    EXPECT_EQ(sent->Platform, ClientLoginPlatform::QTM_Deskplay_R18);
    EXPECT_TRUE(Server.Player().Kept<server::PublisherUser>().HasToken(sent->Token));
    EXPECT_EQ(PlayerPrefsManager::GetLoginWndInviteId("player"), Server.Player().Account()->InviteId);
    EXPECT_TRUE(GData::Arrival.IsLoginIn);
    EXPECT_FALSE(GameDefine::IsR18);
    // The window must take its back-key handler with it when it leaves.
    EXPECT_EQ(GData::EscapeManager->EventCount(), 0u);
}

TEST_F(Login, TheServersAccountReplacesTheStoredOne) {
    Server.Change([](server::Player& player) { player.Account()->Account = "other"; });
    Open();
    Start();
    EXPECT_EQ(PlayerPrefsManager::PlayerAccount.Get(), "other");
}

TEST_F(Login, OptionsSetBeforeTheLoginBecomeThePlayers) {
    Open();
    PlayerPrefsManager::ThousandsComma.Set(true);
    Start();
    EXPECT_TRUE(PlayerPrefsManager::ThousandsComma.Get());
    // The value has to carry over to the key used after the login, which must differ from the one
    // built on a default Guid.
    EXPECT_NE(PlayerPrefsManager::ThousandsComma.Key(), Guid().ToText() + "ThousandsCommaKey");
}

TEST_F(Login, EachAnswerOfThePublisherMayFail) {
    // One answer is well-formed but reports a failure, the other cannot be parsed at all.
    const HttpAnswer refusal = Says(R"({"result": "9", "reason": "no"})"), nonsense = Says("<html>");
    // A refused token is no failure yet: the login page may bring a better one.
    const std::pair<std::string_view, HttpAnswer> failures[] {{"/api/getUserInfo", Silence()},
                                                              {"/api/getUserInfo", nonsense},
                                                              {"/api/checkBindGameStatus", Silence()},
                                                              {"/api/checkBindGameStatus", nonsense},
                                                              {"/api/checkBindGameStatus", refusal}};
    Open();
    for (const auto& [step, failure] : failures) {
        // Replaces the whole script, so that each round fails at one step and the others answer
        // normally.
        Scripted = {{step, failure}};
        Start();
        // Without a user the login goes out all the same, and the server refuses it.
        EXPECT_EQ(Server.Last<C2M_ClientLogin>()->Token, "");
        EXPECT_EQ(TakeAlert(), GetString(4025)) << step;
    }
    // Takes the errors these failures logged; left in the log, they would fail the check in the
    // fixture's destructor.
    EXPECT_TRUE(TakeErrors().Contains("Login fault: Null"));
    Scripted.clear();
    ExpectThatItWorksNow();
}

TEST_F(Login, AfterAFailureThePublisherIsLookedUpAgain) {
    const HttpAnswer refusal {.Result = HttpResult::StatusError, .Status = 403, .Error = "Forbidden"};
    const std::pair<std::string_view, HttpAnswer> failures[] {{"/domains.json", refusal},
                                                              {"/domains.json", Silence()},
                                                              {"/domains.json", Says("{}")},
                                                              {"/api/checkLoginUrl", refusal},
                                                              {"/api/checkLoginUrl", Silence()}};
    Open();
    for (const auto& [step, failure] : failures) {
        Scripted = {{step, failure}};
        // The look-up belongs to the start of the facade, so each round builds a new one to meet
        // its failure.
        StartAgain();
        Start();
        Pass(10);
        EXPECT_EQ(TakeAlert(), GetString(4025)) << step;
    }
    // No new start here: the same facade that just failed must look the publisher up again when
    // the button is pressed.
    Scripted.clear();
    ExpectThatItWorksNow();
}

TEST_F(Login, ThePageMayBeClosedOrBringNoToken) {
    HoldPages();
    PlayerPrefsManager::PlayerAccount.Set("player");
    Open();
    // With a stored account the page comes up with the window, before the start button was
    // pressed.
    EXPECT_NE(TakePage(), "");
    EXPECT_FALSE(CanPress("_gameStartBtn"));
    // The button stays blocked for this long after a page was opened; then a press may open
    // another.
    Pass(novakit::DeepLink::kSecondsToShowOne);
    Start();
    const Text page = TakePage();
    EXPECT_NE(page, "");
    Return(page, "token=made-up");
    EXPECT_EQ(TakeAlert(), "");  // somebody else's, so the page stays open
    Return(page, "error=denied");
    EXPECT_EQ(TakeAlert(), GetString(4025));

    // The refusal above ended the wait, so a token that arrives afterwards must not cause a single
    // call.
    Calls.Clear();
    Return(page, "token=late");
    EXPECT_TRUE(Calls.IsEmpty());

    Start();
    Engine.Advance(0, 3600);  // a new player may need an hour to make an account there
    // The publisher's user has to hold the same token that the page returns, or the login would
    // not be accepted.
    Server.Player().Kept<server::PublisherUser>().Token = "new-token";
    Return(TakePage(), "token=new-token");
    Pass(5);
    EXPECT_EQ(Arrivals, 1);
}

TEST_F(Login, ShowsThatItWaitsButNotWhileThePlayerIsAtThePage) {
    HoldPages();
    Open();
    Start();
    EXPECT_TRUE(ShowsThatItWaits());
    Pass(novakit::DeepLink::kSecondsToShowOne);
    EXPECT_FALSE(ShowsThatItWaits());
    EXPECT_TRUE(CanPress("_gameStartBtn"));
    // An answer that is still running keeps the user request open, so the wait after the return
    // from the page can be observed.
    Scripted = {{"/api/getUserInfo", {.Result = HttpResult::Running}}};
    Return(TakePage(), "token=slow");
    EXPECT_TRUE(ShowsThatItWaits());
    EXPECT_FALSE(CanPress("_gameStartBtn"));
}

TEST_F(Login, TheServerMayBeOutOfReach) {
    Open();
    for (const HttpAnswer& failure : {Silence(), Says("nonsense")}) {
        Scripted = {{"connection.xml", failure}};
        Start();
        EXPECT_EQ(TakeAlert(), GetString(4021));
    }
    Scripted.clear();
    // The hook is static and would outlast this test, so the old one is kept and put back before
    // the final login. Returning null stands for a connection that cannot be made.
    const auto connect = std::exchange(PlatformNative::ConnectInstead, [] { return nullptr; });
    Start();
    EXPECT_EQ(TakeAlert(), GetString(4021));
    PlatformNative::ConnectInstead = connect;
    ExpectThatItWorksNow();
}

TEST_F(Login, EveryRefusalIsToldAndFreesTheButton) {
    using enum ClientLoginResult;
    // The mismatch text includes the server's protocol hash, two results share one text, and a
    // result the client does not know is shown as its bare number, here 77.
    const std::pair<ClientLoginResult, Text> refusals[] {{RejectProtocolMismatch, FormatString(4024, Server.ProtocolHash())},
                                                         {RejectLoadAccountDataFail, GetString(4025)},
                                                         {RejectServerNotOpen, GetString(4027)},
                                                         {RejectLockTime, GetString(4026)},
                                                         {RejectServerMaxOnlineLimit, GetString(4031)},
                                                         {RejectSystemError, GetString(4025)},
                                                         {ClientLoginResult {77}, Text("77")}};
    Open();
    for (const auto& [result, words] : refusals) {
        Server.Reply<C2M_ClientLogin>({.Result = result});
        Start();
        EXPECT_EQ(TakeAlert(), words);
    }
    EXPECT_TRUE(NetworkExtension::SendProtocol(New<C2M_GetServerTime>()).IsTimeOut());
    EXPECT_EQ(TakeAlert(), "");  // the title needs no session
    // A scripted reply stays in force until it is restored, so the normal login has to be brought
    // back first.
    Server.Restore<C2M_ClientLogin>();
    ExpectThatItWorksNow();
}

TEST_F(Login, TheServerMayFallSilent) {
    Open();
    Server.Ignore<C2M_ClientLogin>();
    Start();
    Pass(10);
    EXPECT_EQ(TakeAlert(), "");
    // A login without an answer is only logged, not shown as an alert.
    EXPECT_EQ(TakeErrors(), Array<Text> {"ClientLoginTimeOut"});

    // A success without an account, and without the player's records behind it.
    Server.Reply<C2M_ClientLogin>({});
    Start();
    EXPECT_TRUE(ShowsThatItWaits());
    // The login succeeded but the records never come, so the wait must end by itself within 60
    // seconds. In the second try the cut connection ends it at once, with the same alert.
    Engine.Advance(0, 60);
    EXPECT_EQ(TakeAlert(), GetString(1006));
    Start();
    Server.CutConnections();
    Pass(1);
    EXPECT_EQ(TakeAlert(), GetString(1006));
    Server.Restore<C2M_ClientLogin>();
    ExpectThatItWorksNow();
}

TEST_F(Login, AKnownPlayerCanLogOut) {
    PlayerPrefsManager::PlayerAccount.Set("player");
    PlayerPrefsManager::SetLoginWndInviteId("player", "ABC");
    Open();
    EXPECT_EQ(TextOf<LoginWnd>("_idText"), FormatString(4007, "ABC"));
    Click<LoginWnd>("_marivelLogOutBtn");
    Pass(0.5);
    EXPECT_EQ(TextOf<LoginWnd>("_idText"), FormatString(4007, "-"));
    EXPECT_FALSE(CanPress("_marivelLogOutBtn"));
    EXPECT_TRUE(Facade().IsMarivelGuest());

    // After logging out the facade has to ask the publisher again, and a silent publisher gives no
    // user and exactly these two errors, in this order.
    Scripted = {{"/api/getUserInfo", Silence()}};
    EXPECT_FALSE(GetUser());
    EXPECT_EQ(TakeErrors(), (Array<Text> {"Login fault: Null", "Timed out."}));
}

TEST_F(Login, AGuestIsWarnedBeforeLoggingOut) {
    // An empty account name in the publisher's answer is what marks the user as a guest, who is
    // asked before the stored account is cleared.
    Scripted = {{"/api/getUserInfo", Says(R"({"result": "0000", "user_info": {"account": ""}})")}};
    PlayerPrefsManager::PlayerAccount.Set("guest");
    Open();
    Click<LoginWnd>("_marivelLogOutBtn");
    EXPECT_EQ(Question(), GetString(4010));
    Yes();
    Pass(0.5);
    EXPECT_EQ(PlayerPrefsManager::PlayerAccount.Get(), "");
}

TEST_F(Login, OpensCustomerServiceAndAsksBeforeItClearsTheCacheOrQuits) {
    GameDefine::IsR18 = true;
    Open();
    // The flag swaps the logos, so it must be set before the window is opened.
    EXPECT_TRUE(Widget<LoginWnd>("_logo_x")->IsShown() && !Widget<LoginWnd>("_logo")->IsShown());
    Click<LoginWnd>("_contactCustomerServiceBtn");
    EXPECT_EQ(TakePage(), PlayerPrefsManager::CustomServiceUrl());
    Click<LoginWnd>("_clearCatchBtn");
    EXPECT_EQ(Question(), GetString(4004));
    // The first back press closes the question about the cache; the second reaches the login
    // window, which asks about quitting.
    PressBack();
    PressBack();
    EXPECT_EQ(Question(), GetString(1005));
}

TEST_F(Login, AnotherPublisherWantsItsTermsAgreedTo) {
    // Swaps in a facade with a different player helper, for which the terms come up before the
    // login.
    QTMHelper::Instance = std::make_unique<QTMFacade>(std::make_unique<QTMPlayerHelper>());
    Open();
    Start();
    EXPECT_FALSE(CanPress("AlertTermsOfService/_sureBtn"));
    Click<AlertTermsOfService>("_lookBtn");
    Click<AlertTermsOfService>("_backBtn");
    Click<AlertTermsOfService>("_checkSelectToggle");
    // Reading the terms and ticking the box stores nothing; only the confirmation does.
    Press("Cancel");
    EXPECT_FALSE(PlayerPrefsManager::IsArgeeService.Get());

    Start();
    // The dialog opens unticked again after a cancel, so this click ticks the box rather than
    // clearing it.
    Click<AlertTermsOfService>("_checkSelectToggle");
    Click<AlertTermsOfService>("_sureBtn");
    EXPECT_TRUE(PlayerPrefsManager::IsArgeeService.Get());
    // The login has begun, for which this helper has no user.
    EXPECT_TRUE(TakeError().Contains("_marivelAndroidHelper Null"));
    EXPECT_TRUE(CanPress("_gameStartBtn"));
}
