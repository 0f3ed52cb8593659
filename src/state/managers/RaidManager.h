#pragma once

#include "protocol/records/Raids.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The player's raid teams, and for each area the contribution and the bosses beaten.
class RaidManager final : public LoginManager<RaidManager> {
public:
    void LoadData(const Array<Ref<RaidTeamData>>& teams, const Array<Ref<RaidContributionData>>& contributions);
    void UpdateData(const Array<Ref<RaidTeamData>>& teams) { _teams.Update(teams); }
    void UpdateData(const Array<Ref<RaidContributionData>>& contributions) { _contributions.Update(contributions); }

    Ref<RaidTeamData> GetTeam(uint32_t team) const { return _teams.Find(team); }
    bool IsEquipInTeam(const Guid& equipId) const;

    Ref<RaidContributionData> GetRaidContribution(uint32_t arriveId) const { return _contributions.Find(arriveId); }
    bool RaidBossIsPass(uint32_t raidBossId) const;
    /// The bosses of the six areas that are always open.
    static Array<uint32_t> GetPermanentRaidBossIds();

private:
    RecordStore<&RaidTeamData::Team> _teams;
    RecordStore<&RaidContributionData::SettingId> _contributions;
};

}  // namespace game
