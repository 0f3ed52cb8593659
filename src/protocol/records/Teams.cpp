#include "protocol/records/Teams.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(TeamMemberData, UniqueId, TeamId, Position, HeroId, EquipId1, EquipId2, EquipId3)
FIELDS(TeamData, UniqueId, AccountId, Team, TeamName, Members)
FIELDS(EditTeamData, Position, HeroId, EquipId1, EquipId2, EquipId3)
FIELDS(TeamClearHeroData, Position, HeroId, Level, RankLevel, BreakthroughLevel, EquipIds, Power, HP, StimulatePotentialLeve)
FIELDS(TeamClearWaveData, IsAuto, Heros)
FIELDS(TeamClearWaveHeroInfoData, Wavres)
FIELDS(TeamClearData, UniqueId, AccountId, PlayerLevel, StageId, WaveHeroInfo, ClearTime)

}  // namespace protocol
