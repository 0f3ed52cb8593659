#include "protocol/Teams.h"
#include "state/handlers/Handler.h"
#include "state/managers/TeamManager.h"

namespace game {

HANDLER(M2C_LoadTeam, Always, Apply(&TeamManager::LoadData, &M2C_LoadTeam::Teams))
HANDLER(M2C_EditTeam, Succeeded, Apply<TeamManager>(&TeamManager::UpdateData, &M2C_EditTeam::Data))
HANDLER(M2C_EditTeamName, Succeeded, Apply<TeamManager>(&TeamManager::UpdateData, &M2C_EditTeamName::Data))
HANDLER(M2C_GetTeamClear)

}  // namespace game
