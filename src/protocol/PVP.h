/*
 * Carries arena data between client and server: four requests with their replies for reports, the
 * arena window, team changes and ranking pages, and two messages without a request here that load
 * the arena or replace its seasons. The requests choose a season by SetId. The window and team
 * replies hold two result codes, one for loading the player and one for the request itself.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/PVP.h"

namespace protocol {

struct C2M_GetPVPReport : M2CBack<struct M2C_GetPVPReport> {
    uint32_t SetId = 0;
    MESSAGE(C2M_GetPVPReport, M2CBack)
};

struct M2C_GetPVPReport : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail };

    ResultType Result {};
    Array<Ref<PVPReportData>> Reports;
    Array<Ref<PVPReportClient>> ReportClients;
    MESSAGE(M2C_GetPVPReport)
};
ENUM(M2C_GetPVPReport::ResultType)

struct M2C_LoadPVP : ProtocolBase {
    Array<Ref<PVPOpenData>> OpenDatas;
    Array<Ref<PVPTeamData>> Teams;
    Array<Ref<PVPPlayerData>> PlayerDatas;
    MESSAGE(M2C_LoadPVP)
};

/// Replaces the seasons.
struct M2C_BkUpdatePVP : ProtocolBase {
    // Holds the whole set of seasons, so a season absent from the array is gone and not merely
    // unchanged.
    Array<Ref<PVPOpenData>> OpenDatass;
    MESSAGE(M2C_BkUpdatePVP)
};

/// Loads what the arena's window shows.
struct C2M_OpenWndLoadPVP : M2CBack<struct M2C_OpenWndLoadPVP> {
    uint32_t SetId = 0;
    bool IsOpenWndLoad = false;  // false asks for new rivals, if it is time for them
    MESSAGE(C2M_OpenWndLoadPVP, M2CBack)
};

struct M2C_OpenWndLoadPVP : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find };

    // Has an enumeration of its own, shared with M2C_PVPEditTeam, so it cannot be compared with
    // Result. Both start at their zero value.
    LoadPVPPlayerResult LoadPlayerResult {};
    ResultType Result {};
    int32_t NowRank = 0;
    Ref<PVPOpenData> OpenData;
    Ref<PVPPlayerData> PlayerData;
    Array<Ref<PVPRivalData>> Rivals;
    Ref<PVPEndAward> EndAward;  // of the season that ended
    Array<Ref<PVPReportData>> Reports;
    Array<Ref<PVPReportClient>> ReportClients;
    MESSAGE(M2C_OpenWndLoadPVP)
};
ENUM(M2C_OpenWndLoadPVP::ResultType)

struct C2M_PVPEditTeam : M2CBack<struct M2C_PVPEditTeam> {
    uint32_t SetId = 0;
    uint32_t Team = 0;
    Array<Ref<PVPEditTeamData>> PVPEditTeamDatas = Empty;
    MESSAGE(C2M_PVPEditTeam, M2CBack)
};

struct M2C_PVPEditTeam : ProtocolBase {
    // The numbers differ from the similar list for raid teams: TeamIdError is 3 here and 7 in
    // M2C_RaidEditTeam.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        TeamIdError,
        TeamEditWaveError,
        TeamEditWaveCountError,
        TeamEditPositionError,
        TeamEditPositionRepeat,
        TeamEditPositionCountError,
        HeroRepeat,
        HeroEmpty,
        StageXmlNull,
        HeroCanNotIn,
        HeroNeedNotIn,
        EquipRepeat,
    };

    LoadPVPPlayerResult LoadPlayerResult {};
    Ref<PVPOpenData> OpenData;
    ResultType Result {};
    // The team as a stored record, a different type from the PVPEditTeamData entries that the
    // request sends.
    Ref<PVPTeamData> Data;
    MESSAGE(M2C_PVPEditTeam)
};
ENUM(M2C_PVPEditTeam::ResultType)

struct C2M_PVPRankingLoad : M2CBack<struct M2C_PVPRankingLoad> {
    // Starts at 1, as in the reply, while the other arena requests start at 0.
    uint32_t SetId = 1;
    // Paging continues from this row, so it has to be taken from the rows already held before each
    // further request.
    int32_t LoadRank = 0;  // the index of the last row that is loaded; 0 for the first page
    MESSAGE(C2M_PVPRankingLoad, M2CBack)
};

struct M2C_PVPRankingLoad : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, NoOpenData, DataError };

    ResultType Result {};
    // Repeated in the reply, which lets a page be matched to its season when the selection has
    // changed in the meantime.
    uint32_t SetId = 1;
    Ref<SelfPVPRankingData> SelfData;
    Array<Ref<PVPRankingData>> RankingDatas;
    // Starts as false, so an unfilled reply does not end the paging.
    bool LoadEnd = false;  // there is no further page
    MESSAGE(M2C_PVPRankingLoad)
};
ENUM(M2C_PVPRankingLoad::ResultType)

}  // namespace protocol
