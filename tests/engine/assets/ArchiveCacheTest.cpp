#include "engine/assets/ArchiveCache.h"
#include "engine/http/LocalServer.h"
#include "engine/platform/Files.h"
#include "engine/testing/TestEngine.h"
#include "tests/engine/TemporaryFolder.h"

using namespace engine;

TEST(ArchiveCache, KeepsOnlyWhatHasTheRightHash) {
    TestEngine engine;
    TemporaryFolder folder;
    std::atomic<int> asked = 0;
    std::string content = "version 1";
    LocalServer server([&](const auto&) { return ++asked, LocalServer::Ok(content); });
    auto fetch = [&](std::string_view wanted) {
        HttpRequest request = ArchiveCache::Fetch(server.Address("/a"), "a", Hash128::Of(AsBytes(wanted)));
        while (!request.IsDone()) engine.Step();
        return request.Result() == HttpResult::Success ? request.Text() : NameOf(request.Result());
    };
    EXPECT_EQ(fetch("version 1"), "version 1");
    EXPECT_EQ(fetch("version 1"), "version 1");
    EXPECT_EQ(asked, 1);

    // A damaged copy is fetched again.
    Hash128 first = Hash128::Of(AsBytes("version 1"));
    WriteFile(folder.Path + "/archives/a/" + first.Text(), AsBytes("version"));
    EXPECT_EQ(fetch("version 1"), "version 1");
    EXPECT_EQ(asked, 2);

    // The server does not have the new version yet: the request fails, and the old version stays in the cache.
    EXPECT_EQ(fetch("version 2"), "DataError");
    EXPECT_EQ(ArchiveCache::Hashes("a"), Array {first});
    content = "version 2";
    EXPECT_EQ(fetch("version 2"), "version 2");
    EXPECT_EQ(ArchiveCache::Hashes("a"), Array {Hash128::Of(AsBytes("version 2"))});

    ArchiveCache::Clear();
    EXPECT_TRUE(ArchiveCache::Hashes("a").IsEmpty());
    EXPECT_TRUE(ArchiveCache::Fetch(server.Address("/a"), "../a", first).IsDone());
}
