#pragma once

#include "protocol/records/DamageBattles.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The player's teams for damage battles. Their windows keep everything else.
class DamageBattleManager final : public LoginManager<DamageBattleManager> {
public:
    void LoadData(const Array<Ref<DamageBattleTeamData>>& teams);
    void UpdateData(const Array<Ref<DamageBattleTeamData>>& teams) { _teams.Update(teams); }

    Ref<DamageBattleTeamData> GetTeam(uint32_t team) const { return _teams.Find(team); }
    bool IsEquipInTeam(const Guid& equipId) const;

    static int32_t RankingMaxPage();
    /// Whether the daily reset has come since `updateTime`.
    static bool CheckReset(DateTime updateTime, DateTime utcNow, TimeSpan refreshTimeSpan);

private:
    RecordStore<&DamageBattleTeamData::Team> _teams;
};

}  // namespace game
