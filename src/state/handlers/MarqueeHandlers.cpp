#include "protocol/Banners.h"
#include "state/handlers/Handler.h"
#include "state/managers/MarqueeManager.h"

namespace game {

HANDLER(M2C_LoadMarquee, Always, Apply(&MarqueeManager::LoadData, &M2C_LoadMarquee::Datas))
HANDLER(M2C_UpdateMarquee, Always, Apply(&MarqueeManager::UpdateData, &M2C_UpdateMarquee::UpdateDatas, &M2C_UpdateMarquee::RemoveDataIds))

}  // namespace game
