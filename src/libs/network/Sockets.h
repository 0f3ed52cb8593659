#pragma once

#include "libs/utilities/Array.h"

#include <chrono>
#include <functional>
#include <memory>
#include <span>

namespace NX::Network {

struct SocketOptions {
    /// True for a WebSocket at path "/game", with one package in each binary message. False for a plain stream with packages back to back.
    bool WebSocket = true;
    /// A client checks the server's certificate against the system's authorities; a server shows the one in `CertificateFile`.
    bool Tls = false;
    Text CertificateFile {};
    Text KeyFile {};
    /// For a plain stream: how many bytes the length before every package takes, and the largest length that is accepted.
    uint8_t LengthBytes = 4;
    int64_t MaxLength = 0xFFFFFFFF;
    /// How long a package may stand still on a plain stream. Between packages a stream may be silent for ever.
    std::chrono::milliseconds SendTimeout {3000}, ReceiveTimeout {6000};
    /// How long the server may be silent on a WebSocket. The client pings it in time, since a connection can be lost unnoticed.
    std::chrono::milliseconds IdleLimit {20000};
    /// Sends every WebSocket message in pieces of this size, as proxies do; 0 sends it whole.
    size_t PieceBytes = 0;
};

/// A socket that carries whole packages. Any thread may send and close.
class PackageSocket {
public:
    /// They run on the loop's thread. If `Opened` or `Received` throws, the connection ends.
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

    /// Takes connections of this user's programs on the loopback address and returns the port. `accept` makes the events of each new
    /// socket.
    int Listen(const SocketOptions& options, std::function<PackageSocket::Events(std::weak_ptr<PackageSocket>)> accept);

    /// Calls `run` again and again on the loop's thread, with `pause` before each call.
    void Repeat(std::chrono::milliseconds pause, std::function<void()> run);

private:
    struct State;
    std::unique_ptr<State> _state;
};

}  // namespace NX::Network
