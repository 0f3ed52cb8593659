#include "protocol/WinningStreaks.h"
#include "tests/server/Asking.h"

#include <gtest/gtest.h>

namespace server {
namespace {

TEST(StreakRounds, LeaveTimeToPayRightForecasts) {
    constexpr int kRounds = 20, kDays = 14;
    Asking<Sample::Mid> player;
    const auto event = [&] { return player.Server.Player().Get<M2C_LoadWinningStreak>()->WinningStreaks.First(); };
    const DateTime lastDay = event()->EndTime.AddDays(-1);
    for (int round = 0; round < kRounds; ++round) {
        player.Server.SetTime(lastDay.AddDays(round * kDays));
        player.Ask(C2M_ClientLogin {.ProtocolHash = GameServer::ProtocolHash()});
        EXPECT_EQ(event()->WinningStreakNumCal, 0) << round;
    }
}

}  // namespace
}  // namespace server
