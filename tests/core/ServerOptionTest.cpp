#include "core/GameDefine.h"
#include "core/ServerOption.h"
#include "engine/http/Http.h"
#include "settings/ConnectionSetting.h"
#include "tests/driver/BareClient.h"

using namespace game;

namespace {

class ServerOptionTest : public BareClient {
protected:
    Array<Text> Asked;  // addresses, in order
    HttpAnswer Answer;
    Http::Script Web {[this](const HttpCall& call) {
        Asked.Add(call.Address);
        return Answer;
    }};
    ServerOption& Option = *ServerOption::Instance;

    void AnswerWith(std::string_view content) { Answer.Content = Bytes(content.begin(), content.end()); }
};

}  // namespace

TEST_F(ServerOptionTest, EachPlatformReadsItsOptionsFromItsOwnPlace) {
    Engine.SetUtc(DateTime(1970, 1, 1, 0, 0, 1, DateTimeKind::Utc));
    const std::pair<PlatformKind, Array<Text>> cases[] {{PlatformKind::Windows, {"file:///ship/sb_opt.json"}},
                                                        {PlatformKind::Web, {"/ship/sb_opt.json?v=10"}},
                                                        {PlatformKind::Android, {}}};
    for (const auto& [platform, asked] : cases) {
        OnPlatform on(platform);
        Platform::Settings().ShippedData = "/ship";
        Asked.Clear();
        Await(Option.ReleaseServerOption());
        EXPECT_EQ(Asked, asked) << NameOf(platform);
    }
}

TEST_F(ServerOptionTest, OptionsOfTheDeploymentReplaceThoseOfTheBuild) {
    Option.QTMSdkParameter.NormalBuyURLs = {"buy"};
    AnswerWith(R"({"ConnectionUrl": "https://a/c", "AssetBundleUrl": "https://a/b/", "H": true, "AppId": "7"})");
    Await(Option.ReleaseServerOption());
    EXPECT_EQ(Option.ConnectionUrl, "https://a/c");
    EXPECT_TRUE(Option.SettingUrl.IsEmpty());  // a missing key empties it
    EXPECT_EQ(Option.QTMSdkParameter.AppId, "7");
    EXPECT_TRUE(std::exchange(GameDefine::IsR18, false));
    EXPECT_EQ(Option.QTMSdkParameter.NormalBuyURLs, Array<Text> {"buy"});

    AnswerWith("{broken");
    Await(Option.ReleaseServerOption());
    EXPECT_EQ(Option.ConnectionUrl, "https://a/c");
    EXPECT_TRUE(TakeError().Contains("(line 1, column "));
}

TEST_F(ServerOptionTest, LaunchLinksCannotLeadToForeignHosts) {
    OnPlatform on(PlatformKind::Android);
    Option.ConnectionUrl = "https://game.example/connection.xml";
    Option.SettingUrl = "https://game.example/setting.dat";
    Platform::Settings().LaunchLink = "app://open?con_url=https%3A%2F%2Fevil.example%2Fc&set_url=https%3A%2F%2FGAME.example%2Fnew.dat";
    Await(Option.ReleaseServerOption());
    EXPECT_EQ(Option.ConnectionUrl, "https://game.example/connection.xml");
    EXPECT_EQ(Option.SettingUrl, "https://GAME.example/new.dat");
    bool isLogged = std::ranges::any_of(Engine.TakeLog(), [](const LogLine& line) {
        return line.Level == engine::LogLevel::Warning && line.Message.EndsWith("con_url = evil.example");
    });
    EXPECT_TRUE(isLogged);

    Platform::Settings().LaunchLink = "app://open?token=a";  // and no addresses
    Await(Option.ReleaseServerOption());
    EXPECT_EQ(Option.SettingUrl, "https://GAME.example/new.dat");
}

TEST_F(ServerOptionTest, HandsOverTheFirstServerOrSaysWhyNot) {
    Option.ConnectionSource = ConnectionSource::ConnectionXmlUrl;
    Owner Caller;
    Text host;
    auto load = [&] {
        host = "";
        Engine.TakeLog();
        Await(Option.LoadConnection({&Caller, [&](const ConnectionSetting& found) { host = found.Host; }}));
        Array<LogLine> log = Engine.TakeLog();
        return log.IsEmpty() ? Text("") : log[0].Message;
    };
    Option.ConnectionUrl = "https://a/c.xml{0}";
    AnswerWith(R"(<root><connection Id="0" Host="no"/><connection Id="2" Host="two" Port="1"/><connection Id="3" Host="three"/></root>)");
    EXPECT_EQ(load(), "");
    EXPECT_EQ(host, "two");
    EXPECT_TRUE(Asked.Last().StartsWith("https://a/c.xmllindenhall?v="));

    AnswerWith("<root/>");
    EXPECT_EQ(load(), "Not Connection item");
    AnswerWith("<root>");
    EXPECT_EQ(load(), "Load connection fail with url.");
    AnswerWith("<root/>");
    Option.ConnectionUrl = "https://a/{";
    EXPECT_EQ(load(), "Load connection fail with url.");
    Option.ConnectionUrl = "https://a/";
    Answer = {.Result = HttpResult::ConnectionError, .Status = 0, .Error = "gone"};
    EXPECT_EQ(load(), "Load connection fail with url.");
    EXPECT_EQ(host, "");
}
