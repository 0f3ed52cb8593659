/*
 * Declares the messages that lock, enchant, strengthen, sell and unequip equipment, and those that
 * load or update it. Requests address equipment by Guid and name their reply type through M2CBack.
 * The replies return a result code with the changed records, so one action can bring new
 * equipment, item, coin, quest and team data at once. The many record headers are needed because
 * taking equipment off touches every kind of team listed in that reply.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Coins.h"
#include "protocol/records/DamageBattles.h"
#include "protocol/records/Equips.h"
#include "protocol/records/Expeditions.h"
#include "protocol/records/GuildWars.h"
#include "protocol/records/PVP.h"
#include "protocol/records/Quests.h"
#include "protocol/records/Raids.h"
#include "protocol/records/Rewards.h"
#include "protocol/records/Teams.h"
#include "protocol/records/Towers.h"

namespace protocol {

struct C2M_EnchantLock : M2CBack<struct M2C_EnchantLock> {
    Guid EquipId;
    // Names one enchantment on the equipment given by EquipId; the reply has a separate code for
    // each of the two not being found.
    Guid EnchantId;
    // Gives the wanted state and is no toggle, which is why the reply has the code Lock_Is_Same.
    bool IsLock = false;
    MESSAGE(C2M_EnchantLock, M2CBack)
};

struct M2C_EnchantLock : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        Equip_Not_Find,
        Enchant_Not_Find,
        Lock_Is_Same,
        Item_Amount_Not_Enough,
    };

    ResultType Result {};
    Ref<EquipData> UpdateEquip;
    // Qualified because the member shares its name with the type; an unqualified name would mean
    // something else once the member is declared.
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    MESSAGE(M2C_EnchantLock)
};
ENUM(M2C_EnchantLock::ResultType)

/// Brings the previous enchantments back.
struct C2M_EnchantRestore : M2CBack<struct M2C_EnchantRestore> {
    Guid EquipId;
    MESSAGE(C2M_EnchantRestore, M2CBack)
};

struct M2C_EnchantRestore : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, Equip_Not_Find };

    ResultType Result {};
    Ref<EquipData> UpdateEquip;
    MESSAGE(M2C_EnchantRestore)
};
ENUM(M2C_EnchantRestore::ResultType)

struct C2M_EquipEnchant : M2CBack<struct M2C_EquipEnchant> {
    Guid EquipId;
    MESSAGE(C2M_EquipEnchant, M2CBack)
};

struct M2C_EquipEnchant : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        Equip_Not_Find,
        EquipSetting_Not_Find,
        Can_Not_Enchant,
        No_Enchant_Count,
        Item_Amount_Not_Enough,
    };

    ResultType Result {};
    // The equipment before and after the enchanting, so both can be compared without keeping an
    // own copy.
    Ref<EquipData> OldEquip;
    Ref<EquipData> UpdateEquip;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Ref<UpdateQuestData> UpdateQuest;
    uint32_t CostItemId = 0;
    MESSAGE(M2C_EquipEnchant)
};
ENUM(M2C_EquipEnchant::ResultType)

struct C2M_EquipLock : M2CBack<struct M2C_EquipLock> {
    // There is no flag for the wanted state here, unlike in C2M_EnchantLock; the resulting state
    // has to be read from Data in the reply.
    Guid Id;
    MESSAGE(C2M_EquipLock, M2CBack)
};

struct M2C_EquipLock : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, Data_Null };

    ResultType Result {};
    Ref<EquipData> Data;
    MESSAGE(M2C_EquipLock)
};
ENUM(M2C_EquipLock::ResultType)

/// Takes a piece of equipment out of every team.
struct C2M_EquipOutAllTeam : M2CBack<struct M2C_EquipOutAllTeam> {
    Guid Id;
    MESSAGE(C2M_EquipOutAllTeam, M2CBack)
};

struct M2C_EquipOutAllTeam : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, Data_Null };

    ResultType Result {};
    Ref<EquipData> Data;
    // One array for each kind of team, seven in all, and each starts as Empty. A new kind of team
    // that can hold equipment needs an array here and its name in the FIELDS list.
    Array<Ref<DamageBattleTeamData>> DamageBattleTeams = Empty;
    Array<Ref<ExpeditionTeamData>> ExpeditionTeams = Empty;
    Array<Ref<GuildWarTeamData>> GuildWarTeams = Empty;
    Array<Ref<PVPTeamData>> PVPTeams = Empty;
    Array<Ref<RaidTeamData>> RaidTeams = Empty;
    Array<Ref<TeamData>> Teams = Empty;
    Array<Ref<TowerTeamData>> TowerTeams = Empty;
    MESSAGE(M2C_EquipOutAllTeam)
};
ENUM(M2C_EquipOutAllTeam::ResultType)

struct C2M_EquipSell : M2CBack<struct M2C_EquipSell> {
    // Several pieces can be sold with one request; a missing list and a list without matches have
    // their own codes, Ids_Null and No_Datas.
    Array<Guid> Ids;
    MESSAGE(C2M_EquipSell, M2CBack)
};

struct M2C_EquipSell : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, Ids_Null, No_Datas, No_Xml };

    ResultType Result {};
    // Lists ids and not records, as the sold equipment only has to be removed by its key.
    Array<Guid> RemoveIds;
    uint32_t GetMoneyAmount = 0;
    uint32_t GetItemAmount = 0;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_EquipSell)
};
ENUM(M2C_EquipSell::ResultType)

/// Raises the level by items or the rank by other equipment.
struct C2M_EquipStrengthen : M2CBack<struct M2C_EquipStrengthen> {
    Guid EquipId;
    // Feeds the level path, while the two RankUp members below feed the rank path. Each path's
    // members default to nothing, so a request fills only those it needs.
    Array<Ref<EquipStrengthenCostExpItem>> CostExpItems = Empty;
    int32_t RankUpLevel = 0;
    Array<Guid> RankUpCostEeuipIds = Empty;
    MESSAGE(C2M_EquipStrengthen, M2CBack)
};

struct M2C_EquipStrengthen : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        // Spelled differently from Load_Db_Fail in the other replies, but with the same value, 1;
        // the next one likewise keeps the value 2.
        Load_DB_Fail,
        DbAccount_Not_Find,
        DataError,
        Equip_Not_Find,
        EquipSetting_Not_Find,
        // Value 6 belongs to raising the rank, while Level_Max, value 11, belongs to raising the
        // level; the two are easily confused.
        Level_Not_Max,
        MaterialSettings_Not_Find,
        Rank_Max,
        Money_Not_Enough,
        Item_Amount_Not_Enough,
        Level_Max,
        ItemSetting_Not_Find,
        ItemFeature_Error,
        RankUp_PlayerLv_Limit,
        RankUp_RankUpEeuipIds_Error,
    };

    ResultType Result {};
    Ref<EquipData> OldEquip;
    Ref<EquipData> UpdateEquip;
    // The equipment used up by a rank up, as ids; the strengthened piece itself is in UpdateEquip.
    Array<Guid> RemoveEquipIds;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Ref<CoinData> UpdateCoin;
    Ref<UpdateQuestData> UpdateQuest;
    MESSAGE(M2C_EquipStrengthen)
};
ENUM(M2C_EquipStrengthen::ResultType)

struct M2C_LoadEquip : ProtocolBase {
    // Equipment and book entries are separate lists with different record types.
    Array<Ref<EquipData>> Datas;
    Array<Ref<EquipBookData>> BookDatas;
    MESSAGE(M2C_LoadEquip)
};

struct M2C_UpdateEquip : ProtocolBase {
    // Changed records come in full and removed ones only as ids, so a receiver has to handle both
    // lists. The message has no result code.
    Array<Ref<EquipData>> UpdateDatas;
    Array<Guid> RemoveDatas;
    MESSAGE(M2C_UpdateEquip)
};

}  // namespace protocol
