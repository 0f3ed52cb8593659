#include "ui/shared/team/Members.h"

#include "state/managers/TowerManager.h"

namespace game {

Members ToWave(const Lineup& lineup, int32_t wave) {
    Members members;
    for (uint8_t position = 1; const std::optional<EditEquipData>& place : lineup.Equips) {
        const EditEquipData worn = place.value_or(EditEquipData());
        members.Add({wave, position, worn.HeroId, worn.Equip1, worn.Equip2, worn.Equip3});
        ++position;
    }
    return members;
}

Members InWave(Members members, int32_t wave) {
    members.RemoveIf([&](const HpTeamMemberData& member) { return member.Wave != wave; });
    return members;
}

Members OutsideWave(Members members, int32_t wave) {
    members.RemoveIf([&](const HpTeamMemberData& member) { return member.Wave == wave; });
    return members;
}

Members OtherExWaves(uint32_t towerId, int32_t wave) {
    const Ref<TowerTeamData> stored = Service<TowerManager>().GetExTeam(towerId);
    Members members = MembersOf(stored);
    if (!stored) {
        for (int32_t other = 1; other <= MaxWave; ++other) members.AddRange(ToWave({}, other));
    }
    return OutsideWave(std::move(members), wave);
}

std::set<Guid> EquipsOf(const Members& members) {
    std::set<Guid> equips;
    for (const HpTeamMemberData& member : members) equips.insert({member.EquipId1, member.EquipId2, member.EquipId3});
    equips.erase(Guid());
    return equips;
}

Members WithFitted(Members members, const Ref<TeamClearWaveData>& source, int32_t wave) {
    std::set<Guid> usedEquips = EquipsOf(members);
    members.AddRange(ToWave(FitClearWave(source, usedEquips), wave));
    return members;
}

}  // namespace game
