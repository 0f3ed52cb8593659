#include "libs/network/ProtocolClient.h"

#include "libs/utilities/Format.h"
#include "libs/utilities/Logger.h"

namespace NX::Network {

ProtocolClient::ProtocolClient(std::shared_ptr<const ProtocolSerializer> serializer, SocketOptions options)
    : _serializer(std::move(serializer)), _options(std::move(options)) {
    if (!_serializer) throw ArgumentNull("serializer");
    _options.LengthBytes = _serializer->Options().LenghtByteCount();
    _options.MaxLength = _serializer->Options().MaxPayloadByteCount;
}

bool ProtocolClient::Connected() const {
    std::lock_guard lock(_lock);
    return _state == State::Open;
}

bool ProtocolClient::TryGetEvent(ProtocolClientEvent& e) {
    std::lock_guard lock(_lock);
    if (_events.empty()) return false;
    e = std::move(_events.front());
    _events.pop_front();
    return true;
}

void ProtocolClient::SendProtocol(const Ref<ProtocolBase>& protocol) {
    if (!protocol) throw ArgumentNull("protocol");
    if (!Connected()) throw InvalidOperation("Client not connected.");
    Bytes package = _serializer->SerializePrefixLength(protocol);
    if (package.Count() > _options.MaxLength) {
        throw IoError(Format("Send package size over MaxPackageSize {0} by protocol {1}.", _options.MaxLength, ToString(protocol)));
    }
    _socket->Send(std::move(package));
}

void ProtocolClient::Send(Bytes data) {
    if (!Connected()) throw InvalidOperation("Client not connected.");
    if (data.Count() > _options.MaxLength) throw IoError(Format("Send package size over MaxPackageSize {0}.", _options.MaxLength));
    if (data.IsEmpty()) throw IoError("Package data size is zero");
    _socket->Send(std::move(data));
}

std::future<void> ProtocolClient::ConnectAsync(const Text& host, int port) {
    if (host.IsNull()) throw ArgumentNull("host");
    {
        std::lock_guard lock(_lock);
        if (_state == State::Open) throw InvalidOperation("Client connected.");
        if (_state != State::New) throw InvalidOperation("A client connects only once.");
        _state = State::Connecting;
    }
    if (_options.WebSocket) Logger::Instance().Notice("ConnectServer {0}://{1}:{2}/game", _options.Tls ? "wss" : "ws", host, port);
    std::future<void> attempt = _attempt.get_future();
    _loop = std::make_unique<SocketLoop>();
    _socket = _loop->Connect(_options, host, port,
                             {.Opened =
                                  [this] {
                                      if (Push({ProtocolClientEventType::Connect})) _attempt.set_value();
                                  },
                              .Received =
                                  [this](std::span<const uint8_t> package) {
                                      Ref<ProtocolBase> protocol = _serializer->DeserializePrefixLength(package);
                                      if (!protocol) throw ArgumentNull("protocol");
                                      Push({ProtocolClientEventType::Receive, std::move(protocol)});
                                  },
                              .Closed =
                                  [this](const Text& reason) {
                                      if (End(reason)) Logger::Instance().Warning("Connection lost: {0}", reason);
                                  }});
    return attempt;
}

void ProtocolClient::Dispose() {
    End("Client disposed.");
    if (_socket) _socket->Close();
}

bool ProtocolClient::Push(ProtocolClientEvent e) {
    std::lock_guard lock(_lock);
    if (_state == State::Ended) return false;
    _state = State::Open;
    _events.push_back(std::move(e));
    return true;
}

bool ProtocolClient::End(const Text& reason) {
    State state;
    {
        std::lock_guard lock(_lock);
        state = std::exchange(_state, State::Ended);
        if (state == State::Ended) return false;
        _events.push_back({ProtocolClientEventType::Disconnect});
    }
    if (state != State::Connecting) return true;
    if (_options.WebSocket) {
        _attempt.set_value();
    } else {
        _attempt.set_exception(std::make_exception_ptr(IoError(reason)));
    }
    return true;
}

}  // namespace NX::Network
