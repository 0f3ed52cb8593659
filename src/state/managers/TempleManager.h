#pragma once

#include "protocol/records/Temples.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The player's teams for the temple. Its window keeps everything else.
class TempleManager final : public LoginManager<TempleManager> {
public:
    void LoadData(const Array<Ref<TempleTeamData>>& teams);
    void UpdateData(const Array<Ref<TempleTeamData>>& teams) { _teams.Update(teams); }

    Ref<TempleTeamData> GetTeam(uint32_t team) const { return _teams.Find(team); }
    static bool CheckHasMember(const Ref<TempleTeamData>& team);
    bool IsEquipInTeam(const Guid& equipId) const;

private:
    RecordStore<&TempleTeamData::Team> _teams;
};

}  // namespace game
