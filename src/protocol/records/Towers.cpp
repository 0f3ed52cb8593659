#include "protocol/records/Towers.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(TowerData, AccountId, TowerId, TowerFloor, TowerEXFloor, CureUpdateTime, DailyAwardUpdateTime)
FIELDS(TowerHeroStateData, AccountId, TowerId, HeroId, HP, ST)
FIELDS(TowerMonsterStateData, Id, AccountId, TowerId, Wave, Position, HP, ST)
FIELDS(TowerTeamMemberData, Id, TeamId, Wave, Position, HeroId, EquipId1, EquipId2, EquipId3)
FIELDS(TowerTeamData, UniqueId, AccountId, TowerId, Team, Members)
FIELDS(TowerEditTeamData, Wave, Position, HeroId, EquipId1, EquipId2, EquipId3)

}  // namespace protocol
