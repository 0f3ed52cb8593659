#include "protocol/Beforehand.h"

#include "protocol/Fields.h"

namespace protocol {

NESTED_ENUM_MEMBERS(C2M_BeforehandCmd, CmdType, Draw, Select, Reflash)
FIELDS(C2M_BeforehandCmd, Platform, DeviceId, Cmd, AccountName, SelectHeroId)
FIELDS(M2C_BeforehandCmd, Result, Cmd, UpdateData, TotalDrawCount, DrawHeroId)
FIELDS(C2M_BeforehandLoad, ProtocolHash, AccountName, Token, LoginPwd, DeviceId, Platform, InviterId)
FIELDS(M2C_BeforehandLoad, Result, UpdateData, TotalDrawCount, ServerTime)

}  // namespace protocol
