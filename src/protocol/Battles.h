#pragma once

#include "protocol/Message.h"
#include "protocol/records/Account.h"
#include "protocol/records/Activities.h"
#include "protocol/records/Battles.h"
#include "protocol/records/Expeditions.h"
#include "protocol/records/GuildWars.h"
#include "protocol/records/PVP.h"
#include "protocol/records/Rewards.h"
#include "protocol/records/Stages.h"
#include "protocol/records/Stamina.h"
#include "protocol/records/Temples.h"
#include "protocol/records/Towers.h"

namespace protocol {

/// Ends a battle.
struct C2M_BattleEnd : M2CBack<struct M2C_BattleEnd> {
    BattleKind Kind {};
    bool IsWin = false;
    bool IsAuto = false;
    Array<Ref<BattleOrder>> Orders = Empty;  // all its steps, which the server replays
    bool IsSkip = false;
    bool PVPExit = false;
    MESSAGE(C2M_BattleEnd, M2CBack)
};

/// Everything that a battle changed; what does not belong to its kind is null.
struct M2C_BattleEnd : ProtocolBase {
    enum class ResultType : uint8_t {
        Win,
        Lose,
        Runing,
        Load_DB_Data_Fail,
        Account_Not_Find,
        BattleRecord_Not_Find,
        Unknown_Battle_Kind,
        Battle_Kind_NotMatch,
        Tower_Stage_XmlNull,
        Tower_XmlNull,
        Expedition_ExpeditionStageXmlNull,
        Expedition_ExpeditionDataNull,
        Expedition_XmlNull,
        PVP_Not_Open,
        PVP_OpenData_NoData,
        PVP_OpenData_Calculate,
        PVP_OpenData_WaitOpen,
        PVP_DataError,
        PVP_NoSelfPVP,
        PVP_TargetIndexError,
        PVP_TargetDataEmpty,
        PVP_TargetBotXmlNull,
        PVP_TargetTeamNull,
        GuildWarGuerrilla_NoGuild,
        GuildWarGuerrilla_XmlError,
        GuildWarGuerrilla_NoOpen,
        GuildWarGuerrilla_NoBoss,
        GuildWarGuerrilla_BossAlive,
        Arrive_XmlError,
        Arrive_NoOpen,
        Temple_StageXmlNull,
        Temple_StageSettingNotFound,
        Temple_XmlNull,
        Temple_NotOpen,
        Temple_StageClose,
        Temple_BeforeStageNotPass,
    };

    ResultType Result {};
    BattleKind Kind {};
    uint32_t Parameter1 = 0;
    uint32_t Parameter2 = 0;
    int32_t OldLevel = 0;
    int32_t OldAP = 0;
    int64_t OldPlayerExp = 0;
    uint32_t AddPlayerExp = 0;
    uint32_t AddMoney = 0;
    bool IsFirstPass = false;
    Ref<AccountData> UpdateAccount;
    Ref<AccountExtensionData> AccountExtension;
    Ref<FatigueData> UpdateFatigueData;
    Ref<StageAreaData> UpdateStageArea;
    Ref<StageData> UpdateStage;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowGetResults = Empty;
    Ref<BattleEndGuildWarInfo> GuildWarInfo;
    Ref<BattleEndPVPInfo> PVPInfo;
    Array<Ref<ShowGetResult>> PVPOverweightGetResults = Empty;
    Ref<TowerData> UpdateTower;
    Array<Ref<TowerHeroStateData>> UpdateTowerHeroStates = Empty;
    Array<Ref<TowerMonsterStateData>> UpdateTowerMonsterStates = Empty;
    Array<Ref<ExpeditionData>> UpdateExpeditions = Empty;
    Array<Ref<ExpeditionHeroStateData>> UpdateExpeditionHeroStates = Empty;
    Array<Ref<ExpeditionMonsterStateData>> UpdateExpeditionMonsterStates = Empty;
    Ref<TempleStageData> UpdateTempleStageData;
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord = Empty;

    bool HasIAPOpenTimes() const { return CreateItemUpdateData && CreateItemUpdateData->HasIAPOpenTimes(); }

    MESSAGE(M2C_BattleEnd)
};
ENUM(M2C_BattleEnd::ResultType)

struct C2M_CreateBattle : M2CBack<struct M2C_CreateBattle> {
    BattleKind Kind {};
    uint32_t Parameter1 = 0;
    uint32_t Parameter2 = 0;
    uint32_t Team = 0;
    MESSAGE(C2M_CreateBattle, M2CBack)
};

struct M2C_CreateBattle : ProtocolBase {
    CreateBattleResultType Result {};
    Ref<CreateBattleData> Data;
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    MESSAGE(M2C_CreateBattle)
};

/// Leaves a battle without a result.
struct C2M_ExitBattle : M2CBack<struct M2C_ExitBattle> {
    MESSAGE(C2M_ExitBattle, M2CBack)
};

struct M2C_ExitBattle : ProtocolBase {
    Ref<FatigueData> UpdateFatigue;
    bool IsAlertGuildWarPt = false;
    MESSAGE(M2C_ExitBattle)
};

/// Clears a stage without fighting.
struct C2M_FastPass : M2CBack<struct M2C_FastPass> {
    uint32_t StageId = 0;
    uint32_t Times = 1;
    MESSAGE(C2M_FastPass, M2CBack)
};

struct M2C_FastPass : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Stage_Not_Full_Clear,
        Item_Not_Enough,
        GuildWarGuerrilla_NoGuild,
        GuildWarGuerrilla_XmlError,
        GuildWarGuerrilla_NoOpen,
        GuildWarGuerrilla_NoBoss,
        GuildWarGuerrilla_BossAlive,
    };

    CreateBattleResultType CreateResult = CreateBattleResultType::Success;
    ResultType Result {};
    uint32_t Parameter = 0;
    int32_t OldLevel = 0;
    int32_t OldAP = 0;
    int64_t OldPlayerExp = 0;
    uint32_t AddPlayerExp = 0;
    uint32_t AddMoney = 0;
    Ref<AccountData> UpdateAccount;
    Ref<FatigueData> UpdateFatigueData;
    Ref<StageAreaData> UpdateStageArea;
    Ref<StageData> UpdateStage;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    uint32_t NowHaveGuildWarPt = 0;
    bool IsAlertGuildWarPt = false;
    uint32_t GetGuildWarRes = 0;
    MESSAGE(M2C_FastPass)
};
ENUM(M2C_FastPass::ResultType)

/// Clears weekly stages without fighting.
struct C2M_WeekAreaSkip : M2CBack<struct M2C_WeekAreaSkip> {
    Array<Ref<WeekAreaSkip>> skips;
    MESSAGE(C2M_WeekAreaSkip, M2CBack)
};

struct M2C_WeekAreaSkip : ProtocolBase {
    enum class ResultType : uint8_t { Success, Stage_Not_Full_Clear, Item_Not_Enough };

    CreateBattleResultType CreateResult = CreateBattleResultType::Success;
    ResultType Result {};
    int32_t OldLevel = 0;
    int32_t OldAP = 0;
    int64_t OldPlayerExp = 0;
    uint32_t AddPlayerExp = 0;
    uint32_t AddMoney = 0;
    Ref<AccountData> UpdateAccount;
    Ref<FatigueData> UpdateFatigueData;
    Array<Ref<StageAreaData>> UpdateStageAreas;
    Array<Ref<StageData>> UpdateStages;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    uint32_t NowHaveGuildWarPt = 0;
    bool IsAlertGuildWarPt = false;
    MESSAGE(M2C_WeekAreaSkip)
};
ENUM(M2C_WeekAreaSkip::ResultType)

}  // namespace protocol
