#include "core/platform/BrowserSocketProtocolClient.h"
#include "core/platform/PlatformNative.h"
#include "engine/platform/Application.h"
#include "engine/platform/Device.h"
#include "protocol/Account.h"
#include "protocol/Serializer.h"
#include "tests/driver/BareClient.h"

using namespace game;

TEST_F(BareClient, PlatformsDifferInVersionNotificationsAndQuitting) {
    struct Case {
        PlatformKind Kind;
        const char* VersionCode;
        uint32_t Calls;
        bool Quits;
    };
    for (auto [kind, versionCode, calls, quits] : {Case {PlatformKind::Windows, "app", 0, true}, Case {PlatformKind::Web, "app", 0, false},
                                                   Case {PlatformKind::Android, "42", 4, true}, Case {PlatformKind::IPhone, "", 0, true}}) {
        OnPlatform on(kind);
        Platform::Settings().ApplicationId = "app";
        Platform::Settings().VersionCode = "42";
        Engine.SetUtc(DateTime(2024, 1, 1, 0, 0, 0, DateTimeKind::Utc));
        Device::Capture device;
        std::unique_ptr<PlatformNative> native = PlatformNative::Create();
        EXPECT_EQ(native->VersionCode, versionCode);
        native->InitNotification();
        native->SendNotification(MobileNotificationIdType::ExploreFin, TimeSpan::Hours(2), "Back", "They are here.");
        native->DeleteNotification(MobileNotificationIdType::APFull);
        Array<Text> done = device.Take();
        EXPECT_EQ(done.Count(), calls);
        if (calls) {
            EXPECT_EQ(done[2], "Notify 2 ExploreFin 2024-01-01 02:00:00: Back | They are here.");
            EXPECT_EQ(done[3], "CancelNotification 1");
        }
        native->Exit();
        EXPECT_EQ(Application::IsQuitting(), quits) << NameOf(kind);
        Application::StayOpen();
    }
}

TEST_F(BareClient, ARefusedConnectionStillHandsOverItsClient) {
    using namespace NX::Network;
    Owner caller;
    int connected = 0, failed = 0;
    auto serializer = std::make_shared<ProtocolSerializer>(ProtocolSerializerOptions());
    RoutineHandle run = GData::StartRoutine(PlatformNative::Instance().Connect(
        serializer, "127.0.0.1", 1, false, {&caller, [&](std::shared_ptr<IProtocolClient> client) { connected += !client->Connected(); }},
        {&caller, [&](Text) { ++failed; }}));
    while (run.IsRunning()) Engine.Step();
    EXPECT_EQ(connected, 1);
    EXPECT_EQ(failed, 0);
}

TEST_F(BareClient, AWebPageLendsItsSocket) {
    using namespace NX::Network;
    using Type = ProtocolClientEventType;
    struct FakePage : SocketBridge {
        Text Url, Error;
        int32_t State = SocketStateConnecting;
        std::deque<Bytes> Received;
        Array<Bytes> Sent;
        int Closed = 0;

        int32_t SocketCreate(const Text& url) override {
            Url = url;
            return 0;
        }
        int32_t SocketState(int32_t) override { return State; }
        void SocketSend(int32_t, std::span<const uint8_t> bytes) override { Sent.Add(Bytes(bytes.begin(), bytes.end())); }
        int32_t SocketRecvLength(int32_t) override { return Received.empty() ? 0 : static_cast<int32_t>(Received.front().Count()); }
        void SocketRecv(int32_t, std::span<uint8_t> bytes) override {
            std::ranges::copy(Received.front(), bytes.begin());
            Received.pop_front();
        }
        void SocketClose(int32_t) override { State = SocketStateClosed, ++Closed; }
        void SocketError(int32_t, std::span<char> text) override { std::ranges::copy(Error.View(), text.begin()); }
    };
    OnPlatform on(PlatformKind::Web);
    auto serializer = protocol::MakeSerializer();
    Owner caller;
    std::shared_ptr<IProtocolClient> client;
    Text error;
    auto connect = [&](int32_t outcome, std::shared_ptr<FakePage> page = std::make_shared<FakePage>()) {
        client = nullptr;
        error = "";
        auto before = std::exchange(SocketBridge::Page, page);
        RoutineHandle run = GData::StartRoutine(PlatformNative::Instance().Connect(
            serializer, "host", 81, true, {&caller, [&](std::shared_ptr<IProtocolClient> made) { client = std::move(made); }},
            {&caller, [&](Text why) { error = why; }}));
        Engine.Step();
        EXPECT_TRUE(run.IsRunning());
        page->State = outcome;
        Engine.Step();
        EXPECT_FALSE(run.IsRunning());
        SocketBridge::Page = before;
        return page;
    };
    auto next = [&] {
        ProtocolClientEvent e;
        client->TryGetEvent(e);
        return e;
    };
    const auto message = New<protocol::C2M_ChangeBirthday>({.Birthday_Month = 7});
    const Bytes package = serializer->SerializePrefixLength(message);

    // What came before the server left is still read.
    auto page = connect(SocketBridge::SocketStateOpen);
    ASSERT_TRUE(client && client->Connected());
    EXPECT_EQ(page->Url, "wss://host:81/game");
    EXPECT_EQ(next().EventType, Type::Connect);
    EXPECT_EQ(next().EventType, Type::None);
    client->SendProtocol(message);
    client->Send({1, 2});
    EXPECT_EQ(page->Sent, (Array<Bytes> {package, {1, 2}}));
    page->Received = {package, package};
    page->State = SocketBridge::SocketStateClosed;
    EXPECT_THROW(client->SendProtocol(message), InvalidOperation);
    for (int i = 0; i < 2; ++i) EXPECT_EQ(next().Protocol.As<protocol::C2M_ChangeBirthday>()->Birthday_Month, 7u);
    EXPECT_EQ(next().EventType, Type::Disconnect);
    EXPECT_EQ(next().EventType, Type::None);
    client->Dispose();
    EXPECT_EQ(page->Closed, 1);

    // What cannot be read ends the connection.
    page = connect(SocketBridge::SocketStateOpen);
    ASSERT_TRUE(client);
    page->Received = {{1, 2, 3}, package};
    for (Type type : {Type::Connect, Type::Disconnect, Type::None}) EXPECT_EQ(next().EventType, type);
    EXPECT_EQ(page->Closed, 1);

    // An attempt that fails always has a reason, and leaves no socket behind.
    auto refusing = std::make_shared<FakePage>();
    refusing->Error = "refused";
    for (auto [failing, reason] : {std::pair(refusing, "refused"), std::pair(std::make_shared<FakePage>(), "Socket not connected.")}) {
        connect(SocketBridge::SocketStateClosed, failing);
        EXPECT_FALSE(client);
        EXPECT_EQ(error, reason);
        EXPECT_EQ(failing->Closed, 1);
    }

    // Without a page there is no socket.
    GData::StartRoutine(PlatformNative::Instance().Connect(serializer, "host", 81, true, {}, {&caller, [&](Text why) { error = why; }}));
    Engine.Step();
    EXPECT_EQ(error, "Only a web page has these sockets.");
}
