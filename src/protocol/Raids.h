#pragma once

#include "protocol/Message.h"
#include "protocol/records/Battles.h"
#include "protocol/records/Heroes.h"
#include "protocol/records/Quests.h"
#include "protocol/records/Raids.h"
#include "protocol/records/Rewards.h"
#include "protocol/records/Stamina.h"

namespace protocol {

/// Opens a raid and says who may help.
struct C2M_CreateRaid : M2CBack<struct M2C_CreateRaid> {
    uint32_t settingId = 0;
    bool friendHelp = false;
    bool guildHelp = false;
    bool worldHelp = false;
    MESSAGE(C2M_CreateRaid, M2CBack)
};

struct M2C_CreateRaid : ProtocolBase {
    enum class ResultType : uint8_t {
        No_Data,
        No_Open,
        No_Pre,
        No_Pre_Stage,
        No_Stage_Xml,
        No_Pre_BattlePower,
        No_Ticket,
        Success,
        System_Error,
        Create_Limit,
        Load_Db_Fail,
        Account_Not_Find,
        Team_Has_No_Hero,
    };

    ResultType result {};
    Ref<RaidClient> raid;
    int64_t selfInitDmg = 0;   // damage done in earlier battles
    int64_t otherInitDmg = 0;  // damage of the others
    Ref<CreateBattleData> battleData;
    Text otherHash;  // goes back to the server as it is
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Ref<UpdateQuestData> UpdateQuest;
    MESSAGE(M2C_CreateRaid)
};
ENUM(M2C_CreateRaid::ResultType)

/// Ends the player's battle in a raid.
struct M2C_EndRaid : ProtocolBase {
    Array<Ref<HeroData>> UpdateHeros = Empty;
    Array<Ref<EndRaidShowAddProficiencyResult>> ShowAddProficiencyResult = Empty;
    Ref<RaidRewardData> reward;  // null if the boss has survived
    MESSAGE(M2C_EndRaid)
};

/// Lists raids of the given bosses.
struct C2M_GetRaidList : M2CBack<struct M2C_GetRaidList> {
    Array<uint32_t> RaidBossSettingIds;
    Array<RaidFilterHelpType> FilterHelps;
    Array<RaidFilterParameterType> FilterParameters;
    Array<RaidFilterDifficultType> FilterDifficults;
    bool NotGetReward = false;
    bool GotReward = false;

    // The filters as the server takes them: "everything" is the single value `All`.
    Array<RaidFilterHelpType> safeFilterHelps() const { return CheckFilterType(FilterHelps, RaidFilterHelpType::All); }
    Array<RaidFilterParameterType> safeFilterParameters() const { return CheckFilterType(FilterParameters, RaidFilterParameterType::All); }
    Array<RaidFilterDifficultType> safeFilterDifficults() const { return CheckFilterType(FilterDifficults, RaidFilterDifficultType::All); }

    /// Gives `all` alone if `values` is empty, holds `all` or names every other member; else `values`.
    template <class T>
    static Array<T> CheckFilterType(const Array<T>& values, T all) {
        auto isNamed = [&](const MemberInfo& member) { return T(member.Value) == all || values.Contains(T(member.Value)); };
        if (values.IsEmpty() || values.Contains(all) || std::ranges::all_of(TypeOf<T>().Members, isNamed)) return {all};
        return values;
    }

    MESSAGE(C2M_GetRaidList, M2CBack)
};

struct M2C_GetRaidList : ProtocolBase {
    Array<Ref<RaidClient>> raids;
    int32_t NotGetRewardCount = 0;  // rewards that wait
    MESSAGE(M2C_GetRaidList)
};

struct C2M_GetRaidRanking : M2CBack<struct M2C_GetRaidRanking> {
    uint32_t arriveId = 0;
    int32_t page = 0;
    MESSAGE(C2M_GetRaidRanking, M2CBack)
};

struct M2C_GetRaidRanking : ProtocolBase {
    int32_t totalRanking = 0;
    Array<Ref<RaidRanking>> rankings;
    MESSAGE(M2C_GetRaidRanking)
};

struct C2M_GetRaidReward : M2CBack<struct M2C_GetRaidReward> {
    Guid id;
    MESSAGE(C2M_GetRaidReward, M2CBack)
};

struct M2C_GetRaidReward : ProtocolBase {
    enum class ResultType : uint8_t { NoData, Success, SystemError, NoOpen, StillAlive, NoJoin, AlreadyGet };

    ResultType result {};
    Ref<RaidClient> raid;
    Ref<RaidRewardData> reward;
    MESSAGE(M2C_GetRaidReward)
};
ENUM(M2C_GetRaidReward::ResultType)

/// Helps in a raid.
struct C2M_JoinRaid : M2CBack<struct M2C_JoinRaid> {
    Guid id;
    MESSAGE(C2M_JoinRaid, M2CBack)
};

struct M2C_JoinRaid : ProtocolBase {
    enum class ResultType : uint8_t {
        No_Data,
        Success,
        System_Error,
        No_Open,
        No_Hp,
        No_Stage_Xml,
        No_Pre_BattlePower,
        Help_Num_Limit,
        Cannot_Help,
        Load_Db_Fail,
        Account_Not_Find,
        Team_Has_No_Hero,
        No_BP,
    };

    ResultType result {};
    Ref<RaidClient> raid;
    int64_t selfInitDmg = 0;   // damage done in earlier battles
    int64_t otherInitDmg = 0;  // damage of the others
    Ref<CreateBattleData> battleData;
    Text otherHash;  // goes back to the server as it is
    Ref<FatigueData> UpdateFatigueData;
    Ref<UpdateQuestData> UpdateQuest;
    MESSAGE(M2C_JoinRaid)
};
ENUM(M2C_JoinRaid::ResultType)

struct M2C_LoadRaid : ProtocolBase {
    Array<Ref<RaidTeamData>> TeamDatas;
    Array<Ref<RaidContributionData>> ContributionDatas;
    MESSAGE(M2C_LoadRaid)
};

struct M2C_LoadRaidContribution : ProtocolBase {
    Array<Ref<RaidContributionData>> Datas;
    MESSAGE(M2C_LoadRaidContribution)
};

struct C2M_LoadRaidRanking : M2CBack<struct M2C_LoadRaidRanking> {
    uint32_t arriveId = 0;
    MESSAGE(C2M_LoadRaidRanking, M2CBack)
};

struct M2C_LoadRaidRanking : ProtocolBase {
    Ref<RaidRanking> selfRanking;
    int32_t totalRanking = 0;
    Array<Ref<RaidRanking>> rankings;
    MESSAGE(M2C_LoadRaidRanking)
};

/// Sent every few seconds during a battle, and at its end. Most fields come from the reply that started it.
struct C2M_UpdateRaid : ProtocolBase {
    Guid id;
    int64_t selfDmg = 0;                     // with earlier battles
    Array<Ref<BattleOrder>> Orders = Empty;  // the steps so far
    bool ClientEnd = false;
    int64_t selfInitDmg = 0;
    int64_t otherInitDmg = 0;
    Ref<CreateBattleData> battleData;
    Text otherHash;
    MESSAGE(C2M_UpdateRaid)
};

/// The state of the shared battle.
struct M2C_UpdateRaid : ProtocolBase {
    enum class ResultType : uint8_t { No_Data, Success, System_Error, Verify_Failed, No_Stage_Xml };

    ResultType result {};
    Ref<RaidClient> raid;
    bool battleEnd = false;
    bool ClientEnd = false;
    MESSAGE(M2C_UpdateRaid)
};
ENUM(M2C_UpdateRaid::ResultType)

struct M2C_UpdateRaidContribution : ProtocolBase {
    Array<Ref<RaidContributionData>> Datas;
    MESSAGE(M2C_UpdateRaidContribution)
};

/// Changes who may help.
struct C2M_UpdateRaidHelp : M2CBack<struct M2C_UpdateRaidHelp> {
    Guid id;
    bool friendHelp = false;
    bool guildHelp = false;
    bool worldHelp = false;
    MESSAGE(C2M_UpdateRaidHelp, M2CBack)
};

struct M2C_UpdateRaidHelp : ProtocolBase {
    bool friendHelp = false;
    bool guildHelp = false;
    bool worldHelp = false;
    MESSAGE(M2C_UpdateRaidHelp)
};

struct C2M_RaidEditTeam : M2CBack<struct M2C_RaidEditTeam> {
    uint32_t Team = 0;
    Array<Ref<RaidEditTeamData>> RaidEditTeamDatas = Empty;
    MESSAGE(C2M_RaidEditTeam, M2CBack)
};

struct M2C_RaidEditTeam : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        TeamEditWaveError,
        TeamEditPositionError,
        TeamEditPositionRepeat,
        TeamEditPositionCountError,
        TeamIdError,
        HeroRepeat,
        EquipRepeat,
    };

    ResultType Result {};
    Ref<RaidTeamData> Data;
    MESSAGE(M2C_RaidEditTeam)
};
ENUM(M2C_RaidEditTeam::ResultType)

}  // namespace protocol
