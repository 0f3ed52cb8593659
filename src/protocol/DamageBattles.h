/*
 * Declares the requests and replies for damage battles: editing teams, spending talents, fighting
 * or skipping a battle, and reading the rankings. Each C2M request names its reply type through
 * M2CBack, so the pair is fixed at compile time. A fought battle takes two exchanges, where the
 * data from the create reply travels back in the verify request; a skip takes one and can be
 * converted to the same end message. Result codes are nested in each reply and numbered
 * separately, so they must not be compared or cast across messages.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Battles.h"
#include "protocol/records/DamageBattles.h"
#include "protocol/records/Quests.h"

namespace protocol {

// Writing struct inside the template argument also declares the reply type in this namespace,
// which lets the request stand before its reply. The same pattern is used by the other requests
// here.
struct C2M_CreateDamageBattle : M2CBack<struct M2C_CreateDamageBattle> {
    uint32_t settingId = 0;
    MESSAGE(C2M_CreateDamageBattle, M2CBack)
};

struct M2C_CreateDamageBattle : ProtocolBase {
    enum class ResultType : uint8_t {
        // NoData is 0, so a reply whose Result was not set reads as NoData and not as Success,
        // which is 1.
        NoData,
        Success,
        SystemError,
        NoOpen,
        NoStageXml,
        NoAtkCnt,
        // Has the value 6 here but 7 in the skip and verify replies, which each have one more code
        // before it.
        Load_Db_Fail,
        Account_Not_Find,
        Team_Has_No_Hero,
        HeroCanNotIn,
        HeroNeedNotIn,
    };

    ResultType Result {};
    Ref<CreateBattleData> battleData;
    Text otherHash;  // goes back to the server as it is
    Ref<DamageBattlePlayerAllRanking> selfRanking;
    Ref<UpdateQuestData> UpdateQuest;
    MESSAGE(M2C_CreateDamageBattle)
};
// Has to follow the struct, because the nested enum can be named from outside only once the struct
// is complete.
ENUM(M2C_CreateDamageBattle::ResultType)

struct C2M_DamageBattleEditTeam : M2CBack<struct M2C_DamageBattleEditTeam> {
    uint32_t Team = 0;
    Array<Ref<DamageBattleEditTeamData>> EditTeamDatas = Empty;
    MESSAGE(C2M_DamageBattleEditTeam, M2CBack)
};

struct M2C_DamageBattleEditTeam : ProtocolBase {
    enum class ResultType : uint8_t {
        // Success is 0 and is therefore what the empty initialiser of Result gives; a failure has
        // to be set explicitly.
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
    Ref<DamageBattleTeamData> Data;
    MESSAGE(M2C_DamageBattleEditTeam)
};
ENUM(M2C_DamageBattleEditTeam::ResultType)

struct C2M_DamageBattleTalentAdd : M2CBack<struct M2C_DamageBattleTalentAdd> {
    uint32_t SettingId = 0;
    uint32_t TalentId = 0;
    uint32_t CurrentLv = 0;
    uint32_t AddLv = 0;
    MESSAGE(C2M_DamageBattleTalentAdd, M2CBack)
};

struct M2C_DamageBattleTalentAdd : ProtocolBase {
    // MaxLv and NoTP take the values 4 and 5. In the reset reply below, 4 is NoAdd and 5 is
    // Load_Db_Fail, so the two talent replies need separate handling.
    enum class ResultType : uint8_t { Success, SystemError, NoOpen, NoData, MaxLv, NoTP, Load_Db_Fail, Account_Not_Find };

    ResultType Result {};
    uint32_t TalentId = 0;
    // The reply has both ends of the change, so the gain is ToLv minus FromLv: from 3 to 5 it is
    // 2.
    uint32_t FromLv = 0;
    uint32_t ToLv = 0;
    DamageBattleState state {};
    Ref<DamageBattlePlayerAllRanking> selfRanking;
    MESSAGE(M2C_DamageBattleTalentAdd)
};
ENUM(M2C_DamageBattleTalentAdd::ResultType)

struct C2M_DamageBattleTalentReset : M2CBack<struct M2C_DamageBattleTalentReset> {
    uint32_t SettingId = 0;
    MESSAGE(C2M_DamageBattleTalentReset, M2CBack)
};

struct M2C_DamageBattleTalentReset : ProtocolBase {
    enum class ResultType : uint8_t { Success, SystemError, NoOpen, NoData, NoAdd, Load_Db_Fail, Account_Not_Find };

    ResultType Result {};
    DamageBattleState state {};
    Ref<DamageBattlePlayerAllRanking> selfRanking;
    MESSAGE(M2C_DamageBattleTalentReset)
};
ENUM(M2C_DamageBattleTalentReset::ResultType)

struct M2C_LoadDamageBattle : ProtocolBase {
    // These teams come without a setting id or a result code, and no request in this header names
    // this message as its reply.
    Array<Ref<DamageBattleTeamData>> TeamDatas;
    MESSAGE(M2C_LoadDamageBattle)
};

struct C2M_LoadDamageBattleSelfRanking : M2CBack<struct M2C_LoadDamageBattleSelfRanking> {
    uint32_t SettingId = 0;
    MESSAGE(C2M_LoadDamageBattleSelfRanking, M2CBack)
};

struct M2C_LoadDamageBattleSelfRanking : ProtocolBase {
    uint32_t settingId = 0;
    DamageBattleState state {};
    // A reference to a record with the player's rankings, unlike the plain number that is also
    // called selfRanking in the replies for a single board.
    Ref<DamageBattlePlayerAllRanking> selfRanking;
    MESSAGE(M2C_LoadDamageBattleSelfRanking)
};

// The ranking boards come in four kinds, max or total damage, each with a History variant. Each
// kind has a Load pair, whose reply adds the player's own standing, and a Get pair, which asks for
// one page. A change to the shape of one kind usually has to be made in all four.
struct C2M_LoadDamageBattleMaxDmgRanking : M2CBack<struct M2C_LoadDamageBattleMaxDmgRanking> {
    uint32_t settingId = 0;
    MESSAGE(C2M_LoadDamageBattleMaxDmgRanking, M2CBack)
};

struct M2C_LoadDamageBattleMaxDmgRanking : ProtocolBase {
    uint32_t settingId = 0;
    Ref<DamageBattlePlayerRankings> rankings;
    // A plain signed number here, 0 until it is set; selfRankings holds ranking entries in the
    // same form as a list.
    int32_t selfRanking = 0;
    Array<Ref<DamageBattlePlayerRanking>> selfRankings;
    MESSAGE(M2C_LoadDamageBattleMaxDmgRanking)
};

struct C2M_GetDamageBattleMaxDmgRanking : M2CBack<struct M2C_GetDamageBattleMaxDmgRanking> {
    uint32_t SettingId = 0;
    // Only the request has a page member. The reply has the setting id and the rankings, so a
    // caller that needs the requested number should keep its request.
    int32_t page = 0;
    MESSAGE(C2M_GetDamageBattleMaxDmgRanking, M2CBack)
};

struct M2C_GetDamageBattleMaxDmgRanking : ProtocolBase {
    uint32_t settingId = 0;
    Ref<DamageBattlePlayerRankings> rankings;
    MESSAGE(M2C_GetDamageBattleMaxDmgRanking)
};

struct C2M_LoadDamageBattleTotalDmgRanking : M2CBack<struct M2C_LoadDamageBattleTotalDmgRanking> {
    uint32_t settingId = 0;
    MESSAGE(C2M_LoadDamageBattleTotalDmgRanking, M2CBack)
};

struct M2C_LoadDamageBattleTotalDmgRanking : ProtocolBase {
    uint32_t settingId = 0;
    Ref<DamageBattlePlayerRankings> rankings;
    int32_t selfRanking = 0;
    Array<Ref<DamageBattlePlayerRanking>> selfRankings;
    MESSAGE(M2C_LoadDamageBattleTotalDmgRanking)
};

struct C2M_GetDamageBattleTotalDmgRanking : M2CBack<struct M2C_GetDamageBattleTotalDmgRanking> {
    uint32_t SettingId = 0;
    int32_t page = 0;
    MESSAGE(C2M_GetDamageBattleTotalDmgRanking, M2CBack)
};

struct M2C_GetDamageBattleTotalDmgRanking : ProtocolBase {
    uint32_t settingId = 0;
    Ref<DamageBattlePlayerRankings> rankings;
    MESSAGE(M2C_GetDamageBattleTotalDmgRanking)
};

// Same shape as the request without History, but a type of its own, so the reply type alone tells
// which of the two boards was asked for.
struct C2M_LoadDamageBattleMaxDmgRankingHistory : M2CBack<struct M2C_LoadDamageBattleMaxDmgRankingHistory> {
    uint32_t settingId = 0;
    MESSAGE(C2M_LoadDamageBattleMaxDmgRankingHistory, M2CBack)
};

struct M2C_LoadDamageBattleMaxDmgRankingHistory : ProtocolBase {
    uint32_t settingId = 0;
    Ref<DamageBattlePlayerRankings> rankings;
    int32_t selfRanking = 0;
    Array<Ref<DamageBattlePlayerRanking>> selfRankings;
    MESSAGE(M2C_LoadDamageBattleMaxDmgRankingHistory)
};

struct C2M_GetDamageBattleMaxDmgRankingHistory : M2CBack<struct M2C_GetDamageBattleMaxDmgRankingHistory> {
    uint32_t SettingId = 0;
    int32_t page = 0;
    MESSAGE(C2M_GetDamageBattleMaxDmgRankingHistory, M2CBack)
};

struct M2C_GetDamageBattleMaxDmgRankingHistory : ProtocolBase {
    uint32_t settingId = 0;
    Ref<DamageBattlePlayerRankings> rankings;
    MESSAGE(M2C_GetDamageBattleMaxDmgRankingHistory)
};

struct C2M_LoadDamageBattleTotalDmgRankingHistory : M2CBack<struct M2C_LoadDamageBattleTotalDmgRankingHistory> {
    uint32_t settingId = 0;
    MESSAGE(C2M_LoadDamageBattleTotalDmgRankingHistory, M2CBack)
};

struct M2C_LoadDamageBattleTotalDmgRankingHistory : ProtocolBase {
    uint32_t settingId = 0;
    Ref<DamageBattlePlayerRankings> rankings;
    int32_t selfRanking = 0;
    Array<Ref<DamageBattlePlayerRanking>> selfRankings;
    MESSAGE(M2C_LoadDamageBattleTotalDmgRankingHistory)
};

struct C2M_GetDamageBattleTotalDmgRankingHistory : M2CBack<struct M2C_GetDamageBattleTotalDmgRankingHistory> {
    uint32_t SettingId = 0;
    int32_t page = 0;
    MESSAGE(C2M_GetDamageBattleTotalDmgRankingHistory, M2CBack)
};

struct M2C_GetDamageBattleTotalDmgRankingHistory : ProtocolBase {
    uint32_t settingId = 0;
    Ref<DamageBattlePlayerRankings> rankings;
    MESSAGE(M2C_GetDamageBattleTotalDmgRankingHistory)
};

/// Repeats today's best result without fighting.
struct C2M_SkipDamageBattle : M2CBack<struct M2C_SkipDamageBattle> {
    uint32_t SettingId = 0;
    MESSAGE(C2M_SkipDamageBattle, M2CBack)
};

// Needed because ToEndProtocol returns a reference to this type before its full definition further
// down.
struct M2C_VerifyDamageBattle;

struct M2C_SkipDamageBattle : ProtocolBase {
    // NoAtk exists only in this reply and has the value 6, which is NoAtkCnt in the verify reply.
    enum class ResultType : uint8_t { NoData, Success, SystemError, NoOpen, NoStageXml, NoAtkCnt, NoAtk, Load_Db_Fail, Account_Not_Find };

    ResultType Result {};
    uint32_t SettingId = 0;
    // Damage is 64 bits wide in both end messages, so the conversion does not narrow it.
    int64_t Dmg = 0;
    int64_t OldMaxDmg = 0;
    int64_t OldTotalDmg = 0;
    Ref<DamageBattlePlayerAllRanking> SelfRanking;
    Array<int64_t> TDLVRewardDmgs;  // the rewards for total damage that were reached
    Ref<UpdateQuestData> UpdateQuest;

    /// The same result as the reply to a battle that was fought, for the report window.
    Ref<M2C_VerifyDamageBattle> ToEndProtocol() const;

    MESSAGE(M2C_SkipDamageBattle)
};
ENUM(M2C_SkipDamageBattle::ResultType)

/// Ends a battle; `battleData` and `otherHash` come from `M2C_CreateDamageBattle`.
struct C2M_VerifyDamageBattle : M2CBack<struct M2C_VerifyDamageBattle> {
    // The request has no setting id member of its own; what identifies the battle has to come with
    // battleData.
    bool IsWin = false;
    bool IsAuto = false;
    Array<Ref<BattleOrder>> Orders = Empty;
    Ref<CreateBattleData> battleData;
    Text otherHash;
    MESSAGE(C2M_VerifyDamageBattle, M2CBack)
};

// Has two sources: the reply to C2M_VerifyDamageBattle, and M2C_SkipDamageBattle::ToEndProtocol,
// which fills every member. The order of the members matters to that method, because its
// designated initialisers must follow it, and a member added here keeps its default there until
// the method sets it.
struct M2C_VerifyDamageBattle : ProtocolBase {
    enum class ResultType : uint8_t {
        NoData,
        Success,
        SystemError,
        VerifyFailed,
        NoOpen,
        NoStageXml,
        NoAtkCnt,
        Load_Db_Fail,
        Account_Not_Find,
    };

    ResultType result {};
    uint32_t settingId = 0;
    int64_t dmg = 0;
    int64_t oldMaxDmg = 0;
    int64_t oldTotalDmg = 0;
    bool playerWin = false;
    DamageBattleState state {};
    Ref<DamageBattlePlayerAllRanking> selfRanking;
    Array<int64_t> tdlvRewardDmgs;  // the rewards for total damage that were reached
    MESSAGE(M2C_VerifyDamageBattle)
};
ENUM(M2C_VerifyDamageBattle::ResultType)

}  // namespace protocol
