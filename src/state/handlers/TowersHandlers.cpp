#include "protocol/Towers.h"
#include "state/handlers/Handler.h"
#include "state/managers/ActivityDialogRecordManager.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/TowerManager.h"

namespace game {

HANDLER(M2C_LoadTower, Always,
        Apply(&TowerManager::LoadData, &M2C_LoadTower::Datas, &M2C_LoadTower::HeroStateDatas, &M2C_LoadTower::MonsterStateDatas,
              &M2C_LoadTower::Teams))
HANDLER(M2C_TowerCreateAndDailyAward, Succeeded, Apply<TowerManager>(&TowerManager::UpdateData, One(&M2C_TowerCreateAndDailyAward::Data)),
        Apply(&CreateItemHandle::UpdateData, &M2C_TowerCreateAndDailyAward::CreateItemUpdateData),
        Apply(&ActivityDialogRecordManager::UpdateData, &M2C_TowerCreateAndDailyAward::UpdateActivityDialogRecord))
HANDLER(M2C_TowerCureHero, Succeeded, Apply<TowerManager>(&TowerManager::UpdateData, One(&M2C_TowerCureHero::Data)),
        Apply<TowerManager>(&TowerManager::UpdateData, &M2C_TowerCureHero::UpdateHeroStates),
        Apply(&CreateItemHandle::UpdateData, &M2C_TowerCureHero::CreateItemUpdateData))
HANDLER(M2C_TowerEditTeam, Succeeded, Apply<TowerManager>(&TowerManager::UpdateData, One(&M2C_TowerEditTeam::Data)))

}  // namespace game
