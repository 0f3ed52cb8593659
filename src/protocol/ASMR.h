#pragma once

#include "protocol/Message.h"
#include "protocol/records/ASMR.h"
#include "protocol/records/Rewards.h"

namespace protocol {

struct M2C_LoadASMR : ProtocolBase {
    Array<Ref<ASMRItemData>> Datas = Empty;
    MESSAGE(M2C_LoadASMR)
};

/// Unlocks a voice drama.
struct C2M_UnlockASMR : M2CBack<struct M2C_UnlockASMR> {
    uint32_t ASMRItemId = 0;
    int32_t SetId = 0;  // 1 or 2, the way to pay
    MESSAGE(C2M_UnlockASMR, M2CBack)
};

struct M2C_UnlockASMR : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        ASMRXmlNull,
        ASMRXmlNotOpen,
        IsUnlock,
        UnlockCondError,
        NoEnoughItem,
    };

    ResultType Result {};
    Array<Ref<ASMRItemData>> UpdateASMRItemDatas = Empty;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    uint32_t ASMRItemId = 0;
    int32_t SetId = 0;
    Array<Ref<ASMRItemConversionData>> ASMRItemConversionDatas = Empty;
    MESSAGE(M2C_UnlockASMR)
};
ENUM(M2C_UnlockASMR::ResultType)

}  // namespace protocol
