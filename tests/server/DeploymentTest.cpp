#include "engine/http/Http.h"
#include "engine/testing/TestEngine.h"
#include "libs/settings/SettingIO.h"
#include "protocol/Banners.h"
#include "protocol/Login.h"
#include "protocol/LoginGifts.h"
#include "server/Deployment.h"
#include "tests/engine/TemporaryFolder.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Deployment, ServesWhatItsOptionsNameAndNewsInTheLanguageOfTheTables) {
    TemporaryFolder folder;
    TestEngine engine;
    WriteFile(folder.Path + "/packed/windows/a b", AsBytes("archive"));
    WriteFile(folder.Path + "/secret", AsBytes("secret"));
    server::Deployment deployment(folder.Path + "/packed", folder.Path);
    auto ask = [&](HttpRequest request) {
        while (!request.IsDone()) {
            engine.Step(1, 0);
            std::this_thread::yield();
        }
        return request;
    };
    std::string options(AsText(ReadFile(folder.Path + "/sb_opt.json")));
    size_t at = options.find("http://");
    Text base = options.substr(at, options.find('/', at + 7) - at);

    auto list = NX::Settings::SettingIO::ReadXml<game::ConnectionSetting>(ask(Http::Get(base + "/connection.xml")).Text(), "connection");
    ASSERT_EQ(list.Count(), 1u);
    EXPECT_EQ(list[0].Port, deployment.Game().Connection().Port);
    EXPECT_EQ(ask(Http::Get(base + "/windows/a%20b?v=1")).Text(), "archive");
    EXPECT_EQ(ask(Http::Head(base + "/windows/a%20b")).Header("Content-Length"), "7");
    EXPECT_EQ(ask(Http::Get(base + "/%2E%2E/secret")).Status(), 404);

    auto sampleTexts = [&](const Text& language) {
        ask(Http::Get(base + "/" + language + "/settings.bytes.hash"));
        std::vector<Text> texts;
        deployment.Game().Change([&](server::Player& player) {
            for (const auto& news : player.Get<game::M2C_LoadBanner>()->AnnouncementDatas)
                texts.insert(texts.end(), {news->Title, news->Content});
            for (const auto& days : player.Get<game::M2C_LoadLoginGift>()->OpenDatas)
                texts.insert(texts.end(), {days->Title, days->Comment});
            for (const auto& line : player.Get<game::M2C_LoadMarquee>()->Datas) texts.push_back(line->Content);
        });
        return texts;
    };
    deployment.Game().Become(server::Sample::Late);
    const auto english = sampleTexts("en"), japanese = sampleTexts("jp"), chinese = sampleTexts("tw");
    ASSERT_FALSE(english.empty());
    for (size_t i = 0; i < english.size(); ++i) EXPECT_TRUE(japanese[i] != english[i] && chinese[i] != japanese[i]) << english[i].View();
    EXPECT_EQ(sampleTexts("en"), english);
}

TEST(Deployment, ServesNobodyButTheGame) {
    TemporaryFolder folder;
    TestEngine engine;
    server::Deployment deployment(folder.Path, folder.Path);
    const Text address = deployment.Publisher().Address;
    HttpRequest request = Http::Get(address + "/server_env", {.Headers = {{"Origin", "https://elsewhere.test"}}});
    while (!request.IsDone()) engine.Step(1, 0);
    EXPECT_EQ(request.Status(), 403);

    const auto leadsBack = [&](const Text& callback) {
        const Text target = "/login/?login=true&callback=" + Url::Encode(callback);
        return !deployment.Publisher().Answer({.Target = std::string(target)})->Location.IsEmpty();
    };
    EXPECT_TRUE(leadsBack("http://127.0.0.1:1234/secret"));
    for (const char* elsewhere : {"https://elsewhere.test/", "http://127.0.0.1.elsewhere.test/", "http://127.0.0.1:1@elsewhere.test/",
                                  "http://127.0.0.1:1\\@elsewhere.test/", "http://127.0.0.1:1", ""})
        EXPECT_FALSE(leadsBack(elsewhere)) << elsewhere;

    const auto login = New<game::C2M_ClientLogin>({.ProtocolHash = server::GameServer::ProtocolHash()});
    EXPECT_EQ(deployment.Game().Ask(login)->Result, game::ClientLoginResult::RejectTokenError);
}
