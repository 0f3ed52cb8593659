#include "protocol/Guides.h"
#include "state/handlers/Handler.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/GuideManager.h"

namespace game {

HANDLER(M2C_LoadGuide, Always, Apply(&GuideManager::LoadData, &M2C_LoadGuide::GuideData))
HANDLER(M2C_SetDispersionGuide, Succeeded, Apply(&GuideManager::UpdateData, &M2C_SetDispersionGuide::UpdateGuide))
HANDLER(M2C_SetMainGuide, Succeeded, Apply(&GuideManager::UpdateData, &M2C_SetMainGuide::UpdateGuide),
        Apply(&CreateItemHandle::UpdateData, &M2C_SetMainGuide::CreateItemUpdateData))

}  // namespace game
