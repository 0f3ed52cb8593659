/*
 * Passes ASMR replies on to the managers that keep the state.
 */
#include "protocol/ASMR.h"
#include "state/handlers/Handler.h"
#include "state/managers/ASMRItemManager.h"
#include "state/managers/CreateItemHandle.h"

namespace game {

// The unlock is stored before the items that came with it.
HANDLER(M2C_LoadASMR, Always, Apply(&ASMRItemManager::LoadData, &M2C_LoadASMR::Datas))
HANDLER(M2C_UnlockASMR, Succeeded, Apply(&ASMRItemManager::UpdateData, &M2C_UnlockASMR::UpdateASMRItemDatas),
        Apply(&CreateItemHandle::UpdateData, &M2C_UnlockASMR::CreateItemUpdateData))

}  // namespace game
