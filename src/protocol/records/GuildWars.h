/*
 * Defines the records that carry a guild war: the teams that members set up, the bosses and the
 * damage done to them, the guild's skills and scores, and what one battle adds. GuildWarLoadData
 * is the outer message; it holds GuildWarClient entries, each gathering the bosses, skills,
 * explores and scores of one war. Records ending in Client inherit a plain record and add values
 * for display, such as names and rankings. GuildId with WarId ties the parts of a war together,
 * and a boss refers to its shared battle through RaidId. Nothing is checked here, so the code that
 * fills the records keeps these ids in step.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Explores.h"
#include "protocol/records/Guilds.h"

namespace protocol {

struct GuildWarTeamMemberData : ProtocolBase {
    Guid Id;
    Guid TeamId;
    int32_t Wave = 0;
    uint8_t Position = 0;
    Guid HeroId;
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    MESSAGE(GuildWarTeamMemberData)
};

struct GuildWarTeamData : ProtocolBase {
    // Team below starts at 0, not at this value, so code that means the default team has to assign
    // 1 itself.
    static constexpr uint32_t DefaultTeam = 1;

    Guid UniqueId;
    Guid AccountId;
    uint32_t Team = 0;
    Array<Ref<GuildWarTeamMemberData>> Members = Empty;
    MESSAGE(GuildWarTeamData)
};

// Has the slot, hero and equips of GuildWarTeamMemberData but neither Id nor TeamId, so whatever
// turns an edit into a stored member has to supply both.
struct GuildWarEditTeamData : ProtocolBase {
    int32_t Wave = 0;
    uint8_t Position = 0;
    Guid HeroId;
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    MESSAGE(GuildWarEditTeamData)
};

enum class GuildWarState : uint8_t { Closed, Open, Closing };
ENUM(GuildWarState)

struct GuildWarData : ProtocolBase {
    uint32_t Id = 0;
    // The empty braces give 0, which is Closed, so a war whose state was not filled in does not
    // read as open.
    GuildWarState State {};
    DateTime StartTime;
    DateTime EndTime;
    MESSAGE(GuildWarData)
};

/// One boss of a guild in a war.
struct GuildWarBossData : ProtocolBase {
    Guid GuildId;
    uint32_t WarId = 0;
    uint32_t SerialNo = 0;
    Guid RaidId;  // the battle that all members share
    DateTime EndTime;
    uint32_t Res = 0;
    MESSAGE(GuildWarBossData)
};

// GuildId, WarId and SerialNo repeat the fields of GuildWarBossData. Match all three to find the
// boss, since SerialNo by itself names neither the guild nor the war.
struct GuildWarBossDmgData : ProtocolBase {
    Guid GuildId;
    uint32_t WarId = 0;
    uint32_t SerialNo = 0;
    Guid AccountId;
    int64_t Dmg = 0;
    DateTime DmgTime;
    MESSAGE(GuildWarBossDmgData)
};

struct GuildWarBossDmgClient : GuildWarBossDmgData {
    Text DisplayName;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    MESSAGE(GuildWarBossDmgClient, GuildWarBossDmgData)
};

struct GuildWarBossClient : GuildWarBossData {
    // GuildWarBossData has no health value, so copying the base part leaves this at 0 until it is
    // filled in separately.
    int64_t Hp = 0;
    Array<Ref<GuildWarBossDmgClient>> Dmgs;
    bool SelfLastLaunch = false;
    Array<Guid> SelfLastLaunchHeros;
    MESSAGE(GuildWarBossClient, GuildWarBossData)
};

// No account appears here: level and experience belong to the guild as a whole, and to one war.
struct GuildWarSkillData : ProtocolBase {
    Guid GuildId;
    uint32_t WarId = 0;
    uint32_t SkillId = 0;
    uint32_t Level = 0;
    int64_t Exp = 0;
    MESSAGE(GuildWarSkillData)
};

struct GuildWarExploreData : IExploreData {
    Guid GuildId;
    uint32_t WarId = 0;
    Guid AccountId;
    uint32_t ExploreId = 0;
    MESSAGE(GuildWarExploreData)
};

/// What a guild did in a war.
struct GuildWarScoreData : ProtocolBase {
    Guid GuildId;
    uint32_t WarId = 0;
    int64_t Dmg = 0;
    int64_t Score = 0;
    DateTime ScoreTime;
    MESSAGE(GuildWarScoreData)
};

struct GuildWarScoreClient : GuildWarScoreData {
    int32_t Ranking = 0;
    Ref<GuildClient> Guild;
    MESSAGE(GuildWarScoreClient, GuildWarScoreData)
};

/// What a member did in a war, each with the time of its last change.
struct GuildWarPlayerScoreData : ProtocolBase {
    Guid GuildId;
    uint32_t WarId = 0;
    Guid AccountId;
    int64_t Dmg = 0;
    int64_t Score = 0;
    DateTime ScoreTime;
    uint32_t Res = 0;
    // Kept apart from Res and wider than it, 64 bits against 32, so this total must not be
    // narrowed to the type of Res.
    int64_t TotalGetRes = 0;
    DateTime TotalGetResTime;
    uint32_t Kills = 0;
    DateTime KillTime;
    uint32_t Guerrillas = 0;
    DateTime GuerrillaTime;
    uint32_t Explores = 0;
    DateTime ExploreTime;
    MESSAGE(GuildWarPlayerScoreData)
};

struct GuildWarPlayerScoreClient : GuildWarPlayerScoreData {
    int32_t Ranking = 0;
    Text DisplayName;
    int32_t Lv = 0;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t DesignationId = 0;
    uint32_t GuildDesignationId = 0;
    int64_t TotalPower = 0;
    Text GuildName;
    MESSAGE(GuildWarPlayerScoreClient, GuildWarPlayerScoreData)
};

/// A war with everything that the player's guild did in it.
struct GuildWarClient : GuildWarData {
    Array<Ref<GuildWarBossClient>> Bosses;
    Array<Ref<GuildWarSkillData>> Skills;
    // Unlike Bosses and Skills, these records carry an AccountId and so belong to one member.
    Array<Ref<GuildWarExploreData>> SelfExplores;
    Ref<GuildWarScoreClient> SelfScore;
    Array<Ref<GuildWarPlayerScoreClient>> PlayerScores;
    MESSAGE(GuildWarClient, GuildWarData)
};

struct GuildWarLoadData : ProtocolBase {
    Array<Ref<GuildWarClient>> Wars;
    MESSAGE(GuildWarLoadData)
};

/// The battle that all members fight against a boss.
struct GuildWarBossRaidData : ProtocolBase {
    Guid Id;
    int64_t Hp = 0;
    DateTime StartTime;
    DateTime EndTime;
    DateTime KillTime;
    MESSAGE(GuildWarBossRaidData)
};

// Carries no guild, war or serial number, unlike GuildWarBossDmgData. The profile fields travel
// with the damage, so a battle's list can be shown without looking up each account.
struct GuildWarBossRaidDmgData : ProtocolBase {
    Guid Id;
    Guid AccountId;
    Text DisplayName;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    int64_t Dmg = 0;
    DateTime DmgTime;
    bool LastLaunch = false;
    Array<Guid> LastLaunchHeros;
    bool Kill = false;
    MESSAGE(GuildWarBossRaidDmgData)
};

struct GuildWarBossRaidClient : GuildWarBossRaidData {
    Array<Ref<GuildWarBossRaidDmgData>> Dmgs;
    MESSAGE(GuildWarBossRaidClient, GuildWarBossRaidData)
};

/// What a battle brought for the guild war.
struct BattleEndGuildWarInfo : ProtocolBase {
    bool IsAlertGuildWarPt = false;
    uint32_t GetGuildWarRes = 0;
    int32_t RemainGuildWarTimes = 0;
    uint32_t NextPtNeedCostAP = 0;
    uint32_t TodayCostAP = 0;
    MESSAGE(BattleEndGuildWarInfo)
};

}  // namespace protocol
