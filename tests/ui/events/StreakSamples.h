#pragma once

#include "protocol/WinningStreaks.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "tests/client/SampleClient.h"

namespace game {

/// The game of the late player, as the server has it.
inline Ref<WinningStreakData> StreakEvent(SampleClient& client) {
    Ref<WinningStreakData> event;
    client.Server.Change([&](server::Player& player) { event = player.Get<M2C_LoadWinningStreak>()->WinningStreaks.First(); });
    client.Settle();
    return event;
}

/// The server's reply to a throw of these hands.
inline Ref<M2C_RunWinningStreak> Thrown(const Ref<WinningStreakData>& event, C2M_RunWinningStreak::SelectType own,
                                        C2M_RunWinningStreak::SelectType other) {
    const int ahead = (int(own) - int(other) + 3) % 3;
    return New<M2C_RunWinningStreak>({.WinningStreak = event,
                                      .PlayerData = New<WinningStreakPlayerData>({.WinningStreakId = event->Id}),
                                      .Tie = ahead == 0,
                                      .Win = ahead == 1,
                                      .Select = own,
                                      .TarSelect = other});
}

}  // namespace game
