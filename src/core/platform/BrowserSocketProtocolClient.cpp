#include "core/platform/BrowserSocketProtocolClient.h"

#include "engine/log/Log.h"
#include "libs/utilities/Format.h"

namespace game {

using namespace NX::Network;

bool BrowserSocketProtocolClient::TryGetEvent(ProtocolClientEvent& e) {
    if (_nativeIdentity == kNoSocket) return false;
    const int32_t state = State();
    const int32_t length = _page->SocketRecvLength(_nativeIdentity);
    // A server may speak and leave between two frames.
    if (!_connectEventTriggered && (state == SocketBridge::SocketStateOpen || length > 0)) {
        _connectEventTriggered = true;
        e = {ProtocolClientEventType::Connect};
        return true;
    }
    if (length > 0) {
        Bytes package(static_cast<uint32_t>(length));
        _page->SocketRecv(_nativeIdentity, package);
        try {
            Ref<ProtocolBase> protocol = _serializer->DeserializePrefixLength(package);
            if (!protocol) throw ArgumentNull("protocol");
            e = {ProtocolClientEventType::Receive, std::move(protocol)};
            return true;
        } catch (const std::exception& fault) {
            Log::Warning(Format("Connection lost: {0}", fault.what()));
        }
    } else if (state != SocketBridge::SocketStateClosed && !_disposed) {
        return false;
    }
    Dispose();
    _nativeIdentity = kNoSocket;
    e = {ProtocolClientEventType::Disconnect};
    return true;
}

void BrowserSocketProtocolClient::SendProtocol(const Ref<ProtocolBase>& protocol) {
    ThrowIfNotConnected();
    _page->SocketSend(_nativeIdentity, _serializer->SerializePrefixLength(protocol));
}

void BrowserSocketProtocolClient::Send(Bytes data) {
    ThrowIfNotConnected();
    _page->SocketSend(_nativeIdentity, data);
}

std::future<void> BrowserSocketProtocolClient::ConnectAsync(const Text&, int) {
    throw NotSupported("Call the public IEnumerator ConnectRoutine(string host, int port)");
}

Routine BrowserSocketProtocolClient::ConnectRoutine(Text host, int port) {
    if (_nativeIdentity != kNoSocket || _disposed) throw InvalidOperation("Socket already connected.");
    _nativeIdentity = _page->SocketCreate(Format("{0}://{1}:{2}/game", _useWss ? "wss" : "ws", host, port));
    co_await Until {[this] { return State() != SocketBridge::SocketStateConnecting; }};
}

void BrowserSocketProtocolClient::Dispose() {
    if (std::exchange(_disposed, true) || _nativeIdentity == kNoSocket) return;
    _page->SocketClose(_nativeIdentity);
}

Text BrowserSocketProtocolClient::error() const {
    if (Connected()) return "";
    std::array<char, 1024> text {};
    if (_nativeIdentity != kNoSocket) _page->SocketError(_nativeIdentity, text);
    // The page need not know a reason.
    return text[0] ? Text(std::string_view(text.data(), strnlen(text.data(), text.size()))) : "Socket not connected.";
}

void BrowserSocketProtocolClient::ThrowIfNotConnected() const {
    if (!Connected()) throw InvalidOperation("Socket not connected.");
}

}  // namespace game
