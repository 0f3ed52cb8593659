#pragma once

#include "tests/driver/Driver.h"

namespace server {
class GameServer;
}

namespace game {

struct ClientOptions {
    /// "new", "mid", "late", "large" or "back"; empty: nobody logs in.
    Text Player = "mid";
    Text Language = "en";
    Vector2 ScreenSize {1280, 720};
    /// Begins with `ShowMainBar`.
    bool HasMainBar = false;
};

/// The client as it stands after the login, without the start and with an empty screen: the sample world's tables and assets, the doors, a
/// sample player and the stand-in server.
class SampleClient : public Driver {
    struct Surroundings;
    std::unique_ptr<Surroundings> _surroundings;

public:
    explicit SampleClient(const ClientOptions& options = {});
    ~SampleClient() override;

    /// server/GameServer.h tells what a test can have it say, and what it has heard.
    server::GameServer& Server;

    /// Puts up what the home scene has around its windows: the main screen and the main bar. No window opens.
    void ShowMainBar();

    /// Nothing that the server says reaches the client for so long. A request gives up after ten seconds, and its reply comes late.
    void HoldReplies(double seconds);

protected:
    bool IsWaiting() override;
};

}  // namespace game
