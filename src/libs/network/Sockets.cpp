/*
 * Carries whole packages over WebSocket or plain TCP, with or without TLS, on one thread per
 * SocketLoop. A loop resolves or accepts and makes a Channel, which then goes through Open,
 * Upgrade and Opened before it reads package after package. Send and Close may come from other
 * threads, because they only post to the loop; the rest of a channel's work runs there and so
 * needs no lock. Failures in handlers wrapped by Then meet in End, which reports Closed once.
 * Pending reads and writes own their channel, so it lives until they have finished.
 */
#include "libs/network/Sockets.h"

#include "libs/utilities/Format.h"
#include "libs/utilities/Loopback.h"

#include <boost/asio.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <deque>
#include <thread>

namespace NX::Network {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = beast::websocket;
using asio::ip::tcp;
using boost::system::error_code;

namespace {

constexpr std::chrono::seconds kOpenTime {30};           // for the TCP connection, then again for the handshakes
constexpr std::chrono::seconds kAddressTime {5};         // for the TCP connection, while the server has other addresses
constexpr std::chrono::seconds kAnswerTime {8};          // for the peer's answer to the opening and the closing WebSocket handshake
constexpr std::chrono::milliseconds kAcceptPause {100};  // after a failure, like a lack of descriptors
constexpr size_t kMaxMessage = size_t {64} << 20;

using Executor = asio::io_context::executor_type;
using TcpSocket = asio::basic_stream_socket<tcp, Executor>;
using Done = std::function<void(error_code)>;
using Moved = std::function<void(error_code, size_t)>;  // also told the number of bytes

/// A TCP socket with or without TLS. It hides which, and the many types of buffers and handlers, so that the WebSocket library is
/// compiled for one stream alone: it takes minutes otherwise.
class Stream {
public:
    using executor_type = Executor;

    // The TLS stream refers to `_tcp`, so `_tcp` is declared first and a Stream must stay where it
    // was built.
    Stream(asio::io_context& io, asio::ssl::context* tls) : _tcp(io) {
        if (tls) _tls.emplace(_tcp, *tls);
    }

    executor_type get_executor() noexcept { return _tcp.get_executor(); }
    TcpSocket& Tcp() noexcept { return _tcp; }
    void Close() {
        error_code ignored;
        _tcp.close(ignored);
    }

    void Handshake(asio::ssl::stream_base::handshake_type role, const std::string& host, Done done) {
        if (!_tls) return asio::post(_tcp.get_executor(), [done] { done({}); });
        if (role == asio::ssl::stream_base::client) {
            // Tells a server with several names which certificate to show; the lines below then
            // demand a valid chain and this very name.
            SSL_set_tlsext_host_name(_tls->native_handle(), host.c_str());
            _tls->set_verify_mode(asio::ssl::verify_peer);
            _tls->set_verify_callback(asio::ssl::host_name_verification(host));
        }
        _tls->async_handshake(role, done);
    }

    template <class Buffers, class Handler>
    void async_read_some(const Buffers& buffers, Handler&& handler) {
        // One buffer is enough: a read may bring less than asked, and the caller then asks again.
        // Empty buffers are passed over, as reading into one would bring nothing.
        asio::mutable_buffer first;
        for (asio::mutable_buffer buffer : beast::buffers_range_ref(buffers)) {
            if (!first.size()) first = buffer;
        }
        Read(first, Erase(std::forward<Handler>(handler)));
    }
    template <class Buffers, class Handler>
    void async_write_some(const Buffers& buffers, Handler&& handler) {
        // Passes on up to four pieces that are not empty. A fifth stays for the caller's next
        // call, since a write may also be partial.
        Parts parts;
        size_t count = 0;
        for (asio::const_buffer buffer : beast::buffers_range_ref(buffers)) {
            if (buffer.size() && count < parts.size()) parts[count++] = buffer;
        }
        Write(parts, Erase(std::forward<Handler>(handler)));
    }

private:
    using Parts = std::array<asio::const_buffer, 4>;

    TcpSocket _tcp;
    std::optional<asio::ssl::stream<TcpSocket&>> _tls;

    template <class Handler>
    static Moved Erase(Handler&& handler) {
        // Handlers can only be moved, and std::function wants copies.
        auto shared = std::make_shared<std::decay_t<Handler>>(std::forward<Handler>(handler));
        return [shared](error_code error, size_t size) { (*shared)(error, size); };
    }
    void Read(asio::mutable_buffer buffer, Moved handler) {
        if (_tls) return _tls->async_read_some(buffer, std::move(handler));
        _tcp.async_read_some(buffer, std::move(handler));
    }
    void Write(const Parts& parts, Moved handler) {
        if (_tls) return _tls->async_write_some(parts, std::move(handler));
        _tcp.async_write_some(parts, std::move(handler));
    }
};

// The WebSocket library finds these by the stream's type.
void beast_close_socket(Stream& stream) {
    stream.Close();
}
template <class Handler>
void async_teardown(beast::role_type, Stream& stream, Handler&& handler) {
    // The socket closes without a TLS shutdown, and the handler is posted because it must not run
    // inside this call.
    stream.Close();
    asio::post(stream.get_executor(), beast::bind_front_handler(std::forward<Handler>(handler), error_code()));
}

/// What both kinds of sockets do: open, read package after package, write one at a time, close once. It keeps itself alive while
/// something is under way, and all of it runs on the loop's thread.
class Channel : public PackageSocket, public std::enable_shared_from_this<Channel> {
public:
    PackageSocket::Events Events;
    std::string Host, Port;  // of the server, on a client's side
    virtual Stream& Socket() = 0;

    /// A handler that runs `next`, unless the connection has ended. An error, also one that `next` throws, ends the connection.
    template <class F>
    auto Then(F next) {
        // The copy of the shared pointer keeps the channel alive while the operation runs. The
        // defaulted size lets one handler serve connects, reads and writes alike.
        return [self = shared_from_this(), next](error_code error, size_t = 0) {
            try {
                if (error) return self->End(Text(error.message()));
                if (!self->_hasEnded) next();
            } catch (const std::exception& failure) {
                self->End(Text(std::string(failure.what())));
            }
        };
    }

    void Send(Bytes package) override {
        asio::post(_executor, [self = shared_from_this(), package = std::move(package)]() mutable {
            self->_packages.push_back(std::move(package));
            if (self->_packages.size() == 1) self->WriteNext();
        });
    }
    void Close() override {
        asio::post(_executor, [self = shared_from_this()] { self->End("Closed by this side."); });
    }

    /// Tries one address after the other. The system would take minutes to give up a silent one.
    void Connect(std::deque<tcp::endpoint> addresses) {
        const tcp::endpoint address = addresses.front();
        addresses.pop_front();
        // The last address has the full time. Three silent ones take 5 + 5 + 30 = 40 seconds in
        // all.
        if (addresses.empty()) {
            Limit(_openLimit, kOpenTime);
            return Socket().Tcp().async_connect(address, Then([this] { Open(asio::ssl::stream_base::client); }));
        }
        _openLimit.expires_after(kAddressTime);
        _openLimit.async_wait([self = shared_from_this()](error_code error) {
            // Closing makes the pending connect fail, and its handler goes on to the next address.
            // Setting the timer anew gives an error here, so a wait that was replaced closes
            // nothing.
            if (!error) self->Socket().Close();
        });
        Socket().Tcp().async_connect(address, [self = shared_from_this(), addresses](error_code error) {
            // The next connect opens the socket again for its own address family; one left open
            // for IPv6 could not connect to an IPv4 address.
            if (error) self->Socket().Close();
            auto goOn = [&] {
                if (error) return self->Connect(addresses);
                self->Open(asio::ssl::stream_base::client);
            };
            // Runs at once, so the references stay valid. Then stops the tries after a Close and
            // turns what `goOn` throws into an end.
            self->Then(goOn)(error_code());
        });
    }
    void Open(asio::ssl::stream_base::handshake_type role) {
        Limit(_openLimit, kOpenTime);
        // Closing grants unsent data at most one second.
        Socket().Tcp().set_option(asio::socket_base::linger(true, 1));
        Socket().Tcp().set_option(tcp::no_delay(true));
        Socket().Handshake(role, Host, Then([this, role] { Upgrade(role); }));
    }
    void End(const Text& reason) {
        // Set before anything else, so errors of operations that Leave aborts come back here
        // without a second Closed.
        if (std::exchange(_hasEnded, true)) return;
        Leave();
        if (Events.Closed) Events.Closed(reason);
    }

protected:
    explicit Channel(asio::io_context& io) : _executor(io.get_executor()), _openLimit(io) {}

    virtual void Upgrade(asio::ssl::stream_base::handshake_type role) = 0;
    /// Reads a package and calls `Received`.
    virtual void Read() = 0;
    virtual void Write(asio::const_buffer package, Moved done) = 0;
    virtual void Leave() { Socket().Close(); }

    /// Ends the connection without a goodbye to the peer.
    void Cut(const Text& reason) {
        // Closed first, so that a goodbye which Leave may start fails instead of waiting for the
        // peer.
        Socket().Close();
        End(reason);
    }
    /// Cuts the connection unless the timer is cancelled or set again in time.
    void Limit(asio::steady_timer& timer, std::chrono::milliseconds time) {
        // Setting the time cancels the earlier wait, whose handler then sees an error and does
        // nothing. The weak pointer keeps a mere timer from holding a finished channel in memory.
        timer.expires_after(time);
        timer.async_wait([weak = weak_from_this()](error_code error) {
            auto self = weak.lock();
            if (self && !error) self->Cut("The peer does not answer.");
        });
    }
    void Opened() {
        _openLimit.cancel();
        if (Events.Opened) Events.Opened();
        Read();
    }
    void Received(std::span<const uint8_t> package) {
        if (Events.Received) Events.Received(package);
    }

private:
    Executor _executor;
    std::deque<Bytes> _packages;  // the first one is being written
    asio::steady_timer _openLimit;
    bool _hasEnded = false;

    void WriteNext() {
        if (_hasEnded) return;
        // The write points into the front package, which therefore stays queued until it is done.
        // Send may add others meanwhile, as appending to a deque moves no element.
        Write(asio::buffer(_packages.front().begin(), _packages.front().Count()), Then([this] {
            _packages.pop_front();
            if (!_packages.empty()) WriteNext();
        }));
    }
};

class WebSocketChannel final : public Channel {
public:
    WebSocketChannel(asio::io_context& io, asio::ssl::context* tls, const SocketOptions& options)
        : Channel(io), _socket(io, tls), _pieceBytes(options.PieceBytes), _idleLimit(options.IdleLimit) {}

    Stream& Socket() override { return _socket.next_layer(); }

private:
    websocket::stream<Stream> _socket;
    size_t _pieceBytes;
    std::chrono::milliseconds _idleLimit;
    beast::flat_buffer _package;
    websocket::request_type _request;  // the handshake
    websocket::response_type _answer;

    void Upgrade(asio::ssl::stream_base::handshake_type role) override {
        const bool isClient = role == asio::ssl::stream_base::client;
        // The client pings a quiet server and gives up after `_idleLimit` without traffic; the
        // server side sets no idle limit.
        _socket.set_option(websocket::stream_base::timeout {kAnswerTime, isClient ? _idleLimit : websocket::stream_base::none(), isClient});
        _socket.read_message_max(kMaxMessage);
        // Zero sends each package as one frame. With 4096, a package of 10000 bytes leaves as
        // frames of 4096, 4096 and 1808.
        _socket.auto_fragment(_pieceBytes != 0);
        if (_pieceBytes) _socket.write_buffer_bytes(_pieceBytes);
        _socket.binary(true);
        // The library reports the peer's goodbye only after it has answered it, and a write that is stuck delays the answer for ever.
        _socket.control_callback([this](websocket::frame_type kind, beast::string_view) {
            if (kind != websocket::frame_type::close) return;
            auto cut = Then([this] { Cut("Closed by the peer."); });
            // Posted, because the callback runs inside a read of the library, under which the
            // socket must not be closed.
            asio::post(_socket.get_executor(), [cut] { cut(error_code()); });
        });
        if (!isClient) return Accept();
        const bool isIPv6 = Host.find(':') != std::string::npos;
        // The port follows a colon, so an IPv6 address needs brackets: ::1 and 8080 give
        // [::1]:8080.
        const std::string address = (isIPv6 ? "[" + Host + "]" : Host) + ":" + Port;
        auto answered = Then([this] {
            if (_answer.count(beast::http::field::sec_websocket_protocol) || _answer.count(beast::http::field::sec_websocket_extensions))
                return Cut("The server speaks what nobody asked for.");
            Opened();
        });
        _socket.async_handshake(_answer, address, "/game", Done(std::move(answered)));
    }
    void Accept() {
        // The request is read here rather than by `async_accept`, so that it can be judged before
        // any answer is sent.
        beast::http::async_read(Socket(), _package, _request, Moved(Then([this] {
            if (IsFromPage(_request)) return Cut("A page in a browser asks.");
            _socket.async_accept(_request, Done(Then([this] { Opened(); })));
        })));
    }
    /// Only this user's programs may connect, but any page in the browser can ask too. The request of a page names its origin.
    static bool IsFromPage(const websocket::request_type& request) {
        return request.count(beast::http::field::origin) || !request[beast::http::field::host].starts_with("127.0.0.1:");
    }
    void Read() override {
        _socket.async_read(_package, Moved(Then([this] {
            Received({static_cast<const uint8_t*>(_package.cdata().data()), _package.size()});
            _package.consume(_package.size());
            Read();
        })));
    }
    void Write(asio::const_buffer package, Moved done) override { _socket.async_write(package, std::move(done)); }
    void Leave() override {
        // Without a finished handshake there is no WebSocket peer to say goodbye to. Otherwise the
        // socket closes after the goodbye, whether that succeeded or not.
        if (!_socket.is_open()) return Channel::Leave();
        _socket.async_close(websocket::close_code::normal, Done([self = shared_from_this()](error_code) { self->Socket().Close(); }));
    }
};

class TcpChannel final : public Channel {
public:
    TcpChannel(asio::io_context& io, asio::ssl::context* tls, const SocketOptions& options)
        : Channel(io), _stream(io, tls), _options(options), _readLimit(io), _writeLimit(io) {}

    Stream& Socket() override { return _stream; }

private:
    Stream _stream;
    SocketOptions _options;
    asio::steady_timer _readLimit, _writeLimit;
    std::vector<uint8_t> _package;

    void Upgrade(asio::ssl::stream_base::handshake_type) override { Opened(); }
    void Read() override {
        // The buffer collects header and payload in one piece, since Received hands on the package
        // with its prefix.
        _package.clear();
        Fill("header", _options.LengthBytes, [this] {
            int64_t length = 0;
            std::memcpy(&length, _package.data(), _options.LengthBytes);
            // Only a prefix of 8 bytes can give a negative number.
            if (length < 0 || length > _options.MaxLength)
                throw IoError(Format("ReadAsync payload size over maxPayloadByteCount {0}.", _options.MaxLength));
            if (!length) throw IoError("ReadAsync payload size zero.");
            Fill("payload", static_cast<size_t>(length), [this] {
                _readLimit.cancel();
                Received(_package);
                Read();
            });
        });
    }
    /// Reads `size` more bytes, then runs `next`. The buffer grows only with what arrives, so a false length costs no memory.
    void Fill(const char* what, size_t size, std::function<void()> next) {
        auto missing = [this, size](error_code error, size_t read) {
            // The wait for a new package has no limit, as the buffer is still empty. From its
            // first byte on, each further portion must come within ReceiveTimeout, which for a
            // payload starts at once since the header is there.
            if (!_package.empty()) Limit(_readLimit, _options.ReceiveTimeout);
            // Does not ask for more than is left, so no byte of the next package is swallowed.
            return asio::transfer_exactly(size)(error, read);
        };
        auto done = [this, what, next = Then(std::move(next))](error_code error, size_t) {
            if (!error) return next(error);
            End(Format(error == asio::error::eof ? "ReadAsync {0} zero." : "ReadAsync {0} can't read.", what));
        };
        asio::async_read(_stream, asio::dynamic_buffer(_package), missing, Moved(std::move(done)));
    }
    void Write(asio::const_buffer package, Moved done) override {
        auto missing = [this](error_code error, size_t written) {
            // Starts again with every portion written, so a long package may take longer in all
            // than SendTimeout as long as it moves.
            Limit(_writeLimit, _options.SendTimeout);
            return asio::transfer_all()(error, written);
        };
        asio::async_write(_stream, package, missing, Moved([this, done](error_code error, size_t size) {
            _writeLimit.cancel();
            done(error, size);
        }));
    }
};

}  // namespace

struct SocketLoop::State {
    // Declared first and so destroyed last, because members below use it.
    asio::io_context Io {1};
    asio::executor_work_guard<Executor> Work {Io.get_executor()};
    asio::ssl::context Tls {asio::ssl::context::tls};
    tcp::resolver Resolver {Io};
    tcp::acceptor Acceptor {Io};
    asio::steady_timer AcceptPause {Io};
    std::thread Thread;

    std::shared_ptr<Channel> Make(const SocketOptions& options) {
        asio::ssl::context* tls = options.Tls ? &Tls : nullptr;
        if (options.WebSocket) return std::make_shared<WebSocketChannel>(Io, tls, options);
        return std::make_shared<TcpChannel>(Io, tls, options);
    }
    void Accept(const SocketOptions& options, const std::function<PackageSocket::Events(std::weak_ptr<PackageSocket>)>& accept) {
        auto channel = Make(options);
        Acceptor.async_accept(channel->Socket().Tcp(), [this, channel, options, accept](error_code error) {
            if (error == asio::error::operation_aborted) return;
            if (error) {
                AcceptPause.expires_after(kAcceptPause);
                return AcceptPause.async_wait([this, options, accept](error_code) { Accept(options, accept); });
            }
            // Gets a weak pointer, so that callbacks which keep it do not make the channel own
            // itself.
            channel->Events = accept(channel);
            auto open = [&] {
                RequireOwnUser(channel->Socket().Tcp().native_handle());
                channel->Open(asio::ssl::stream_base::server);
            };
            channel->Then(open)(error_code());
            Accept(options, accept);
        });
    }
};

SocketLoop::SocketLoop() : _state(std::make_unique<State>()) {
    SSL_CTX_set_min_proto_version(_state->Tls.native_handle(), TLS1_2_VERSION);
    _state->Thread = std::thread([this] {
        for (;;) {
            try {
                // After an exception it can be called again as it is; it returns normally once the
                // destructor has stopped it.
                _state->Io.run();
                return;
            } catch (const std::exception&) {
                // `Closed` has thrown. The other sockets go on.
            }
        }
    });
}

SocketLoop::~SocketLoop() {
    // What was begun before, like saying goodbye to a peer, still gets its first step.
    asio::post(_state->Io, [this] { _state->Io.stop(); });
    // Must not happen on the loop's own thread, which would wait for itself, so a callback must
    // not destroy the loop.
    _state->Thread.join();
}

std::shared_ptr<PackageSocket> SocketLoop::Connect(const SocketOptions& options, const Text& host, int port, PackageSocket::Events events) {
    if (options.Tls) _state->Tls.set_default_verify_paths();
    auto channel = _state->Make(options);
    channel->Events = std::move(events);
    channel->Host = std::string(host);
    channel->Port = std::to_string(port);
    _state->Resolver.async_resolve(channel->Host, channel->Port, [channel](error_code error, const tcp::resolver::results_type& addresses) {
        // A failed lookup ends the channel; a Close made meanwhile stops it before connecting.
        channel->Then([&] { channel->Connect({addresses.begin(), addresses.end()}); })(error);
    });
    return channel;
}

int SocketLoop::Listen(const SocketOptions& options, std::function<PackageSocket::Events(std::weak_ptr<PackageSocket>)> accept) {
    if (options.Tls) {
        _state->Tls.use_certificate_chain_file(std::string(options.CertificateFile));
        _state->Tls.use_private_key_file(std::string(options.KeyFile), asio::ssl::context::pem);
    }
    // Port 0 lets the system choose a free one, which `local_endpoint` then tells. The loopback
    // address keeps other computers out.
    tcp::endpoint address(asio::ip::address_v4::loopback(), 0);
    _state->Acceptor.open(address.protocol());
    _state->Acceptor.bind(address);
    _state->Acceptor.listen();
    int port = _state->Acceptor.local_endpoint().port();
    // Posted, so that the acceptor is used on the loop's thread from here on. The bare pointer
    // holds, as the destructor joins that thread before the state goes.
    asio::post(_state->Io, [state = _state.get(), options, accept = std::move(accept)] { state->Accept(options, accept); });
    return port;
}

void SocketLoop::Repeat(std::chrono::milliseconds pause, std::function<void()> run) {
    auto timer = std::make_shared<asio::steady_timer>(_state->Io, pause);
    timer->async_wait([this, timer, pause, run = std::move(run)](error_code) {
        // Set up before `run`, so an exception from it does not end the series. The pause counts
        // from the start of `run`: with 100 ms and a run of 30, the next follows 70 ms after its
        // end.
        Repeat(pause, run);
        run();
    });
}

}  // namespace NX::Network
