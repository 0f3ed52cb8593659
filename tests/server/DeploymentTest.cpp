#include "engine/http/Http.h"
#include "engine/testing/TestEngine.h"
#include "libs/settings/SettingIO.h"
#include "server/Deployment.h"
#include "tests/engine/TemporaryFolder.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Deployment, ServesWhatItsOptionsName) {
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
}
