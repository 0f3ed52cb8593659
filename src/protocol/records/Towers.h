#pragma once

#include "protocol/Message.h"
#include "protocol/SharedKeys.h"

namespace protocol {

/// The player's progress in one tower.
struct TowerData : ProtocolBase {
    static constexpr uint32_t NormalTowerId = 1;

    Guid AccountId;
    uint32_t TowerId = 0;
    int32_t TowerFloor = 0;
    int32_t TowerEXFloor = 0;
    DateTime CureUpdateTime;  // of the last cure; the next can come after the reset
    DateTime DailyAwardUpdateTime;
    MESSAGE(TowerData)
};

/// What a hero keeps between the battles of a tower.
struct TowerHeroStateData : ProtocolBase {
    Guid AccountId;
    uint32_t TowerId = 0;
    Guid HeroId;
    int64_t HP = 0;
    int32_t ST = 0;
    MESSAGE(TowerHeroStateData)
};

struct TowerMonsterStateData : ProtocolBase {
    Guid Id;
    Guid AccountId;
    uint32_t TowerId = 0;
    int32_t Wave = 0;
    MonsterPositionType Position {};
    int64_t HP = 0;
    int32_t ST = 0;
    MESSAGE(TowerMonsterStateData)
};

struct TowerTeamMemberData : ProtocolBase {
    Guid Id;
    Guid TeamId;
    int32_t Wave = 0;
    uint8_t Position = 0;
    Guid HeroId;
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    MESSAGE(TowerTeamMemberData)
};

struct TowerTeamData : ProtocolBase {
    static constexpr uint32_t NormalTeam = 0;
    static constexpr uint32_t ExTeam = 1;

    Guid UniqueId;
    Guid AccountId;
    uint32_t TowerId = 0;
    uint32_t Team = 0;
    Array<Ref<TowerTeamMemberData>> Members = Empty;
    MESSAGE(TowerTeamData)
};

struct TowerEditTeamData : ProtocolBase {
    int32_t Wave = 0;
    uint8_t Position = 0;
    Guid HeroId;
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    MESSAGE(TowerEditTeamData)
};

}  // namespace protocol
