#pragma once

#include "tests/client/SampleClient.h"

#include <gtest/gtest.h>

namespace game {

/// For tests of windows: a test opens one as its caller would, and then does what a player could (tests/driver/Driver.h). It fails on every
/// logged error that it has not taken. See docs/testing.md.
///
///     TEST_F(TestClient, ExplainsThings) {
///         ShowDirectionsWnd::Create("Title", "Words");
///         EXPECT_EQ(TextOf<ShowDirectionsWnd>("_contentText"), "Words");
///         Click<ShowDirectionsWnd>("_closeBtn");
///         EXPECT_FALSE(Shown<ShowDirectionsWnd>());
///     }
class TestClient : public testing::Test, public SampleClient {
protected:
    explicit TestClient(const ClientOptions& options = {});
    ~TestClient() override;
};

/// For full screens: with the main bar, as in the home scene.
struct HomeClient : TestClient {
    explicit HomeClient(const Text& player = "mid") : TestClient({.Player = player, .HasMainBar = true}) {}
};

// `TestClient` with another sample player than "mid".

struct NewPlayer : TestClient {
    NewPlayer() : TestClient({.Player = "new"}) {}
};
struct LatePlayer : TestClient {
    LatePlayer() : TestClient({.Player = "late"}) {}
};
struct LargePlayer : TestClient {
    LargePlayer() : TestClient({.Player = "large"}) {}
};

}  // namespace game
