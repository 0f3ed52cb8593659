#pragma once

#include "tests/driver/Driver.h"

namespace server {
class GameServer;
}

namespace game {

struct ClientOptions {
    /// "fresh", "new", "mid", "late", "large" or "back" (server/Samples.h); empty when nobody logs in.
    Text Player = "mid";
    Text Language = "en";
    Vector2 ScreenSize {1280, 720};
    /// Begins with `ShowMainBar`.
    bool HasMainBar = false;
};

/// The client just after the login, with an empty screen. It has the sample world's tables and assets, the doors, a sample player and the
/// stand-in server.
class SampleClient : public Driver {
    struct Surroundings;
    std::unique_ptr<Surroundings> _surroundings;

public:
    explicit SampleClient(const ClientOptions& options = {});
    ~SampleClient() override;

    /// A test can script its replies and read what it was asked: server/GameServer.h.
    server::GameServer& Server;

    /// Adds what the home scene has around its windows: the main screen and the main bar. No window opens.
    void ShowMainBar();

    /// For `seconds`, nothing from the server reaches the client. A request times out after ten, and its reply comes late.
    void HoldReplies(double seconds);

protected:
    bool IsWaiting() override;
};

}  // namespace game
