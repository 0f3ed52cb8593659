#include "protocol/records/Temples.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(TempleStageData, AccountId, StageId, Pass, Star, StarTime)
FIELDS(TempleData, AccountId, TempleId, ResetTime, NormalStarRewardSerialNo, ExStarRewardSerialNo)
FIELDS(TempleTeamMemberData, Id, TeamId, Wave, Position, HeroId, EquipId1, EquipId2, EquipId3)
FIELDS(TempleTeamData, UniqueId, AccountId, Team, Members)
FIELDS(TempleLoad, Data, StageDatas)
FIELDS(TempleEditTeamData, Wave, Position, HeroId, EquipId1, EquipId2, EquipId3)

}  // namespace protocol
