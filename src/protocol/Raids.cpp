/*
 * Names the fields and result members of the raid messages for the macros of protocol/Fields.h. A
 * battle starts with the reply to C2M_CreateRaid or C2M_JoinRaid, goes on through C2M_UpdateRaid
 * and ends for the player with M2C_EndRaid. The starting damage, battleData and otherHash of the
 * first reply are sent back in each update, so these fields must agree across the three lists.
 */
#include "protocol/Raids.h"

#include "protocol/Fields.h"

namespace protocol {

// Success has no common number here: it is 7 in M2C_CreateRaid, 1 in M2C_JoinRaid,
// M2C_GetRaidReward and M2C_UpdateRaid, and 0 in M2C_RaidEditTeam. C2M_UpdateRaid derives directly
// from ProtocolBase, so M2C_UpdateRaid is not bound to it as a reply. The filters of
// C2M_GetRaidList are listed as plain fields; its safeFilter methods only compute values and have
// no entry.
FIELDS(C2M_CreateRaid, settingId, friendHelp, guildHelp, worldHelp)
NESTED_ENUM_MEMBERS(M2C_CreateRaid, ResultType, No_Data, No_Open, No_Pre, No_Pre_Stage, No_Stage_Xml, No_Pre_BattlePower, No_Ticket,
                    Success, System_Error, Create_Limit, Load_Db_Fail, Account_Not_Find, Team_Has_No_Hero)
FIELDS(M2C_CreateRaid, result, raid, selfInitDmg, otherInitDmg, battleData, otherHash, CreateItemUpdateData, UpdateQuest)
FIELDS(M2C_EndRaid, UpdateHeros, ShowAddProficiencyResult, reward)
FIELDS(C2M_GetRaidList, RaidBossSettingIds, FilterHelps, FilterParameters, FilterDifficults, NotGetReward, GotReward)
FIELDS(M2C_GetRaidList, raids, NotGetRewardCount)
FIELDS(C2M_GetRaidRanking, arriveId, page)
FIELDS(M2C_GetRaidRanking, totalRanking, rankings)
FIELDS(C2M_GetRaidReward, id)
NESTED_ENUM_MEMBERS(M2C_GetRaidReward, ResultType, NoData, Success, SystemError, NoOpen, StillAlive, NoJoin, AlreadyGet)
FIELDS(M2C_GetRaidReward, result, raid, reward)
FIELDS(C2M_JoinRaid, id)
NESTED_ENUM_MEMBERS(M2C_JoinRaid, ResultType, No_Data, Success, System_Error, No_Open, No_Hp, No_Stage_Xml, No_Pre_BattlePower,
                    Help_Num_Limit, Cannot_Help, Load_Db_Fail, Account_Not_Find, Team_Has_No_Hero, No_BP)
FIELDS(M2C_JoinRaid, result, raid, selfInitDmg, otherInitDmg, battleData, otherHash, UpdateFatigueData, UpdateQuest)
FIELDS(M2C_LoadRaid, TeamDatas, ContributionDatas)
FIELDS(M2C_LoadRaidContribution, Datas)
FIELDS(C2M_LoadRaidRanking, arriveId)
FIELDS(M2C_LoadRaidRanking, selfRanking, totalRanking, rankings)
FIELDS(C2M_UpdateRaid, id, selfDmg, Orders, ClientEnd, selfInitDmg, otherInitDmg, battleData, otherHash)
NESTED_ENUM_MEMBERS(M2C_UpdateRaid, ResultType, No_Data, Success, System_Error, Verify_Failed, No_Stage_Xml)
FIELDS(M2C_UpdateRaid, result, raid, battleEnd, ClientEnd)
FIELDS(M2C_UpdateRaidContribution, Datas)
FIELDS(C2M_UpdateRaidHelp, id, friendHelp, guildHelp, worldHelp)
FIELDS(M2C_UpdateRaidHelp, friendHelp, guildHelp, worldHelp)
FIELDS(C2M_RaidEditTeam, Team, RaidEditTeamDatas)
NESTED_ENUM_MEMBERS(M2C_RaidEditTeam, ResultType, Success, Load_Db_Fail, Account_Not_Find, TeamEditWaveError, TeamEditPositionError,
                    TeamEditPositionRepeat, TeamEditPositionCountError, TeamIdError, HeroRepeat, EquipRepeat)
FIELDS(M2C_RaidEditTeam, Result, Data)

}  // namespace protocol
