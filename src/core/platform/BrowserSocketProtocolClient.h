#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"
#include "libs/network/ProtocolClient.h"

namespace game {

/// The sockets of the web page that hosts the client. It knows each by a number. Outside of a page every call throws `NotSupported`.
class SocketBridge {
public:
    enum : int32_t { SocketStateConnecting, SocketStateOpen, SocketStateCloseing, SocketStateClosed };

    virtual ~SocketBridge() = default;
    virtual int32_t SocketCreate(const Text& url) { Refuse(); }
    virtual int32_t SocketState(int32_t socketInstance) { Refuse(); }
    virtual void SocketSend(int32_t socketInstance, std::span<const uint8_t> bytes) { Refuse(); }
    /// The length of the next received message, 0 when none waits.
    virtual int32_t SocketRecvLength(int32_t socketInstance) { Refuse(); }
    /// Takes the next received message.
    virtual void SocketRecv(int32_t socketInstance, std::span<uint8_t> bytes) { Refuse(); }
    virtual void SocketClose(int32_t socketInstance) { Refuse(); }
    /// Writes the last error, with a zero behind it if there is room.
    virtual void SocketError(int32_t socketInstance, std::span<char> text) { Refuse(); }

    /// The bridge that new clients use.
    inline static std::shared_ptr<SocketBridge> Page = std::make_shared<SocketBridge>();

private:
    [[noreturn]] static void Refuse() { throw NotSupported("Only a web page has these sockets."); }
};

/// A connection to the server over a socket of the web page. Each message of the socket holds one package. Everything runs on the main
/// thread.
class BrowserSocketProtocolClient final : public NX::Network::IProtocolClient {
public:
    BrowserSocketProtocolClient(std::shared_ptr<const NX::Network::ProtocolSerializer> serializer, bool useWss)
        : _serializer(std::move(serializer)), _useWss(useWss) {}
    ~BrowserSocketProtocolClient() override { Dispose(); }

    NX::Network::ProtocolClientType ClientType() const override { return NX::Network::ProtocolClientType::WebSocket; }
    bool Connected() const override { return !_disposed && State() == SocketBridge::SocketStateOpen; }
    bool TryGetEvent(NX::Network::ProtocolClientEvent& e) override;
    void SendProtocol(const Ref<NX::Network::ProtocolBase>& protocol) override;
    void Send(Bytes data) override;
    /// Not supported, since nothing can wait for a future here.
    std::future<void> ConnectAsync(const Text& host, int port) override;
    /// Ends when the attempt to connect has ended; `error` then tells how it went.
    Routine ConnectRoutine(Text host, int port);
    void Dispose() override;

    /// Why the socket is not open; empty when it is.
    Text error() const;

private:
    static constexpr int32_t kNoSocket = -1;

    const std::shared_ptr<SocketBridge> _page = SocketBridge::Page;
    const std::shared_ptr<const NX::Network::ProtocolSerializer> _serializer;
    const bool _useWss;
    bool _disposed = false;
    bool _connectEventTriggered = false;
    int32_t _nativeIdentity = kNoSocket;  // the page's number for the socket, kept until the `Disconnect` event is taken

    int32_t State() const { return _nativeIdentity == kNoSocket ? SocketBridge::SocketStateClosed : _page->SocketState(_nativeIdentity); }
    void ThrowIfNotConnected() const;
};

}  // namespace game
