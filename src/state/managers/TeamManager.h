#pragma once

#include "protocol/Teams.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The player's teams for stages, by their numbers.
class TeamManager final : public LoginManager<TeamManager> {
public:
    /// Teams that are not among these stay.
    void LoadData(const Array<Ref<TeamData>>& datas);
    void UpdateData(const Array<Ref<TeamData>>& datas);
    void UpdateData(const Ref<TeamData>& data);

    Ref<TeamData> GetTeam(uint32_t team) const { return _teams.Find(team); }
    const Array<Ref<TeamData>>& Datas() const { return _teams.All(); }
    bool CheckTeamHasMember(uint32_t team) const;
    bool IsEquipInTeam(const Guid& uniqueId) const;
    /// What the server would say to the name.
    static M2C_EditTeamName::ResultType CheckTeamName(const Text& teamName);

private:
    RecordStore<&TeamData::Team> _teams;
};

}  // namespace game
