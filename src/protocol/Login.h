#pragma once

#include "protocol/Message.h"
#include "protocol/records/Account.h"
#include "protocol/records/Guides.h"
#include "protocol/records/Heroes.h"
#include "protocol/records/Login.h"
#include "protocol/records/Teams.h"

namespace protocol {

/// Opens a session. After the reply the server sends the player's data, a message for each feature.
struct C2M_ClientLogin : M2CBack<struct M2C_ClientLogin> {
    uint32_t ProtocolHash = 0;  // of the whole catalogue: the server refuses another one
    Text Account;
    Text Token;     // of the publisher's login
    Text LoginPwd;  // never set by the client
    Text DeviceId;
    ClientLoginPlatform Platform {};
    Text InviterId = "";
    Text ViewerId;
    Text ViewerSignature;
    MESSAGE(C2M_ClientLogin, M2CBack)
};

struct M2C_ClientLogin : ProtocolBase {
    ClientLoginResult Result {};
    Ref<AccountData> Data;
    DateTime ServerTime;
    Ref<LoginResultData> ResultData;
    MESSAGE(M2C_ClientLogin)
};

/// Resumes a session whose connection was lost.
struct C2M_ClientReconnect : M2CBack<struct M2C_ClientReconnect> {
    uint32_t ProtocolHash = 0;
    Guid AccountId;
    Text Account;
    Text DeviceId;
    ClientLoginPlatform Platform {};
    Guid LoginCheckKey;  // from the account's record
    bool FullCheck = false;
    MESSAGE(C2M_ClientReconnect, M2CBack)
};

struct M2C_ClientReconnect : ProtocolBase {
    ClientReconnectResult Result {};
    Ref<LoginResultData> ResultData;
    MESSAGE(M2C_ClientReconnect)
};

struct C2M_CreateRole : M2CBack<struct M2C_CreateRole> {
    Text Name;
    uint32_t Birthday_Month = 0;
    uint32_t Birthday_Day = 0;
    MESSAGE(C2M_CreateRole, M2CBack)
};

struct M2C_CreateRole : ProtocolBase {
    enum class ResultType : uint8_t { Success = 1, Load_Db_Fail, Account_Not_Find, NameIsNull, BannedWord, NameLengthError, BirthdayError };

    ResultType Result {};
    Ref<AccountData> UpdateAccount;
    Ref<AccountExtensionData> AccountExtension;
    Ref<GuideData> UpdateGuide;
    Array<Ref<HeroData>> UpdateHeros;
    Ref<TeamData> UpdateTeam;
    MESSAGE(M2C_CreateRole)
};
ENUM(M2C_CreateRole::ResultType)

/// Says why the server closes the connection.
struct M2C_Disconnect : ProtocolBase {
    DisconnectClientReason Reason {};
    MESSAGE(M2C_Disconnect)
};

struct C2M_GetServerTime : M2CBack<struct M2C_GetServerTime> {
    MESSAGE(C2M_GetServerTime, M2CBack)
};

struct M2C_GetServerTime : ProtocolBase {
    enum class ResultType : uint8_t { Success, DataError };

    DateTime ServerTime;
    ResultType Result {};
    MESSAGE(M2C_GetServerTime)
};
ENUM(M2C_GetServerTime::ResultType)

/// Sent when the server has new tables.
struct M2C_ReloadXML : ProtocolBase {
    MESSAGE(M2C_ReloadXML)
};

}  // namespace protocol
