#pragma once

#include "libs/network/ProtocolSerializer.h"
#include "libs/network/Sockets.h"

#include <future>

namespace NX::Network {

enum class ProtocolClientType : uint8_t { None, Tcp, WebSocket };
enum class ProtocolClientEventType : uint8_t { None, Connect, Receive, Disconnect };

struct ProtocolClientEvent {
    ProtocolClientEventType EventType = ProtocolClientEventType::None;
    Ref<ProtocolBase> Protocol {};  // the message of a Receive event, never null there
};

/// One connection to a server. A client connects only once; a new connection needs a new client. What happens is kept as events until the
/// owner takes them: Connect, any number of Receive, and one Disconnect at the end.
class IProtocolClient {
public:
    virtual ~IProtocolClient() = default;

    virtual ProtocolClientType ClientType() const = 0;
    /// Whether packages can be sent now.
    virtual bool Connected() const = 0;
    /// Takes the oldest event. False when none waits; never blocks.
    virtual bool TryGetEvent(ProtocolClientEvent& e) = 0;
    /// Sends one message as one package. Throws `InvalidOperation` when not connected.
    virtual void SendProtocol(const Ref<ProtocolBase>& protocol) = 0;
    /// Sends one ready package.
    virtual void Send(Bytes data) = 0;
    /// The future is ready as soon as the attempt has ended.
    virtual std::future<void> ConnectAsync(const Text& host, int port) = 0;
    /// Ends the connection. Events that wait can still be taken.
    virtual void Dispose() = 0;
};

/// What the socket clients share. Each client has a thread of its own, which reads and writes the socket and decodes messages.
class ProtocolClient : public IProtocolClient {
public:
    ~ProtocolClient() override;

    ProtocolClientType ClientType() const final;
    bool Connected() const final;
    bool TryGetEvent(ProtocolClientEvent& e) final;
    void SendProtocol(const Ref<ProtocolBase>& protocol) final;
    void Send(Bytes data) final;
    std::future<void> ConnectAsync(const Text& host, int port) final;
    /// Blocks until the attempt has ended.
    void Connect(const Text& host, int port) { ConnectAsync(host, port).get(); }
    void Dispose() final;

protected:
    ProtocolClient(std::shared_ptr<const ProtocolSerializer> serializer, SocketOptions options);

private:
    /// What the socket's thread uses; it may outlive the client for a moment.
    struct Link;
    std::shared_ptr<Link> _link;
    std::shared_ptr<SocketLoop> _loop;
    std::shared_ptr<PackageSocket> _socket;
};

/// One package in one binary WebSocket message, at path "/game" over "ws", or "wss" with a checked certificate. An attempt that
/// fails raises no error; it leaves the client unconnected, with a Disconnect event.
class WebSocketProtocolClient final : public ProtocolClient {
public:
    WebSocketProtocolClient(std::shared_ptr<const ProtocolSerializer> serializer, bool useWss)
        : ProtocolClient(std::move(serializer), {.Tls = useWss}) {}
};

/// Packages back to back on a plain TCP stream. An attempt that fails raises an `IoError`.
class TcpProtocolClient final : public ProtocolClient {
public:
    explicit TcpProtocolClient(std::shared_ptr<const ProtocolSerializer> serializer)
        : ProtocolClient(std::move(serializer), {.WebSocket = false}) {}

    /// Ends the connection, or the attempt to connect.
    void CancelAsyncWork() { Dispose(); }
};

}  // namespace NX::Network
