/*
 * Stores the player's teams and leaves the rules to shared code: AnyTeamWears searches the teams
 * for a piece of equipment, and DamageBattleProcess answers for ranking pages and the daily reset.
 */
#include "state/managers/DamageBattleManager.h"

#include "core/Tables.h"
#include "rules/damage/DamageBattleProcess.h"
#include "state/TeamMembers.h"

namespace game {

static const ManagerService<DamageBattleManager> service;

void DamageBattleManager::LoadData(const Array<Ref<DamageBattleTeamData>>& teams) {
    _teams.Load(teams);
    SetReady();
}

bool DamageBattleManager::IsEquipInTeam(const Guid& equipId) const {
    return AnyTeamWears(_teams, equipId);
}

int32_t DamageBattleManager::RankingMaxPage() {
    return DamageBattleProcess::RankingMaxPage(Tables());
}

bool DamageBattleManager::CheckReset(DateTime updateTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
    // Depends on its arguments alone, so it works without loaded teams.
    return DamageBattleProcess::CheckReset(updateTime, utcNow, refreshTimeSpan);
}

}  // namespace game
