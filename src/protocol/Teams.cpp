/*
 * Lists the members of the team messages and the values of their results for the macros.
 * ResultType occurs three times, so each list of values names the struct that holds it.
 */
#include "protocol/Teams.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(C2M_EditTeam, Team, TeamName, EditTeamDatas)
NESTED_ENUM_MEMBERS(M2C_EditTeam, ResultType, Success, Load_Db_Fail, HeroRepeat, EquipRepeat, TeamEditPositionError, TeamEditPositionRepeat)
FIELDS(M2C_EditTeam, Result, Data)
FIELDS(C2M_EditTeamName, Team, TeamName)
NESTED_ENUM_MEMBERS(M2C_EditTeamName, ResultType, Success, String_Is_Null, Length_Error, Banned_Word, Load_Db_Fail)
FIELDS(M2C_EditTeamName, Result, Data)
FIELDS(C2M_GetTeamClear, StageId, CheckTime)
NESTED_ENUM_MEMBERS(M2C_GetTeamClear, ResultType, Success, Load_Db_Fail)
FIELDS(M2C_GetTeamClear, Result, TeamClears)
FIELDS(M2C_LoadTeam, Teams)

}  // namespace protocol
