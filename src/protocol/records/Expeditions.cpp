#include "protocol/records/Expeditions.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(ExpeditionData, AccountId, ExpeditionId, ExpeditionStageId, SelectFinish, MonsterGroupIndex, MaxFloor, LastSelectLeft,
       GetTreasureStages, NoGetTreasureStages, LastSelectLog, RunSelectLog)
FIELDS(ExpeditionHeroStateData, Id, HeroId, AccountId, ExpeditionId, HP, ST)
FIELDS(ExpeditionMonsterStateData, Id, AccountId, ExpeditionId, Wave, Position, HP, ST)
FIELDS(ExpeditionTeamMemberData, Id, TeamId, Wave, Position, HeroId, EquipId1, EquipId2, EquipId3)
FIELDS(ExpeditionTeamData, AccountId, Team, Members)
FIELDS(ExpeditionEditTeamData, Wave, Position, HeroId, EquipId1, EquipId2, EquipId3)
FIELDS(ExpeditionSetData, AccountId, UseTimes, UseTimesUpdateTime)

}  // namespace protocol
