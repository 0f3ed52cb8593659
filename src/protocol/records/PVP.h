/*
 * Defines the records of player against player battles, from setting up a team to the ranking
 * afterwards. PVPOpenData describes a season, and its Id is the SetId found in player states,
 * teams and reports. A player state keeps its rivals as ids, which PVPRivalData expands into a
 * profile and a team. After a battle, BattleEndPVPInfo brings together the score change, the new
 * state and the report. Bots share several of these records with players and are told apart by
 * NpcId.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/SharedKeys.h"
#include "protocol/records/Equips.h"
#include "protocol/records/Heroes.h"
#include "protocol/records/Rewards.h"

namespace protocol {

/// A battle that was fought, with its replay.
struct PVPReportData : ProtocolBase {
    Guid Id;
    uint32_t SetId = 0;
    int32_t UseTimeId = 0;
    Guid AtkerId;
    Guid DefenderId;
    // Only the defender has a bot id; the attacker is identified by AtkerId alone.
    uint32_t DefenderNpcId = 0;
    bool AtkerWin = false;
    Text Atker_Wave_Win;  // JSON: a number for each wave
    int32_t AtkerAddScore = 0;
    int32_t DefenderAddScore = 0;
    Text AtkerHeros;     // JSON: an array of `ReportHero`
    Text DefenderHeros;  // JSON: an array of `ReportHero`
    DateTime UpdateTime;
    // Compressed bytes, unlike the JSON texts above: a reader has to unpack the gzip before
    // parsing.
    Array<uint8_t> BattleData = Empty;  // gzip of JSON: a `CreateBattleDataForPVPStore`
    MESSAGE(PVPReportData)
};

/// The profile of a player whom reports name.
struct PVPReportClient : ProtocolBase {
    Guid AccountId;
    uint32_t Score = 0;
    Text Name;
    int32_t Lv = 0;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t DesignationId = 0;
    Text GuildName;
    MESSAGE(PVPReportClient)
};

/// The state of a player, or of a bot, in a PVP set.
struct PVPPlayerData : ProtocolBase {
    Guid AccountId;
    uint32_t SetId = 0;
    uint32_t NpcId = 0;  // set for a bot
    uint32_t PVPTimes = 0;
    DateTime PVPTimesUpdateTime;
    uint32_t Score = 0;
    uint32_t ScoreMax = 0;
    DateTime ScoreTime;
    // Account ids only. The names, scores and teams to choose from are in PVPRivalData.
    Array<Guid> Rivals;
    DateTime RivalUpdateTime;
    uint32_t WiningTimes = 0;
    uint32_t AtkWinTimes = 0;
    uint32_t AtkTotalTimes = 0;
    uint32_t BeAtkWinTimes = 0;
    uint32_t BeAtkTotalTimes = 0;
    uint32_t LastScore = 0;
    int32_t LastRanking = 0;
    uint32_t HistroyScore = 0;
    int32_t HistroyRanking = 0;
    uint32_t CalculateAwardId = 0;
    bool CalculateTag = false;
    DateTime CalculateUpdateTime;
    DateTime LookReportTime;
    // A count for one day, valid only together with DayLoseCountTime, since nothing in this struct
    // clears it when the day changes.
    int32_t DayLoseCount = 0;
    DateTime DayLoseCountTime;
    uint32_t OverweightWinCount = 0;
    int32_t OverweightWinCountIndex = 0;
    uint32_t OverweightLoseCount = 0;
    int32_t OverweightLoseCountIndex = 0;
    DateTime OverweightUpdateTime;
    MESSAGE(PVPPlayerData)
};

struct PVPTeamMemberData : ProtocolBase {
    Guid Id;
    Guid TeamId;
    int32_t Wave = 0;
    uint8_t Position = 0;
    Guid HeroId;
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    BattleCommandKind CommandKind {};
    BattleTargetType CommandTarget {};
    BattlePositionType CommandPosition {};
    bool Hide = false;
    MESSAGE(PVPTeamMemberData)
};

struct PVPTeamData : ProtocolBase {
    // Equals the initial value of Team, so a team record is a defence team until AtkTeam is
    // assigned.
    static constexpr uint32_t DefTeam = 0;
    static constexpr uint32_t AtkTeam = 1;

    Guid UniqueId;
    Guid AccountId;
    uint32_t SetId = 0;
    uint32_t Team = 0;
    Array<Ref<PVPTeamMemberData>> Members = Empty;
    MESSAGE(PVPTeamData)
};

// The element type of the JSON in PVPReportData's AtkerHeros and DefenderHeros, so changing its
// fields also affects how reports written earlier are read.
struct ReportHero {
    int32_t Wave = 0;
    uint8_t Position = 0;
    Ref<HeroData> Hero;
    RECORD(ReportHero)
};

enum class PVPOpenStateType : int32_t { CheckTimeOpen, Calculate, End };
ENUM(PVPOpenStateType)

/// One season of a PVP set.
struct PVPOpenData : ProtocolBase {
    // A usual set number, not the initial one: Id starts at 0 and has to be assigned.
    static constexpr uint32_t PVPDefaultSetId = 1;

    uint32_t Id = 0;
    PVPOpenStateType OpenType {};
    DateTime EnterStartTime;
    DateTime EnterEndTime;
    int32_t UseTimeId = 0;
    DateTime OpenTime;
    DateTime EndTime;

    // A season has no separate set number. A season with Id 3 belongs with the player states,
    // teams and reports whose SetId is 3.
    uint32_t SetId() const { return Id; }

    MESSAGE(PVPOpenData)
};

// Holds whole heroes and equips where PVPTeamMemberData holds ids, because they belong to somebody
// else's account. Hide is only a mark beside the data: setting it does not remove Hero or the
// equips.
struct PVPRivalHero : ProtocolBase {
    int32_t Wave = 0;
    uint8_t Position = 0;
    bool Hide = false;  // shown as unknown
    Ref<HeroData> Hero;
    Ref<EquipData> Equip1;
    Ref<EquipData> Equip2;
    Ref<EquipData> Equip3;
    MESSAGE(PVPRivalHero)
};

/// A rival to choose, a player or a bot.
struct PVPRivalData : ProtocolBase {
    Guid AccountId;
    uint32_t NpcId = 0;  // set for a bot
    uint32_t Score = 0;
    Text Name;
    int32_t Lv = 0;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t DesignationId = 0;
    Text GuildName;
    Array<Ref<PVPRivalHero>> TeamHeros;
    MESSAGE(PVPRivalData)
};

struct PVPEndAward : ProtocolBase {
    // The type is qualified because the member has the same name. Unqualified, that name would
    // change its meaning within the class, which C++ does not allow.
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(PVPEndAward)
};

// The member of a team without Id and TeamId, so saving an edit needs the team from elsewhere. A
// command field added to PVPTeamMemberData has to be added here too if players are to edit it.
struct PVPEditTeamData : ProtocolBase {
    int32_t Wave = 0;
    uint8_t Position = 0;
    Guid HeroId;
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    BattleCommandKind CommandKind {};
    BattleTargetType CommandTarget {};
    BattlePositionType CommandPosition {};
    bool Hide = false;
    MESSAGE(PVPEditTeamData)
};

struct SelfPVPRankingData : ProtocolBase {
    Ref<PVPOpenData> OpenData;
    Ref<PVPPlayerData> PlayerData;
    int32_t Rank = 0;
    MESSAGE(SelfPVPRankingData)
};

struct PVPRankingData : ProtocolBase {
    Guid AccountId;
    Text Name;
    int32_t Lv = 0;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t DesignationId = 0;
    int64_t Power = 0;
    Text GuildName;
    int32_t Rank = 0;
    uint32_t Score = 0;
    Array<Ref<PVPRivalHero>> TeamHeros;
    MESSAGE(PVPRankingData)
};

/// The award for a new best score.
struct PVPScoreUpInfo : ProtocolBase {
    uint32_t Score = 0;
    Ref<ShowGetResult> ScoreUpAward;
    MESSAGE(PVPScoreUpInfo)
};

/// How a battle moved the player in the ranking.
struct BattleEndPVPInfo : ProtocolBase {
    uint32_t SetId = 0;
    uint32_t OldScore = 0;
    uint32_t NewScore = 0;
    // Signed, while both scores are unsigned. A drop from 30 to 20 fits here as -10, but NewScore
    // - OldScore, computed in uint32_t, gives 4294967286.
    int32_t AddScore = 0;
    bool WithBouns = false;
    int32_t NewRank = 0;
    Ref<PVPScoreUpInfo> ScoreUpInfo;
    Ref<PVPPlayerData> PlayerData;
    Ref<PVPReportData> Report;
    Ref<PVPReportClient> ReportClient;
    MESSAGE(BattleEndPVPInfo)
};

// Success is 0 and every other value is a reason for failure. Calculate and End echo names of
// PVPOpenStateType but have other numbers, 4 and 6 against 1 and 2, so translate them by name.
enum class LoadPVPPlayerResult : int32_t {
    Success,
    Load_Db_Fail,
    PVP_Enter_NoOpen,
    PVP_OpenData_NoData,
    PVP_OpenData_Calculate,
    PVP_OpenData_WaitOpen,
    PVP_OpenData_End,
};
ENUM(LoadPVPPlayerResult)

}  // namespace protocol
