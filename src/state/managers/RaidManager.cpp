/*
 * Keeps the raid teams and the contributions in two stores, which are loaded together at login and
 * updated separately afterwards. Questions about worn equipment and beaten bosses are answered
 * from these stores, while the permanent bosses come from the settings alone.
 */
#include "state/managers/RaidManager.h"

#include "core/Tables.h"
#include "rules/raids/RaidRows.h"
#include "settings/ParameterSetting.h"
#include "state/TeamMembers.h"

namespace game {

static const ManagerService<RaidManager> service;

void RaidManager::LoadData(const Array<Ref<RaidTeamData>>& teams, const Array<Ref<RaidContributionData>>& contributions) {
    _teams.Load(teams);
    _contributions.Load(contributions);
    SetReady();
}

bool RaidManager::IsEquipInTeam(const Guid& equipId) const {
    return AnyTeamWears(_teams, equipId);
}

bool RaidManager::RaidBossIsPass(uint32_t raidBossId) const {
    Row<RaidBossSetting> boss = Tables().RaidBoss.Find(raidBossId);
    // Beaten bosses are recorded per area, so the boss row is needed first to find the area. An
    // unknown boss or an area without a contribution counts as not beaten.
    Ref<RaidContributionData> area = boss ? GetRaidContribution(boss->ArriveId) : nullptr;
    return area && area->PassBossIds.Contains(raidBossId);
}

Array<uint32_t> RaidManager::GetPermanentRaidBossIds() {
    using enum ParameterDefine;
    Array<uint32_t> ids = Empty;
    for (ParameterDefine area : {PermanentRaidArriveId_1, PermanentRaidArriveId_2, PermanentRaidArriveId_3, PermanentRaidArriveId_4,
                                 PermanentRaidArriveId_5, PermanentRaidArriveId_6}) {
        for (Row<RaidBossSetting> boss : Tables().RaidBossGroup.GetRaidBossSettings(GetParameter<uint32_t>(area))) ids.Add(boss->Id);
    }
    return ids;
}

}  // namespace game
