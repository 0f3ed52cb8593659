#pragma once

#include "protocol/records/Battles.h"
#include "ui/shared/team/Lineup.h"

namespace game {

/// How a hero fights while the player gives no orders.
struct MemberCommand {
    BattleCommandKind CommandKind = BattleCommandKind::Defence;
    BattleTargetType CommandTarget = BattleTargetType::None;
    BattlePositionType CommandPosition = BattlePositionType::Front;

    bool operator==(const MemberCommand&) const = default;
};

/// One place of a team of any mode. Every mode has records of its own, with some of these fields.
struct HpTeamMemberData {
    int32_t Wave = 0;
    uint8_t Position = 0;
    Guid HeroId, EquipId1, EquipId2, EquipId3;
    MemberCommand Command;
    bool PVPHide = false;

    bool IsEmptyData() const { return HeroId.IsEmpty(); }
    /// The same place with nobody in it.
    HpTeamMemberData Emptied() const { return {.Wave = Wave, .Position = Position}; }
    EditEquipData Worn() const { return {HeroId, EquipId1, EquipId2, EquipId3}; }
    void Wear(const EditEquipData& data) {
        EquipId1 = data.Equip1;
        EquipId2 = data.Equip2;
        EquipId3 = data.Equip3;
    }
    bool Wears(const Guid& equipId) const {
        return !equipId.IsEmpty() && (EquipId1 == equipId || EquipId2 == equipId || EquipId3 == equipId);
    }
    void TakeOff(const Array<Guid>& equipIds) {
        for (Guid* piece : {&EquipId1, &EquipId2, &EquipId3}) {
            if (equipIds.Contains(*piece)) *piece = {};
        }
    }

    bool operator==(const HpTeamMemberData&) const = default;
};
using Members = Array<HpTeamMemberData>;

/// The members of a stored team of any mode; none for null.
template <class Team>
Members MembersOf(const Ref<Team>& team) {
    Members members = Empty;
    if (!team) return members;
    for (const auto& stored : team->Members) {
        if (!stored) continue;
        HpTeamMemberData& member = members.Emplace();
        if constexpr (requires { stored->Wave; }) member.Wave = stored->Wave;
        member.Position = stored->Position;
        member.HeroId = stored->HeroId;
        member.Wear({{}, stored->EquipId1, stored->EquipId2, stored->EquipId3});
        if constexpr (requires { stored->CommandKind; })
            member.Command = {stored->CommandKind, stored->CommandTarget, stored->CommandPosition};
        if constexpr (requires { stored->Hide; }) member.PVPHide = stored->Hide;
    }
    return members;
}

/// For the request that saves them.
template <class Record>
Array<Ref<Record>> RecordsOf(const Members& members) {
    Array<Ref<Record>> records = Empty;
    for (const HpTeamMemberData& member : members) {
        Record& record = *records.Emplace(New<Record>());
        if constexpr (requires { record.Wave; }) record.Wave = member.Wave;
        record.Position = member.Position;
        record.HeroId = member.HeroId;
        record.EquipId1 = member.EquipId1;
        record.EquipId2 = member.EquipId2;
        record.EquipId3 = member.EquipId3;
        if constexpr (requires { record.CommandKind; }) {
            record.CommandKind = member.Command.CommandKind;
            record.CommandTarget = member.Command.CommandTarget;
            record.CommandPosition = member.Command.CommandPosition;
        }
        if constexpr (requires { record.Hide; }) record.Hide = member.PVPHide;
    }
    return records;
}

/// The lineup as members of this wave, with its empty places.
Members ToWave(const Lineup& lineup, int32_t wave);
Members InWave(Members members, int32_t wave);
Members OutsideWave(Members members, int32_t wave);
/// A tower's EX team without this wave: as it is stored, else with empty places.
Members OtherExWaves(uint32_t towerId, int32_t wave);
std::set<Guid> EquipsOf(const Members& members);
/// Adds a copy of `source` as this wave, with gear that none of the members wears.
Members WithFitted(Members members, const Ref<TeamClearWaveData>& source, int32_t wave);

}  // namespace game
