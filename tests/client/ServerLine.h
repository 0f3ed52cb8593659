#pragma once

#include "core/Prelude.h"

namespace server {
class GameServer;
enum class Sample : uint8_t;
}  // namespace server

namespace game {

/// While it lives, the client's connections lead straight to this server, without a socket or a thread: packages are the real ones, but a
/// reply comes in the same frame on every run. The server's clock follows the client's.
class ServerLine {
public:
    explicit ServerLine(server::GameServer& server);
    ~ServerLine();
    ServerLine(const ServerLine&) = delete;
    ServerLine& operator=(const ServerLine&) = delete;

    /// Whether the client has yet to take something that the server said.
    bool IsBusy() const;

private:
    class Connection;
    server::GameServer& _server;
    std::weak_ptr<Connection> _connection;
    double _followedTo;

    void FollowClock();
};

/// By "new", "mid", "late" or "large"; throws for another name.
server::Sample SampleNamed(const Text& name);

class Driver;
/// Logs the player in at the publisher and the server, as the login window would, and runs frames until the managers have their records.
void LogIn(Driver& driver);

}  // namespace game
