// What the walks and the monkey look out for: each check has to notice its fault.

#include "core/Game.h"
#include "core/ScreenLocks.h"
#include "network/Network.h"
#include "protocol/Account.h"
#include "protocol/Teams.h"
#include "server/GameServer.h"
#include "tests/client/HomeCheck.h"
#include "tests/client/Mishaps.h"
#include "tests/client/TestClient.h"

using namespace game;

namespace {

/// A client on a bad line, whose server takes a coin for each `C2M_Rename`.
struct BadLine : TestClient {
    // Declared before Mishaps, because the constructor of Mishaps puts its own carrier into this
    // line.
    ServerLine Line {Server};
    game::Mishaps Mishaps {Line, Server};

    BadLine() {
        Service<game::Network>().WndSendReconnect(false, {});
        Pass(3);
        Server.On<C2M_Rename>([this](auto&&...) {
            // The coin goes although the reply reports a failure. Mishaps compares the player's
            // wealth before and after a request, so this loss alone makes the request a spending.
            --Server.Player().Coins().Money;
            return New<M2C_Rename>({.Result = M2C_Rename::ResultType::Load_Db_Fail});
        });
    }
    void Tap() { Engine.Press(Vector2 {1, 1}), Engine.Release(); }
    void Spend() {
        game::Network::SendProtocol(New<C2M_Rename>());
        // Short enough that a reply held back for 2 seconds is still on its way when the next
        // request leaves.
        Pass(0.2);
    }
};

}  // namespace

// The first four steps are clean, since a newer press precedes each request and the earlier reply
// has arrived. The fifth request has no press of its own. After the delay each request has its
// press again, but the second one overtakes the reply to the first.
TEST_F(BadLine, NoticesWhatIsSpentTwice) {
    Tap(), Spend(), Tap(), Spend();
    EXPECT_TRUE(Mishaps.TakeSpentTwice().IsEmpty());
    Spend();
    EXPECT_EQ(Mishaps.TakeSpentTwice(), Array<Text> {TypeOf<C2M_Rename>().Name}) << "without a press";
    Mishaps.DelayReply(2);
    Tap(), Spend(), Tap(), Spend();
    EXPECT_EQ(Mishaps.TakeSpentTwice(), Array<Text> {TypeOf<C2M_Rename>().Name}) << "before the reply";
}

// A lost request only accounts for a login time-out, so the unknown code stays unexplained until a
// refusal is noted. Even then a text must contain the expected words and must not look like an
// exception, "Class.Call: why". After 60 seconds the 45 seconds of aftermath are over.
TEST_F(BadLine, ExplainsOnlyWhatFitsARecentMishap) {
    const Text unknownCode = "M2C_Rename, Unknow Result = 7";
    Mishaps.LoseRequest(), Spend();
    EXPECT_FALSE(Mishaps.Explain(unknownCode));
    Mishaps.Refuse(0), Spend();
    EXPECT_TRUE(Mishaps.Explain(unknownCode));
    EXPECT_FALSE(Mishaps.Explain("hero is null"));
    EXPECT_FALSE(Mishaps.Explain("TeamWnd.OnFrame: Unknow Result"));
    Engine.Advance(0, 60);
    EXPECT_FALSE(Mishaps.Explain(unknownCode));
}

TEST_F(TestClient, HomeCheckNoticesEachKindOfRecordThatDiffers) {
    using server::Player;
    // The changes add up, as none is undone. The last two work on the same list: the removal
    // leaves a team that only the client has, and the added one gives a further line for the
    // server.
    void (*const changes[])(Player&) {
        [](Player& player) { ++player.Coins().Money; },
        [](Player& player) { ++player.Items().First()->Amount; },
        [](Player& player) { player.Heroes().RemoveAt(0); },
        [](Player& player) { player.Equips().RemoveAt(0); },
        [](Player& player) { player.Get<M2C_LoadStage>()->Datas.RemoveAt(0); },
        [](Player& player) { player.Get<M2C_LoadTeam>()->Teams.RemoveAt(0); },
        [](Player& player) { player.Get<M2C_LoadTeam>()->Teams.Add(New<TeamData>({.Team = 1})); },
    };
    uint32_t before = HomeCheck::FindDifferences(Server.Player()).Count();
    EXPECT_EQ(before, 0u);
    for (auto change : changes) {
        // Each change has to raise the count above that of the change before it, not just above
        // zero.
        change(Server.Player());
        const uint32_t findings = HomeCheck::FindDifferences(Server.Player()).Count();
        EXPECT_GT(findings, std::exchange(before, findings));
    }
}

TEST_F(TestClient, HomeCheckNoticesLeftovers) {
    HomeCheck check;
    // The first call only records what is there, so it must come before anything is left behind.
    EXPECT_TRUE(check.FindLeftovers().IsEmpty());
    World::Make("Forgotten", GData::MainCanvas);
    const BackKeyLock lock;
    EXPECT_EQ(check.FindLeftovers(),
              (Array<Text> {"At home, the lock of the back key is left over.", "At home, the object Forgotten is left over."}));
}
