#include "libs/network/ProtocolClient.h"

#include "libs/utilities/Format.h"

#include <boost/asio/read.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket.hpp>
#include <deque>
#include <thread>

namespace NX::Network {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = beast::websocket;
using boost::system::error_code;

namespace {

constexpr std::chrono::seconds kConnectTime {30};
constexpr std::chrono::seconds kAnswerTime {8};  // of the peer to handshakes, the closing one too

/// Goes on with `next` unless the operation failed. What it throws ends the connection; see `Connection::Run`.
template <class F>
auto Then(F next) {
    return [next = std::move(next)](error_code error, auto&&...) {
        if (error) throw IoError(Text(error.message()));
        next();
    };
}

}  // namespace

/// The work of one client. Its thread runs from the start of the attempt to the end of the connection and alone touches the socket;
/// everything that the owner sees lies behind the lock.
class Connection {
public:
    explicit Connection(std::shared_ptr<const ProtocolSerializer> serializer) : _serializer(std::move(serializer)) {
        if (!_serializer) throw ArgumentNull("serializer");
    }
    virtual ~Connection() = default;

    const ProtocolSerializer& Serializer() const { return *_serializer; }

    bool IsOpen() const {
        std::lock_guard lock(_lock);
        return _state == State::Open;
    }

    bool TakeEvent(ProtocolClientEvent& e) {
        std::lock_guard lock(_lock);
        if (_events.empty()) return false;
        e = std::move(_events.front());
        _events.pop_front();
        return true;
    }

    std::future<void> Start(const Text& host, int port) {
        if (host.IsNull()) throw ArgumentNull("host");
        std::lock_guard lock(_lock);
        if (_state == State::Open) throw InvalidOperation("Client connected.");
        if (_state != State::New) throw InvalidOperation("A client connects only once.");
        _state = State::Connecting;
        _host = std::string(host);
        _port = std::to_string(port);
        _resolver.async_resolve(_host, _port, [this](error_code error, const asio::ip::tcp::resolver::results_type& addresses) {
            if (error) throw IoError(Text(error.message()));
            Tcp().expires_after(kConnectTime);
            Tcp().async_connect(addresses, Then([this] { Open(); }));
        });
        _thread = std::thread([this] { Run(); });
        return _attempt.get_future();
    }

    void Send(Bytes package) {
        asio::post(_io, [this, package = std::move(package)]() mutable {
            _packages.push_back(std::move(package));
            if (_packages.size() == 1) WriteNext();
        });
    }

    /// Ends the connection from any thread, once. The Disconnect event is the last one.
    void End(const char* reason) {
        State state;
        {
            std::lock_guard lock(_lock);
            state = std::exchange(_state, State::Ended);
            if (state == State::Ended) return;
            _events.push_back({ProtocolClientEventType::Disconnect});
        }
        asio::post(_io, [this] { Close(); });
        if (state == State::Connecting) AttemptFailed(_attempt, reason);
    }

    /// Waits for the thread, which has said goodbye to the peer but waits for no answer.
    void Join() {
        asio::post(_io, [this] { _io.stop(); });
        if (_thread.joinable()) _thread.join();
    }

protected:
    asio::io_context _io {1};
    std::string _host, _port;

    virtual beast::tcp_stream& Tcp() = 0;
    /// Makes the connected socket ready for packages, then calls `Opened`.
    virtual void Open() = 0;
    /// Reads one package and calls `Received` with its message.
    virtual void Read() = 0;
    /// Writes the package and calls `Written`.
    virtual void Write(asio::const_buffer package) = 0;
    virtual void Close() { Tcp().close(); }
    virtual void AttemptFailed(std::promise<void>& attempt, const char* reason) = 0;

    void Opened() {
        if (!Push({ProtocolClientEventType::Connect}, State::Open)) return;
        _attempt.set_value();
        Read();
    }
    void Received(Ref<ProtocolBase> message) {
        if (!message) throw ArgumentNull("protocol");
        if (Push({ProtocolClientEventType::Receive, std::move(message)}, State::Open)) Read();
    }
    void Written() {
        _packages.pop_front();
        if (!_packages.empty()) WriteNext();
    }

private:
    enum class State { New, Connecting, Open, Ended };

    std::shared_ptr<const ProtocolSerializer> _serializer;
    asio::ip::tcp::resolver _resolver {_io};
    std::deque<Bytes> _packages;  // the first one is being written
    std::thread _thread;

    mutable std::mutex _lock;
    State _state = State::New;
    std::deque<ProtocolClientEvent> _events;
    std::promise<void> _attempt;

    void Run() {
        for (;;) {
            try {
                _io.run();
                return;
            } catch (const std::exception& error) {
                End(error.what());
            }
        }
    }

    /// False when the connection has ended meanwhile.
    bool Push(ProtocolClientEvent e, State state) {
        std::lock_guard lock(_lock);
        if (_state == State::Ended) return false;
        _state = state;
        _events.push_back(std::move(e));
        return true;
    }

    void WriteNext() { Write(asio::buffer(_packages.front().begin(), _packages.front().Count())); }
};

namespace {

template <class Stream>
class WebSocketConnection final : public Connection {
public:
    template <class... A>
    explicit WebSocketConnection(std::shared_ptr<const ProtocolSerializer> serializer, A&... context)
        : Connection(std::move(serializer)), _socket(_io, context...) {}

private:
    static constexpr bool kIsSecure = !std::same_as<Stream, beast::tcp_stream>;

    websocket::stream<Stream> _socket;
    beast::flat_buffer _package;

    beast::tcp_stream& Tcp() override { return beast::get_lowest_layer(_socket); }

    void Open() override {
        Tcp().expires_after(kAnswerTime);
        if constexpr (kIsSecure) {
            auto& tls = _socket.next_layer();
            SSL_set_tlsext_host_name(tls.native_handle(), _host.c_str());
            tls.set_verify_mode(asio::ssl::verify_peer);
            tls.set_verify_callback(asio::ssl::host_name_verification(_host));
            tls.async_handshake(asio::ssl::stream_base::client, Then([this] { Handshake(); }));
        } else {
            Handshake();
        }
    }
    void Handshake() {
        Tcp().expires_never();  // the WebSocket layer keeps its own time
        _socket.set_option(websocket::stream_base::timeout {kAnswerTime, websocket::stream_base::none(), false});
        _socket.auto_fragment(false);
        _socket.binary(true);
        _socket.async_handshake(_host + ":" + _port, "/game", Then([this] { Opened(); }));
    }
    void Read() override {
        _socket.async_read(_package, Then([this] {
                               auto bytes = static_cast<const uint8_t*>(_package.cdata().data());
                               Ref<ProtocolBase> message = Serializer().DeserializePrefixLength({bytes, _package.size()});
                               _package.consume(_package.size());
                               Received(std::move(message));
                           }));
    }
    void Write(asio::const_buffer package) override {
        _socket.async_write(package, Then([this] { Written(); }));
    }
    void Close() override {
        if (!_socket.is_open()) return Connection::Close();
        _socket.async_close(websocket::close_code::normal, [this](error_code) { Connection::Close(); });
    }
    void AttemptFailed(std::promise<void>& attempt, const char*) override { attempt.set_value(); }
};

class TcpConnection final : public Connection {
public:
    using Connection::Connection;

private:
    beast::tcp_stream _stream {_io};
    uint8_t _prefix[8] {};
    std::vector<uint8_t> _payload;

    beast::tcp_stream& Tcp() override { return _stream; }

    void Open() override {
        _stream.expires_never();
        _stream.socket().set_option(asio::socket_base::linger(true, 1));
        _stream.socket().set_option(asio::ip::tcp::no_delay(true));
        Opened();
    }
    void Read() override {
        asio::async_read(_stream, asio::buffer(_prefix, Serializer().Options().LenghtByteCount()), Then([this] { ReadPayload(); }));
    }
    void ReadPayload() {
        int64_t length;
        std::memcpy(&length, _prefix, sizeof length);
        int64_t limit = Serializer().Options().MaxPayloadByteCount;
        if (length < 0 || length > limit) throw IoError(Format("ReadAsync payload size over maxPayloadByteCount {0}.", limit));
        if (!length) throw IoError("ReadAsync payload size zero.");
        _payload.clear();
        // The buffer grows with what arrives, whatever length the peer declares.
        asio::async_read(_stream, asio::dynamic_buffer(_payload), asio::transfer_exactly(static_cast<size_t>(length)),
                         Then([this] { Received(Serializer().DeserializePayloadOnly(_payload)); }));
    }
    void Write(asio::const_buffer package) override {
        asio::async_write(_stream, package, Then([this] { Written(); }));
    }
    void AttemptFailed(std::promise<void>& attempt, const char* reason) override {
        attempt.set_exception(std::make_exception_ptr(IoError(Text(reason))));
    }
};

std::unique_ptr<Connection> MakeWebSocket(std::shared_ptr<const ProtocolSerializer> serializer, bool useWss) {
    if (!useWss) return std::make_unique<WebSocketConnection<beast::tcp_stream>>(std::move(serializer));
    asio::ssl::context context(asio::ssl::context::tls_client);
    context.set_default_verify_paths();
    return std::make_unique<WebSocketConnection<beast::ssl_stream<beast::tcp_stream>>>(std::move(serializer), context);
}

}  // namespace

ProtocolClient::ProtocolClient(std::unique_ptr<Connection> connection) : _connection(std::move(connection)) {}

ProtocolClient::~ProtocolClient() {
    Dispose();
    _connection->Join();
}

bool ProtocolClient::Connected() const {
    return _connection->IsOpen();
}

bool ProtocolClient::TryGetEvent(ProtocolClientEvent& e) {
    return _connection->TakeEvent(e);
}

void ProtocolClient::SendProtocol(const Ref<ProtocolBase>& protocol) {
    if (!protocol) throw ArgumentNull("protocol");
    if (!Connected()) throw InvalidOperation("Client not connected.");
    Bytes package = _connection->Serializer().SerializePrefixLength(protocol);
    int64_t limit = _connection->Serializer().Options().MaxPayloadByteCount;
    if (package.Count() > limit) {
        throw IoError(Format("Send package size over MaxPackageSize {0} by protocol {1}.", limit, ToString(protocol)));
    }
    _connection->Send(std::move(package));
}

void ProtocolClient::Send(Bytes data) {
    if (!Connected()) throw InvalidOperation("Client not connected.");
    int64_t limit = _connection->Serializer().Options().MaxPayloadByteCount;
    if (data.Count() > limit) throw IoError(Format("Send package size over MaxPackageSize {0}.", limit));
    if (data.IsEmpty()) throw IoError("Package data size is zero");
    _connection->Send(std::move(data));
}

std::future<void> ProtocolClient::ConnectAsync(const Text& host, int port) {
    return _connection->Start(host, port);
}

void ProtocolClient::Dispose() {
    _connection->End("Client disposed.");
}

WebSocketProtocolClient::WebSocketProtocolClient(std::shared_ptr<const ProtocolSerializer> serializer, bool useWss)
    : ProtocolClient(MakeWebSocket(std::move(serializer), useWss)) {}

TcpProtocolClient::TcpProtocolClient(std::shared_ptr<const ProtocolSerializer> serializer)
    : ProtocolClient(std::make_unique<TcpConnection>(std::move(serializer))) {}

}  // namespace NX::Network
