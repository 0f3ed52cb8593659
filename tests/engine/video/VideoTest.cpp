/*
 * Plays a small film through the video player and checks, by the colour of the first pixel, which
 * part is shown as time passes. Results come from a worker, so a test waits for them with frames
 * that take no time and moves the film only by explicit amounts. The pictures reach the test
 * through an image component on the player's own object.
 */
#include "engine/render/PictureHolder.h"
#include "engine/testing/TestEngine.h"
#include "engine/video/VideoPlayer.h"

#include <filesystem>

using namespace engine;

namespace {

const Text film = (std::filesystem::current_path() / "tests/engine/video/red-blue.mp4").string();

// Runs frames, in which no time passes, until a worker's result makes `isDone` true.
template <class F>
void Await(TestEngine& engine, F isDone) {
    auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
    while (!isDone()) {
        if (std::chrono::steady_clock::now() > end) throw InvalidOperation("Nothing came; do the tests run in the project's folder?");
        engine.Advance(0, 0);
    }
}

class TestImage final : public Component, public PictureHolder {
    COMPONENT(TestImage)

public:
    void SetPicture(const Picture& picture) override { _picture = picture; }
    bool Shows(Color color) const {
        // Without a picture of width 64 the pixel counts as 0, which is neither red nor blue.
        // Compression shifts colours, hence a bound of 200 instead of a test for 255.
        uint32_t pixel = _picture && _picture.Width() == 64 ? _picture.Pixels()[0] : 0;
        bool isRed = (pixel >> 16 & 0xFF) > 200, isBlue = (pixel & 0xFF) > 200;
        return isRed == (color.R > 0) && isBlue == (color.B > 0);
    }

private:
    Picture _picture;
};
COMPONENT_FIELDS(TestImage)

constexpr Color Red {1, 0, 0}, Blue {0, 0, 1};

}  // namespace

TEST(Video, ShowsItsPicturesInTime) {
    TestEngine engine;
    Handle<SceneObject> object = World::Make("Video");
    Handle<TestImage> canvas = object->Add<TestImage>();
    Handle<VideoPlayer> player = object->Add<VideoPlayer>();
    int prepared = 0, ended = 0;
    player->Prepared.Add({player.Get(), [&] { ++prepared; }});
    player->Ended.Add({player.Get(), [&] { ++ended; }});
    player->source = film;
    player->Play();
    EXPECT_FALSE(player->IsPrepared());
    Await(engine, [&] { return prepared == 1; });
    EXPECT_TRUE(player->IsPlaying());
    Await(engine, [&] { return canvas->Shows(Red); });

    engine.Advance(0, 0.7);
    Await(engine, [&] { return canvas->Shows(Blue); });
    player->Pause();
    engine.Advance(0, 5);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(ended, 0);
    player->loop = true;
    player->Play();
    engine.Advance(0, 0);
    // The pause held the film at 0.7, so this leads to 1.1, past its end; with loop on it is red
    // again.
    engine.Advance(0, 0.4);
    Await(engine, [&] { return canvas->Shows(Red); });
    player->loop = false;
    engine.Advance(0, 0);
    engine.Advance(0, 2);
    EXPECT_FALSE(player->IsPlaying());
    // Just one end: the pass through the loop did not count.
    EXPECT_EQ(ended, 1);

    player->source = "other";
    EXPECT_FALSE(player->IsPrepared());
}

TEST(Video, AVideoThatCannotPlayCountsAsPlayed) {
    TestEngine engine;
    Handle<VideoPlayer> player = World::Make("Video")->Add<VideoPlayer>();
    int failed = 0;
    player->Failed.Add({player.Get(), [&] { ++failed; }});
    for (const char* source : {"/nowhere.mp4", "/proc/self/status"}) {
        player->source = source;
        player->Play();
        // The failure is reported in a later frame and not by Play itself, so the count taken here
        // is still the old one.
        int before = failed;
        Await(engine, [&] { return failed > before; });
        // A failed source still counts as prepared, so code that waits for this does not hang.
        EXPECT_TRUE(player->IsPrepared());
        EXPECT_FALSE(player->IsPlaying());
    }
}
