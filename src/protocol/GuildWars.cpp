/*
 * Registers the wire names, field orders and result names of the guild war messages. Four groups
 * share the file: battles against a boss, team and skill changes, explores, and rankings. The
 * explore replies list no nested enum, because their Result has the shared type
 * ExploreProtocolResultType. Every other enum is listed just before the reply that uses it.
 */
#include "protocol/GuildWars.h"

#include "protocol/Fields.h"

namespace protocol {

// Names are case-sensitive and must match the members: battle, skill and ranking messages say
// warId, while the explore messages say WarId. The position matters as much as the name.
// C2M_GuildWarExploreSkip, for example, puts ItemId and Amount before WarId, SerialNo and
// ExploreId, whereas the other explore requests begin with those three.
FIELDS(C2M_CreateGuildWarBattle, test, Team, warId, serialNo)
NESTED_ENUM_MEMBERS(M2C_CreateGuildWarBattle, ResultType, Success, Load_Db_Fail, Account_Not_Find, No_Guild, No_War_Xml, War_Not_Open,
                    No_Boss_Db, No_Boss_Xml, No_Stage_Xml, No_Boss_Raid, Raid_End, No_War_Times, Today_Hero_Used, Boss_Dead,
                    Team_Has_No_Hero, System_Error)
FIELDS(M2C_CreateGuildWarBattle, Result, test, selfInitDmg, otherInitDmg, bossData, battleData, otherHash, raid, UpdateQuest,
       CreateItemUpdateData)
FIELDS(M2C_EndGuildWarRaid, test, bossData, justKill, bossDmg, bossHP, CreateItemUpdateData)
FIELDS(C2M_GetGuildWarRanking, warId, page)
FIELDS(M2C_GetGuildWarRanking, warId, totalRanking, scores)
FIELDS(C2M_GuildWarEditTeam, Team, GuildWarEditTeamDatas)
NESTED_ENUM_MEMBERS(M2C_GuildWarEditTeam, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, TeamEditWaveError,
                    TeamEditPositionError, TeamEditPositionRepeat, TeamEditPositionCountError, HeroRepeat, EquipRepeat)
FIELDS(M2C_GuildWarEditTeam, Result, Data)
FIELDS(C2M_GuildWarExploreAddReservationsAmount, WarId, SerialNo, ExploreId, AddReservationsAmount)
FIELDS(M2C_GuildWarExploreAddReservationsAmount, Result, UpdateExplores)
FIELDS(C2M_GuildWarExploreCancel, WarId, SerialNo, ExploreId)
FIELDS(M2C_GuildWarExploreCancel, Result, UpdateExplores)
FIELDS(C2M_GuildWarExploreEnd, WarId, SerialNo, ExploreId)
FIELDS(M2C_GuildWarExploreEnd, Result, UpdateExplores, LastHeroIds, CreateItemUpdateData, ShowResult, GetRes)
FIELDS(C2M_GuildWarExploreSkip, ItemId, Amount, WarId, SerialNo, ExploreId)
FIELDS(M2C_GuildWarExploreSkip, Result, UpdateExplores, CreateItemUpdateData)
FIELDS(C2M_GuildWarExploreStart, WarId, SerialNo, ExploreId, ReservationsAmount, HeroIds)
FIELDS(M2C_GuildWarExploreStart, Result, UpdateExplores, UpdateQuest)
FIELDS(C2M_GuildWarSkillStrengthen, warId, skillId, level, useRes)
NESTED_ENUM_MEMBERS(M2C_GuildWarSkillStrengthen, ResultType, Success, Load_Db_Fail, Account_Not_Find, No_Guild, No_War_Xml, War_Not_Open,
                    No_War_Skill_Xml, No_Skill_Xml, Max_Level, No_Res, Today_Max_Use_Res, System_Error, Refresh)
FIELDS(M2C_GuildWarSkillStrengthen, Result, warId, skillId, oldLv, newLv)
FIELDS(C2M_LoadGuildWar)
FIELDS(M2C_LoadGuildWar, Data)
FIELDS(C2M_LoadGuildWarRanking)
FIELDS(M2C_LoadGuildWarRanking, warId, totalRanking, scores, selfRanking, selfScores)
FIELDS(C2M_LoadSelfGuildWarRanking)
FIELDS(M2C_LoadSelfGuildWarRanking, warId, scores)
FIELDS(C2M_UpdateGuildWarRaid, test, id, selfDmg, Orders, ClientEnd, selfInitDmg, otherInitDmg, bossData, battleData, otherHash)
NESTED_ENUM_MEMBERS(M2C_UpdateGuildWarRaid, ResultType, Success, NoData, VerifyFailed, SystemError)
FIELDS(M2C_UpdateGuildWarRaid, Result, raid, battleEnd, ClientEnd)

}  // namespace protocol
