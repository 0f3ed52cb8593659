/*
 * Names the fields and enum values of the PVP records for the macros of Fields.h: reports, player
 * states, teams, seasons, rivals and rankings. The order is that of the declarations in PVP.h. A
 * member added there has to be named here too, or it stays out of the list.
 */
#include "protocol/records/PVP.h"

#include "protocol/Fields.h"

namespace protocol {

// AtkerHeros and DefenderHeros are listed as the Text they are, and ReportHero has a list of its
// own for the elements of the JSON inside. PVPOpenData shows no SetId although it has a method of
// that name, because the method just returns Id, which is listed. The team constants and
// PVPDefaultSetId are left out as well, since they belong to the types and not to a record.
FIELDS(PVPReportData, Id, SetId, UseTimeId, AtkerId, DefenderId, DefenderNpcId, AtkerWin, Atker_Wave_Win, AtkerAddScore, DefenderAddScore,
       AtkerHeros, DefenderHeros, UpdateTime, BattleData)
FIELDS(PVPReportClient, AccountId, Score, Name, Lv, MainHeroBookId, MainStickersId, DesignationId, GuildName)
FIELDS(PVPPlayerData, AccountId, SetId, NpcId, PVPTimes, PVPTimesUpdateTime, Score, ScoreMax, ScoreTime, Rivals, RivalUpdateTime,
       WiningTimes, AtkWinTimes, AtkTotalTimes, BeAtkWinTimes, BeAtkTotalTimes, LastScore, LastRanking, HistroyScore, HistroyRanking,
       CalculateAwardId, CalculateTag, CalculateUpdateTime, LookReportTime, DayLoseCount, DayLoseCountTime, OverweightWinCount,
       OverweightWinCountIndex, OverweightLoseCount, OverweightLoseCountIndex, OverweightUpdateTime)
FIELDS(PVPTeamMemberData, Id, TeamId, Wave, Position, HeroId, EquipId1, EquipId2, EquipId3, CommandKind, CommandTarget, CommandPosition,
       Hide)
FIELDS(PVPTeamData, UniqueId, AccountId, SetId, Team, Members)
FIELDS(ReportHero, Wave, Position, Hero)
ENUM_MEMBERS(PVPOpenStateType, CheckTimeOpen, Calculate, End)
FIELDS(PVPOpenData, Id, OpenType, EnterStartTime, EnterEndTime, UseTimeId, OpenTime, EndTime)
FIELDS(PVPRivalHero, Wave, Position, Hide, Hero, Equip1, Equip2, Equip3)
FIELDS(PVPRivalData, AccountId, NpcId, Score, Name, Lv, MainHeroBookId, MainStickersId, DesignationId, GuildName, TeamHeros)
FIELDS(PVPEndAward, CreateItemUpdateData, ShowResult)
FIELDS(PVPEditTeamData, Wave, Position, HeroId, EquipId1, EquipId2, EquipId3, CommandKind, CommandTarget, CommandPosition, Hide)
FIELDS(SelfPVPRankingData, OpenData, PlayerData, Rank)
FIELDS(PVPRankingData, AccountId, Name, Lv, MainHeroBookId, MainStickersId, DesignationId, Power, GuildName, Rank, Score, TeamHeros)
FIELDS(PVPScoreUpInfo, Score, ScoreUpAward)
FIELDS(BattleEndPVPInfo, SetId, OldScore, NewScore, AddScore, WithBouns, NewRank, ScoreUpInfo, PlayerData, Report, ReportClient)
ENUM_MEMBERS(LoadPVPPlayerResult, Success, Load_Db_Fail, PVP_Enter_NoOpen, PVP_OpenData_NoData, PVP_OpenData_Calculate,
             PVP_OpenData_WaitOpen, PVP_OpenData_End)

}  // namespace protocol
