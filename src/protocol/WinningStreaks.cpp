/*
 * Gives the field macros the member names of the winning streak messages, both the forecast and
 * the hands played. Only the hand enum is listed here, because the replies that carry a Result
 * share WinningStreakResultType instead of nesting their own.
 */
#include "protocol/WinningStreaks.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(C2M_ForecastWinningStreak, WinningStreakId, ForecastPlayerId)
FIELDS(M2C_ForecastWinningStreak, Result, WinningStreak, PlayerData)
FIELDS(C2M_ForecastWinningStreakGetAward, WinningStreakId)
FIELDS(M2C_ForecastWinningStreakGetAward, Result, WinningStreak, PlayerData, CreateItemUpdateData, ShowResult)
FIELDS(M2C_LoadWinningStreak, WinningStreaks, Datas)
FIELDS(C2M_LoadWinningStreakWithOpen, WinningStreakId)
FIELDS(M2C_LoadWinningStreakWithOpen, Result, WinningStreak, PlayerData)
NESTED_ENUM_MEMBERS(C2M_RunWinningStreak, SelectType, cissors, rock, paper)
FIELDS(C2M_RunWinningStreak, WinningStreakId, Select)
FIELDS(M2C_RunWinningStreak, Result, WinningStreak, PlayerData, CreateItemUpdateData, ShowResult, Tie, Win, Select, TarSelect)

}  // namespace protocol
