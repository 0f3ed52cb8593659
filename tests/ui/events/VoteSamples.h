#pragma once

#include "engine/time/Clock.h"
#include "protocol/Votes.h"
#include "protocol/WinningStreaks.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "settings/RowSearch.h"
#include "state/managers/BannerManager.h"
#include "tests/client/SampleClient.h"

namespace game {

// The votes of the sample world. The poll has two sets and never ends; the midsummer poll ends within the week.
inline constexpr uint32_t kPoll = 1, kMidsummer = 2, kTeaSet = 1, kFestivalSet = 3, kWishSlip = 603;
inline constexpr double kDay = 86'400;

inline Ref<BannerActivityListData> VoteBanner(uint32_t group) {
    return FirstRowWhere(Service<BannerManager>().ActivityListDatas(), [group](const Ref<BannerActivityListData>& banner) {
        return banner->GoTo == BannerActivityListData::GoToType::投票系統 && banner->GoToPar == Format("{0}", group);
    });
}

/// The game of the late player, as the server has it.
inline Ref<WinningStreakData> StreakEvent(SampleClient& client) {
    Ref<WinningStreakData> event;
    client.Server.Change([&](server::Player& player) { event = player.Get<M2C_LoadWinningStreak>()->WinningStreaks.First(); });
    client.Settle();
    return event;
}

/// A throw as the server decides it.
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
