/*
 * Handles the replies of damage battles, of which few change stored state. The teams are kept by
 * DamageBattleManager, and starting or skipping a battle only moves quests forward.
 */
#include "protocol/DamageBattles.h"
#include "state/handlers/Handler.h"
#include "state/managers/DamageBattleManager.h"
#include "state/managers/QuestManager.h"

namespace game {

// An edited team arrives as a single record, so One makes it a list. The replies for verification,
// talents and rankings have no steps, so a change of talents or a ranking leaves
// DamageBattleManager untouched.
HANDLER(M2C_LoadDamageBattle, Always, Apply(&DamageBattleManager::LoadData, &M2C_LoadDamageBattle::TeamDatas))
HANDLER(M2C_DamageBattleEditTeam, Succeeded, Apply(&DamageBattleManager::UpdateData, One(&M2C_DamageBattleEditTeam::Data)))
HANDLER(M2C_CreateDamageBattle, Succeeded, Apply<QuestManager>(&QuestManager::UpdateData, &M2C_CreateDamageBattle::UpdateQuest))
HANDLER(M2C_SkipDamageBattle, Succeeded, Apply<QuestManager>(&QuestManager::UpdateData, &M2C_SkipDamageBattle::UpdateQuest))

HANDLER(M2C_VerifyDamageBattle)
HANDLER(M2C_DamageBattleTalentAdd)
HANDLER(M2C_DamageBattleTalentReset)
HANDLER(M2C_LoadDamageBattleSelfRanking)
HANDLER(M2C_LoadDamageBattleMaxDmgRanking)
HANDLER(M2C_LoadDamageBattleMaxDmgRankingHistory)
HANDLER(M2C_LoadDamageBattleTotalDmgRanking)
HANDLER(M2C_LoadDamageBattleTotalDmgRankingHistory)
HANDLER(M2C_GetDamageBattleMaxDmgRanking)
HANDLER(M2C_GetDamageBattleMaxDmgRankingHistory)
HANDLER(M2C_GetDamageBattleTotalDmgRanking)
HANDLER(M2C_GetDamageBattleTotalDmgRankingHistory)

}  // namespace game
