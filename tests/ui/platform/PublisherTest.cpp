/*
 * Drives the client's publisher login, binding and logout against a scripted publisher, then its
 * domain search, form posts, login reports and web helpers. A test mostly gets a user with GetUser
 * and then inspects what came of it: pages through TakePage, alerts through TakeAlert, requests
 * through CallTo. An entry in Scripted answers for addresses that contain its key. Client and
 * server hold a token each, and a login lasts while the two agree. StartAgain restarts the client
 * after settings have changed.
 */
#include "core/BuildSettings.h"
#include "core/GData.h"
#include "core/GameDefine.h"
#include "core/ServerOption.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/platform/Application.h"
#include "engine/platform/Files.h"
#include "libs/utilities/Json.h"
#include "tests/ui/platform/PublisherClient.h"
#include "ui/platform/marivel/MarivelSDKHelper.h"
#include "ui/platform/web/QTMHelpers.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

using namespace game;
using novakit::MarivelSDK;

namespace {

constexpr std::string_view kGuest = R"({"result": "0000", "user_info": {"user_id": "7", "account": ""}})";

// Token is what the server holds for the player, while MarivelSDK::Token is the client's copy.
// Options returns a reference, so assignments change the options in use.
struct Account : PublisherClient {
    static QTMSdkParameter& Options() { return ServerOption::Instance->QTMSdkParameter; }
    Text Token() { return Server.Player().Kept<server::PublisherUser>().Token; }
    Text BodyOf(std::string_view part) { return AsText(CallTo(part).Content); }
};

/// A browser's connection to the loopback address.
class Visitor {
public:
    explicit Visitor(const Text& address) : _socket(socket(AF_INET, SOCK_STREAM, 0)) {
        const auto port = static_cast<uint16_t>(std::stoi(std::string(address.Split(":")[2])));
        const sockaddr_in to {.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
        EXPECT_EQ(connect(_socket, reinterpret_cast<const sockaddr*>(&to), sizeof to), 0);
    }
    ~Visitor() { close(_socket); }

    /// Returns the status of the answer.
    std::string Get(const Text& target) const {
        const std::string request("GET " + target + " HTTP/1.1\r\nHost: a\r\n\r\n");
        EXPECT_GT(write(_socket, request.data(), request.size()), 0);
        // Twelve characters end with the status: "HTTP/1.1 200" without its first nine is "200".
        // MSG_WAITALL gathers an answer that arrives in pieces; if the connection ends early, the
        // spaces keep the string long enough for substr.
        std::string answer(12, ' ');
        recv(_socket, answer.data(), answer.size(), MSG_WAITALL);
        return answer.substr(9);
    }

private:
    int _socket;
};

}  // namespace

TEST_F(Account, AKeptTokenSavesThePageWhileItHolds) {
    ASSERT_TRUE(GetUser());
    EXPECT_TRUE(TakePage().StartsWith(
        kAddress + "/login/?merchantId=&serviceId=&callback=lindenhall%3A%2F%2Faccount%2Flindenhall&login=true&game_id=758&lang="));
    EXPECT_EQ(BodyOf("/api/checkBindGameStatus"), "game_id=758");

    StartAgain();
    EXPECT_EQ(GetUser()->token, Token());
    EXPECT_EQ(TakePage(), "");

    // Without the server's half the kept token is worthless, so GetUser has to go through the page
    // again and end with the server's present token.
    Server.Change([](server::Player& player) { player.Kept<server::PublisherUser>().Token = ""; });
    const Text renewed = GetUser()->token;
    EXPECT_EQ(renewed, Token());
    EXPECT_NE(TakePage(), "");
}

TEST_F(Account, TheBindingNamesTheGameAccount) {
    struct Case {
        Text Path, Answer, Account, Alert;
    };
    // The publisher's game_account counts only with is_bound true: the second case ignores "x" in
    // favour of the stored account, the third takes it. An error code or an unreadable answer
    // leaves no user, which value_or turns into "none".
    const Case cases[] {
        {"getUserInfo", kGuest, "stored", ""},
        {"checkBind", R"({"result": "0000", "is_bound": false, "game_account": "x"})", "stored", ""},
        {"checkBind", R"({"result": "0000", "server_time": 5, "is_bound": true, "game_account": "x"})", "x", ""},
        {"checkBind", R"({"result": "12", "reason": "why"})", "none", "GetUserInfo\nError Code: 12\nReason: why"},
        {"checkBind", "[", "none", "CheckBindGameStatus\nThe answer cannot be read."},
    };
    PlayerPrefsManager::PlayerAccount.Set("stored");
    for (const Case& it : cases) {
        Scripted = {{it.Path, Says(it.Answer)}};
        EXPECT_EQ(GetUser().value_or(QTMHelper::UserData {"none"}).account, it.Account) << it.Answer;
        EXPECT_EQ(TakeAlert(), it.Alert);
    }
}

TEST_F(Account, TheSystemAndTheEditionChooseThePages) {
    // The region matters for Chinese, where zh-TW differs from zh and zh-CN. The last entry shows
    // that two equal letters are not enough: kok begins like ko but gets en.
    const std::pair<std::string_view, std::string_view> languages[] {{"zh", "cn"},    {"zh-CN", "cn"}, {"zh-TW", "zh"},
                                                                     {"ja-JP", "jp"}, {"ko", "ko"},    {"kok", "en"}};
    Options().H = true;
    for (const auto& [system, name] : languages) {
        Platform::Settings().Language = system;
        StartAgain();
        Facade().Logout({});
        EXPECT_TRUE(TakePage().EndsWith("&logout=true&lang=" + Text(name) + "&platform=R18")) << system;
    }
    EXPECT_TRUE(GameDefine::IsR18);
    EXPECT_EQ(GetUser()->h, 1);
}

TEST_F(Account, ALaunchLinkMayBringTheToken) {
    const Text token = GetUser()->token;
    // From here on the user has to come from a launch link; without one, even a token that was
    // just valid brings nobody.
    Options().DevelopmentMode = true;
    EXPECT_FALSE(GetUser());

    Platform::Settings().Kind = PlatformKind::Android;
    Platform::Settings().LaunchLink = "app://start?token=" + token;
    EXPECT_TRUE(GetMarivel_sb_opt()->ConnectionUrl.IsEmpty());  // the link brings no options
    EXPECT_EQ(GetUser()->account, "player");
    EXPECT_EQ(CallTo("/api/getUserInfo").Method, "POST");

    // A query that another one replaces ends without a user.
    Array<bool> users;
    // Started but not awaited, so that the GetUser below replaces it while it runs. Its action
    // must still be called, with null, which the array stores as false.
    GData::StartRoutine(Facade().WaitForGetCurrentUser({this, [&](const QTMHelper::UserData* user) { users.Add(user); }}, {}));
    EXPECT_TRUE(GetUser());
    EXPECT_EQ(users, Array<bool> {false});

    Platform::Settings().LaunchLink = "app://start?token=made-up";
    EXPECT_FALSE(GetUser());
    EXPECT_EQ(TakeAlert(), "GetUserInfo\nError Code: 1001");

    Device::OpenAddress("app://start?token=" + token);
    Facade().GetCurrentUserComplete(R"({"token": ")" + token + R"(", "h": )" + token);
    EXPECT_TRUE(TakeError().StartsWith("QTMHelper.GetCurrentUserComplete: "));
}

TEST_F(Account, TheOptionsOfALaunchLinkAreLoggedWithoutTheirSecrets) {
    Secrets.AddRange(Array<Text> {"door-key", BuildSettings::Get().PublisherConsumerKey});
    Platform::Settings().Kind = PlatformKind::Android;
    // The inner address is encoded, or its own ? and = would mix with the link's query.
    Platform::Settings().LaunchLink = "app://start?api_url=" + Url::Encode("https://api.test/?key=door-key");
    Await(ServerOption::Instance->ReleaseServerOption());
    EXPECT_TRUE(Options().DevelopmentMode);
}

TEST_F(Account, AGuestBindsOnAPage) {
    int bindings = 0;
    // All four OpenBind calls get this action, yet it runs once: neither a player with an account
    // nor a failed return may trigger it.
    const Action<> bound {this, [&] { ++bindings; }};
    ASSERT_TRUE(GetUser());
    TakePage();
    Facade().OpenBind("a&b", bound);
    EXPECT_EQ(TakePage(), "");  // the player is no guest

    Scripted = {{"getUserInfo", Says(kGuest)}};
    ASSERT_TRUE(GetUser());
    HoldPages();
    Facade().OpenBind("a&b", bound);
    EXPECT_EQ(Url::Query(TakePage(), "game_account"), "a&b");
    Facade().OpenBind("a&b", bound);
    EXPECT_EQ(TakeAlert(), "");  // whoever has closed a page opens another
    // A failed binding must not bring in the token that it carries.
    Return(TakePage(), "bind=fail&token=other");
    EXPECT_EQ(TakeAlert(), "OpenAccountBindGame\nErrorResultCode 0000");
    EXPECT_EQ(MarivelSDK::Token(), Token());

    Scripted.clear();
    Facade().OpenBind("a&b", bound);
    Return(TakePage(), "bind=success&token=" + Token());
    EXPECT_EQ(bindings, 1);
    EXPECT_FALSE(Facade().IsMarivelGuest());
}

TEST_F(Account, ALogOutThatNeverReturnsKeepsThePlayer) {
    ASSERT_TRUE(GetUser());
    HoldPages();
    Array<bool> results;
    Facade().Logout({this, [&](bool isLoggedOut) { results.Add(isLoggedOut); }});
    // This address merely begins like the callback, so a comparison by prefix would wrongly accept
    // it.
    Application::LinkOpened.Raise("lindenhall://account/lindenhall.evil?x");
    Return(TakePage(), "token=" + Token());  // from a login page that is still open
    Engine.Advance(0, 3600);
    EXPECT_TRUE(results.IsEmpty());
    EXPECT_EQ(MarivelSDK::Token(), Token());
}

TEST_F(Account, ALogOutThatReturnsAfterANewLoginChangesNothing) {
    ASSERT_TRUE(GetUser());
    HoldPages();
    Array<bool> results;
    Facade().Logout({this, [&](bool isLoggedOut) { results.Add(isLoggedOut); }});
    const Text page = TakePage();
    // A new login while the page is still open makes the log-out stale: its late return reports
    // false.
    ASSERT_TRUE(GetUser());
    Return(page, "logout=true");
    EXPECT_EQ(results, Array<bool> {false});
    EXPECT_FALSE(Facade().IsMarivelGuest());
}

TEST_F(Account, TheDesktopTakesTheReturnOfEitherPageAtASecretAddressThatStays) {
    novakit::DeepLink::IsAlwaysByLink = false;
    HoldPages();
    // With +, / and = in it, the token matches only after the returned address is unescaped.
    Server.Change([](server::Player& player) { player.Kept<server::PublisherUser>().Token = "a+b/c=d"; });
    int logins = 0;
    const auto open = [&] {
        MarivelSDK::OpenLogin("758", {this, [&](const novakit::ProfileResult& profile) { logins += profile.IsSuccess(); }});
        return Url::Query(TakePage(), "callback");
    };
    // The first page's address is used to the end although a second page has been opened since, so
    // it has to outlive the page it was made for.
    const Text first = open();
    open();

    const Visitor idle(first);  // must not hold the client up
    EXPECT_EQ(Visitor(first).Get("/login?token=foreign"), "404");
    const Text path = first.View().substr(first.View().find('/', std::string_view("http://").size()));
    // A foreign token at the right path gets 200 too, but the count, still 0 when the second round
    // begins, shows that it logged nobody in. Pass lets the client act on the request first.
    for (const char* token : {"foreign", "a%2Bb%2Fc%3Dd"}) {
        EXPECT_EQ(logins, 0);
        EXPECT_EQ(Visitor(first).Get(path + "?token=" + token), "200");
        Pass(0.5);
    }
    EXPECT_EQ(logins, 1);
    EXPECT_EQ(Visitor(first).Get(path + "?token=late"), "200");  // nobody else can take the port and that token
}

TEST_F(Account, FindsTheDomainsByTheDocumentThatItHasKept) {
    const Text cache = Platform::UserData() + "/marivel_domain_v1";
    // The domain is looked up anew after each restart; "none" means that the start ended without a
    // client.
    auto domain = [&] {
        StartAgain();
        return MarivelSDK::Client() ? MarivelSDK::GetLoginURL() : Text("none");
    };
    // The first login domain listed has no scripted answer, so the second is taken. An empty
    // answer is enough for a domain to be chosen.
    Scripted = {{"publisher.test/domains", Says(R"({"config": ["https://one/", "https://two/"], "login": ["https://down", "https://b"]})")},
                {"publisher.test/api", Silence()},
                {"https://b/", Says("")}};
    EXPECT_EQ(domain(), "https://b/login/");
    EXPECT_FALSE(Text(AsText(ReadFile(cache))).Contains("login"));

    // The kept document names the sources now, and the last domain is asked first.
    Scripted = {{"https://one/", Says("<html>Welcome to our hotel</html>")},
                {"https://two/", Says(R"({"config": ["https://two/"], "login": ["https://c", "https://b"]})")},
                {"https://b/", Says("")},
                {"https://c/", Says("")}};
    // The first source returns a web page instead of a document, so the second is asked. It lists
    // c before b, but b was used last and still answers, so it stays.
    EXPECT_EQ(domain(), "https://b/login/");
    EXPECT_EQ(CallTo("https://two/").Method, "GET");
    // A domain that the document no longer names may belong to anybody by now.
    Scripted["https://two/"] = Says(R"({"config": ["http://127.0.0.1:4711/", "https://gone/"], "login": ["https://c"]})");
    EXPECT_EQ(domain(), "https://c/login/");

    // When the kept document's sources are gone, or its file is broken, the shipped document counts. An address on this machine is not
    // asked, since its port may belong to anybody by now.
    Scripted = {{"127.0.0.1", Says(R"({"login": ["https://c"]})")}, {"https://c/", Says("")}};
    EXPECT_EQ(domain(), kAddress + "/login/");
    WriteFile(cache, AsBytes("broken"));
    EXPECT_EQ(domain(), kAddress + "/login/");

    // The built-in document names a deployment on this machine, whose list is not kept.
    const Bytes kept = ReadFile(cache);
    Platform::Settings().ShippedData = Folder.Path + "/none";
    Scripted = {{"localhost", Says(R"({"login": ["https://c"]})")}, {"https://c/", Says("")}};
    EXPECT_EQ(domain(), "https://c/login/");
    EXPECT_EQ(ReadFile(cache), kept);
    Scripted = {{"publisher.test", Silence()}};
    EXPECT_EQ(domain(), "none");
    EXPECT_EQ(Calls.Last().Address, "http://localhost/domains.json");
}

TEST_F(Account, PostsEscapedForms) {
    Secrets.AddRange(Array<Text> {"pass~~~word", "cGFzc35", "fresh-token"});
    Scripted = {{"/api/accountLogin", Says(R"({"result": "0000", "jwt": "fresh-token"})")}, {"/api/accountBindGame", Says("{}")}};
    novakit::PostResult result;
    const novakit::Novakit::Posted take {this, [&](const novakit::PostResult& got) { result = got; }};

    Await(MarivelSDK::Client()->PostLogin("a&b", "pass~~~word", "758", take));
    // The password travels in Base64, whose + and = become %2B and %3D, because a bare + in a form
    // means a space. An unescaped & in the account would begin a new field.
    EXPECT_EQ(BodyOf("/api/accountLogin"), "account=a%26b&password=cGFzc35%2BfndvcmQ%3D&game_id=758&platform=R15");
    EXPECT_EQ(result.Token, "fresh-token");

    // Not awaited, hence the Pass below. An answer without a result code has to replace the
    // earlier success with a failure, reported as -1.
    MarivelSDK::PostAccountBindGame("758", "player", take);
    Pass(0.2);
    EXPECT_FALSE(result.IsSuccess());
    EXPECT_EQ(result.Result, "-1");
}

TEST_F(Account, PhonesReportLoginsThroughTheVendorsLibrary) {
    // Static because member functions of a local class cannot use the surrounding automatic
    // variables. It outlives the test, hence the Clear.
    static Array<Text> heard;
    struct Library final : Vorlu {
        void Login(const Text& gameAccount, const Text& platformUserId) override { heard.Add(gameAccount + " " + platformUserId); }
        void Logout() override { heard.Add("out"); }
    };
    heard.Clear();
    Vorlu::Make = [](const Text& appKey) { return heard.Add(appKey), std::make_unique<Library>(); };
    Platform::Settings().Kind = PlatformKind::IPhone;
    Secrets.Add(Options().ConsumerKey = "CONSUMER-KEY");
    StartAgain();
    ASSERT_TRUE(GetUser());
    Facade().OnGameLoginSucceed("player");

    Options().AppId = " ";
    StartAgain();
    Facade().OnGameLoginSucceed("nobody");
    // This hook is static, so it is emptied before later tests can get a Library.
    Vorlu::Make = {};
    EXPECT_EQ(heard, (Array<Text> {"CONSUMER-KEY", "out", "player 1"}));
    EXPECT_EQ(QTMFacade::GetPlatform(), ClientLoginPlatform::Marivel_Ios);
}

TEST_F(Account, TheBrowserReportsByRequests) {
    using Event = VorluWebGLApiClient::BaseRequest;
    auto startWith = [&](const Text& version) {
        Platform::Settings().Version = version;
        VorluWebGLApiClient client("KEY", "https://trace/api/trace/request");
        Await(client.SendAppStartAsync());
        EXPECT_TRUE(BodyOf("trace").EndsWith(R"("action":"appStart"})")) << BodyOf("trace");
        Await(client.SendLoginAsync("player", "7"));
        return FromJson<Event>(BodyOf("trace"));
    };
    // The starts run in this order. The version code is the third part of the version: 103 for
    // "1.2.0,57,103", 0 for "1.3.0", which has none. Each client gets a new session, the device id
    // changes with the version, and androidId survives that change.
    const Event first = startWith("1.2.0,57,103"), second = startWith("1.2.0,57,103"), newer = startWith("1.3.0");
    EXPECT_EQ(first.versionCode, 103);
    EXPECT_EQ(newer.versionCode, 0);
    EXPECT_EQ(first.platformUserId, "7");
    EXPECT_NE(first.sessionId, second.sessionId);
    EXPECT_EQ(first.deviceId, second.deviceId);
    EXPECT_NE(first.deviceId, newer.deviceId);
    EXPECT_EQ(first.androidId, newer.androidId);
}

TEST_F(Account, TheWebPublishersHelpersKnowNoUser) {
    int answers = 0;
    const Handle<Component> host = GData::RoutineHost;
    // The helper appends ?v= to its path. The other path has no answer, so that list falls back to
    // coin.1, whereas an empty line in a received list stays as an empty id.
    Scripted = {{"https://a/ids?v=", Says("one\n\ntwo")}};
    QTMPlayerHelper listed, unlisted;
    listed.Init(host, {.QtmIapProductIdPath = "https://a/ids"});
    unlisted.Init(host, {.QtmIapProductIdPath = "https://a/none"});
    // The action counts answers without a user. The total of 3 comes from both QTMAuth calls and
    // the second QTMGet; the first fails without calling its action.
    Await(listed.QTMAuth({this, [&](const QTMPlayerHelper::QTMIapAuthData* user) { answers += !user; }}));
    Pass(0.2);
    EXPECT_EQ(listed.ProductIds(), (Array<Text> {"one", "", "two"}));
    EXPECT_EQ(unlisted.ProductIds(), Array<Text> {"coin.1"});
    IQTMHelper::CoverScreen();
    listed.FailurePurchase("one", "closed");
    EXPECT_TRUE(TakeAlert().EndsWith("closed"));

    QTMAndroidHelper android;
    EXPECT_THROW(android.BuyProduct(1, {}, {}), InvalidOperation);
    EXPECT_EQ(TakeAlert(), "Helper Not Init");
    android.Init(host, {});
    Await(android.QTMAuth({this, [&](const QTMAndroidHelper::QTMAuthData* user) { answers += !user; }}));

    const Action<const QTMGetData*> got {this, [&](const QTMGetData* user) { answers += !user; }};
    EXPECT_EQ(Await(Facade().QTMGet(got)), RoutineOutcome::Failed);
    EXPECT_TRUE(TakeError().EndsWith("androidHelp Null"));
    QTMHelper::Instance = std::make_unique<QTMFacade>(std::make_unique<QTMAndroidHelper>());
    Await(Facade().QTMGet(got));
    EXPECT_EQ(answers, 3);
    EXPECT_FALSE(Facade().IsMarivelGuest());
}
