#include "engine/platform/Files.h"
#include "engine/platform/UserFiles.h"
#include "libs/network/ProtocolClient.h"
#include "libs/utilities/Logger.h"
#include "protocol/Battles.h"
#include "protocol/Beforehand.h"
#include "protocol/Explores.h"
#include "protocol/Guilds.h"
#include "protocol/Quests.h"
#include "protocol/Serializer.h"
#include "server/GameServer.h"
#include "tests/engine/TemporaryFolder.h"

#include <csignal>
#include <gtest/gtest.h>
#include <sys/resource.h>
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
        NX::Network::ProtocolClientEvent event;
        do {
            while (!_client.TryGetEvent(event)) std::this_thread::yield();
            if (event.EventType == NX::Network::ProtocolClientEventType::Disconnect) return {};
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
    /// Also waits for all that follows the reply.
    Ref<M2C_ClientLogin> LogIn() {
        auto login = Ask(New<C2M_ClientLogin>({.ProtocolHash = GameServer::ProtocolHash()}));
        Ask(New<C2M_GetServerTime>());
        return login;
    }

private:
    NX::Network::WebSocketProtocolClient _client;
};

struct Warnings : Owner {
    Array<Text> Lines;
    Warnings() {
        Logger::Instance().AttachTarget({this, [this](const LogRecord& record) {
            if (record.Level == NX::LogLevel::Warning) Lines.Add(record.Content);
        }});
    }
};

TEST(GameServer, RefusesRequestsBeforeALogin) {
    GameServer server;
    const Text name = server.Player().Account()->Name;
    const auto rename = New<C2M_CreateRole>({.Name = "Thief", .Birthday_Month = 1, .Birthday_Day = 1});
    EXPECT_FALSE(Client(server).Ask(rename));
    Client refused(server);
    EXPECT_EQ(refused.Ask(New<C2M_ClientLogin>())->Result, ClientLoginResult::RejectProtocolMismatch);
    EXPECT_FALSE(refused.Ask(rename));
    EXPECT_EQ(server.Player().Account()->Name, name);
    EXPECT_TRUE(Client(server).Ask(New<C2M_BeforehandCmd>()));  // before the launch there are no sessions

    Client first(server), second(server);
    first.LogIn();
    second.LogIn();  // takes the session over
    while (first.Next()) {
    }
    EXPECT_TRUE(second.Ask(rename));
}

TEST(GameServer, NeverReportsSuccessWithoutARule) {
    GameServer server;
    Client client(server);
    client.LogIn();
    Warnings warnings;
    for (const TypeInfo* type : AllTypes()) {
        if (!ReplyOf(*type) || Rules::Find(*type)) continue;
        SCOPED_TRACE(type->Name);
        client.Send(Ref<ProtocolBase>::From(AnyRef::Make(*type)));
        client.Send(New<C2M_GetServerTime>());
        for (Ref<ProtocolBase> answer; !(answer = client.Next()).As<M2C_GetServerTime>();) {
            ASSERT_EQ(&answer.Type(), ReplyOf(*type));
            EXPECT_NE(ToString(answer), ToString(MakeSuccess(*type)));
        }
        ASSERT_EQ(warnings.Lines.Count(), 1u);
        EXPECT_TRUE(std::exchange(warnings.Lines, {})[0].Contains(type->Name));
    }
}

TEST(GameServer, SurvivesAnEmptyRequestOfEveryType) {
    GameServer server({.Player = Sample::Mid});
    Client client(server);
    client.LogIn();
    for (const TypeInfo* type : AllTypes()) {
        if (Rules::Find(*type) && type != &TypeOf<C2M_GetServerTime>()) client.Send(Ref<ProtocolBase>::From(AnyRef::Make(*type)));
    }
    EXPECT_TRUE(client.Ask(New<C2M_GetServerTime>()));
}

TEST(GameServer, SavesThePlayerBeforeItAnswers) {
    TemporaryFolder folder;
    const GameServerOptions options {.SaveFile = folder.Path + "/player"};
    GameServer crashed(options);
    Client first(crashed);
    EXPECT_EQ(first.Ask(New<C2M_ClientLogin>())->Result, ClientLoginResult::RejectProtocolMismatch);
    const auto login = first.LogIn();
    EXPECT_EQ(login->Result, ClientLoginResult::SuccessNew);
    const Guid lastId = crashed.Player().NewId();
    first.Ask(New<C2M_CreateRole>({.Name = "Linden", .Birthday_Month = 2, .Birthday_Day = 29}));

    GameServer server(options);
    EXPECT_EQ(server.Player().Account()->Name, "Linden");
    EXPECT_NE(server.Player().NewId(), lastId);
    server.Advance(TimeSpan::Hours(1));
    Client client(server);
    auto resume = New<C2M_ClientReconnect>({.ProtocolHash = server.ProtocolHash(), .AccountId = login->Data->UniqueId});
    EXPECT_EQ(client.Ask(resume)->Result, ClientReconnectResult::RejectLoginCheckKey);
    resume->LoginCheckKey = login->Data->LoginCheckKey;
    EXPECT_EQ(client.Ask(resume)->Result, ClientReconnectResult::Success);
    EXPECT_EQ(client.Next().As<M2C_ClientLogin>()->ServerTime, kSampleTime.AddHours(1));

    // A sample player that is asked for takes the place of the saved one, also for the next start. The saved one is kept.
    GameServer chosen({.SaveFile = options.SaveFile, .Player = Sample::Late});
    EXPECT_EQ(GameServer(options).Player().Id(), chosen.Player().Id());
    EXPECT_EQ(GameServer({.SaveFile = options.SaveFile + ".replaced-1"}).Player().Account()->Name, "Linden");
}

TEST(GameServer, RefusesAChangeThatItCannotSave) {
    TemporaryFolder folder;
    engine::WriteFile(folder.Path + "/file", {});
    GameServer server({.SaveFile = folder.Path + "/file/player"});
    auto reply = server.Ask(New<C2M_CreateRole>({.Name = "Linden", .Birthday_Month = 1, .Birthday_Day = 1}));
    EXPECT_EQ(reply->Result, M2C_CreateRole::ResultType::Load_Db_Fail);
    EXPECT_NE(server.Player().Account()->Name, "Linden");
}

/// While it exists, only the first bytes of a file can be written.
class FullDisk {
public:
    FullDisk() {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &_usual);
        const rlimit few {100, _usual.rlim_max};
        setrlimit(RLIMIT_FSIZE, &few);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &_usual); }

private:
    rlimit _usual {};
};

TEST(GameServer, KeepsTheSavedPlayerWhenTheDiskHasNoRoomForAnother) {
    TemporaryFolder folder;
    const GameServerOptions options {.SaveFile = folder.Path + "/player"};
    GameServer(options).Change([](Player& player) { player.Coins().Money = 77; });
    {
        const FullDisk disk;
        EXPECT_THROW(GameServer({.SaveFile = options.SaveFile, .Player = Sample::Mid}), IoError);
    }
    EXPECT_EQ(GameServer(options).Player().Coins().Money, 77u);
}

TEST(GameServer, WritesNothingOnceItsFolderWasDeleted) {
    TemporaryFolder folder;
    const Text data = folder.Path + "/data", file = data + "/player";
    ASSERT_TRUE(engine::ClaimFolder(data));
    GameServer server({.SaveFile = file});
    const auto pay = [&] { server.Change([](Player& player) { ++player.Coins().Money; }); };
    pay();
    std::filesystem::remove_all(std::string(data));
    EXPECT_THROW(pay(), std::exception);
    EXPECT_FALSE(std::filesystem::exists(std::string(data)));
    engine::WriteFile(file, engine::AsBytes("new"));
    EXPECT_THROW(pay(), std::exception);
    EXPECT_EQ(engine::AsText(engine::ReadFile(file)), "new");
}

TEST(GameServer, DoesNotTakeADamagedSaveForAMissingOne) {
    TemporaryFolder folder;
    const GameServerOptions options {.SaveFile = folder.Path + "/player"};
    const auto save = [&](uint32_t money) { GameServer(options).Change([&](Player& player) { player.Coins().Money = money; }); };
    const auto saved = [&] { return GameServer(options).Player().Coins().Money; };
    const auto flipABit = [](Bytes& file) { file[file.Count() / 2] ^= 4; };
    const auto damage = [](const Text& path, auto how) {
        Bytes file = engine::ReadFile(path);
        how(file);
        engine::WriteFile(path, file);
        return file;
    };
    const std::function<void(Bytes&)> damages[] {
        flipABit,
        [](Bytes& file) { std::ranges::fill(file, 0); },
        [](Bytes& file) { file.Resize(file.Count() / 3); },
        [](Bytes& file) { file = Empty; },
    };
    for (const auto& how : damages) {
        save(77);
        save(78);
        const Bytes damaged = damage(options.SaveFile, how);
        GameServer server(options);
        EXPECT_EQ(server.Player().Coins().Money, 77u);  // as it was before the last save
        EXPECT_EQ(engine::ReadFile(server.DamagedFile()), damaged);
        save(79);
        EXPECT_EQ(saved(), 79u);
        EXPECT_TRUE(GameServer(options).DamagedFile().IsEmpty());
    }

    for (const Text& path : {options.SaveFile, options.SaveFile + ".before"}) damage(path, flipABit);
    EXPECT_THROW(saved(), DamagedSave);
    EXPECT_THROW(saved(), DamagedSave);
    SaveFile(options.SaveFile).PutAside();
    EXPECT_NE(saved(), 79u);
}

TEST(GameServer, PutsASaveAsideOfWhichItUnderstandsOnlyAPart) {
    TemporaryFolder folder;
    const GameServerOptions options {.SaveFile = folder.Path + "/player"};
    const auto whole = [&](uint32_t money) {
        GameServer server({.Player = Sample::Mid});
        server.Player().Coins().Money = money;
        return server.Player().Save();
    };
    // A save with one more record, of a class that is unknown.
    const auto partly = [&](uint32_t money) {
        Bytes records = whole(money);
        Serialization::Writer unknown;
        unknown.Write(3);
        unknown.WriteBytes(records.begin(), 3);
        records.AddRange(unknown.ToBytes());
        return records;
    };
    struct {
        Bytes Before, Last;  // null `Last`: a damaged file
        uint32_t Money;
    } cases[] {{whole(77), partly(78), 77}, {partly(77), partly(78), 78}, {partly(77), {}, 77}};
    for (const auto& [before, last, money] : cases) {
        SaveFile(options.SaveFile).Store(before);
        SaveFile(options.SaveFile).Store(last);
        if (last.IsNull()) engine::WriteFile(options.SaveFile, {});
        GameServer server(options);
        EXPECT_EQ(server.Player().Coins().Money, money);
        EXPECT_TRUE(server.DamagedFile().Contains("damaged"));
        EXPECT_TRUE(GameServer(options).DamagedFile().IsEmpty());
    }
}

TEST(GameServer, LeavesASaveThatMayNotBeReadWhereItIs) {
    TemporaryFolder folder;
    const Text file = folder.Path + "/player";
    std::filesystem::create_directory(std::string(file));  // a folder, since root can read any file
    try {
        GameServer server({.SaveFile = file});
        FAIL();
    } catch (const DamagedSave& error) {
        FAIL() << error.what();
    } catch (const IoError& error) {
        EXPECT_TRUE(error.Message().Contains(file));
    }
    EXPECT_TRUE(std::filesystem::exists(std::string(file)));
}

TEST(GameServer, CountsTheDaysOfLogin) {
    GameServer server;
    auto logIn = [&](TimeSpan later) {
        server.Advance(later);
        auto login = server.Ask(New<C2M_ClientLogin>({.ProtocolHash = server.ProtocolHash()}));
        EXPECT_EQ(server.Player().Extension().CheckFirstLoginTime, server.Now());
        EXPECT_EQ(login->ResultData->QuestTargets.Contains(1001), login->ResultData->IsFirsLogin);  // the daily "log in"
        return std::tuple(login->ResultData->IsFirsLogin, login->Data->LoginDays, login->Data->ContinuousLoginDays);
    };
    EXPECT_EQ(logIn({}), std::tuple(true, 1, 1));
    EXPECT_EQ(logIn(TimeSpan::Hours(17) - TimeSpan::Seconds(1)), std::tuple(false, 1, 1));
    EXPECT_EQ(logIn(TimeSpan::Seconds(1)), std::tuple(true, 2, 2));
    EXPECT_EQ(logIn(TimeSpan::Days(2)), std::tuple(true, 3, 1));
}

TEST(GameServer, StaminaSpentWhileTheClockWasAheadIsBackAtTheNextLogin) {
    GameServer server;
    const auto logIn = [&] { server.Ask(New<C2M_ClientLogin>({.ProtocolHash = server.ProtocolHash()})); };
    const auto spendAll = [](Player& player) { player.SetAP(0), player.SetBP(0); };
    server.Advance(TimeSpan::Days(365));
    server.Change(spendAll);
    server.Change([](Player& player) { player.Extension().GetApFlagUpdateTime = player.Now; });
    server.Advance(TimeSpan::Days(-365));
    logIn();
    EXPECT_EQ(server.Player().Extension().GetApFlagUpdateTime, DateTime());
    EXPECT_EQ(server.Player().AP(), server.Player().MaxAP());
    EXPECT_EQ(server.Player().BP(), server.Player().MaxBP());
    server.Change(spendAll);
    logIn();
    EXPECT_EQ(std::tuple(server.Player().AP(), server.Player().BP()), std::tuple(0, 0));
}

TEST(GameServer, LetsInWhoHasAQuestThatTheTablesHaveLost) {
    GameServer server;
    const DateTime ahead = server.Now().AddDays(2);  // a login clears it, and so changes the record
    server.Change(
        [&](Player& player) { player.Get<M2C_LoadQuest>()->Datas.Add(New<QuestData>({.QuestId = 987654, .UpdateTime = ahead})); });
    EXPECT_TRUE(server.Ask(New<C2M_ClientLogin>({.ProtocolHash = server.ProtocolHash()}))->ResultData);
}

TEST(GameServer, EndsAnExploreOfAHeroWhomTheTablesHaveLost) {
    using enum ExploreProtocolResultType;
    GameServer server({.Player = Sample::Mid});
    const Array<Guid> party {server.Player().Heroes().Last()->UniqueId};
    ASSERT_EQ(server.Ask(New<C2M_ExploreStart>({.ExploreId = 2, .ReservationsAmount = 1, .HeroIds = party}))->Result, Success);
    server.Change([](Player& player) { player.Heroes().Last()->HeroId = 987654; });
    server.Advance(TimeSpan::Days(1));
    EXPECT_EQ(server.Ask(New<C2M_ExploreEnd>({.ExploreId = 2}))->Result, Success);
}

TEST(GameServer, TellsItsClientOfAChange) {
    GameServer server;
    Client client(server);
    EXPECT_EQ(server.Change([](Player& player) { player.Coins().Money = 1; }), 0u);
    client.LogIn();
    EXPECT_EQ(server.Change([](Player& player) { player.Account()->Level = player.Coins().Money + player.Heroes().Count(); }), 1u);
    EXPECT_EQ(client.Next().As<M2C_UpdateAccount>()->AccountData->Level, 6);
    EXPECT_EQ(server.Change([](Player& player) { player.Get<M2C_LoadGuild>()->HaveGuild = true; }), 1u);
    EXPECT_TRUE(client.Next().As<M2C_LoadGuild>()->HaveGuild);
}

TEST(GameServer, SendsWhatAReplyCannotCarryBeforeIt) {
    GameServer server;
    Client client(server);
    client.LogIn();
    client.Send(New<C2M_CreateBattle>({.Parameter1 = 10101, .Team = 1}));
    EXPECT_GT(client.Next().As<M2C_LoadFatigue>()->Data->APFullTime, server.Now());
    EXPECT_TRUE(client.Next().As<M2C_CreateBattle>()->Data);
}

TEST(GameServer, FollowsAScriptUntilItsRuleIsRestored) {
    GameServer server;
    Client client(server);
    client.LogIn();
    server.Reply<C2M_CreateRole>({.Result = M2C_CreateRole::ResultType::BannedWord});
    EXPECT_EQ(client.Ask(New<C2M_CreateRole>({.Birthday_Day = 3}))->Result, M2C_CreateRole::ResultType::BannedWord);
    EXPECT_EQ(server.Last<C2M_CreateRole>()->Birthday_Day, 3u);
    server.Ignore<C2M_CreateRole>();
    client.Send(New<C2M_CreateRole>());
    client.Send(New<C2M_GetServerTime>());
    EXPECT_TRUE(client.Next().As<M2C_GetServerTime>());
    server.Restore<C2M_CreateRole>();
    EXPECT_EQ(client.Ask(New<C2M_CreateRole>())->Result, M2C_CreateRole::ResultType::NameIsNull);
}

}  // namespace
}  // namespace server
