#include "libs/network/ProtocolClient.h"
#include "tests/libs/network/Messages.h"
#include "tests/libs/utilities/OtherUser.h"
#include "tests/libs/utilities/TemporaryVariable.h"

#include <arpa/inet.h>
#include <dlfcn.h>
#include <gtest/gtest.h>
#include <netdb.h>
#include <openssl/evp.h>
#include <openssl/sha.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

constexpr std::string_view kTwoAddresses = "two-addresses.test";

/// Replaces the system's function: `kTwoAddresses` leads to 127.0.0.2 and then to 127.0.0.1.
int getaddrinfo(const char* host, const char* port, const addrinfo* wanted, addrinfo** found) {
    static const auto find = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    if (!host || host != kTwoAddresses) return find(host, port, wanted, found);
    const int error = find("127.0.0.2", port, wanted, found);
    return error ? error : find("127.0.0.1", port, wanted, &(*found)->ai_next);
}

namespace NX::Network::Tests {
namespace {

/// A server that answers each package as the test says.
class Server {
public:
    using Answer = std::function<void(PackageSocket& socket, std::span<const uint8_t> package)>;

    Server(SocketOptions options, Answer answer)
        : Port(_loop.Listen(options, [answer](std::weak_ptr<PackageSocket> socket) -> PackageSocket::Events {
              return {.Received = [=](std::span<const uint8_t> package) { answer(*socket.lock(), package); }};
          })) {}

private:
    SocketLoop _loop;

public:
    const int Port;
};

void Echo(PackageSocket& socket, std::span<const uint8_t> package) {
    socket.Send(Bytes(package.begin(), package.end()));
}

/// Waits for the next event. A client that sends none lets the test program run into its time limit.
ProtocolClientEvent Next(IProtocolClient& client) {
    ProtocolClientEvent e;
    while (!client.TryGetEvent(e)) std::this_thread::yield();
    return e;
}

using Type = ProtocolClientEventType;

void ExpectConversation(ProtocolClient& client, int port) {
    client.Connect("127.0.0.1", port);
    ASSERT_TRUE(client.Connected());
    EXPECT_EQ(Next(client).EventType, Type::Connect);
    EXPECT_THROW(client.Connect("127.0.0.1", port), InvalidOperation);
    for (uint32_t size : {1u, 200'000u, 0u}) client.SendProtocol(New<C2M_Say>({.Numbers = Array<int32_t>(size)}));
    for (uint32_t size : {1u, 200'000u, 0u}) EXPECT_EQ(Next(client).Protocol.As<C2M_Say>()->Numbers.Count(), size);
    client.Dispose();
    client.Dispose();
    EXPECT_EQ(Next(client).EventType, Type::Disconnect);
    ProtocolClientEvent none;
    EXPECT_FALSE(client.TryGetEvent(none));
    EXPECT_THROW(client.SendProtocol(New<C2M_Say>()), InvalidOperation);
}

TEST(ProtocolClient, TalksOverEverySocket) {
    Server web({}, Echo);
    WebSocketProtocolClient webClient(MakeSerializer(), false);
    ExpectConversation(webClient, web.Port);

    Server plain({.WebSocket = false}, Echo);
    TcpProtocolClient plainClient(MakeSerializer());
    ExpectConversation(plainClient, plain.Port);
}

TEST(ProtocolClient, TrustsOnlyCheckedCertificates) {
    const Text certificate = "tests/libs/network/loopback.pem";
    Server server({.Tls = true, .CertificateFile = certificate, .KeyFile = certificate}, Echo);
    WebSocketProtocolClient careful(MakeSerializer(), true);
    careful.Connect("127.0.0.1", server.Port);
    EXPECT_FALSE(careful.Connected());
    EXPECT_EQ(Next(careful).EventType, Type::Disconnect);

    const TemporaryVariable trusted("SSL_CERT_FILE", std::string(certificate));
    WebSocketProtocolClient client(MakeSerializer(), true);
    ExpectConversation(client, server.Port);
    WebSocketProtocolClient elsewhere(MakeSerializer(), true);
    elsewhere.Connect("localhost", server.Port);  // the certificate names the address alone
    EXPECT_FALSE(elsewhere.Connected());
}

TEST(ProtocolClient, KeepsWhatCameBeforeTheEnd) {
    using Last = void (*)(PackageSocket&, std::span<const uint8_t> package);
    const auto sendGarbage = [](PackageSocket& socket, std::span<const uint8_t> package) {
        socket.Send({1, 2, 3});
        Echo(socket, package);
    };
    const auto leave = [](PackageSocket& socket, std::span<const uint8_t>) { socket.Close(); };
    const std::pair<const char*, Last> ends[] {{"bytes that cannot be read", sendGarbage}, {"the server leaves", leave}};
    for (const auto& [name, last] : ends) {
        SCOPED_TRACE(name);
        Server server({}, [last](PackageSocket& socket, std::span<const uint8_t> package) {
            Echo(socket, package);
            last(socket, package);
        });
        WebSocketProtocolClient client(MakeSerializer(), false);
        client.Connect("127.0.0.1", server.Port);
        client.SendProtocol(New<C2M_Say>());
        for (Type type : {Type::Connect, Type::Receive, Type::Disconnect}) EXPECT_EQ(Next(client).EventType, type);
        EXPECT_FALSE(client.Connected());
    }
}

TEST(ProtocolClient, LeavesAServerThatSendsWithoutEnd) {
    constexpr int kMegabytes = 200;
    Server server({}, [](PackageSocket& socket, std::span<const uint8_t> package) {
        for (int i = 0; i < kMegabytes; ++i) Echo(socket, package);
    });
    WebSocketProtocolClient client(MakeSerializer(), false);
    client.Connect("127.0.0.1", server.Port);
    client.SendProtocol(New<C2M_Say>({.Numbers = Array<int32_t>(1 << 18)}));
    while (client.Connected()) std::this_thread::yield();
    int messages = 0;
    while (Next(client).EventType != Type::Disconnect) ++messages;
    EXPECT_GT(messages, 10);
    EXPECT_LT(messages, 50);
}

/// A bare socket that can send any bytes. Until `Serve`, nobody listens on its port.
class BareServer {
public:
    BareServer() : _socket(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address {.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        Port = ntohs(address.sin_port);
    }
    ~BareServer() { close(_socket); }

    /// Takes one connection, which stays open as long as the server.
    void Serve(std::function<void(int peer)> talk) {
        listen(_socket, 1);
        _thread = std::jthread([this, talk](std::stop_token stop) {
            int peer = accept(_socket, nullptr, nullptr);
            talk(peer);
            while (!stop.stop_requested()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
            close(peer);
        });
    }
    /// Sends the bytes one by one and says that no more will come.
    void Serve(const Bytes& bytes) {
        Serve([bytes](int peer) {
            int on = 1;
            setsockopt(peer, IPPROTO_TCP, 1 /* TCP_NODELAY */, &on, sizeof on);
            for (uint8_t byte : bytes) send(peer, &byte, 1, MSG_NOSIGNAL);
            shutdown(peer, SHUT_WR);
        });
    }

    int Port = 0;

private:
    int _socket;
    std::jthread _thread;
};

TEST(ProtocolClient, SaysWhenNobodyListens) {
    BareServer server;
    WebSocketProtocolClient web(MakeSerializer(), false);
    web.Connect("127.0.0.1", server.Port);
    EXPECT_FALSE(web.Connected());
    EXPECT_EQ(Next(web).EventType, Type::Disconnect);
    TcpProtocolClient plain(MakeSerializer());
    EXPECT_THROW(plain.Connect("127.0.0.1", server.Port), IoError);
    EXPECT_EQ(Next(plain).EventType, Type::Disconnect);
}

TEST(ProtocolClient, TriesEachAddressOfAName) {
    Server server({.WebSocket = false}, Echo);  // listens on the second address alone
    TcpProtocolClient client(MakeSerializer());
    client.Connect(kTwoAddresses, server.Port);
    EXPECT_TRUE(client.Connected());
}

TEST(ProtocolClient, ReadsPackagesFromAStreamInPieces) {
    const Bytes longer = MakeSerializer()->SerializePrefixLength(New<C2M_Say>({.Words = "a longer one"}));
    const Bytes shorter = MakeSerializer()->SerializePrefixLength(New<C2M_SayLoud>());
    const Bytes huge {0xFF, 0xFF, 0xFF, 0x7F, 0};
    const Bytes none {0, 0, 0, 0};
    for (const Bytes* end : {&huge, &none}) {
        Bytes stream = longer;
        stream.AddRange(shorter);
        stream.AddRange(*end);
        BareServer server;
        server.Serve(stream);
        TcpProtocolClient client(MakeSerializer());
        client.Connect("127.0.0.1", server.Port);
        EXPECT_EQ(Next(client).EventType, Type::Connect);
        EXPECT_EQ(Next(client).Protocol.As<C2M_Say>()->Words, "a longer one");
        EXPECT_TRUE(Next(client).Protocol.As<C2M_SayLoud>());
        EXPECT_EQ(Next(client).EventType, Type::Disconnect);
    }
}

/// Answers the WebSocket handshake with these additional headers, and returns the request.
std::string ShakeHands(int peer, const std::string& lines) {
    std::string request;
    for (char letter; !request.ends_with("\r\n\r\n") && recv(peer, &letter, 1, 0) == 1;) request += letter;
    const std::string key = request.substr(request.find("Sec-WebSocket-Key: ") + 19, 24) + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
    unsigned char hash[SHA_DIGEST_LENGTH], proof[32];
    EVP_EncodeBlock(proof, SHA1(reinterpret_cast<const unsigned char*>(key.data()), key.size(), hash), sizeof hash);
    const std::string answer = "HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: upgrade\r\nSec-WebSocket-Accept: " +
                               std::string(reinterpret_cast<char*>(proof)) + "\r\n" + lines + "\r\n";
    send(peer, answer.data(), answer.size(), MSG_NOSIGNAL);
    return request;
}

TEST(ProtocolClient, NamesAnIPv6HostInBrackets) {
    const int probe = socket(AF_INET6, SOCK_STREAM, 0);
    if (probe < 0) GTEST_SKIP() << "This machine has no IPv6.";
    close(probe);
    std::promise<std::string> request;
    BareServer server;
    server.Serve([&](int peer) { request.set_value(ShakeHands(peer, "")); });
    WebSocketProtocolClient client(MakeSerializer(), false);
    client.Connect("::ffff:127.0.0.1", server.Port);
    ASSERT_TRUE(client.Connected());
    EXPECT_NE(request.get_future().get().find("Host: [::ffff:127.0.0.1]:"), std::string::npos);
}

TEST(ProtocolClient, RefusesAHandshakeWithWhatItNeverAskedFor) {
    for (std::string lines : {"", "Sec-WebSocket-Protocol: chat\r\n", "Sec-WebSocket-Extensions: permessage-deflate\r\n"}) {
        BareServer server;
        server.Serve([lines](int peer) { ShakeHands(peer, lines); });
        WebSocketProtocolClient client(MakeSerializer(), false);
        client.Connect("127.0.0.1", server.Port);
        EXPECT_EQ(client.Connected(), lines.empty()) << lines;
    }
}

TEST(SocketLoop, RefusesWebPages) {
    const Server server({}, Echo);
    const std::string here = "127.0.0.1:" + std::to_string(server.Port);
    const std::tuple<std::string, std::string, bool> cases[] {{here, "", true},
                                                              {here, "Origin: http://127.0.0.1:1\r\n", false},
                                                              {here, "Origin: null\r\n", false},
                                                              {"elsewhere.test", "", false}};
    for (const auto& [host, lines, isTaken] : cases) {
        const int page = socket(AF_INET, SOCK_STREAM, 0);
        const sockaddr_in to {
            .sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(server.Port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
        ASSERT_EQ(connect(page, reinterpret_cast<const sockaddr*>(&to), sizeof to), 0);
        const std::string request = "GET /game HTTP/1.1\r\nHost: " + host +
                                    "\r\nUpgrade: websocket\r\nConnection: upgrade\r\nSec-WebSocket-Version: 13\r\n"
                                    "Sec-WebSocket-Key: AAAAAAAAAAAAAAAAAAAAAA==\r\n" +
                                    lines + "\r\n";
        send(page, request.data(), request.size(), MSG_NOSIGNAL);
        char first;
        EXPECT_EQ(recv(page, &first, 1, 0) == 1, isTaken) << host << " " << lines;
        close(page);
    }
}

TEST(SocketLoop, RefusesProgramsOfOtherUsers) {
    if (!CanBeOtherUser()) GTEST_SKIP() << "This user cannot be somebody else.";
    const Server server({.WebSocket = false}, Echo);
    AsOtherUser([&] {
        const int stranger = socket(AF_INET, SOCK_STREAM, 0);
        const sockaddr_in to {.sin_family = AF_INET, .sin_port = htons(server.Port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
        connect(stranger, reinterpret_cast<const sockaddr*>(&to), sizeof to);
        char package[5] {1};
        send(stranger, package, sizeof package, MSG_NOSIGNAL);
        EXPECT_LE(recv(stranger, package, sizeof package, 0), 0);
        close(stranger);
    });
}

constexpr uint32_t kMoreThanSocketsHold = 32 << 20;

TEST(ProtocolClient, HearsTheGoodbyeOfAServerThatReadsNothing) {
    BareServer server;
    server.Serve([](int peer) {
        ShakeHands(peer, "");
        char first;
        recv(peer, &first, 1, 0);
        send(peer, "\x88\x00", 2, MSG_NOSIGNAL);  // closes the WebSocket
    });
    WebSocketProtocolClient client(MakeSerializer(), false);
    client.Connect("127.0.0.1", server.Port);
    client.Send(Bytes(kMoreThanSocketsHold));
    for (Type type : {Type::Connect, Type::Disconnect}) EXPECT_EQ(Next(client).EventType, type);
}

TEST(SocketLoop, EndsAStreamOnWhichAPackageStandsStill) {
    const SocketOptions options {
        .WebSocket = false, .SendTimeout = std::chrono::milliseconds(20), .ReceiveTimeout = std::chrono::milliseconds(20)};
    for (bool isSending : {false, true}) {
        BareServer server;
        // Either the server reads nothing, or it sends no more than half of a length.
        server.Serve([isSending](int peer) { send(peer, "\x09\x00", isSending ? 0 : 2, MSG_NOSIGNAL); });
        std::promise<void> opened;
        std::promise<Text> reason;
        SocketLoop loop;
        auto socket = loop.Connect(options, "127.0.0.1", server.Port,
                                   {.Opened = [&] { opened.set_value(); }, .Closed = [&](const Text& why) { reason.set_value(why); }});
        opened.get_future().wait();
        if (isSending) socket->Send(Bytes(kMoreThanSocketsHold));
        EXPECT_EQ(reason.get_future().get(), "The peer does not answer.");
    }
}

TEST(SocketLoop, EndsAWebSocketWhoseServerGivesNoSignOfLife) {
    constexpr auto kLimit = std::chrono::milliseconds(40);
    const auto isClosedWithin = [&](int port, std::chrono::milliseconds time) {
        std::promise<void> closed;
        SocketLoop loop;
        loop.Connect({.IdleLimit = kLimit}, "127.0.0.1", port, {.Closed = [&](const Text&) { closed.set_value(); }});
        return closed.get_future().wait_for(time) == std::future_status::ready;
    };
    BareServer dead;
    dead.Serve([](int peer) { ShakeHands(peer, ""); });
    EXPECT_TRUE(isClosedWithin(dead.Port, std::chrono::seconds(10)));
    Server idle({}, Echo);
    EXPECT_FALSE(isClosedWithin(idle.Port, 5 * kLimit));
}

TEST(SocketLoop, AcceptsAgainAfterALackOfDescriptors) {
    Server server({.WebSocket = false}, Echo);
    const int client = socket(AF_INET, SOCK_STREAM, 0);
    const sockaddr_in address {.sin_family = AF_INET, .sin_port = htons(server.Port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    rlimit usual;
    getrlimit(RLIMIT_NOFILE, &usual);
    const rlimit none {0, usual.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
    connect(client, reinterpret_cast<const sockaddr*>(&address), sizeof address);
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    setrlimit(RLIMIT_NOFILE, &usual);

    char package[5] {1};
    send(client, package, sizeof package, MSG_NOSIGNAL);
    EXPECT_EQ(recv(client, package, sizeof package, MSG_WAITALL), 5);
    close(client);
}

TEST(ProtocolClient, CanBeDestroyedAtAnyMoment) {
    Server server({}, Echo);
    for (int i = 0; i < 20; ++i) {
        WebSocketProtocolClient client(MakeSerializer(), false);
        auto attempt = client.ConnectAsync("127.0.0.1", server.Port);
        if (i % 2) attempt.get();
        if (i % 4 == 1) client.SendProtocol(New<C2M_Say>());
    }
}

}  // namespace
}  // namespace NX::Network::Tests
