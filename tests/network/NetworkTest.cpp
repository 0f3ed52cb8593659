#include "engine/scene/World.h"
#include "libs/serialization/Reflections.h"
#include "protocol/Beforehand.h"
#include "protocol/Guilds.h"
#include "protocol/Serializer.h"
#include "protocol/Teams.h"
#include "server/people/Guilds.h"
#include "server/people/Habits.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/libs/utilities/TemporaryVariable.h"
#include "tests/network/NetworkWorld.h"

#include <gtest/gtest.h>

namespace game::tests {

/// A message that can contain itself without end.
struct M2C_Nest : ProtocolBase {
    Ref<M2C_Nest> Inner {};
    MESSAGE(M2C_Nest)
};
MESSAGE_FIELDS("Test.M2C_Nest", M2C_Nest, Inner)

namespace {

using server::Session;
using Notes = Array<Text>;

Ref<C2M_Rename> Rename(const char* name = "") {
    return New<C2M_Rename>({.UpdateName = name});
}
Ref<C2M_GetServerTime> AskTime() {
    return New<C2M_GetServerTime>();
}

const Text certificate = "tests/libs/network/loopback.pem";

class Transport : public testing::TestWithParam<NX::Network::SocketOptions> {};

TEST_P(Transport, CarriesALoginAndItsResume) {
    const TemporaryVariable trusted("SSL_CERT_FILE", std::string(certificate));
    NetworkWorld world({.Socket = GetParam()});
    world.Login();
    EXPECT_EQ(world.Account->Account, "linden");
    EXPECT_EQ(world.Notes.Count(), world.Server->Player().Messages().size());

    // Nothing happens after a loss until something is sent. The queue goes out in its order, when the data has come again.
    world.LoseConnection();
    world.Engine.Step(100, 0);
    EXPECT_FALSE(world.Front->Connected());
    world.TakeNotes();
    world.TakeRequests();
    NetworkExtension::SendProtocol(Rename(), world.NoteReply<M2C_Rename>("renamed"));
    NetworkExtension::SendProtocol(AskTime());
    NetworkExtension::SendProtocol(New<C2M_CreateRole>());
    EXPECT_TRUE(world.IsConnecting);
    world.Until([&] { return world.Has("M2C_CreateRole"); });
    EXPECT_EQ(world.TakeRequests(), (Notes {"C2M_ClientReconnect", "C2M_Rename", "C2M_GetServerTime", "C2M_CreateRole"}));
    EXPECT_EQ(world.TakeNotes(), (Notes {"resumed", "M2C_ClientLogin", "M2C_Rename", "renamed", "M2C_GetServerTime", "M2C_CreateRole"}));
    EXPECT_FALSE(world.IsConnecting);
}

INSTANTIATE_TEST_SUITE_P(Network, Transport,
                         testing::Values(NX::Network::SocketOptions {},
                                         NX::Network::SocketOptions {.Tls = true, .CertificateFile = certificate, .KeyFile = certificate},
                                         NX::Network::SocketOptions {.PieceBytes = 16}),
                         [](const auto& info) { return info.param.Tls          ? "Wss"
                                                       : info.param.PieceBytes ? "Pieces"
                                                                               : "Ws"; });

TEST(Network, HearsAtOnceWhatOthersHaveDone) {
    NetworkWorld world({.Player = server::Sample::Mid});
    world.Login();
    world.Server->Ask(New<C2M_JoinGuild>({.GuildId = server::GuildId(0)}));
    world.TakeNotes();
    const DateTime answer = server::NextVisit(server::PersonId(server::Known::GuildLeader), world.Server->Now());
    world.Server->SetTime(answer.AddSeconds(-1));
    world.Pass(1);
    EXPECT_FALSE(world.Has("M2C_LoadGuild"));
    world.Server->SetTime(answer);
    world.Until([&] { return world.Has("M2C_LoadGuild"); });
}

TEST(Network, HearsWhatOthersHaveDoneWithoutAskingOnARunningClock) {
    NetworkWorld world({.Player = server::Sample::Mid, .Time = std::nullopt});
    world.Login();
    world.TakeNotes();
    world.Server->Change([](server::Player& player) {
        player.Kept<server::GuildTies>().Asked.Add(New<GuildMemberData>(
            {.GuildId = server::GuildId(0), .MemberType = GuildMemberType::Joiner, .CreateTime = player.Now.AddDays(-30)}));
    });
    world.Until([&] { return world.Has("M2C_LoadGuild"); });
}

TEST(Network, TakesOneEventAFrame) {
    NetworkWorld world;
    world.Login();
    world.TakeNotes();
    world.Server->On<C2M_Rename>([](const Session& session, const Ref<C2M_Rename>&) {
        for (int i = 0; i < 3; ++i) session.Send(New<M2C_Rename>());
        return New<M2C_GetServerTime>();
    });
    NetworkExtension::SendProtocol(Rename());
    for (uint32_t count = 1; count <= 4; ++count) {
        world.Until([&] { return !world.Notes.IsEmpty(); });
        EXPECT_EQ(world.TakeNotes(), Notes {count < 4 ? "M2C_Rename" : "M2C_GetServerTime"});
    }
}

TEST(Network, RefusedResumeLeadsToTheTitle) {
    static Text scene;
    World::SetSceneFinder([](const Text& name) -> std::shared_ptr<const Pattern> {
        scene = name;
        return {};
    });
    NetworkWorld world;
    world.Login();
    world.LoseConnection();
    world.Account = New(*world.Account);
    world.Account->LoginCheckKey = Guid::NewGuid();
    auto rename = NetworkExtension::SendProtocol(Rename(), {}, {.TimeOut = world.Note("gave up")});
    world.Until([&] { return world.AlertText; });
    EXPECT_EQ(world.AlertText, 4028u);
    EXPECT_FALSE(world.IsConnecting);
    EXPECT_TRUE(rename.IsTimeOut());
    world.Press(world.Yes);
    EXPECT_EQ(scene, "Scene/Title");
    World::SetSceneFinder(nullptr);
    world.Login();
    EXPECT_FALSE(world.TakeRequests().Contains("C2M_Rename"));
}

TEST(Network, NothingIsSentWhenTheSessionIsOver) {
    NetworkWorld world;
    world.Login();
    world.TakeNotes();
    world.Server->IsSilent = true;
    bool isKnown = false;
    Network::SendProtocol<M2C_CreateRole>(New<C2M_CreateRole>(), world.Note("timed out"), 5);
    auto rename = NetworkExtension::SendProtocol(Rename(), {}, {.TimeOut = {&world, [&] { isKnown = Network::IsGivingUp(); }}});
    world.Until([&] { return world.TakeRequests().Contains("C2M_Rename"); });
    world.Front->EndSession(4029);
    EXPECT_TRUE(rename.IsTimeOut() && isKnown);
    EXPECT_FALSE(world.IsConnecting);

    // Each further attempt shows the alert again, since another may have replaced it.
    world.Server->IsSilent = false;
    const auto send = +[](NetworkWorld&) { Network::SendProtocol(Rename()); };
    const auto ask = +[](NetworkWorld&) { NetworkExtension::SendProtocol(AskTime()); };
    const auto resume = +[](NetworkWorld& at) { at.Front->WndSendReconnect(true, at.Note("resumed"), at.Note("gave up")); };
    for (auto attempt : {send, ask, resume}) {
        world.AlertText = 0;
        attempt(world);
        EXPECT_EQ(world.AlertText, 4029u);
        EXPECT_FALSE(world.IsConnecting);
    }
    world.Pass(30);
    EXPECT_EQ(world.AlertText, 4029u);
    EXPECT_EQ(world.TakeNotes(), Notes {"gave up"});
    EXPECT_EQ(world.TakeRequests(), Notes {});

    // At the title no alert is needed.
    world.Front->LeaveSession();
    world.AlertText = 0;
    EXPECT_TRUE(NetworkExtension::SendProtocol(Rename()).IsTimeOut());
    EXPECT_EQ(world.AlertText, 0u);

    world.Login();
    NetworkExtension::SendProtocol(Rename());
    world.Until([&] { return world.Has("M2C_Rename"); });
    EXPECT_EQ(world.TakeRequests(), (Notes {"C2M_ClientLogin", "C2M_Rename"}));
}

TEST(Network, AsksThePlayerWhenNoServerListens) {
    TemporaryFolder folder;
    server::GameServerOptions options {.SaveFile = folder.Path + "/player"};
    NetworkWorld world(options);
    world.Login();
    world.Server = {};
    world.Until([&] { return !world.Front->Connected(); });

    world.Front->WndSendReconnect(false, world.Note("window"));
    auto rename = NetworkExtension::SendProtocol(Rename(), {}, {.TimeOut = world.Note("gave up")});
    world.Until([&] { return world.AlertText; });
    EXPECT_EQ(world.AlertText, 1006u);
    EXPECT_FALSE(rename.IsCompleted());

    // What is sent meanwhile waits for the same answer, and the player is told of none of it a second time.
    bool isKnown = false;
    NetworkExtension::SendProtocol(AskTime(), {}, {.TimeOut = {&world, [&] { isKnown = Network::IsGivingUp(); }}});
    world.Engine.Step(100, 0);
    EXPECT_EQ(world.Questions, 1);
    EXPECT_FALSE(world.IsConnecting);
    world.Press(world.No);
    EXPECT_TRUE(isKnown);
    EXPECT_TRUE(rename.IsTimeOut());
    EXPECT_FALSE(world.IsConnecting);

    // A broken connection list counts as a server that cannot be reached.
    world.IsListBroken = true;
    NetworkExtension::SendProtocol(Rename());
    world.Until([&] { return world.AlertText; });
    world.IsListBroken = false;
    world.StartServer(options);
    world.TakeNotes();
    world.Press(world.Yes);
    world.Until([&] { return world.Has("M2C_Rename"); });
    EXPECT_EQ(world.TakeNotes(), (Notes {"resumed", "M2C_ClientLogin", "window", "M2C_Rename"}));
}

TEST(Network, RepeatsAnUnansweredResume) {
    NetworkWorld world;
    world.Login();
    world.LoseConnection();
    world.Server->IsSilent = true;
    world.Server->TakeRequests();
    NetworkExtension::SendProtocol(Rename());
    world.Until([&] { return world.TakeRequests().Contains("C2M_ClientReconnect"); });
    world.Pass(10);
    EXPECT_EQ(world.AlertText, 1006u);
    EXPECT_FALSE(world.IsConnecting);
    EXPECT_FALSE(world.Front->Connected());  // the line may be dead
    world.Server->IsSilent = false;
    world.Press(world.Yes);
    EXPECT_TRUE(world.IsConnecting);  // or the player could leave the window that waits
    world.Server->IsSilent = true;
    world.Until([&] { return world.TakeRequests().Contains("C2M_ClientReconnect"); });
    world.Pass(10);

    // Another alert may have replaced that one, so the next message resumes by itself.
    world.Server->IsSilent = false;
    NetworkExtension::SendProtocol(AskTime());
    NetworkExtension::SendProtocol(New<C2M_CreateRole>());
    world.Until([&] { return world.Has("M2C_CreateRole"); });
    EXPECT_EQ(world.TakeRequests(), (Notes {"C2M_ClientReconnect", "C2M_Rename", "C2M_GetServerTime", "C2M_CreateRole"}));
}

TEST(Network, ResumesAgainWhenTheLoginDataBreaksOff) {
    NetworkWorld world;
    world.Login();
    world.LoseConnection();
    world.HoldsLoads = true;
    NetworkExtension::SendProtocol(Rename());
    world.Until([&] { return world.Has("resumed"); });
    world.TakeNotes();
    world.Server->CutConnections();
    world.Until([&] { return world.Has("resumed"); });
    world.TakeNotes();

    // The records never come.
    world.Pass(Network::LoginDataSeconds);
    world.Until([&] { return world.AlertText; });
    world.Press(world.Yes);
    world.Until([&] { return world.Has("resumed"); });

    // The records may break it each time, so after the second time in a row the player decides.
    world.Server->CutConnections();
    world.Until([&] { return world.AlertText; });
    EXPECT_EQ(world.Questions, 1);
    world.TakeNotes();
    world.Engine.Step(100, 0);
    EXPECT_FALSE(world.Front->Connected());
    world.HoldsLoads = false;
    world.Press(world.Yes);
    world.Until([&] { return world.Has("M2C_Rename"); });
}

TEST(Network, UncoversTheScreenWhenAResumeForAWindowHadToBeginAgain) {
    NetworkWorld world;
    world.Login();
    world.HoldsLoads = true;
    world.Front->WndSendReconnect(false, world.Note("window"));
    world.Until([&] { return world.Has("resumed"); });
    world.Server->CutConnections();
    world.Until([&] { return world.IsConnecting; });
    world.HoldsLoads = false;
    world.Until([&] { return world.Has("window"); });
    EXPECT_FALSE(world.IsConnecting);
}

TEST(Network, KeepsTheOrderWhileASessionIsResumed) {
    NetworkWorld world;
    world.Login();
    world.LoseConnection();
    world.HoldsLoads = true;
    NetworkExtension::SendProtocol(Rename());
    Network::SendProtocol(New<C2M_CreateRole>({.Name = "older"}));
    world.Until([&] { return world.Has("resumed"); });
    EXPECT_TRUE(world.Front->IsResuming());
    world.TakeNotes();
    Network::SendProtocol(New<C2M_CreateRole>({.Name = "newer"}));
    NetworkExtension::SendProtocol(AskTime());
    world.Engine.Step(100, 0);
    world.HoldsLoads = false;
    world.Until([&] { return world.Has("M2C_GetServerTime"); });
    EXPECT_EQ(world.TakeRequests(),
              (Notes {"C2M_ClientLogin", "C2M_ClientReconnect", "C2M_Rename", "C2M_CreateRole", "C2M_GetServerTime"}));
    EXPECT_EQ(world.Server->Last<C2M_CreateRole>()->Name, "newer");
    EXPECT_FALSE(world.Front->IsResuming());
}

TEST(Network, LeavesALineOnWhichNothingComes) {
    NetworkWorld world;
    world.Login();
    world.TakeRequests();
    world.TakeNotes();
    world.Server->IsSilent = true;
    Network::SendProtocol<M2C_CreateRole>(New<C2M_CreateRole>(), world.Note("timed out"), 9);
    NetworkExtension::SendProtocol(Rename());
    world.Until([&] { return bool(world.Server->Last<C2M_Rename>()); });
    world.Pass(10);
    EXPECT_EQ(world.TakeNotes(), Notes {"timed out"});
    world.Server->IsSilent = false;
    NetworkExtension::SendProtocol(AskTime());
    world.Until([&] { return world.Has("M2C_GetServerTime"); });
    EXPECT_EQ(world.TakeRequests(), (Notes {"C2M_CreateRole", "C2M_Rename", "C2M_ClientReconnect", "C2M_GetServerTime"}));

    // An unanswered login, too, makes the next message take a new connection.
    const auto logIn = [] { NetworkExtension::SendProtocol(New<C2M_ClientLogin>({.ProtocolHash = Network::ProtocolHash()})); };
    world.Server->IsSilent = true;
    logIn();
    world.Until([&] { return world.TakeRequests().Contains("C2M_ClientLogin"); });
    world.Pass(10);
    EXPECT_TRUE(world.Front->Connected());
    logIn();
    EXPECT_FALSE(world.Front->Connected());
}

TEST(Network, NeitherGivesUpNorAsksWhileItsEventsAreHeld) {
    NetworkWorld world;
    world.Login();
    Busy::Hold hold = world.Front->HoldEvents();
    auto wait = NetworkExtension::SendProtocol(Rename());
    world.Pass(30);
    hold.reset();
    world.Until([&] { return wait.IsCompleted(); });
    EXPECT_TRUE(wait.Result());

    world.LoseConnection();
    world.TakeRequests();
    wait = NetworkExtension::SendProtocol(Rename());
    world.Until([&] { return world.TakeRequests().Contains("C2M_ClientReconnect"); });
    hold = world.Front->HoldEvents();
    world.Pass(2 * Network::LoginDataSeconds);
    EXPECT_EQ(world.AlertText, 0u);
    hold.reset();
    world.Until([&] { return wait.IsCompleted(); });
    EXPECT_TRUE(wait.Result());

    world.LoseConnection();
    world.Until([&] { return !world.Front->IsOpen(); });
    world.Listed.reset();
    hold = world.Front->HoldEvents();
    NetworkExtension::SendProtocol(Rename());
    world.Engine.Step(10, 0);
    EXPECT_EQ(world.Questions, 0);
    hold.reset();
    world.Until([&] { return world.Questions == 1; });
}

TEST(Network, SendsNothingThatWasPressedOnAScreenInDoubt) {
    NetworkWorld world;
    world.Login();
    world.TakeRequests();
    world.Front->DoubtScreen();
    bool isKnown = false;
    NetworkExtension::SendProtocol(Rename(), {}, {.TimeOut = {&world, [&] { isKnown = Network::IsGivingUp(); }}});
    NetworkExtension::SendProtocol(AskTime(), {}, {.CoversScreen = false});
    world.Until([&] { return world.AlertText && world.Has("M2C_GetServerTime"); });
    EXPECT_TRUE(isKnown);
    EXPECT_FALSE(world.IsConnecting);
    NetworkExtension::SendProtocol(Rename());
    world.Until([&] { return world.Has("M2C_Rename"); });
    EXPECT_EQ(world.TakeRequests(), (Notes {"C2M_ClientReconnect", "C2M_GetServerTime", "C2M_Rename"}));
}

TEST(Network, KeepsTheScreenInDoubtWhileTheBackgroundResumes) {
    for (bool isAlertOpen : {false, true}) {
        NetworkWorld world;
        world.Login();
        world.TakeRequests();
        world.Front->DoubtScreen();
        NetworkExtension::SendProtocol(AskTime(), {}, {.CoversScreen = false});
        EXPECT_FALSE(world.IsConnecting);
        if (isAlertOpen) world.AlertText = 1006;  // behind an alert only the game itself sends requests
        auto wait = NetworkExtension::SendProtocol(Rename());
        world.Until([&] { return wait.IsCompleted() && world.Has("M2C_GetServerTime"); });
        EXPECT_EQ(wait.IsTimeOut(), !isAlertOpen);
        EXPECT_EQ(world.TakeRequests().Contains("C2M_Rename"), isAlertOpen);
        EXPECT_FALSE(world.IsConnecting);
    }
}

TEST(Network, KeepsTheScreenInDoubtWhenAResumeBringsNoRecords) {
    NetworkWorld world;
    world.Login();
    world.Front->DoubtScreen();
    world.HoldsLoads = true;
    world.Front->EndDoubt();
    EXPECT_TRUE(world.IsConnecting);
    world.Until([&] { return world.Has("resumed"); });
    world.Pass(Network::LoginDataSeconds + 1);
    EXPECT_EQ(std::exchange(world.AlertText, 0), 1006u);  // another alert takes its place
    world.HoldsLoads = false;
    auto press = NetworkExtension::SendProtocol(Rename());
    world.Until([&] { return press.IsCompleted(); });
    EXPECT_TRUE(press.IsTimeOut());
    EXPECT_NE(world.AlertText, 0u);
}

TEST(Network, DoesNotAskThePlayerForARequestInTheBackground) {
    NetworkWorld world;
    world.Login();
    world.Server->Ignore<C2M_Rename>();
    auto press = NetworkExtension::SendProtocol(Rename());
    world.Until([&] { return bool(world.Server->Last<C2M_Rename>()); });
    world.Server = {};
    world.Until([&] { return !world.Front->Connected(); });
    auto renewal = NetworkExtension::SendProtocol(AskTime(), {}, {.CoversScreen = false});
    world.Until([&] { return renewal.IsTimeOut(); });
    EXPECT_EQ(world.AlertText, 0u);
    EXPECT_TRUE(world.IsConnecting);  // or the player would go on by old numbers
    world.Pass(10);
    EXPECT_TRUE(press.IsTimeOut());
    EXPECT_FALSE(world.IsConnecting);
}

TEST(Network, ForcedResumeTakesAFreshConnection) {
    NetworkWorld world;
    world.Login();
    world.TakeRequests();
    world.TakeNotes();
    world.Front->WndSendReconnect(true, world.Note("first"));
    auto rename = NetworkExtension::SendProtocol(Rename());
    world.Front->WndSendReconnect(true, {&world, [&] {
        world.Notes.Add("second");
        throw InvalidOperation("A callback fails.");
    }});
    EXPECT_TRUE(rename.IsTimeOut());
    NetworkExtension::SendProtocol(AskTime());  // goes out although the callback before it fails
    world.Until([&] { return world.Has("M2C_GetServerTime"); });
    EXPECT_EQ(world.TakeNotes(), (Notes {"resumed", "M2C_ClientLogin", "second", "M2C_GetServerTime"}));
    EXPECT_EQ(world.TakeRequests(), (Notes {"C2M_ClientReconnect", "C2M_GetServerTime"}));
}

TEST(Network, SendsWithoutASessionAsSoonAsItIsConnected) {
    NetworkWorld world;
    NetworkExtension::SendProtocol(New<C2M_BeforehandLoad>(), {}, {.IsBeforehand = true});
    NetworkExtension::SendProtocol(New<C2M_BeforehandCmd>(), {}, {.IsBeforehand = true});
    world.Until([&] { return world.Has("M2C_BeforehandCmd"); });
    EXPECT_EQ(world.TakeRequests(), (Notes {"C2M_BeforehandLoad", "C2M_BeforehandCmd"}));

    world.Server = {};
    world.Until([&] { return !world.Front->Connected(); });
    auto load = NetworkExtension::SendProtocol(New<C2M_BeforehandLoad>(), {}, {.IsBeforehand = true});
    world.Until([&] { return world.AlertText; });
    EXPECT_TRUE(load.IsTimeOut());
    EXPECT_FALSE(world.IsConnecting);

    world.StartServer();
    NetworkExtension::SendProtocol(New<C2M_ClientLogin>({.ProtocolHash = Network::ProtocolHash()}));
    NetworkExtension::SendProtocol(AskTime());
    world.Until([&] { return world.Has("M2C_GetServerTime"); });
    EXPECT_EQ(world.TakeRequests(), (Notes {"C2M_ClientLogin", "C2M_GetServerTime"}));
}

TEST(Network, HandlesAReplyThatCameBeforeTheConnectionWasLost) {
    NetworkWorld world;
    world.Login();
    world.TakeNotes();
    world.Server->On<C2M_Rename>([](const Session& session, const Ref<C2M_Rename>&) -> Ref<M2C_Rename> {
        session.Send(New<M2C_Rename>());
        session.Close();
        return {};
    });
    NetworkExtension::SendProtocol(Rename());
    while (world.Front->Connected()) std::this_thread::yield();  // without a frame
    NetworkExtension::SendProtocol(AskTime());
    world.Until([&] { return world.Has("M2C_GetServerTime"); });
    EXPECT_EQ(world.TakeNotes(), (Notes {"M2C_Rename", "resumed", "M2C_ClientLogin", "M2C_GetServerTime"}));
}

/// A package: 4 bytes of length, then 8 bytes of the compression layer, then the object.
Bytes PackageOf(const Serialization::Writer& object) {
    Serialization::Writer payload, package;
    NX::Network::LZ4ProtocolWrap().AfterSerialize(object.Written(), payload);
    package.Write(static_cast<uint32_t>(payload.Written().size()));
    package.WriteBytes(payload.Written().data(), payload.Written().size());
    return package.ToBytes();
}

std::vector<std::pair<const char*, Bytes>> BadPackages() {
    using Serialization::Reflections::HashTypeCode;
    Bytes half = MakeSerializer()->SerializePrefixLength(New<M2C_ClientLogin>());
    half.Resize(half.Count() / 2);
    Serialization::Writer count, nest, none;
    count.Write(HashTypeCode(TypeOf<M2C_LoadTeam>()));
    for (int i = 0; i < 2; ++i) count.Write(0xFFFFFFF0u);
    for (int i = 0; i < 1'000'000; ++i) nest.Write(HashTypeCode(TypeOf<M2C_Nest>()));
    none.Write(Serialization::NullCode);
    return {{"garbage", {1, 2, 3}},
            {"half a package", half},
            {"a huge package", {0xFF, 0xFF, 0xFF, 0x7F, 0}},
            {"a huge content", {9, 0, 0, 0, 0xFF, 0xFF, 0xFF, 0xFF, 1, 0, 0, 0, 0}},
            {"a huge array", PackageOf(count)},
            {"deep nesting", PackageOf(nest)},
            {"no message", PackageOf(none)}};
}

TEST(Network, ABadPackageCostsOnlyTheConnection) {
    NetworkWorld world;
    world.Login();
    for (const auto& [name, package] : BadPackages()) {
        SCOPED_TRACE(name);
        world.Server->On<C2M_GetServerTime>([package = package](const Session& session, const Ref<C2M_GetServerTime>&) {
            session.SendBytes(package);
            return Ref<M2C_GetServerTime>();
        });
        world.TakeNotes();
        NetworkExtension::SendProtocol(AskTime());
        world.Until([&] { return !world.Front->Connected(); });
        NetworkExtension::SendProtocol(Rename());
        world.Until([&] { return world.Has("M2C_Rename"); });
        EXPECT_EQ(world.TakeNotes(), (Notes {"resumed", "M2C_ClientLogin", "M2C_Rename"}));
    }
}

TEST(Network, ASecondNetworkReplacesTheFirst) {
    NetworkWorld world;
    world.Connect();
    Handle<Network> first = world.Front;
    world.Front = Network::Create(std::shared_ptr<NetworkHost>(std::shared_ptr<void>(), &world));
    EXPECT_FALSE(first);
    EXPECT_EQ(Network::Instance, world.Front);
    world.Login();
}

}  // namespace
}  // namespace game::tests
