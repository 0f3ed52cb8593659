#pragma once

#include "protocol/records/Towers.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The player's progress and teams in each tower, and the HP and ST that heroes and monsters keep between its battles.
class TowerManager final : public LoginManager<TowerManager> {
public:
    void LoadData(const Array<Ref<TowerData>>& towers, const Array<Ref<TowerHeroStateData>>& heroStates,
                  const Array<Ref<TowerMonsterStateData>>& monsterStates, const Array<Ref<TowerTeamData>>& teams);
    void UpdateData(const Array<Ref<TowerData>>& towers) { _towers.Update(towers); }
    void UpdateData(const Array<Ref<TowerHeroStateData>>& heroStates) { _heroStates.Update(heroStates); }
    void UpdateData(const Array<Ref<TowerMonsterStateData>>& monsterStates) { _monsterStates.Update(monsterStates); }
    void UpdateData(const Array<Ref<TowerTeamData>>& teams) { _teams.Update(teams); }

    bool HaveTowerData(uint32_t towerId) const { return _towers.Contains(towerId); }
    // The highest floor that is cleared.
    int32_t GetTowerFloor(uint32_t towerId) const { return _towers.ValueOf(towerId, &TowerData::TowerFloor); }
    int32_t GetTowerEXFloor(uint32_t towerId) const { return _towers.ValueOf(towerId, &TowerData::TowerEXFloor); }

    DateTime GetCureUpdateTime(uint32_t towerId) const { return _towers.ValueOf(towerId, &TowerData::CureUpdateTime); }
    // Once in a game day.
    bool CanCure(uint32_t towerId) const;
    bool CanGetDailyAward(uint32_t towerId) const;

    int32_t GetDeadHeroCount(uint32_t towerId) const;
    /// All heroes who have fought in the tower, the fallen included.
    int32_t CanCureHeroCount(uint32_t towerId) const;
    Ref<TowerHeroStateData> GetHeroStates(uint32_t towerId, const Guid& heroId) const { return _heroStates.Find({towerId, heroId}); }
    Ref<TowerMonsterStateData> GetMonsterState(uint32_t towerId, int32_t wave, MonsterPositionType position) const;

    Ref<TowerTeamData> GetNormalTeam(uint32_t towerId) const { return FindTeam(towerId, TowerTeamData::NormalTeam); }
    Ref<TowerTeamData> GetExTeam(uint32_t towerId) const { return FindTeam(towerId, TowerTeamData::ExTeam); }
    static bool CheckHasMember(const Ref<TowerTeamData>& team);
    bool IsEquipInTeam(const Guid& equipId) const;

private:
    RecordStore<&TowerData::TowerId> _towers;
    RecordStore<&TowerHeroStateData::TowerId, &TowerHeroStateData::HeroId> _heroStates;
    RecordStore<&TowerMonsterStateData::Id> _monsterStates;
    RecordStore<&TowerTeamData::UniqueId> _teams;

    Ref<TowerTeamData> FindTeam(uint32_t towerId, uint32_t team) const;
};

}  // namespace game
