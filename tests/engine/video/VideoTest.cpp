#include "engine/testing/TestEngine.h"
#include "engine/video/VideoPlayer.h"

#include <filesystem>

using namespace engine;

namespace {

const Text film = (std::filesystem::current_path() / "tests/engine/video/red-blue.mp4").string();

// Runs frames on which no time passes until a worker has done its part.
template <class F>
void Await(TestEngine& engine, F isDone) {
    while (!isDone()) engine.Advance(0, 0);
}

char ColorOf(const Picture& picture) {
    if (!picture) return '-';
    uint32_t pixel = picture.Pixels()[0];
    return (pixel >> 16 & 0xFF) > 200 ? 'r' : (pixel & 0xFF) > 200 ? 'b' : '?';
}

}  // namespace

TEST(Video, ShowsItsPicturesInTime) {
    TestEngine engine;
    Handle<VideoPlayer> player = World::Make("Video")->Add<VideoPlayer>();
    int prepared = 0, ended = 0;
    player->Prepared.Add({player.Get(), [&] { ++prepared; }});
    player->Ended.Add({player.Get(), [&] { ++ended; }});
    player->source = film;
    player->Play();
    EXPECT_FALSE(player->IsPrepared());
    Await(engine, [&] { return prepared == 1; });
    EXPECT_TRUE(player->IsPlaying());
    Await(engine, [&] { return player->Shown().Width() == 64; });
    EXPECT_EQ(ColorOf(player->Shown()), 'r');

    engine.Advance(0, 0.7);
    Await(engine, [&] { return ColorOf(player->Shown()) == 'b'; });
    player->Pause();
    engine.Advance(0, 5);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(ended, 0);
    player->loop = true;
    player->Play();
    engine.Advance(0, 0);
    engine.Advance(0, 0.4);
    Await(engine, [&] { return ColorOf(player->Shown()) == 'r'; });
    player->loop = false;
    engine.Advance(0, 0);
    engine.Advance(0, 2);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(ended, 1);

    player->source = "other";
    EXPECT_FALSE(player->IsPrepared());
}

TEST(Video, WhatCannotPlayCountsAsPlayed) {
    TestEngine engine;
    Handle<VideoPlayer> player = World::Make("Video")->Add<VideoPlayer>();
    int failed = 0;
    player->Failed.Add({player.Get(), [&] { ++failed; }});
    for (const char* source : {"/nowhere.mp4", "/proc/self/status"}) {
        player->source = source;
        player->Play();
        int before = failed;
        Await(engine, [&] { return failed > before; });
        EXPECT_TRUE(player->IsPrepared());
        EXPECT_FALSE(player->IsPlaying());
    }
}
