#include "state/managers/TeamManager.h"

#include "core/Tables.h"
#include "rules/teams/TeamProcess.h"
#include "state/TeamMembers.h"

namespace game {

static const ManagerService<TeamManager> service;

void TeamManager::LoadData(const Array<Ref<TeamData>>& datas) {
    UpdateData(datas);
    SetReady();
}

void TeamManager::UpdateData(const Array<Ref<TeamData>>& datas) {
    _teams.Update(datas);
}

void TeamManager::UpdateData(const Ref<TeamData>& data) {
    _teams.Put(data);
}

bool TeamManager::CheckTeamHasMember(uint32_t team) const {
    return TeamHasMember(GetTeam(team));
}

bool TeamManager::IsEquipInTeam(const Guid& uniqueId) const {
    return AnyTeamWears(_teams, uniqueId);
}

M2C_EditTeamName::ResultType TeamManager::CheckTeamName(const Text& teamName) {
    return TeamProcess::CheckTeamName(Tables(), teamName);
}

}  // namespace game
