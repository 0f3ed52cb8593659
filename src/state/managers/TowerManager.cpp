#include "state/managers/TowerManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/towers/TowerProcess.h"
#include "state/TeamMembers.h"

namespace game {

static const ManagerService<TowerManager> service;

void TowerManager::LoadData(const Array<Ref<TowerData>>& towers, const Array<Ref<TowerHeroStateData>>& heroStates,
                            const Array<Ref<TowerMonsterStateData>>& monsterStates, const Array<Ref<TowerTeamData>>& teams) {
    _towers.Load(towers);
    _heroStates.Load(heroStates);
    _monsterStates.Load(monsterStates);
    _teams.Load(teams);
    SetReady();
}

bool TowerManager::CanCure(uint32_t towerId) const {
    Ref<TowerData> tower = _towers.Find(towerId);
    return tower && TowerProcess::CanCure(tower->CureUpdateTime, GData::ServerTime(), ResetTime());
}

bool TowerManager::CanGetDailyAward(uint32_t towerId) const {
    if (towerId == TowerData::NormalTowerId) return false;
    Ref<TowerData> tower = _towers.Find(towerId);
    return !tower || TowerProcess::CanGetDailyAward(tower->DailyAwardUpdateTime, GData::ServerTime(), ResetTime());
}

int32_t TowerManager::GetDeadHeroCount(uint32_t towerId) const {
    return std::ranges::count_if(_heroStates, [&](const auto& hero) { return hero->TowerId == towerId && hero->HP == 0; });
}

int32_t TowerManager::CanCureHeroCount(uint32_t towerId) const {
    return std::ranges::count_if(_heroStates, [&](const auto& hero) { return hero->TowerId == towerId && hero->HP >= 0; });
}

Ref<TowerMonsterStateData> TowerManager::GetMonsterState(uint32_t towerId, int32_t wave, MonsterPositionType position) const {
    return _monsterStates.FirstWhere(
        [&](const auto& monster) { return monster.TowerId == towerId && monster.Wave == wave && monster.Position == position; });
}

Ref<TowerTeamData> TowerManager::FindTeam(uint32_t towerId, uint32_t team) const {
    return _teams.FirstWhere([&](const TowerTeamData& data) { return data.TowerId == towerId && data.Team == team; });
}

bool TowerManager::CheckHasMember(const Ref<TowerTeamData>& team) {
    return TeamHasMember(team);
}

bool TowerManager::IsEquipInTeam(const Guid& equipId) const {
    return AnyTeamWears(_teams, equipId);
}

}  // namespace game
