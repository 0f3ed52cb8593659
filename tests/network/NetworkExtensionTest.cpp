#include "core/MissedNews.h"
#include "protocol/Gifts.h"
#include "protocol/Teams.h"
#include "tests/network/NetworkWorld.h"

#include <gtest/gtest.h>

namespace game::tests {
namespace {

using server::Session;
using Notes = Array<Text>;

class Requests : public testing::Test {
protected:
    NetworkWorld World;

    Requests() {
        World.Login();
        World.TakeNotes();
        World.TakeRequests();
        World.Engine.TakeLog();
    }
    auto Send(const char* name) {
        return NetworkExtension::SendProtocol(New<C2M_Rename>(), World.NoteReply<M2C_Rename>(name), {.TimeOut = World.Note("timed out")});
    }
    auto AskTime() { return NetworkExtension::SendProtocol(New<C2M_GetServerTime>()); }
};

TEST_F(Requests, RunTheHandlerFirst) {
    auto wait = Send("back");
    EXPECT_TRUE(World.IsConnecting);
    World.Until([&] { return wait.IsCompleted(); });
    EXPECT_TRUE(wait.Result());
    EXPECT_FALSE(wait.IsTimeOut());
    EXPECT_FALSE(World.IsConnecting);
    EXPECT_EQ(World.TakeNotes(), (Notes {"M2C_Rename", "back"}));
}

TEST_F(Requests, RefuseARepetitionAndReplaceAnOlderWait) {
    auto first = Send("first");
    EXPECT_FALSE(Send("refused"));
    EXPECT_EQ(World.Engine.TakeLog().Last().Message,
              "Busy To SendProtocol And No Wait Back, Please Check : GameCore.ProtocolHandler.C2M_Rename");
    AskTime();
    auto second = Send("second");
    EXPECT_EQ(World.Engine.TakeLog().Last().Message, "SendProtocol ReceiveType(GameCore.ProtocolHandler.M2C_Rename) cover old");
    World.Until([&] { return World.Notes.Count() >= 4; });
    EXPECT_TRUE(first.IsCompleted() && second.IsCompleted());
    EXPECT_EQ(World.TakeNotes(), (Notes {"M2C_Rename", "second", "M2C_GetServerTime", "M2C_Rename"}));

    EXPECT_FALSE(NetworkExtension::SendProtocol(New<C2M_GetVitemForCode>()));
    EXPECT_EQ(World.Engine.TakeLog().Last(),
              (LogLine {LogLevel::Error, "SendProtocol ReceiveType(GameCore.VItems.Protocols.M2C_GetVitemForCode) no handler"}));
}

TEST_F(Requests, TimeOut) {
    World.Server->Ignore<C2M_Rename>();
    const auto noteAndFail = [&](const TypeInfo& reply) {
        EXPECT_EQ(&reply, &TypeOf<M2C_Rename>());
        World.Notes.Add("first");
        throw InvalidOperation("A callback fails.");
    };
    auto wait = NetworkExtension::SendProtocol(New<C2M_Rename>(), World.NoteReply<M2C_Rename>("back"),
                                               {.TimeOutWithType = {&World, noteAndFail}, .TimeOut = World.Note("second")});
    World.Pass(9.9);
    EXPECT_FALSE(wait.IsCompleted());
    World.Pass(0.2);
    EXPECT_TRUE(wait.IsTimeOut());
    EXPECT_FALSE(World.IsConnecting);
    EXPECT_EQ(World.TakeNotes(), (Notes {"first", "second"}));

    World.Server->Send(New<M2C_Rename>());
    World.Until([&] { return !World.Notes.IsEmpty(); });
    EXPECT_EQ(World.TakeNotes(), Notes {"M2C_Rename"});  // too late for the window
    EXPECT_FALSE(wait.Result());
}

TEST_F(Requests, TimeOutAlsoAfterAWaitInTheQueue) {
    World.LoseConnection();
    auto wait = AskTime();
    World.Until([&] { return World.Has("resumed"); });
    World.Pass(Network::LoginDataSeconds / 2);  // the wait for a session is not the server's fault
    EXPECT_FALSE(wait.IsCompleted());
    World.Server->On<C2M_GetServerTime>([](const Session&, const Ref<C2M_GetServerTime>&) { return Ref<M2C_GetServerTime>(); });
    World.Until([&] { return World.TakeRequests().Contains("C2M_GetServerTime"); });
    World.Pass(10);
    EXPECT_TRUE(wait.IsTimeOut());
}

TEST_F(Requests, DoNotCoverTheScreenInTheBackground) {
    NetworkExtension::SendProtocol(New<C2M_CreateRole>(), {}, {.CoversScreen = false});
    EXPECT_FALSE(World.IsConnecting || NetworkExtension::IsWaiting());
    World.Server->On<C2M_Rename>([](const Session&, const Ref<C2M_Rename>&) { return Ref<M2C_Rename>(); });
    Send("back");
    World.Until([&] { return World.Has("M2C_CreateRole"); });
    EXPECT_TRUE(World.IsConnecting);
}

TEST_F(Requests, InTheBackgroundCountAsMissedWithoutAReply) {
    MissedNews news;
    World.Server->Ignore<C2M_Rename>();
    NetworkExtension::SendProtocol(New<C2M_Rename>(), {}, {.CoversScreen = false});
    EXPECT_FALSE(news.Missed());
    World.Pass(11);
    EXPECT_TRUE(news.Missed());

    // A late reply is no reason to ask once more.
    World.Server->Send(New<M2C_Rename>());
    World.Until([&] { return World.Has("M2C_Rename"); });
    EXPECT_FALSE(news.Missed());
}

TEST_F(Requests, GetTheirOwnReplyBesideOneOfTheSameTypeInTheBackground) {
    World.Server->Ignore<C2M_Rename>();
    const auto renew = [&] {
        NetworkExtension::SendProtocol(New<C2M_Rename>(), World.NoteReply<M2C_Rename>("renewed"), {.CoversScreen = false});
    };
    const auto reply = [&] {
        World.Server->Send(New<M2C_Rename>());
        World.Until([&] { return World.Has("M2C_Rename"); });
        return World.TakeNotes();
    };
    renew();
    EXPECT_TRUE(Send("pressed"));
    EXPECT_TRUE(World.IsConnecting);
    EXPECT_EQ(reply(), (Notes {"M2C_Rename", "renewed"}));
    EXPECT_EQ(reply(), (Notes {"M2C_Rename", "pressed"}));

    // A late reply to a request that has timed out is not taken for the other's.
    renew();
    World.Pass(9);
    Send("pressed");
    World.Pass(2);
    EXPECT_EQ(reply(), (Notes {"M2C_Rename"}));
    EXPECT_EQ(reply(), (Notes {"M2C_Rename", "pressed"}));
}

TEST_F(Requests, LeaveNothingBehindWhenTheyCannotBeSent) {
    auto request = New<C2M_GetTeamClear>({.CheckTime = DateTime::Now()});  // local times cannot travel
    for (int i = 0; i < 2; ++i) {
        EXPECT_THROW(NetworkExtension::SendProtocol(request), Error);
        EXPECT_FALSE(World.IsConnecting);
    }
}

}  // namespace
}  // namespace game::tests
