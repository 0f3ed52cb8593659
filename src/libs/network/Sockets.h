#pragma once

#include "libs/utilities/Array.h"

#include <chrono>
#include <functional>
#include <memory>
#include <span>

namespace NX::Network {

struct SocketOptions {
    /// One package a binary message at path "/game"; else packages stand back to back on a plain stream.
    bool WebSocket = true;
    /// A client checks the server's certificate against the system's authorities; a server shows the one in `CertificateFile`.
    bool Tls = false;
    Text CertificateFile {};
    Text KeyFile {};
    /// Of the length before every package, and the largest one; a WebSocket has no use for them.
    uint8_t LengthBytes = 4;
    int64_t MaxLength = 0xFFFFFFFF;
    /// How long a package may stand still on a plain stream. Between packages a stream may be silent for ever.
    std::chrono::milliseconds SendTimeout {3000}, ReceiveTimeout {6000};
    /// How long the server may be silent on a WebSocket. The client asks for a sign of life in time, since a line can die unnoticed.
    std::chrono::milliseconds IdleLimit {20000};
    /// Sends every WebSocket message in pieces of this size, as proxies do; 0 sends it whole.
    size_t PieceBytes = 0;
};

/// A socket that carries whole packages. Any thread may send and close.
class PackageSocket {
public:
    /// They run on the loop's thread. What `Opened` or `Received` throw ends the connection.
    struct Events {
        std::function<void()> Opened;
        std::function<void(std::span<const uint8_t> package)> Received;
        /// Runs once, also when the socket never opened, and nothing follows it.
        std::function<void(const Text& reason)> Closed;
    };

    virtual ~PackageSocket() = default;
    virtual void Send(Bytes package) = 0;
    virtual void Close() = 0;
};

/// A thread that serves sockets until it is destroyed; then they are cut.
class SocketLoop {
public:
    SocketLoop();
    ~SocketLoop();

    std::shared_ptr<PackageSocket> Connect(const SocketOptions& options, const Text& host, int port, PackageSocket::Events events);

    /// Takes connections of this user's programs on the loopback address and gives the port. `accept` makes the events of each new socket.
    int Listen(const SocketOptions& options, std::function<PackageSocket::Events(std::weak_ptr<PackageSocket>)> accept);

    /// Runs it again and again on the loop's thread, with that pause before each time.
    void Repeat(std::chrono::milliseconds pause, std::function<void()> run);

private:
    struct State;
    std::unique_ptr<State> _state;
};

}  // namespace NX::Network
