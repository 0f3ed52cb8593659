/*
 * Declares the messages that drive an expedition from start to end. M2C_LoadExpedition carries the
 * settings, expeditions, hero and monster states and teams together; the replies to single actions
 * bring only the parts that their action concerns, in the same record types. Requests other than
 * the team edit address the expedition by ExpeditionId, and M2CBack ties each one to its reply. In
 * every reply with a result, 0 to 2 mean success, a failed load and a missing account, while later
 * codes are numbered per message.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Activities.h"
#include "protocol/records/Expeditions.h"
#include "protocol/records/Rewards.h"

namespace protocol {

struct C2M_ExpeditionEditTeam : M2CBack<struct M2C_ExpeditionEditTeam> {
    uint32_t Team = 0;
    // Holds the edited entries of the one team named by Team; the reply returns that team as a
    // single record.
    Array<Ref<ExpeditionEditTeamData>> ExpeditionEditTeamDatas = Empty;
    MESSAGE(C2M_ExpeditionEditTeam, M2CBack)
};

struct M2C_ExpeditionEditTeam : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        TeamIdError,
        TeamEditWaveError,
        // Exists here but not in the damage battle's team edit, so the codes after it are one
        // higher than a plain copy of that enum would give.
        TeamEditWaveCountError,
        TeamEditPositionError,
        TeamEditPositionRepeat,
        TeamEditPositionCountError,
        HeroRepeat,
        EquipRepeat,
    };

    ResultType Result {};
    Ref<ExpeditionTeamData> Data;
    MESSAGE(M2C_ExpeditionEditTeam)
};
// Stands after the struct because the nested enum cannot be named from outside before the struct
// is complete.
ENUM(M2C_ExpeditionEditTeam::ResultType)

/// Ends the running expedition.
struct C2M_ExpeditionGiveUp : M2CBack<struct M2C_ExpeditionGiveUp> {
    uint32_t ExpeditionId = 0;
    MESSAGE(C2M_ExpeditionGiveUp, M2CBack)
};

struct M2C_ExpeditionGiveUp : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        // Value 3 here, but 6 in the skip reply, so each reply needs its own mapping from code to
        // message.
        NoExpeditionSelect,
        ExpeditionXmlNull,
        NoEnoughItem,
        ExpeditionStageXmlNull,
    };

    ResultType Result {};
    Array<Ref<ExpeditionData>> Datas;
    // Hero states come back only when an expedition is started or given up, and in the full load;
    // the other replies leave them out.
    Array<Ref<ExpeditionHeroStateData>> UpdateHeroStates;
    Array<Ref<ExpeditionMonsterStateData>> UpdateMonsterStates;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    MESSAGE(M2C_ExpeditionGiveUp)
};
ENUM(M2C_ExpeditionGiveUp::ResultType)

/// Opens the treasure of this stage or leaves it.
struct C2M_ExpeditionOpenTreasure : M2CBack<struct M2C_ExpeditionOpenTreasure> {
    uint32_t ExpeditionId = 0;
    // The default false means leaving the treasure, so a request that is meant to open it has to
    // set this.
    bool Open = false;
    MESSAGE(C2M_ExpeditionOpenTreasure, M2CBack)
};

struct M2C_ExpeditionOpenTreasure : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        NoExpeditionSelect,
        ExpeditionXmlNull,
        ExpeditionStageXmlNull,
        ExpeditionStageTypeError,
        NoEnoughItems,
        // Value 8 here and 11 in the skip reply, which opens treasures too.
        TreasureError,
        TreasureIsGet,
    };

    ResultType Result {};
    Array<Ref<ExpeditionData>> Datas;
    Array<Ref<ExpeditionMonsterStateData>> UpdateMonsterStates;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    // Rewards for display, apart from CreateItemUpdateData, which carries the item changes. It
    // starts as Empty.
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ExpeditionOpenTreasure)
};
ENUM(M2C_ExpeditionOpenTreasure::ResultType)

/// Starts an expedition.
struct C2M_ExpeditionSelect : M2CBack<struct M2C_ExpeditionSelect> {
    uint32_t ExpeditionId = 0;
    MESSAGE(C2M_ExpeditionSelect, M2CBack)
};

struct M2C_ExpeditionSelect : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        ExpeditionXmlNull,
        ExpeditionStageXmlNull,
        ExpeditionStageXmlGroupLengthZero,
        ExpeditionIsRuning,
        // This code and the next one keep two conditions apart: an earlier expedition that is not
        // complete, and an earlier stage that is not complete.
        PreExpeditionNotCpomplete,
        PreStageNotCpomplete,
        UseTimesNotEnough,
        ExpeditionTimeNotOpen,
    };

    ResultType Result {};
    // The settings record comes with the start, the skip and the full load, but not with the
    // replies for single steps within a run.
    Ref<ExpeditionSetData> SetData;
    Array<Ref<ExpeditionData>> Datas;
    Array<Ref<ExpeditionHeroStateData>> UpdateHeroStates;
    Array<Ref<ExpeditionMonsterStateData>> UpdateMonsterStates;
    // The only activity data among these replies and the reason for including the activity
    // records. It starts as Empty, unlike the three lists above it.
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord = Empty;
    MESSAGE(M2C_ExpeditionSelect)
};
ENUM(M2C_ExpeditionSelect::ResultType)

/// Finishes whole runs at once.
struct C2M_ExpeditionSkip : M2CBack<struct M2C_ExpeditionSkip> {
    uint32_t ExpeditionId = 0;
    // Signed and 0 by default, so the caller has to set the number of runs.
    int32_t Times = 0;
    bool AutoOpen = false;  // opens the treasures on the way
    MESSAGE(C2M_ExpeditionSkip, M2CBack)
};

struct M2C_ExpeditionSkip : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        ExpeditionXmlNull,
        ExpeditionTimeNotOpen,
        NoExpeditionSelect,
        UseTimesNotEnough,
        ExpeditionNotCpomplete,
        ExpeditionStageXmlNull,
        IsExpeditionLogFinalFail,
        TreasureError,
    };

    ResultType Result {};
    // A skip returns the settings but no expedition, hero or monster lists, so those cannot be
    // refreshed from this reply.
    Ref<ExpeditionSetData> SetData;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowGetResults = Empty;
    MESSAGE(M2C_ExpeditionSkip)
};
ENUM(M2C_ExpeditionSkip::ResultType)

/// Wins the battle of this stage without fighting.
struct C2M_ExpeditionSkipBattle : M2CBack<struct M2C_ExpeditionSkipBattle> {
    uint32_t ExpeditionId = 0;
    MESSAGE(C2M_ExpeditionSkipBattle, M2CBack)
};

struct M2C_ExpeditionSkipBattle : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        ExpeditionXmlNull,
        ExpeditionTimeNotOpen,
        ExpeditionDataNull,
        ExpeditionNotCpomplete,
        // Concerns the selection of the expedition whose battle is skipped; the skip of whole runs
        // has NoExpeditionSelect instead.
        ExpeditionSelectFalse,
        ExpeditionStageXmlNull,
        ExpeditionBattleStageXmlNull,
    };

    ResultType Result {};
    // Plays the part that Datas has in the other replies. Monster states are not included here.
    Array<Ref<ExpeditionData>> UpdateExpeditions = Empty;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowGetResults = Empty;
    MESSAGE(M2C_ExpeditionSkipBattle)
};
ENUM(M2C_ExpeditionSkipBattle::ResultType)

/// Chooses a way at a fork.
struct C2M_ExpeditionStageSelect : M2CBack<struct M2C_ExpeditionStageSelect> {
    uint32_t ExpeditionId = 0;
    // A fork has two ways, so one flag is enough: true takes the left one and the default false
    // the other.
    bool SelectLeft = false;
    MESSAGE(C2M_ExpeditionStageSelect, M2CBack)
};

struct M2C_ExpeditionStageSelect : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        ExpeditionNotRuning,
        // Value 4 reports that the choice for this stage was already made, while value 3 before it
        // reports that no expedition is running.
        ExpeditionStageIsSelect,
        ExpeditionStageXmlNull,
        ExpeditionStageXmlNextIdError,
        ExpeditionStageXmlNextNull,
        ExpeditionXmlNull,
        ExpeditionStageXmlGroupLengthZero,
    };

    ResultType Result {};
    Array<Ref<ExpeditionData>> Datas;
    // The stage that was chosen can bring other monsters, so their states come along with the
    // expedition data.
    Array<Ref<ExpeditionMonsterStateData>> UpdateMonsterStates;
    MESSAGE(M2C_ExpeditionStageSelect)
};
ENUM(M2C_ExpeditionStageSelect::ResultType)

struct M2C_LoadExpedition : ProtocolBase {
    // The full state has no result code and no request here that names it as its reply. Teams are
    // included as a list, whereas the team edit returns a single record.
    Ref<ExpeditionSetData> SetData;
    Array<Ref<ExpeditionData>> Datas;
    Array<Ref<ExpeditionHeroStateData>> HeroStateDatas;
    Array<Ref<ExpeditionMonsterStateData>> MonsterStateDatas;
    Array<Ref<ExpeditionTeamData>> Teams;
    MESSAGE(M2C_LoadExpedition)
};

}  // namespace protocol
