#include "libs/network/ProtocolClient.h"
#include "libs/serialization/Reflections.h"
#include "protocol/Coins.h"
#include "protocol/Serializer.h"
#include "server/GameServer.h"
#include "tests/engine/TemporaryFolder.h"

#include <gtest/gtest.h>
#include <thread>

namespace server {
namespace {

/// A client that asks and waits.
class Client {
public:
    explicit Client(GameServer& server) : _client(MakeSerializer(), false) { _client.Connect("127.0.0.1", server.Connection().Port); }

    void Send(const Ref<ProtocolBase>& message) { _client.SendProtocol(message); }
    /// The next message; null when the connection has ended.
    Ref<ProtocolBase> Next() {
        Network::ProtocolClientEvent event;
        do {
            while (!_client.TryGetEvent(event)) std::this_thread::yield();
            if (event.EventType == Network::ProtocolClientEventType::Disconnect) return {};
        } while (!event.Protocol);
        return event.Protocol;
    }
    template <class T>
    Ref<typename T::Reply> Ask(const Ref<T>& request) {
        Send(request);
        while (Ref<ProtocolBase> message = Next()) {
            if (auto reply = message.As<typename T::Reply>()) return reply;
        }
        return {};
    }

private:
    Network::WebSocketProtocolClient _client;
};

TEST(GameServer, AnswersEveryRequestWithSuccess) {
    GameServer server;
    Client client(server);
    int count = 0;
    for (const TypeInfo* type : AllTypes()) {
        const TypeInfo* reply = ReplyOf(*type);
        if (!reply || std::ranges::any_of(Rules(), [&](const Rule& rule) { return &rule.Request == type; })) continue;
        SCOPED_TRACE(type->Name);
        client.Send(Ref<ProtocolBase>::From(AnyRef::Make(*type)));
        Ref<ProtocolBase> answer = client.Next();
        ASSERT_TRUE(answer);
        EXPECT_EQ(&answer.Type(), reply);
        for (const FieldInfo* field : Serialization::Reflections::GetSerializableFields(*reply)) {
            if (!field->Type().Name.ends_with("Result") && !field->Type().Name.ends_with("ResultType")) continue;
            const void* value = static_cast<char*>(answer.Address()) + field->Offset;
            const MemberInfo* member = field->Type().FindMember(ReadMember(field->Type(), value));
            ASSERT_TRUE(member);
            EXPECT_TRUE(member->Name == "Success" || member->Name == "Win" || member->Name == "None") << member->Name;
        }
        ++count;
    }
    EXPECT_GT(count, 190);
}

TEST(GameServer, KeepsThePlayer) {
    TemporaryFolder folder;
    GameServerOptions options {.SaveFile = folder.Path + "/player"};
    Guid id, key;
    {
        GameServer server(options);
        server.Player().Get<M2C_LoadCoin>()->Data->Money = 77;
        Client client(server);
        EXPECT_EQ(client.Ask(New<C2M_ClientLogin>())->Result, ClientLoginResult::RejectProtocolMismatch);
        auto login = client.Ask(New<C2M_ClientLogin>({.ProtocolHash = server.ProtocolHash()}));
        EXPECT_EQ(login->Result, ClientLoginResult::SuccessNew);
        id = login->Data->UniqueId;
        key = login->Data->LoginCheckKey;
        client.Ask(New<C2M_CreateRole>({.Name = "Linden"}));
    }
    GameServer server(options);
    EXPECT_EQ(server.Player().Account()->Name, "Linden");
    Client client(server);
    auto resume = New<C2M_ClientReconnect>({.ProtocolHash = server.ProtocolHash(), .AccountId = id, .LoginCheckKey = Guid::NewGuid()});
    EXPECT_EQ(client.Ask(resume)->Result, ClientReconnectResult::RejectLoginCheckKey);
    resume->LoginCheckKey = key;
    EXPECT_EQ(client.Ask(resume)->Result, ClientReconnectResult::Success);
    Ref<ProtocolBase> message;
    do message = client.Next();
    while (!message.As<M2C_LoadCoin>());
    EXPECT_EQ(message.As<M2C_LoadCoin>()->Data->Money, 77u);
}

}  // namespace
}  // namespace server
