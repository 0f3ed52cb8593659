/*
 * Declares the requests that spend items on AP or BP, their replies, and the message that carries
 * the fatigue data. Both requests name an item by its unique id together with an amount. Both
 * replies return the item changes and a FatigueData, so one record type serves AP and BP, while
 * each reply has its own result enum.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Rewards.h"
#include "protocol/records/Stamina.h"

namespace protocol {

/// Uses items that give AP.
struct C2M_AddAP : M2CBack<struct M2C_AddAP> {
    Guid ItemUniqueId;
    uint32_t Amount = 0;
    MESSAGE(C2M_AddAP, M2CBack)
};

struct M2C_AddAP : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Coin_Not_Enough,
        AP_Is_Full,
        Item_Not_Find,
        Item_Feature_Error,
        Amount_Not_Enough,
        Unknow_Use_Type,
        Item_Data_Error,
        Shop_Data_Error,
        Load_DB_Data_Fail,
        Account_Not_Find,
    };

    ResultType Result {};
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Ref<FatigueData> UpdateFatigue;
    int32_t AddApAmount = 0;
    MESSAGE(M2C_AddAP)
};
ENUM(M2C_AddAP::ResultType)

/// Uses items that give BP.
struct C2M_AddBP : M2CBack<struct M2C_AddBP> {
    Guid ItemUniqueId;
    uint32_t Amount = 0;
    MESSAGE(C2M_AddBP, M2CBack)
};

struct M2C_AddBP : ProtocolBase {
    // Runs parallel to M2C_AddAP::ResultType, with the same numbers: AP_Is_Full and BP_Is_Full are
    // both 2, and Account_Not_Find is 10 in both. Inserting a value in only one of them would end
    // the match.
    enum class ResultType : uint8_t {
        Success,
        Coin_Not_Enough,
        BP_Is_Full,
        Item_Not_Find,
        Item_Feature_Error,
        Amount_Not_Enough,
        Unknow_Use_Type,
        Item_Data_Error,
        Shop_Data_Error,
        Load_DB_Data_Fail,
        Account_Not_Find,
    };

    ResultType Result {};
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Ref<FatigueData> UpdateFatigue;
    int32_t AddBPAmount = 0;
    MESSAGE(M2C_AddBP)
};
ENUM(M2C_AddBP::ResultType)

struct M2C_LoadFatigue : ProtocolBase {
    Ref<FatigueData> Data;
    MESSAGE(M2C_LoadFatigue)
};

}  // namespace protocol
