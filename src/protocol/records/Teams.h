#pragma once

#include "protocol/Message.h"

namespace protocol {

struct TeamMemberData : ProtocolBase {
    Guid UniqueId;
    Guid TeamId;
    uint8_t Position = 0;
    Guid HeroId;  // the hero's `UniqueId`
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    MESSAGE(TeamMemberData)
};

struct TeamData : ProtocolBase {
    Guid UniqueId;
    Guid AccountId;
    uint32_t Team = 0;
    Text TeamName;
    Array<Ref<TeamMemberData>> Members = Empty;
    MESSAGE(TeamData)
};

struct EditTeamData : ProtocolBase {
    uint8_t Position = 0;
    Guid HeroId;
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    MESSAGE(EditTeamData)
};

struct TeamClearHeroData {
    uint8_t Position = 0;
    uint32_t HeroId = 0;
    int32_t Level = 0;
    int32_t RankLevel = 0;
    int32_t BreakthroughLevel = 0;
    Array<uint32_t> EquipIds = Empty;
    int64_t Power = 0;
    int64_t HP = 0;
    int64_t StimulatePotentialLeve = 0;
    RECORD(TeamClearHeroData)
};

struct TeamClearWaveData {
    bool IsAuto = false;
    Array<Ref<TeamClearHeroData>> Heros = Empty;
    RECORD(TeamClearWaveData)
};

struct TeamClearWaveHeroInfoData {
    Array<Ref<TeamClearWaveData>> Wavres = Empty;
    RECORD(TeamClearWaveHeroInfoData)
};

/// How another player cleared a stage.
struct TeamClearData : ProtocolBase {
    Guid UniqueId;
    Guid AccountId;
    int32_t PlayerLevel = 0;
    uint32_t StageId = 0;
    Text WaveHeroInfo;  // JSON: a `TeamClearWaveHeroInfoData`
    DateTime ClearTime;
    MESSAGE(TeamClearData)
};

}  // namespace protocol
