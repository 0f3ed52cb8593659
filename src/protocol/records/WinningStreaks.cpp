#include "protocol/records/WinningStreaks.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(ForecastPlayerData, AccountId, Name, Lv, MainHeroBookId, MainStickersId, DesignationId, Power, InitWinningStreakNum)
FIELDS(WinningStreakData, Id, EnterStartTime, EnterEndTime, StartTime, EndTime, ForecastNum, ForecastTime, ForecastPlayers,
       WinningStreakNumCal, WinningStreakNumCalTime, ForecastPlayerDatas)
FIELDS(WinningStreakPlayerData, AccountId, WinningStreakId, ThisWinLose, ThisWinLoseUpdateTime, ThisWinLoseTieNum,
       ThisWinLoseTieNumUpdateTime, WinningStreakNum, InitWinningStreakNum, MaxWinningStreakNum, LogStr, ForecastId, ForecastArardGet)
ENUM_MEMBERS(WinningStreakResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NotOpen, TimeEnd, NeedReload, TodayIsUse,
             WinningStreakNumCalZeroEnd, IsForecast, ForecastNotStart, ForecastDateError, ForecastAwardGet, ForecastDateRuning,
             WinningStreakNotEWnd, SelectPlayerNotTop)

}  // namespace protocol
