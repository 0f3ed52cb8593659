/*
 * Keeps the player's equipment current and passes on the side effects of changing it. EquipManager
 * stores changed pieces and drops removed ones, while items, coins and quests go to their own
 * managers. Taking a piece out of all teams reaches furthest, as each mode keeps its own teams.
 * Apart from the load and the pushed update, replies are applied only on an accepted result.
 */
#include "protocol/Equips.h"
#include "state/handlers/Handler.h"
#include "state/managers/CoinManager.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/DamageBattleManager.h"
#include "state/managers/EquipManager.h"
#include "state/managers/ExpeditionManager.h"
#include "state/managers/GuildManager.h"
#include "state/managers/PVPManager.h"
#include "state/managers/QuestManager.h"
#include "state/managers/RaidManager.h"
#include "state/managers/TeamManager.h"
#include "state/managers/TowerManager.h"

namespace game {

// M2C_UpdateEquip stores changes before it removes, so an id in both lists ends up removed.
// M2C_EnchantLock accepts two results: Lock_Is_Same also applies the piece and the items of the
// reply, where Succeeded would not name that case. M2C_EquipStrengthen updates the one improved
// piece and removes those in RemoveEquipIds. M2C_EquipOutAllTeam updates the piece and then the
// teams of seven managers; a new mode that stores teams with equipment needs its own step there,
// or its teams would still show the piece.
HANDLER(M2C_LoadEquip, Always, Apply(&EquipManager::LoadData, &M2C_LoadEquip::Datas, &M2C_LoadEquip::BookDatas))
HANDLER(M2C_UpdateEquip, Always, Apply<EquipManager>(&EquipManager::UpdateData, &M2C_UpdateEquip::UpdateDatas),
        Apply(&EquipManager::RemoveEquipData, &M2C_UpdateEquip::RemoveDatas))
HANDLER(M2C_EquipLock, Succeeded, Apply<EquipManager>(&EquipManager::UpdateData, One(&M2C_EquipLock::Data)))
HANDLER(M2C_EnchantRestore, Succeeded, Apply<EquipManager>(&EquipManager::UpdateData, One(&M2C_EnchantRestore::UpdateEquip)))
HANDLER(M2C_EnchantLock, When(&M2C_EnchantLock::Result, M2C_EnchantLock::ResultType::Success, M2C_EnchantLock::ResultType::Lock_Is_Same),
        Apply<EquipManager>(&EquipManager::UpdateData, One(&M2C_EnchantLock::UpdateEquip)),
        Apply(&CreateItemHandle::UpdateData, &M2C_EnchantLock::CreateItemUpdateData))
HANDLER(M2C_EquipEnchant, Succeeded, Apply<EquipManager>(&EquipManager::UpdateData, One(&M2C_EquipEnchant::UpdateEquip)),
        Apply(&CreateItemHandle::UpdateData, &M2C_EquipEnchant::CreateItemUpdateData),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_EquipEnchant::UpdateQuest))
HANDLER(M2C_EquipSell, Succeeded, Apply(&EquipManager::RemoveEquipData, &M2C_EquipSell::RemoveIds),
        Apply(&CreateItemHandle::UpdateData, &M2C_EquipSell::CreateItemUpdateData))
HANDLER(M2C_EquipStrengthen, Succeeded, Apply<EquipManager>(&EquipManager::UpdateData, One(&M2C_EquipStrengthen::UpdateEquip)),
        Apply(&EquipManager::RemoveEquipData, &M2C_EquipStrengthen::RemoveEquipIds),
        Apply(&CreateItemHandle::UpdateData, &M2C_EquipStrengthen::CreateItemUpdateData),
        Apply(&CoinManager::UpdateData, &M2C_EquipStrengthen::UpdateCoin),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_EquipStrengthen::UpdateQuest))
HANDLER(M2C_EquipOutAllTeam, Succeeded, Apply<EquipManager>(&EquipManager::UpdateData, One(&M2C_EquipOutAllTeam::Data)),
        Apply(&DamageBattleManager::UpdateData, &M2C_EquipOutAllTeam::DamageBattleTeams),
        Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_EquipOutAllTeam::ExpeditionTeams),
        Apply<GuildManager>(&GuildManager::UpdateData, &M2C_EquipOutAllTeam::GuildWarTeams),
        Apply<PVPManager>(&PVPManager::UpdateData, &M2C_EquipOutAllTeam::PVPTeams),
        Apply<RaidManager>(&RaidManager::UpdateData, &M2C_EquipOutAllTeam::RaidTeams),
        Apply<TeamManager>(&TeamManager::UpdateData, &M2C_EquipOutAllTeam::Teams),
        Apply<TowerManager>(&TowerManager::UpdateData, &M2C_EquipOutAllTeam::TowerTeams))

}  // namespace game
