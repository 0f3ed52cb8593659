/*
 * Names the fields and enum values of the login records for the macros of Fields.h, in the order
 * in which Login.h declares them.
 */
#include "protocol/records/Login.h"

#include "protocol/Fields.h"

namespace protocol {

// The enum lists carry names only. ClientLoginPlatform therefore looks continuous here, although
// its numbers jump from 10 to 21 in the header; a position in the list is not the value.
FIELDS(ItemExpireConversionData, OriItemId, OriItemAmount, ConversionItemId, ConversionItemAmount)
FIELDS(LoginResultData, LoginGiftTargets, QuestTargets, ItemExpireConversionDatas, NewAddOpenTimeIAP, IsFirsLogin, NeedCheckIap,
       ActiveNewReturnCalls)
ENUM_MEMBERS(ClientLoginPlatform, Unknow, Test_Normal, Test_R18, Apple, GooglePlay, QTM_Web_Normal, QTM_Web_R18, QTM_Android_Normal,
             QTM_Android_R18, QTM_Deskplay_Normal, QTM_Deskplay_R18, Marivel_Android, Marivel_Ios, Marivel_Web)
ENUM_MEMBERS(ClientLoginResult, Success, SuccessNew, SuccessTaking, RejectProtocolMismatch, RejectLoadAccountDataFail, RejectServerNotOpen,
             RejectLockTime, RejectServerMaxOnlineLimit, RejectSystemError, RejectEmptyAcc, RejectTokenError)
ENUM_MEMBERS(ClientReconnectResult, Success, Load_Db_Fail, RejectProtocolMismatch, RejectSessionNull, RejectServerNotOpen,
             RejectLoginCheckKey)
ENUM_MEMBERS(DisconnectClientReason, None, SessionRenew, SessionExpired, KillAllPlayer, LoginKickPlayer)

}  // namespace protocol
