#include "libs/network/ProtocolClient.h"
#include "tests/libs/network/Messages.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace NX::Network::Tests {
namespace {

/// A server whose answer to every package is the test's.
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

    setenv("SSL_CERT_FILE", std::string(certificate).c_str(), 1);
    WebSocketProtocolClient client(MakeSerializer(), true);
    ExpectConversation(client, server.Port);
    WebSocketProtocolClient elsewhere(MakeSerializer(), true);
    elsewhere.Connect("localhost", server.Port);  // the certificate names the address alone
    EXPECT_FALSE(elsewhere.Connected());
    unsetenv("SSL_CERT_FILE");
}

TEST(ProtocolClient, EndsWithWhatCannotBeRead) {
    Server server({}, [](PackageSocket& socket, std::span<const uint8_t> package) {
        Echo(socket, package);
        socket.Send({1, 2, 3});
        Echo(socket, package);
    });
    WebSocketProtocolClient client(MakeSerializer(), false);
    client.Connect("127.0.0.1", server.Port);
    client.SendProtocol(New<C2M_Say>());
    for (Type type : {Type::Connect, Type::Receive, Type::Disconnect}) EXPECT_EQ(Next(client).EventType, type);
    EXPECT_FALSE(client.Connected());
}

TEST(ProtocolClient, KeepsWhatCameBeforeTheServerLeft) {
    Server server({}, [](PackageSocket& socket, std::span<const uint8_t> package) {
        Echo(socket, package);
        socket.Close();
    });
    WebSocketProtocolClient client(MakeSerializer(), false);
    client.Connect("127.0.0.1", server.Port);
    client.SendProtocol(New<C2M_Say>());
    for (Type type : {Type::Connect, Type::Receive, Type::Disconnect}) EXPECT_EQ(Next(client).EventType, type);
}

/// A bare listening socket: it gives a port where nobody speaks, and streams of any bytes.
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

    /// Takes one connection, sends the bytes one by one and closes.
    void Serve(const Bytes& bytes) {
        listen(_socket, 1);
        _thread = std::jthread([this, bytes] {
            int peer = accept(_socket, nullptr, nullptr);
            int on = 1;
            setsockopt(peer, IPPROTO_TCP, 1 /* TCP_NODELAY */, &on, sizeof on);
            for (uint8_t byte : bytes) send(peer, &byte, 1, MSG_NOSIGNAL);
            close(peer);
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

TEST(ProtocolClient, CanGoAtAnyMoment) {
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
