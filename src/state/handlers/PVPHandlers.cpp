#include "protocol/PVP.h"
#include "state/handlers/Handler.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/PVPManager.h"

namespace game {

/// Stores the player's record only with the award of an ended season. Otherwise the window reads it from the reply.
static void EndSeason(const M2C_OpenWndLoadPVP& recv) {
    if (!recv.EndAward) return;
    Service<PVPManager>().UpdateData(Array {recv.PlayerData});
    Service<CreateItemHandle>().UpdateData(recv.EndAward->CreateItemUpdateData);
}

HANDLER(M2C_LoadPVP, Always, Apply(&PVPManager::LoadData, &M2C_LoadPVP::OpenDatas, &M2C_LoadPVP::Teams, &M2C_LoadPVP::PlayerDatas))
HANDLER(M2C_BkUpdatePVP, Always, Apply(&PVPManager::UpdateOpenDataWithClear, &M2C_BkUpdatePVP::OpenDatass))
HANDLER(M2C_OpenWndLoadPVP, Apply<PVPManager>(&PVPManager::UpdateData, One(&M2C_OpenWndLoadPVP::OpenData)), Succeeded,
        When(&M2C_OpenWndLoadPVP::LoadPlayerResult, LoadPVPPlayerResult::Success), EndSeason)
HANDLER(M2C_PVPEditTeam, Succeeded, Apply<PVPManager>(&PVPManager::UpdateData, One(&M2C_PVPEditTeam::OpenData)),
        Apply<PVPManager>(&PVPManager::UpdateData, One(&M2C_PVPEditTeam::Data)))
HANDLER(M2C_GetPVPReport)
HANDLER(M2C_PVPRankingLoad)

}  // namespace game
