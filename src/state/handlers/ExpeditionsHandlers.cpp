/*
 * Feeds expedition replies into ExpeditionManager, which keeps the settings, the expeditions, the
 * states of heroes and monsters and the teams. The load fills all of these in one call, while
 * later replies bring only some of them and update each through its own overload. Items go to
 * CreateItemHandle after the expedition's own state, and everything but the load needs a
 * successful result.
 */
#include "protocol/Expeditions.h"
#include "state/handlers/Handler.h"
#include "state/managers/ActivityDialogRecordManager.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/ExpeditionManager.h"

namespace game {

// The five fields of the load must stay in the order of LoadData's parameters. Each reply lists
// only what it brings: selecting an expedition updates the settings and the states of both sides,
// while selecting a stage or opening a treasure leaves the heroes' states alone. Skipping one
// battle updates the expeditions, but M2C_ExpeditionSkip updates only the settings. An edited team
// is a single record and goes through One.
HANDLER(M2C_LoadExpedition, Always,
        Apply(&ExpeditionManager::LoadData, &M2C_LoadExpedition::SetData, &M2C_LoadExpedition::Datas, &M2C_LoadExpedition::HeroStateDatas,
              &M2C_LoadExpedition::MonsterStateDatas, &M2C_LoadExpedition::Teams))
HANDLER(M2C_ExpeditionSelect, Succeeded, Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_ExpeditionSelect::SetData),
        Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_ExpeditionSelect::Datas),
        Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_ExpeditionSelect::UpdateHeroStates),
        Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_ExpeditionSelect::UpdateMonsterStates),
        Apply(&ActivityDialogRecordManager::UpdateData, &M2C_ExpeditionSelect::UpdateActivityDialogRecord))
HANDLER(M2C_ExpeditionStageSelect, Succeeded, Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_ExpeditionStageSelect::Datas),
        Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_ExpeditionStageSelect::UpdateMonsterStates))
HANDLER(M2C_ExpeditionOpenTreasure, Succeeded, Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_ExpeditionOpenTreasure::Datas),
        Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_ExpeditionOpenTreasure::UpdateMonsterStates),
        Apply(&CreateItemHandle::UpdateData, &M2C_ExpeditionOpenTreasure::CreateItemUpdateData))
HANDLER(M2C_ExpeditionGiveUp, Succeeded, Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_ExpeditionGiveUp::Datas),
        Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_ExpeditionGiveUp::UpdateHeroStates),
        Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_ExpeditionGiveUp::UpdateMonsterStates),
        Apply(&CreateItemHandle::UpdateData, &M2C_ExpeditionGiveUp::CreateItemUpdateData))
HANDLER(M2C_ExpeditionSkipBattle, Succeeded,
        Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_ExpeditionSkipBattle::UpdateExpeditions),
        Apply(&CreateItemHandle::UpdateData, &M2C_ExpeditionSkipBattle::CreateItemUpdateData))
HANDLER(M2C_ExpeditionSkip, Succeeded, Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_ExpeditionSkip::SetData),
        Apply(&CreateItemHandle::UpdateData, &M2C_ExpeditionSkip::CreateItemUpdateData))
HANDLER(M2C_ExpeditionEditTeam, Succeeded, Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, One(&M2C_ExpeditionEditTeam::Data)))

}  // namespace game
