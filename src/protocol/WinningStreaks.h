/*
 * Defines the messages of a rock, paper, scissors event in which a player forecasts a winner,
 * collects the award for it, opens a streak and plays hands. Each request carries a
 * WinningStreakId and names its reply through M2CBack. Those replies share one result type and
 * return both the streak and the player's data, so a client can refresh the two after any step.
 * M2C_LoadWinningStreak instead carries arrays of both and has no Result.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Rewards.h"
#include "protocol/records/WinningStreaks.h"

namespace protocol {

/// Names the player who will win most often in a row.
struct C2M_ForecastWinningStreak : M2CBack<struct M2C_ForecastWinningStreak> {
    uint32_t WinningStreakId = 0;
    Guid ForecastPlayerId;
    MESSAGE(C2M_ForecastWinningStreak, M2CBack)
};

struct M2C_ForecastWinningStreak : ProtocolBase {
    WinningStreakResultType Result {};
    Ref<WinningStreakData> WinningStreak;
    Ref<WinningStreakPlayerData> PlayerData;
    MESSAGE(M2C_ForecastWinningStreak)
};

struct C2M_ForecastWinningStreakGetAward : M2CBack<struct M2C_ForecastWinningStreakGetAward> {
    uint32_t WinningStreakId = 0;
    MESSAGE(C2M_ForecastWinningStreakGetAward, M2CBack)
};

struct M2C_ForecastWinningStreakGetAward : ProtocolBase {
    WinningStreakResultType Result {};
    Ref<WinningStreakData> WinningStreak;
    Ref<WinningStreakPlayerData> PlayerData;
    // Qualified because the member takes the name of its type.
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ForecastWinningStreakGetAward)
};

struct M2C_LoadWinningStreak : ProtocolBase {
    Array<Ref<WinningStreakData>> WinningStreaks;
    Array<Ref<WinningStreakPlayerData>> Datas;
    MESSAGE(M2C_LoadWinningStreak)
};

struct C2M_LoadWinningStreakWithOpen : M2CBack<struct M2C_LoadWinningStreakWithOpen> {
    uint32_t WinningStreakId = 0;
    MESSAGE(C2M_LoadWinningStreakWithOpen, M2CBack)
};

struct M2C_LoadWinningStreakWithOpen : ProtocolBase {
    WinningStreakResultType Result {};
    Ref<WinningStreakData> WinningStreak;
    Ref<WinningStreakPlayerData> PlayerData;
    MESSAGE(M2C_LoadWinningStreakWithOpen)
};

/// Plays one hand.
struct C2M_RunWinningStreak : M2CBack<struct M2C_RunWinningStreak> {
    // The order fixes the numbers: cissors is 0, rock 1 and paper 2. A Select that is never set
    // therefore reads as cissors, not as no choice.
    enum class SelectType : int32_t { cissors, rock, paper };

    uint32_t WinningStreakId = 0;
    SelectType Select {};
    MESSAGE(C2M_RunWinningStreak, M2CBack)
};
ENUM(C2M_RunWinningStreak::SelectType)

struct M2C_RunWinningStreak : ProtocolBase {
    WinningStreakResultType Result {};
    Ref<WinningStreakData> WinningStreak;
    Ref<WinningStreakPlayerData> PlayerData;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    // Two flags cover three outcomes, so test Tie as well before taking a false Win for a loss.
    bool Tie = false;
    bool Win = false;
    // Reuses the enum of the request, which must therefore be defined above this reply.
    C2M_RunWinningStreak::SelectType Select {};
    C2M_RunWinningStreak::SelectType TarSelect {};  // the opponent's hand
    MESSAGE(M2C_RunWinningStreak)
};

}  // namespace protocol
