#include "protocol/records/GuildWars.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(GuildWarTeamMemberData, Id, TeamId, Wave, Position, HeroId, EquipId1, EquipId2, EquipId3)
FIELDS(GuildWarTeamData, UniqueId, AccountId, Team, Members)
FIELDS(GuildWarEditTeamData, Wave, Position, HeroId, EquipId1, EquipId2, EquipId3)
ENUM_MEMBERS(GuildWarState, Closed, Open, Closing)
FIELDS(GuildWarData, Id, State, StartTime, EndTime)
FIELDS(GuildWarBossData, GuildId, WarId, SerialNo, RaidId, EndTime, Res)
FIELDS(GuildWarBossDmgData, GuildId, WarId, SerialNo, AccountId, Dmg, DmgTime)
FIELDS(GuildWarBossDmgClient, DisplayName, MainHeroBookId, MainStickersId)
FIELDS(GuildWarBossClient, Hp, Dmgs, SelfLastLaunch, SelfLastLaunchHeros)
FIELDS(GuildWarSkillData, GuildId, WarId, SkillId, Level, Exp)
FIELDS(GuildWarExploreData, GuildId, WarId, AccountId, ExploreId, HeroIds, StartTime, ReservationsAmount)
FIELDS(GuildWarScoreData, GuildId, WarId, Dmg, Score, ScoreTime)
FIELDS(GuildWarScoreClient, Ranking, Guild)
FIELDS(GuildWarPlayerScoreData, GuildId, WarId, AccountId, Dmg, Score, ScoreTime, Res, TotalGetRes, TotalGetResTime, Kills, KillTime,
       Guerrillas, GuerrillaTime, Explores, ExploreTime)
FIELDS(GuildWarPlayerScoreClient, Ranking, DisplayName, Lv, MainHeroBookId, MainStickersId, DesignationId, GuildDesignationId, TotalPower,
       GuildName)
FIELDS(GuildWarClient, Bosses, Skills, SelfExplores, SelfScore, PlayerScores)
FIELDS(GuildWarLoadData, Wars)
FIELDS(GuildWarBossRaidData, Id, Hp, StartTime, EndTime, KillTime)
FIELDS(GuildWarBossRaidDmgData, Id, AccountId, DisplayName, MainHeroBookId, MainStickersId, Dmg, DmgTime, LastLaunch, LastLaunchHeros, Kill)
FIELDS(GuildWarBossRaidClient, Dmgs)
FIELDS(BattleEndGuildWarInfo, IsAlertGuildWarPt, GetGuildWarRes, RemainGuildWarTimes, NextPtNeedCostAP, TodayCostAP)

}  // namespace protocol
