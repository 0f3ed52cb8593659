/*
 * Declares the messages of a guild war. A battle opens with C2M_CreateGuildWarBattle, whose reply
 * holds the starting state; the client sends much of that state back in C2M_UpdateGuildWarRaid,
 * and M2C_EndGuildWarRaid closes the battle. The update and end messages are not tied to a reply
 * through M2CBack, so a handler can't treat them as an ordinary request and answer. Explores,
 * teams, skills and rankings use plain request and reply pairs.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Battles.h"
#include "protocol/records/Explores.h"
#include "protocol/records/GuildWars.h"
#include "protocol/records/Quests.h"
#include "protocol/records/Rewards.h"

// The war of the guilds: shared bosses, explores and skills of a war, and its rankings.

namespace protocol {

/// Starts a battle against a boss.
struct C2M_CreateGuildWarBattle : M2CBack<struct M2C_CreateGuildWarBattle> {
    // The flag travels on in the reply, in C2M_UpdateGuildWarRaid and in M2C_EndGuildWarRaid, so
    // it has to keep the same value for the whole battle.
    bool test = false;  // for practice: it costs nothing and does not count
    uint32_t Team = 0;
    uint32_t warId = 0;
    uint32_t serialNo = 0;
    MESSAGE(C2M_CreateGuildWarBattle, M2CBack)
};

struct M2C_CreateGuildWarBattle : ProtocolBase {
    // Values run from Success = 0 to System_Error = 15 in the order written; for instance
    // No_War_Times is 11. The list in GuildWars.cpp repeats this order, so both must change
    // together.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        No_Guild,
        No_War_Xml,
        War_Not_Open,
        No_Boss_Db,
        No_Boss_Xml,
        No_Stage_Xml,
        No_Boss_Raid,
        Raid_End,
        No_War_Times,
        Today_Hero_Used,
        Boss_Dead,
        Team_Has_No_Hero,
        System_Error,
    };

    ResultType Result {};
    bool test = false;
    // The base for selfDmg in C2M_UpdateGuildWarRaid. With 1000 here and 250 dealt in the present
    // battle, selfDmg is 1250, not 250.
    int64_t selfInitDmg = 0;   // damage done in earlier battles
    // Kept apart from the player's own share. Sums of the two need 64 bits, since an int32_t ends
    // at 2147483647.
    int64_t otherInitDmg = 0;  // damage of the others
    Ref<GuildWarBossData> bossData;
    // Must be kept until the battle is over, because C2M_UpdateGuildWarRaid carries it again along
    // with bossData.
    Ref<CreateBattleData> battleData;
    Text otherHash;  // goes back to the server as it is
    Ref<GuildWarBossRaidClient> raid;
    Ref<UpdateQuestData> UpdateQuest;
    // Qualified because the member hides the type of the same name inside this struct.
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    MESSAGE(M2C_CreateGuildWarBattle)
};
ENUM(M2C_CreateGuildWarBattle::ResultType)

/// Ends the player's battle, also when the boss survives.
struct M2C_EndGuildWarRaid : ProtocolBase {
    bool test = false;
    Ref<GuildWarBossData> bossData;
    // Tells a kill by this battle from a mere end: the message also comes while the boss still
    // lives, so its arrival alone proves no victory.
    bool justKill = false;  // this battle killed the boss
    int64_t bossDmg = 0;
    int64_t bossHP = 0;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    MESSAGE(M2C_EndGuildWarRaid)
};

struct C2M_GetGuildWarRanking : M2CBack<struct M2C_GetGuildWarRanking> {
    uint32_t warId = 0;
    int32_t page = 0;
    MESSAGE(C2M_GetGuildWarRanking, M2CBack)
};

// The reply repeats warId but has no page field, so the caller has to remember which page it asked
// for.
struct M2C_GetGuildWarRanking : ProtocolBase {
    uint32_t warId = 0;
    int32_t totalRanking = 0;
    Array<Ref<GuildWarScoreClient>> scores;
    MESSAGE(M2C_GetGuildWarRanking)
};

struct C2M_GuildWarEditTeam : M2CBack<struct M2C_GuildWarEditTeam> {
    uint32_t Team = 0;
    Array<Ref<GuildWarEditTeamData>> GuildWarEditTeamDatas = Empty;
    MESSAGE(C2M_GuildWarEditTeam, M2CBack)
};

struct M2C_GuildWarEditTeam : ProtocolBase {
    // Separate codes tell a bad wave, a bad position, a repeated position and a wrong count apart,
    // and repeated heroes or equipment have codes of their own. The values run from 0 to
    // EquipRepeat = 9.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        TeamEditWaveError,
        TeamEditPositionError,
        TeamEditPositionRepeat,
        TeamEditPositionCountError,
        HeroRepeat,
        EquipRepeat,
    };

    ResultType Result {};
    Ref<GuildWarTeamData> Data;
    MESSAGE(M2C_GuildWarEditTeam)
};
ENUM(M2C_GuildWarEditTeam::ResultType)

struct C2M_GuildWarExploreAddReservationsAmount : M2CBack<struct M2C_GuildWarExploreAddReservationsAmount> {
    // An explore of a war is addressed by WarId, SerialNo and ExploreId together, where the
    // messages in protocol/Explores.h need ExploreId alone.
    uint32_t WarId = 0;
    uint32_t SerialNo = 0;
    uint32_t ExploreId = 0;
    int32_t AddReservationsAmount = 0;
    MESSAGE(C2M_GuildWarExploreAddReservationsAmount, M2CBack)
};

struct M2C_GuildWarExploreAddReservationsAmount : ProtocolBase {
    ExploreProtocolResultType Result {};
    // The element type is GuildWarExploreData, not ExploreData, so these updates can't go into the
    // list of ordinary explores. Unlike M2C_ExploreAddReservationsAmount, this reply brings no
    // quest update.
    Array<Ref<GuildWarExploreData>> UpdateExplores = Empty;
    MESSAGE(M2C_GuildWarExploreAddReservationsAmount)
};

struct C2M_GuildWarExploreCancel : M2CBack<struct M2C_GuildWarExploreCancel> {
    uint32_t WarId = 0;
    uint32_t SerialNo = 0;
    uint32_t ExploreId = 0;
    MESSAGE(C2M_GuildWarExploreCancel, M2CBack)
};

struct M2C_GuildWarExploreCancel : ProtocolBase {
    ExploreProtocolResultType Result {};
    Array<Ref<GuildWarExploreData>> UpdateExplores = Empty;
    MESSAGE(M2C_GuildWarExploreCancel)
};

struct C2M_GuildWarExploreEnd : M2CBack<struct M2C_GuildWarExploreEnd> {
    uint32_t WarId = 0;
    uint32_t SerialNo = 0;
    uint32_t ExploreId = 0;
    MESSAGE(C2M_GuildWarExploreEnd, M2CBack)
};

struct M2C_GuildWarExploreEnd : ProtocolBase {
    ExploreProtocolResultType Result {};
    Array<Ref<GuildWarExploreData>> UpdateExplores = Empty;
    // Follows UpdateExplores, the reverse of M2C_ExploreEnd, and the field list in GuildWars.cpp
    // keeps that order.
    Array<Guid> LastHeroIds = Empty;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ExploreShowResult>> ShowResult = Empty;
    // A plain number beside the item update, so the resources for the war have to be read from
    // here and not from CreateItemUpdateData.
    uint32_t GetRes = 0;  // resources for the war
    MESSAGE(M2C_GuildWarExploreEnd)
};

struct C2M_GuildWarExploreSkip : M2CBack<struct M2C_GuildWarExploreSkip> {
    uint32_t ItemId = 0;
    uint32_t Amount = 0;
    uint32_t WarId = 0;
    uint32_t SerialNo = 0;
    uint32_t ExploreId = 0;
    MESSAGE(C2M_GuildWarExploreSkip, M2CBack)
};

struct M2C_GuildWarExploreSkip : ProtocolBase {
    ExploreProtocolResultType Result {};
    Array<Ref<GuildWarExploreData>> UpdateExplores = Empty;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    MESSAGE(M2C_GuildWarExploreSkip)
};

struct C2M_GuildWarExploreStart : M2CBack<struct M2C_GuildWarExploreStart> {
    uint32_t WarId = 0;
    uint32_t SerialNo = 0;
    uint32_t ExploreId = 0;
    int32_t ReservationsAmount = 0;
    Array<Guid> HeroIds;
    MESSAGE(C2M_GuildWarExploreStart, M2CBack)
};

struct M2C_GuildWarExploreStart : ProtocolBase {
    ExploreProtocolResultType Result {};
    Array<Ref<GuildWarExploreData>> UpdateExplores = Empty;
    // Of the explore replies for a war, only this one carries a quest update.
    Ref<UpdateQuestData> UpdateQuest;
    MESSAGE(M2C_GuildWarExploreStart)
};

/// Raises a skill of the war for resources.
struct C2M_GuildWarSkillStrengthen : M2CBack<struct M2C_GuildWarSkillStrengthen> {
    uint32_t warId = 0;
    uint32_t skillId = 0;
    uint32_t level = 0;
    uint32_t useRes = 0;
    MESSAGE(C2M_GuildWarSkillStrengthen, M2CBack)
};

struct M2C_GuildWarSkillStrengthen : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        No_Guild,
        No_War_Xml,
        War_Not_Open,
        No_War_Skill_Xml,
        No_Skill_Xml,
        Max_Level,
        No_Res,
        Today_Max_Use_Res,
        System_Error,
        Refresh,
    };

    // Zero means Success, so any other outcome, Refresh = 12 included, has to be assigned.
    ResultType Result {};
    uint32_t warId = 0;
    uint32_t skillId = 0;
    // Both levels are in the reply, so a display can show the step, such as 3 to 4, without having
    // kept the earlier value.
    uint32_t oldLv = 0;
    uint32_t newLv = 0;
    MESSAGE(M2C_GuildWarSkillStrengthen)
};
ENUM(M2C_GuildWarSkillStrengthen::ResultType)

struct C2M_LoadGuildWar : M2CBack<struct M2C_LoadGuildWar> {
    MESSAGE(C2M_LoadGuildWar, M2CBack)
};

struct M2C_LoadGuildWar : ProtocolBase {
    Ref<GuildWarLoadData> Data;
    MESSAGE(M2C_LoadGuildWar)
};

// Sends no war id, so the reply's warId tells which war the ranking belongs to.
// C2M_GetGuildWarRanking, by contrast, names the war and a page.
struct C2M_LoadGuildWarRanking : M2CBack<struct M2C_LoadGuildWarRanking> {
    MESSAGE(C2M_LoadGuildWarRanking, M2CBack)
};

struct M2C_LoadGuildWarRanking : ProtocolBase {
    uint32_t warId = 0;
    int32_t totalRanking = 0;
    Array<Ref<GuildWarScoreClient>> scores;
    int32_t selfRanking = 0;
    // A list of the same type as scores, held separately so the own entries are at hand even when
    // scores does not contain them.
    Array<Ref<GuildWarScoreClient>> selfScores;
    MESSAGE(M2C_LoadGuildWarRanking)
};

struct C2M_LoadSelfGuildWarRanking : M2CBack<struct M2C_LoadSelfGuildWarRanking> {
    MESSAGE(C2M_LoadSelfGuildWarRanking, M2CBack)
};

struct M2C_LoadSelfGuildWarRanking : ProtocolBase {
    uint32_t warId = 0;
    // These are GuildWarPlayerScoreClient entries, a different type from the scores in the other
    // two ranking replies.
    Array<Ref<GuildWarPlayerScoreClient>> scores;
    MESSAGE(M2C_LoadSelfGuildWarRanking)
};

/// Sent every few seconds during a battle, and at its end. Most fields come from `M2C_CreateGuildWarBattle`.
struct C2M_UpdateGuildWarRaid : ProtocolBase {
    bool test = false;
    Guid id;
    // A running total, not the damage since the last message, so adding up successive updates
    // would count the same damage repeatedly.
    int64_t selfDmg = 0;                     // with earlier battles
    // Also cumulative: a later message holds the earlier steps again, so its orders replace the
    // former list and are not appended to it.
    Array<Ref<BattleOrder>> Orders = Empty;  // the steps so far
    bool ClientEnd = false;
    int64_t selfInitDmg = 0;
    int64_t otherInitDmg = 0;
    Ref<GuildWarBossData> bossData;
    Ref<CreateBattleData> battleData;
    // Pass on the text received in M2C_CreateGuildWarBattle unchanged; trimming or rebuilding it
    // would break the match with what the server sent.
    Text otherHash;
    MESSAGE(C2M_UpdateGuildWarRaid)
};

/// The state of the shared battle.
struct M2C_UpdateGuildWarRaid : ProtocolBase {
    // VerifyFailed = 2 is a result of its own, distinct from missing data and from a system error,
    // so a handler can tell the three apart.
    enum class ResultType : uint8_t { Success, NoData, VerifyFailed, SystemError };

    ResultType Result {};
    Ref<GuildWarBossRaidClient> raid;
    bool battleEnd = false;
    bool ClientEnd = false;
    MESSAGE(M2C_UpdateGuildWarRaid)
};
ENUM(M2C_UpdateGuildWarRaid::ResultType)

}  // namespace protocol
