#include "protocol/Temples.h"
#include "state/handlers/Handler.h"
#include "state/managers/TempleManager.h"

namespace game {

HANDLER(M2C_LoadTemple, Always, Apply(&TempleManager::LoadData, &M2C_LoadTemple::Teams))
HANDLER(M2C_TempleEditTeam, Succeeded, Apply(&TempleManager::UpdateData, One(&M2C_TempleEditTeam::Data)))
HANDLER(M2C_LoadTempleWnd)

}  // namespace game
