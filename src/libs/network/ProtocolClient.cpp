/*
 * Runs one client connection and turns what its socket reports into a queue of events that the
 * owner drains by polling. The callbacks given to the socket run on the loop's thread, decode
 * packages there and append to the Link, while the owner's calls read it under the same lock. The
 * state in the Link moves only forward, from New over Connecting and Open to Ended, and it decides
 * who settles the future of ConnectAsync. Sending needs the Open state, so ConnectAsync comes
 * first.
 */
#include "libs/network/ProtocolClient.h"

#include "libs/utilities/Format.h"
#include "libs/utilities/Logger.h"
#include "libs/utilities/WorkerPool.h"

#include <deque>

namespace NX::Network {

// The client takes one event a frame, so a server that sends without end would fill the memory. A login has some hundred kilobytes.
constexpr size_t kMaxWaitingEvents = 10000, kMaxWaitingBytes = size_t {32} << 20;

// The callbacks hold it by shared pointer and do not refer to the client itself, so they stay
// valid after the client is destroyed.
struct ProtocolClient::Link {
    enum class State { New, Connecting, Open, Ended };

    const std::shared_ptr<const ProtocolSerializer> Serializer;
    const SocketOptions Options;

    std::mutex Lock;  // guards what follows
    State Is = State::New;
    std::deque<std::pair<ProtocolClientEvent, size_t>> Events;  // each with the bytes of its message
    size_t WaitingBytes = 0;
    std::promise<void> Attempt;

    bool IsOpen() {
        std::lock_guard lock(Lock);
        return Is == State::Open;
    }
    /// False when the client has ended meanwhile; nothing follows the Disconnect event.
    bool Push(ProtocolClientEvent e, size_t bytes = 0);
    /// False when it had ended before.
    bool End(const Text& reason);
};

ProtocolClient::ProtocolClient(std::shared_ptr<const ProtocolSerializer> serializer, SocketOptions options) {
    if (!serializer) throw ArgumentNull("serializer");
    // The socket cuts a TCP stream into packages by these two values, so they must match the
    // prefix that the serializer writes.
    options.LengthBytes = serializer->Options().LenghtByteCount();
    options.MaxLength = serializer->Options().MaxPayloadByteCount;
    _link = std::make_shared<Link>(std::move(serializer), std::move(options));
}

ProtocolClient::~ProtocolClient() {
    Dispose();
    // The channel holds timers and sockets of the loop, so this reference must go before a worker
    // may destroy the loop.
    _socket = nullptr;
    // Destroying the loop may wait for an address or for a goodbye to a peer that no longer answers, so a worker does it.
    if (_loop) RunOnWorker([loop = std::move(_loop)] {});
}

ProtocolClientType ProtocolClient::ClientType() const {
    return _link->Options.WebSocket ? ProtocolClientType::WebSocket : ProtocolClientType::Tcp;
}

bool ProtocolClient::Connected() const {
    return _link->IsOpen();
}

bool ProtocolClient::TryGetEvent(ProtocolClientEvent& e) {
    std::lock_guard lock(_link->Lock);
    if (_link->Events.empty()) return false;
    _link->WaitingBytes -= _link->Events.front().second;
    e = std::move(_link->Events.front().first);
    _link->Events.pop_front();
    return true;
}

void ProtocolClient::SendProtocol(const Ref<ProtocolBase>& protocol) {
    if (!protocol) throw ArgumentNull("protocol");
    if (!Connected()) throw InvalidOperation("Client not connected.");
    Bytes package = _link->Serializer->SerializePrefixLength(protocol);
    int64_t limit = _link->Options.MaxLength;
    // The whole package counts here, prefix included: with a 2-byte prefix and a limit of 65535, a
    // payload of 65533 bytes is the longest that passes.
    if (package.Count() > limit) {
        throw IoError(Format("Send package size over MaxPackageSize {0} by protocol {1}.", limit, ToString(protocol)));
    }
    _socket->Send(std::move(package));
}

void ProtocolClient::Send(Bytes data) {
    if (!Connected()) throw InvalidOperation("Client not connected.");
    int64_t limit = _link->Options.MaxLength;
    if (data.Count() > limit) throw IoError(Format("Send package size over MaxPackageSize {0}.", limit));
    if (data.IsEmpty()) throw IoError("Package data size is zero");
    _socket->Send(std::move(data));
}

std::future<void> ProtocolClient::ConnectAsync(const Text& host, int port) {
    if (host.IsNull()) throw ArgumentNull("host");
    {
        std::lock_guard lock(_link->Lock);
        if (_link->Is == Link::State::Open) throw InvalidOperation("Client connected.");
        if (_link->Is != Link::State::New) throw InvalidOperation("A client connects only once.");
        _link->Is = Link::State::Connecting;
    }
    const SocketOptions& options = _link->Options;
    if (options.WebSocket) Logger::Instance().Notice("ConnectServer {0}://{1}:{2}/game", options.Tls ? "wss" : "ws", host, port);
    std::future<void> attempt = _link->Attempt.get_future();
    _loop = std::make_shared<SocketLoop>();
    PackageSocket::Events events;
    events.Opened = [link = _link] {
        // Push opens the state under the lock, so either this or End settles the promise, not
        // both.
        if (link->Push({ProtocolClientEventType::Connect})) link->Attempt.set_value();
    };
    events.Received = [link = _link](std::span<const uint8_t> package) {
        size_t bytes = 0;
        Ref<ProtocolBase> protocol = link->Serializer->DeserializePrefixLength(package, &bytes);
        // Thrown inside the socket's handler, this ends the connection with a Disconnect event, as
        // does whatever the decoding throws.
        if (!protocol) throw ArgumentNull("protocol");
        link->Push({ProtocolClientEventType::Receive, std::move(protocol)}, bytes);
    };
    events.Closed = [link = _link](const Text& reason) {
        if (link->End(reason)) Logger::Instance().Warning("Connection lost: {0}", reason);
    };
    _socket = _loop->Connect(options, host, port, std::move(events));
    return attempt;
}

void ProtocolClient::Dispose() {
    _link->End("Client disposed.");
    if (_socket) _socket->Close();
}

bool ProtocolClient::Link::Push(ProtocolClientEvent e, size_t bytes) {
    std::lock_guard lock(Lock);
    if (Is == State::Ended) return false;
    // Tested before adding, so one message may overshoot: with 31 MB waiting, another of 5 MB is
    // still taken and the next is refused. The error ends the connection.
    if (Events.size() >= kMaxWaitingEvents || WaitingBytes >= kMaxWaitingBytes) throw IoError("The server sends more than can be taken.");
    Is = State::Open;
    Events.emplace_back(std::move(e), bytes);
    WaitingBytes += bytes;
    return true;
}

bool ProtocolClient::Link::End(const Text& reason) {
    State state;
    {
        std::lock_guard lock(Lock);
        state = std::exchange(Is, State::Ended);
        if (state == State::Ended) return false;
        // Added past the limits that Push checks, so the owner learns of the end even when the
        // queue is full.
        Events.push_back({{ProtocolClientEventType::Disconnect}, 0});
    }
    // From New nobody waits on the future, and from Open the Opened callback settles it.
    if (state != State::Connecting) return true;
    if (Options.WebSocket) {
        Attempt.set_value();
    } else {
        Attempt.set_exception(std::make_exception_ptr(IoError(reason)));
    }
    return true;
}

}  // namespace NX::Network
