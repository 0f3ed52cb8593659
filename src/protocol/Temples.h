/*
 * Declares the messages that load the temple teams, fill the temple's window and edit a temple
 * team.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Temples.h"

namespace protocol {

struct M2C_LoadTemple : ProtocolBase {
    Array<Ref<TempleTeamData>> Teams;
    MESSAGE(M2C_LoadTemple)
};

/// Loads what the temple's window shows.
struct C2M_LoadTempleWnd : M2CBack<struct M2C_LoadTempleWnd> {
    // The second argument can be the bare M2CBack: within the struct, the name inherited from the
    // base stands for that base with its reply type filled in.
    MESSAGE(C2M_LoadTempleWnd, M2CBack)
};

struct M2C_LoadTempleWnd : ProtocolBase {
    enum class ResultType : int32_t { Success, Load_Db_Fail, Account_Not_Find, NoTempleOpen };

    ResultType Result {};
    Ref<TempleLoad> Load;
    MESSAGE(M2C_LoadTempleWnd)
};
ENUM(M2C_LoadTempleWnd::ResultType)

struct C2M_TempleEditTeam : M2CBack<struct M2C_TempleEditTeam> {
    uint32_t Team = 0;
    Array<Ref<TempleEditTeamData>> EditTeamDatas = Empty;
    MESSAGE(C2M_TempleEditTeam, M2CBack)
};

struct M2C_TempleEditTeam : ProtocolBase {
    // One byte wide, while the enum of M2C_LoadTempleWnd takes four; the two share their numbers
    // only up to Account_Not_Find = 2.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        TeamEditWaveError,
        TeamEditPositionError,
        TeamEditPositionRepeat,
        TeamEditPositionCountError,
        HeroRepeat,
        EquipRepeat,
    };

    ResultType Result {};
    Ref<TempleTeamData> Data;
    MESSAGE(M2C_TempleEditTeam)
};
ENUM(M2C_TempleEditTeam::ResultType)

}  // namespace protocol
