#pragma once

#include "protocol/Message.h"

namespace protocol {

struct TempleStageData : ProtocolBase {
    Guid AccountId;
    uint32_t StageId = 0;
    bool Pass = false;
    uint8_t Star = 0;
    DateTime StarTime;
    MESSAGE(TempleStageData)
};

struct TempleData : ProtocolBase {
    Guid AccountId;
    uint32_t TempleId = 0;
    DateTime ResetTime;
    uint32_t NormalStarRewardSerialNo = 0;  // the last star reward taken
    uint32_t ExStarRewardSerialNo = 0;
    MESSAGE(TempleData)
};

struct TempleTeamMemberData : ProtocolBase {
    Guid Id;
    Guid TeamId;
    int32_t Wave = 0;
    uint8_t Position = 0;
    Guid HeroId;
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    MESSAGE(TempleTeamMemberData)
};

struct TempleTeamData : ProtocolBase {
    static constexpr uint32_t NormalTeam = 0;
    static constexpr uint32_t ExTeam = 1;

    Guid UniqueId;
    Guid AccountId;
    uint32_t Team = 0;
    Array<Ref<TempleTeamMemberData>> Members = Empty;
    MESSAGE(TempleTeamData)
};

struct TempleLoad : ProtocolBase {
    Ref<TempleData> Data;
    Array<Ref<TempleStageData>> StageDatas;
    MESSAGE(TempleLoad)
};

struct TempleEditTeamData : ProtocolBase {
    int32_t Wave = 0;
    uint8_t Position = 0;
    Guid HeroId;
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    MESSAGE(TempleEditTeamData)
};

}  // namespace protocol
