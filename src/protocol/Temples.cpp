/*
 * Lists the members and result values of the temple messages for the macros. C2M_LoadTempleWnd has
 * no members, yet it has its entry, with the name alone.
 */
#include "protocol/Temples.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(M2C_LoadTemple, Teams)
FIELDS(C2M_LoadTempleWnd)
NESTED_ENUM_MEMBERS(M2C_LoadTempleWnd, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoTempleOpen)
FIELDS(M2C_LoadTempleWnd, Result, Load)
FIELDS(C2M_TempleEditTeam, Team, EditTeamDatas)
NESTED_ENUM_MEMBERS(M2C_TempleEditTeam, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, TeamEditWaveError,
                    TeamEditPositionError, TeamEditPositionRepeat, TeamEditPositionCountError, HeroRepeat, EquipRepeat)
FIELDS(M2C_TempleEditTeam, Result, Data)

}  // namespace protocol
