#include "state/managers/TempleManager.h"

#include "state/TeamMembers.h"

namespace game {

static const ManagerService<TempleManager> service;

void TempleManager::LoadData(const Array<Ref<TempleTeamData>>& teams) {
    _teams.Load(teams);
    SetReady();
}

bool TempleManager::CheckHasMember(const Ref<TempleTeamData>& team) {
    return TeamHasMember(team);
}

bool TempleManager::IsEquipInTeam(const Guid& equipId) const {
    return AnyTeamWears(_teams, equipId);
}

}  // namespace game
