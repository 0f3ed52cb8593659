#include "protocol/records/DamageBattles.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(DamageBattleTeamMemberData, Id, TeamId, Wave, Position, HeroId, EquipId1, EquipId2, EquipId3)
FIELDS(DamageBattleTeamData, UniqueId, AccountId, Team, Members)
FIELDS(DamageBattleEditTeamData, Wave, Position, HeroId, EquipId1, EquipId2, EquipId3)
ENUM_MEMBERS(DamageBattleState, Closed, Open, Closing)
FIELDS(DamageBattleData, Id, State, StartTime, EndTime)
FIELDS(DamageBattlePlayerData, AccountId, SettingId, MaxDmg, MaxDmgTime, MaxWaveHeroInfo, TotalDmg, TotalDmgTime, AtkCnt, ResetTime,
       DailyMaxDmg, DailyMaxDmgTime, TalentLvs)
FIELDS(DamageBattlePlayerRanking, AccountId, SettingId, MaxDmg, MaxWaveHeroInfo, TotalDmg, DisplayName, Level, MainHeroBookId,
       MainStickersId, DesignationId, GuildName, TotalPower, Ranking)
FIELDS(DamageBattlePlayerAllRanking, DisplayName, Level, MainHeroBookId, MainStickersId, DesignationId, GuildName, TotalPower,
       MaxDmgRanking, TotalDmgRanking)
FIELDS(DamageBattlePlayerRankings, totalRanking, rankings)

}  // namespace protocol
