#include "protocol/GuildWars.h"
#include "state/handlers/Handler.h"
#include "state/handlers/SharedBossHandlers.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/GuildManager.h"
#include "state/managers/QuestManager.h"

namespace game {

HANDLER(M2C_GuildWarEditTeam, Succeeded, Apply<GuildManager>(&GuildManager::UpdateData, One(&M2C_GuildWarEditTeam::Data)))
HANDLER(M2C_CreateGuildWarBattle, Succeeded, Apply<QuestManager>(&QuestManager::UpdateData, &M2C_CreateGuildWarBattle::UpdateQuest),
        Apply(&CreateItemHandle::UpdateData, &M2C_CreateGuildWarBattle::CreateItemUpdateData))
HANDLER(M2C_UpdateGuildWarRaid, Always, Raise(M2C_UpdateGuildWarRaidHandler::onHandled))
HANDLER(M2C_EndGuildWarRaid, Always, Apply(&CreateItemHandle::UpdateData, &M2C_EndGuildWarRaid::CreateItemUpdateData),
        Raise(M2C_EndGuildWarRaidHandler::onHandled))

HANDLER(M2C_GuildWarExploreStart, Succeeded, Apply<QuestManager>(&QuestManager::UpdateData, &M2C_GuildWarExploreStart::UpdateQuest))
HANDLER(M2C_GuildWarExploreEnd, Succeeded, Apply(&CreateItemHandle::UpdateData, &M2C_GuildWarExploreEnd::CreateItemUpdateData))
HANDLER(M2C_GuildWarExploreSkip, Succeeded, Apply(&CreateItemHandle::UpdateData, &M2C_GuildWarExploreSkip::CreateItemUpdateData))

HANDLER(M2C_GuildWarExploreAddReservationsAmount)
HANDLER(M2C_GuildWarExploreCancel)
HANDLER(M2C_GuildWarSkillStrengthen)
HANDLER(M2C_LoadGuildWar)
HANDLER(M2C_GetGuildWarRanking)
HANDLER(M2C_LoadGuildWarRanking)
HANDLER(M2C_LoadSelfGuildWarRanking)

}  // namespace game
