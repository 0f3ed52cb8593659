#pragma once

#include "core/GData.h"
#include "core/Tables.h"
#include "protocol/Guilds.h"
#include "protocol/PVP.h"
#include "rules/stages/StageRows.h"
#include "state/managers/Character.h"
#include "state/managers/GuildManager.h"
#include "state/managers/PVPManager.h"

namespace game {

inline Row<StageSetting> Stage(uint32_t id) {
    return Tables().Stage.Find(id);
}

// These bring out cards of the hub that are not always there.

inline void OpenRelay(DateTime entryEnd) {
    Service<PVPManager>().UpdateData(
        Array {New<PVPOpenData>({.Id = 2, .EnterEndTime = entryEnd, .EndTime = GData::ServerTime().AddDays(9)})});
}

inline void JoinGuild(uint32_t apSpentToday) {
    auto member = New<GuildMemberClient>();
    member->AccountId = Service<Character>().AccountId();
    member->TodayWarUpdateTime = GData::ServerTime();
    member->TodayCostAP = apSpentToday;
    auto data = New<GuildLoadData>();
    data->HaveGuild = true;
    data->Members = {member};
    Service<GuildManager>().UpdateData(data);
}

}  // namespace game
