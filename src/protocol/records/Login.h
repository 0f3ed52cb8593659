/*
 * Defines what a login reports back, along with the codes for platforms, login and reconnect
 * results, and disconnect reasons. The enums have fixed underlying types, and their numbers follow
 * from the order of the names, so a new name belongs at the end of its enum.
 */
#pragma once

#include "protocol/Message.h"

namespace protocol {

/// Items that expired, and what they became.
struct ItemExpireConversionData : ProtocolBase {
    // Both sides carry an id and an amount, so no conversion rate is needed to read the record: 3
    // expired items that became 30 of another are stored as 3 and 30.
    uint32_t OriItemId = 0;
    uint32_t OriItemAmount = 0;
    uint32_t ConversionItemId = 0;
    uint32_t ConversionItemAmount = 0;
    MESSAGE(ItemExpireConversionData)
};

/// What the login itself changed.
struct LoginResultData : ProtocolBase {
    Array<uint32_t> LoginGiftTargets = Empty;
    Array<uint32_t> QuestTargets = Empty;
    Array<Ref<ItemExpireConversionData>> ItemExpireConversionDatas = Empty;
    Array<uint32_t> NewAddOpenTimeIAP = Empty;
    bool IsFirsLogin = false;
    bool NeedCheckIap = false;
    Array<uint32_t> ActiveNewReturnCalls = Empty;
    MESSAGE(LoginResultData)
};

enum class ClientLoginPlatform : uint8_t {
    Unknow,
    Test_Normal,
    Test_R18,
    Apple,
    GooglePlay,
    QTM_Web_Normal,
    QTM_Web_R18,
    QTM_Android_Normal,
    QTM_Android_R18,
    QTM_Deskplay_Normal,
    QTM_Deskplay_R18,
    // Numbering restarts at 21 here, right after QTM_Deskplay_R18 at 10, so the next two are 22
    // and 23. Values 11 to 20 have no name.
    Marivel_Android = 21,
    Marivel_Ios,
    Marivel_Web,
};
ENUM(ClientLoginPlatform)

enum class ClientLoginResult : uint16_t {
    // Names beginning with Success take 0 to 2 and rejections start at 3, so comparing with
    // Success alone would treat SuccessNew and SuccessTaking as failures.
    Success,
    SuccessNew,
    SuccessTaking,
    RejectProtocolMismatch,
    RejectLoadAccountDataFail,
    RejectServerNotOpen,
    RejectLockTime,
    RejectServerMaxOnlineLimit,
    RejectSystemError,
    RejectEmptyAcc,
    RejectTokenError,
};
ENUM(ClientLoginResult)

enum class ClientReconnectResult : uint16_t {
    // Numbers differ from ClientLoginResult even for equal names: RejectProtocolMismatch is 2 here
    // and 3 there, so never cast one enum to the other.
    Success,
    Load_Db_Fail,
    RejectProtocolMismatch,
    RejectSessionNull,
    RejectServerNotOpen,
    RejectLoginCheckKey,
};
ENUM(ClientReconnectResult)

enum class DisconnectClientReason : uint8_t { None, SessionRenew, SessionExpired, KillAllPlayer, LoginKickPlayer };
ENUM(DisconnectClientReason)

}  // namespace protocol
