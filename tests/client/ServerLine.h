#pragma once

#include "core/Prelude.h"
#include "protocol/Message.h"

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

    /// Whether the client is about to take something that the server said.
    bool IsBusy() const;

    // These simulate a bad line.

    /// When set, it gets each message of the client, which reaches the server only by `deliver`.
    std::function<void(const Ref<ProtocolBase>& request, const std::function<void()>& deliver)> Carrier;
    /// For `seconds`, nothing reaches the client.
    void HoldBack(double seconds);
    /// For `seconds`, no connection can be made.
    void StayDown(double seconds);
    /// What the server has said and the client has not taken yet.
    Array<Ref<ProtocolBase>> OnItsWay() const;
    /// Loses all messages on their way to the client but the first `count`.
    void LoseAllBut(uint32_t count);

private:
    class Connection;
    server::GameServer& _server;
    std::weak_ptr<Connection> _connection;
    double _followedTo, _heldUntil = 0, _downUntil = 0;

    void FollowClock();
};

/// Throws when no sample player has this name.
server::Sample SampleNamed(const Text& name);

class Driver;
/// Logs the player in at the publisher and the server, as the login window would, and runs frames until the managers have their records.
void LogIn(Driver& driver);

}  // namespace game
