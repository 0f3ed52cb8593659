/*
 * Declares the messages for redeeming a code, taking gifts from the box and loading or reloading
 * the gift lists. Requests name their reply through M2CBack, and each such reply has its own
 * nested ResultType, so equal numbers in two replies need not mean the same error. The two
 * M2C_Load messages have no request here and no Result; they only carry data.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/DrawCards.h"
#include "protocol/records/Gifts.h"
#include "protocol/records/Guilds.h"
#include "protocol/records/Rewards.h"
#include "protocol/records/Stamina.h"

namespace protocol {

/// Redeems a gift code.
struct C2M_GetVitemForCode : M2CBack<struct M2C_GetVitemForCode> {
    Text VitemCode;
    MESSAGE(C2M_GetVitemForCode, M2CBack)
};

struct M2C_GetVitemForCode : ProtocolBase {
    // Numbers follow the order of the list, from Success = 0 to VitemSettingError = 8. An entry
    // put in the middle shifts all later ones, and the name list in Gifts.cpp has to change with
    // it.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        IsUse,
        IsGet,
        AlreadyGotOtherLimit,
        IsTimeOut,
        CodeError,
        VitemSettingError,
    };

    // Starts as Success, the enumerator with value 0, so a failing path must set it explicitly.
    ResultType Result {};
    uint32_t GetMoneyAmount = 0;
    uint32_t GetItemAmount = 0;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_GetVitemForCode)
};
// Stands after the struct because a nested enum can be named from outside only once its class is
// complete.
ENUM(M2C_GetVitemForCode::ResultType)

/// Takes gifts out of the box.
struct C2M_GetAllGift : M2CBack<struct M2C_GetAllGift> {
    // Several gifts go into one request, yet the reply has a single Result for all of them.
    Array<Guid> Gifts = Empty;
    MESSAGE(C2M_GetAllGift, M2CBack)
};

struct M2C_GetAllGift : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoGift,
        ItemError,
        EquipError,
        HeroError,
        QuestError,
        StickerError,
        OutOfExpire,
        HaveGet,
        NewReturnCallError,
    };

    ResultType Result {};
    Array<Ref<GiftBoxData>> UpdateGifts = Empty;
    Array<Ref<SystemGiftRecord>> UpdateRecords = Empty;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Ref<FatigueData> UpdateFatigueData;
    // Has no Empty initializer, unlike the other arrays of this reply, so it begins in the default
    // state of Array.
    Array<Ref<GuildSticker>> UpdateStickers;
    Array<Ref<DrawCardResultData>> DrawResults = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_GetAllGift)
};
ENUM(M2C_GetAllGift::ResultType)

/// Loads the record of past gifts.
struct C2M_GetDeleteGift : M2CBack<struct M2C_GetDeleteGift> {
    // The request has no fields of its own; its type alone says what is wanted, and its FIELDS
    // entry has an empty list.
    MESSAGE(C2M_GetDeleteGift, M2CBack)
};

struct M2C_GetDeleteGift : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find };

    ResultType Result {};
    Array<Ref<GiftBoxData>> UpdateGifts = Empty;
    MESSAGE(M2C_GetDeleteGift)
};
ENUM(M2C_GetDeleteGift::ResultType)

struct M2C_LoadGiftBoxs : ProtocolBase {
    Array<Ref<GiftBoxData>> Datas = Empty;
    Array<Ref<SystemGiftRecord>> SystemGiftRecords = Empty;
    MESSAGE(M2C_LoadGiftBoxs)
};

struct M2C_LoadSystemGift : ProtocolBase {
    Array<Ref<SystemGift>> Datas = Empty;
    MESSAGE(M2C_LoadSystemGift)
};

struct C2M_ReLoadGift : M2CBack<struct M2C_ReLoadGift> {
    MESSAGE(C2M_ReLoadGift, M2CBack)
};

struct M2C_ReLoadGift : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find };

    ResultType Result {};
    Array<Ref<GiftBoxData>> UpdateGifts = Empty;
    // Regular and system gifts come back in separate lists of different types, so a reload has two
    // lists to apply.
    Array<Ref<SystemGift>> UpdateSystemGifts = Empty;
    MESSAGE(M2C_ReLoadGift)
};
ENUM(M2C_ReLoadGift::ResultType)

}  // namespace protocol
