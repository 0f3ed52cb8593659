/*
 * Declares the messages that load teams, edit them, rename them and ask for the teams that cleared
 * a stage. C2M_EditTeam carries the name along with EditTeamDatas, while C2M_EditTeamName carries
 * the name without them; the replies to both hold a TeamData.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Teams.h"

namespace protocol {

struct C2M_EditTeam : M2CBack<struct M2C_EditTeam> {
    uint32_t Team = 0;
    Text TeamName;
    Array<Ref<EditTeamData>> EditTeamDatas = Empty;
    MESSAGE(C2M_EditTeam, M2CBack)
};

struct M2C_EditTeam : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, HeroRepeat, EquipRepeat, TeamEditPositionError, TeamEditPositionRepeat };

    ResultType Result {};
    Ref<TeamData> Data;
    MESSAGE(M2C_EditTeam)
};
// Comes after the struct, since a nested enum can be named from outside only once its struct is
// complete.
ENUM(M2C_EditTeam::ResultType)

struct C2M_EditTeamName : M2CBack<struct M2C_EditTeamName> {
    uint32_t Team = 0;
    Text TeamName;
    MESSAGE(C2M_EditTeamName, M2CBack)
};

struct M2C_EditTeamName : ProtocolBase {
    // Each reply counts its own results: Load_Db_Fail is 4 here but 1 in M2C_EditTeam and
    // M2C_GetTeamClear, so a number only makes sense together with its struct.
    enum class ResultType : uint8_t { Success, String_Is_Null, Length_Error, Banned_Word, Load_Db_Fail };

    ResultType Result {};
    Ref<TeamData> Data;
    MESSAGE(M2C_EditTeamName)
};
ENUM(M2C_EditTeamName::ResultType)

/// Asks how other players cleared a stage.
struct C2M_GetTeamClear : M2CBack<struct M2C_GetTeamClear> {
    uint32_t StageId = 0;
    DateTime CheckTime;  // only teams from before then; unset for the newest
    MESSAGE(C2M_GetTeamClear, M2CBack)
};

struct M2C_GetTeamClear : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail };

    ResultType Result {};
    Array<Ref<TeamClearData>> TeamClears = Empty;
    MESSAGE(M2C_GetTeamClear)
};
ENUM(M2C_GetTeamClear::ResultType)

struct M2C_LoadTeam : ProtocolBase {
    Array<Ref<TeamData>> Teams = Empty;
    MESSAGE(M2C_LoadTeam)
};

}  // namespace protocol
