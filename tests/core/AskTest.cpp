#include "core/Ask.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/Votes.h"
#include "server/GameServer.h"
#include "tests/driver/BareClient.h"

using namespace game;

namespace {

class Voter final : public Component {
    COMPONENT(Voter)

public:
    int Received = 0;
    Busy Voting;
    Ref<M2C_VoteTarget> Awaited;

    void Vote(AskOptions options = {}) { Ask(this, New<C2M_VoteTarget>({.Num = 1}), &Voter::VoteTargetRecv, Voting, options); }
    void VoteTargetRecv(Ref<M2C_VoteTarget>) {
        if (++Received == 1) Vote();  // it is free again
    }
    Routine VoteAndWait() { Awaited = co_await Ask(New<C2M_VoteTarget>({.Num = 2})); }
};
COMPONENT_FIELDS(Voter)

class AskTest : public BareClient {
protected:
    Handle<Voter> Player = World::Make("Player")->Add<Voter>();

    AskTest() { Server().Reply<C2M_VoteTarget>({}); }  // the rules refuse without a login
};

}  // namespace

TEST_F(AskTest, SendsNothingWhileARequestIsUnderWay) {
    Server().TakeRequests();
    Player->Vote();
    Player->Vote();
    EXPECT_TRUE(Player->Voting);
    WaitUntil([&] { return Player->Received == 2; });
    EXPECT_FALSE(Player->Voting);
    EXPECT_EQ(Server().TakeRequests().Count(), 2u);
    RoutineHandle vote = Player->Start(Player->VoteAndWait());
    WaitUntil([&] { return vote.IsDone(); });
    EXPECT_TRUE(Player->Awaited);
}

TEST_F(AskTest, TellsWhenNoReplyComes) {
    Server().IsSilent = true;
    int timeOuts = 0;
    Player->Vote({.TimeOut = {Player.Get(), [&] { ++timeOuts; }}});
    Engine.Step(2, 0);
    Engine.Step(11, 1);
    Engine.Step(2, 0);
    EXPECT_EQ(timeOuts, 1);
    EXPECT_FALSE(Player->Voting);
    EXPECT_EQ(AlertWnd::Instance->CommentText()->text, "string#1006");
    // The reply of a component that is gone reaches nobody.
    Server().IsSilent = false;
    Player->Vote();
    Player->Object().Destroy();
    WaitUntil([&] { return Server().TakeRequests().Count() > 0; });
}
