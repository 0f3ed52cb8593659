#pragma once

#include "protocol/Message.h"

namespace protocol {

struct DamageBattleTeamMemberData : ProtocolBase {
    Guid Id;
    Guid TeamId;
    int32_t Wave = 0;
    uint8_t Position = 0;
    Guid HeroId;
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    MESSAGE(DamageBattleTeamMemberData)
};

struct DamageBattleTeamData : ProtocolBase {
    Guid UniqueId;
    Guid AccountId;
    uint32_t Team = 0;
    Array<Ref<DamageBattleTeamMemberData>> Members = Empty;
    MESSAGE(DamageBattleTeamData)
};

struct DamageBattleEditTeamData : ProtocolBase {
    int32_t Wave = 0;
    uint8_t Position = 0;
    Guid HeroId;
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    MESSAGE(DamageBattleEditTeamData)
};

enum class DamageBattleState : uint8_t { Closed, Open, Closing };
ENUM(DamageBattleState)

struct DamageBattleData : ProtocolBase {
    uint32_t Id = 0;
    DamageBattleState State {};
    DateTime StartTime;
    DateTime EndTime;
    MESSAGE(DamageBattleData)
};

/// The player's standing in an event that counts the damage.
struct DamageBattlePlayerData : ProtocolBase {
    Guid AccountId;
    uint32_t SettingId = 0;
    int64_t MaxDmg = 0;
    DateTime MaxDmgTime;
    Text MaxWaveHeroInfo;  // JSON: a `TeamClearWaveHeroInfoData`
    int64_t TotalDmg = 0;
    DateTime TotalDmgTime;
    uint32_t AtkCnt = 0;
    DateTime ResetTime;
    int64_t DailyMaxDmg = 0;
    DateTime DailyMaxDmgTime;
    Array<uint32_t> TalentLvs;
    MESSAGE(DamageBattlePlayerData)
};

struct DamageBattlePlayerRanking : ProtocolBase {
    Guid AccountId;
    uint32_t SettingId = 0;
    int64_t MaxDmg = 0;
    Text MaxWaveHeroInfo;
    int64_t TotalDmg = 0;
    Text DisplayName;
    int32_t Level = 0;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t DesignationId = 0;
    Text GuildName;
    int64_t TotalPower = 0;
    int32_t Ranking = 0;
    MESSAGE(DamageBattlePlayerRanking)
};

struct DamageBattlePlayerAllRanking : DamageBattlePlayerData {
    Text DisplayName;
    int32_t Level = 0;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t DesignationId = 0;
    Text GuildName;
    int64_t TotalPower = 0;
    int32_t MaxDmgRanking = 0;
    int32_t TotalDmgRanking = 0;
    MESSAGE(DamageBattlePlayerAllRanking, DamageBattlePlayerData)
};

/// One page of a ranking.
struct DamageBattlePlayerRankings : ProtocolBase {
    int32_t totalRanking = 0;  // rows of the whole ranking
    Array<Ref<DamageBattlePlayerRanking>> rankings;
    MESSAGE(DamageBattlePlayerRankings)
};

}  // namespace protocol
