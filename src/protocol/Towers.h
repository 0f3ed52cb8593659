/*
 * Declares the messages that load the towers, open one with its daily award, cure its heroes and
 * edit its team. Each request names a tower by TowerId and is paired with its reply through
 * M2CBack. The replies return records of the types that M2C_LoadTower carries in arrays, such as
 * TowerData and TowerTeamData, and those for the award and the cure add the changes in items.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Activities.h"
#include "protocol/records/Items.h"
#include "protocol/records/Rewards.h"
#include "protocol/records/Towers.h"

namespace protocol {

struct M2C_LoadTower : ProtocolBase {
    Array<Ref<TowerData>> Datas;
    Array<Ref<TowerHeroStateData>> HeroStateDatas;
    Array<Ref<TowerMonsterStateData>> MonsterStateDatas;
    Array<Ref<TowerTeamData>> Teams;
    MESSAGE(M2C_LoadTower)
};

/// Opens a tower and takes the award of the day.
struct C2M_TowerCreateAndDailyAward : M2CBack<struct M2C_TowerCreateAndDailyAward> {
    uint32_t TowerId = 0;
    MESSAGE(C2M_TowerCreateAndDailyAward, M2CBack)
};

struct M2C_TowerCreateAndDailyAward : ProtocolBase {
    enum class ResultType : int32_t { Success, Load_Db_Fail, Account_Not_Find, Tower_XmlNull, TowerNotOpen };

    ResultType Result {};
    Ref<TowerData> Data;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord = Empty;
    MESSAGE(M2C_TowerCreateAndDailyAward)
};
ENUM(M2C_TowerCreateAndDailyAward::ResultType)

/// Heals the heroes of a tower for items.
struct C2M_TowerCureHero : M2CBack<struct M2C_TowerCureHero> {
    uint32_t TowerId = 0;
    MESSAGE(C2M_TowerCureHero, M2CBack)
};

struct M2C_TowerCureHero : ProtocolBase {
    // The first five values match M2C_TowerCreateAndDailyAward::ResultType, 0 to 4; those from
    // CureUpdateTimeNotEnd = 5 on belong to the cure alone.
    enum class ResultType : int32_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        Tower_XmlNull,
        TowerNotOpen,
        CureUpdateTimeNotEnd,
        NoHeroCure,
        NoEnoughItems,
    };

    ResultType Result {};
    // Has no Empty initialiser, unlike UpdateHeroStates, so it starts default-constructed.
    Array<Ref<ItemData>> UpdateItems;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Ref<TowerData> Data;
    Array<Ref<TowerHeroStateData>> UpdateHeroStates = Empty;
    MESSAGE(M2C_TowerCureHero)
};
ENUM(M2C_TowerCureHero::ResultType)

struct C2M_TowerEditTeam : M2CBack<struct M2C_TowerEditTeam> {
    uint32_t TowerId = 0;
    uint32_t Team = 0;
    Array<Ref<TowerEditTeamData>> TowerEditTeamDatas = Empty;
    MESSAGE(C2M_TowerEditTeam, M2CBack)
};

struct M2C_TowerEditTeam : ProtocolBase {
    // TowerNotOpen is 11 here but 4 in the other tower replies, so results of different replies
    // can't be compared by number.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        TeamIdError,
        TeamEditWaveError,
        TeamEditWaveCountError,
        TeamEditPositionError,
        TeamEditPositionRepeat,
        TeamEditPositionCountError,
        HeroRepeat,
        EquipRepeat,
        TowerNotOpen,
    };

    ResultType Result {};
    Ref<TowerTeamData> Data;
    MESSAGE(M2C_TowerEditTeam)
};
ENUM(M2C_TowerEditTeam::ResultType)

}  // namespace protocol
