/*
 * Names the fields and result members of the arena messages for the macros of protocol/Fields.h,
 * in the order of the header's declarations. C2M_OpenWndLoadPVP and its reply carry the most
 * state, and the rest cover reports, teams and ranking pages.
 */
#include "protocol/PVP.h"

#include "protocol/Fields.h"

namespace protocol {

// Odd spellings such as OpenDatass are the names of the members and must stay the same in both
// places. The position of Result also varies: it comes first in M2C_GetPVPReport, second in
// M2C_OpenWndLoadPVP and third in M2C_PVPEditTeam, so it cannot be assumed to lead.
FIELDS(C2M_GetPVPReport, SetId)
NESTED_ENUM_MEMBERS(M2C_GetPVPReport, ResultType, Success, Load_Db_Fail)
FIELDS(M2C_GetPVPReport, Result, Reports, ReportClients)
FIELDS(M2C_LoadPVP, OpenDatas, Teams, PlayerDatas)
FIELDS(M2C_BkUpdatePVP, OpenDatass)
FIELDS(C2M_OpenWndLoadPVP, SetId, IsOpenWndLoad)
NESTED_ENUM_MEMBERS(M2C_OpenWndLoadPVP, ResultType, Success, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_OpenWndLoadPVP, LoadPlayerResult, Result, NowRank, OpenData, PlayerData, Rivals, EndAward, Reports, ReportClients)
FIELDS(C2M_PVPEditTeam, SetId, Team, PVPEditTeamDatas)
NESTED_ENUM_MEMBERS(M2C_PVPEditTeam, ResultType, Success, Load_Db_Fail, Account_Not_Find, TeamIdError, TeamEditWaveError,
                    TeamEditWaveCountError, TeamEditPositionError, TeamEditPositionRepeat, TeamEditPositionCountError, HeroRepeat,
                    HeroEmpty, StageXmlNull, HeroCanNotIn, HeroNeedNotIn, EquipRepeat)
FIELDS(M2C_PVPEditTeam, LoadPlayerResult, OpenData, Result, Data)
FIELDS(C2M_PVPRankingLoad, SetId, LoadRank)
NESTED_ENUM_MEMBERS(M2C_PVPRankingLoad, ResultType, Success, Load_Db_Fail, NoOpenData, DataError)
FIELDS(M2C_PVPRankingLoad, Result, SetId, SelfData, RankingDatas, LoadEnd)

}  // namespace protocol
