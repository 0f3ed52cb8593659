#pragma once

#include "protocol/Message.h"

namespace protocol {

struct ForecastPlayerData : ProtocolBase {
    Guid AccountId;
    Text Name;
    int32_t Lv = 0;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t DesignationId = 0;
    int64_t Power = 0;
    uint32_t InitWinningStreakNum = 0;
    MESSAGE(ForecastPlayerData)
};

/// One event of rock, paper, scissors with a forecast of who wins most often in a row.
struct WinningStreakData : ProtocolBase {
    uint32_t Id = 0;
    DateTime EnterStartTime;
    DateTime EnterEndTime;
    DateTime StartTime;
    DateTime EndTime;
    int32_t ForecastNum = 0;  // how few must be unbeaten before the forecast opens
    DateTime ForecastTime;
    Text ForecastPlayers;             // the server's own form of `ForecastPlayerDatas`
    int32_t WinningStreakNumCal = 0;  // players who are unbeaten
    DateTime WinningStreakNumCalTime;
    Array<Ref<ForecastPlayerData>> ForecastPlayerDatas = Empty;
    MESSAGE(WinningStreakData)
};

struct WinningStreakPlayerData : ProtocolBase {
    Guid AccountId;
    uint32_t WinningStreakId = 0;
    bool ThisWinLose = false;
    DateTime ThisWinLoseUpdateTime;
    uint32_t ThisWinLoseTieNum = 0;
    DateTime ThisWinLoseTieNumUpdateTime;
    uint32_t WinningStreakNum = 0;
    uint32_t InitWinningStreakNum = 0;
    uint32_t MaxWinningStreakNum = 0;
    Text LogStr;      // JSON: an array of numbers
    Guid ForecastId;  // the player whom the forecast names
    bool ForecastArardGet = false;
    MESSAGE(WinningStreakPlayerData)
};

enum class WinningStreakResultType : uint8_t {
    Success,
    Load_Db_Fail,
    Account_Not_Find,
    DataError,
    NotOpen,
    TimeEnd,
    NeedReload,
    TodayIsUse,
    WinningStreakNumCalZeroEnd,
    IsForecast,
    ForecastNotStart,
    ForecastDateError,
    ForecastAwardGet,
    ForecastDateRuning,
    WinningStreakNotEWnd,
    SelectPlayerNotTop,
};
ENUM(WinningStreakResultType)

}  // namespace protocol
