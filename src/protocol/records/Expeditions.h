#pragma once

#include "protocol/Message.h"
#include "protocol/SharedKeys.h"

namespace protocol {

/// The state of one expedition, a chain of stages with forks.
struct ExpeditionData : ProtocolBase {
    Guid AccountId;
    uint32_t ExpeditionId = 0;
    uint32_t ExpeditionStageId = 0;
    bool SelectFinish = false;  // this stage's battle or treasure is still to be done
    int32_t MonsterGroupIndex = 0;
    uint32_t MaxFloor = 0;
    bool LastSelectLeft = false;
    Text GetTreasureStages;    // JSON: stages whose treasure was taken
    Text NoGetTreasureStages;  // JSON: stages whose treasure is left
    Text LastSelectLog;        // JSON: the choices of the last run
    Text RunSelectLog;
    MESSAGE(ExpeditionData)
};

struct ExpeditionHeroStateData : ProtocolBase {
    Guid Id;
    Guid HeroId;
    Guid AccountId;
    uint32_t ExpeditionId = 0;
    int64_t HP = 0;
    int32_t ST = 0;
    MESSAGE(ExpeditionHeroStateData)
};

struct ExpeditionMonsterStateData : ProtocolBase {
    Guid Id;
    Guid AccountId;
    uint32_t ExpeditionId = 0;
    int32_t Wave = 0;
    MonsterPositionType Position {};
    int64_t HP = 0;
    int32_t ST = 0;
    MESSAGE(ExpeditionMonsterStateData)
};

struct ExpeditionTeamMemberData : ProtocolBase {
    Guid Id;
    Guid TeamId;
    int32_t Wave = 0;
    uint8_t Position = 0;
    Guid HeroId;
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    MESSAGE(ExpeditionTeamMemberData)
};

struct ExpeditionTeamData : ProtocolBase {
    static constexpr uint32_t NormalTeam = 0;

    Guid AccountId;
    uint32_t Team = 0;
    Array<Ref<ExpeditionTeamMemberData>> Members = Empty;
    MESSAGE(ExpeditionTeamData)
};

struct ExpeditionEditTeamData : ProtocolBase {
    int32_t Wave = 0;
    uint8_t Position = 0;
    Guid HeroId;
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    MESSAGE(ExpeditionEditTeamData)
};

struct ExpeditionSetData : ProtocolBase {
    Guid AccountId;
    int32_t UseTimes = 0;  // since `UseTimesUpdateTime`
    DateTime UseTimesUpdateTime;
    MESSAGE(ExpeditionSetData)
};

}  // namespace protocol
