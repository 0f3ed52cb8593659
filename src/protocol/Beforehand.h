#pragma once

#include "protocol/Message.h"
#include "protocol/records/Beforehand.h"
#include "protocol/records/Login.h"

// The draw campaign that runs before the game opens.

namespace protocol {

struct C2M_BeforehandCmd : M2CBack<struct M2C_BeforehandCmd> {
    /// `Reflash` allows the day's draws anew in return for a post, once a day.
    enum class CmdType : int32_t { Draw, Select, Reflash };

    ClientLoginPlatform Platform {};
    Text DeviceId;
    CmdType Cmd {};
    Text AccountName;
    uint32_t SelectHeroId = 0;
    MESSAGE(C2M_BeforehandCmd, M2CBack)
};
ENUM(C2M_BeforehandCmd::CmdType)

struct M2C_BeforehandCmd : ProtocolBase {
    BeforehandResultType Result {};
    C2M_BeforehandCmd::CmdType Cmd {};
    Ref<BeforehandDrawData> UpdateData;
    int32_t TotalDrawCount = 0;
    uint32_t DrawHeroId = 0;
    MESSAGE(M2C_BeforehandCmd)
};

struct C2M_BeforehandLoad : M2CBack<struct M2C_BeforehandLoad> {
    uint32_t ProtocolHash = 0;
    Text AccountName;
    Text Token;
    Text LoginPwd;
    Text DeviceId;
    ClientLoginPlatform Platform {};
    Text InviterId = "";
    MESSAGE(C2M_BeforehandLoad, M2CBack)
};

struct M2C_BeforehandLoad : ProtocolBase {
    BeforehandResultType Result {};
    Ref<BeforehandDrawData> UpdateData;
    int32_t TotalDrawCount = 0;
    DateTime ServerTime;
    MESSAGE(M2C_BeforehandLoad)
};

}  // namespace protocol
