#include "protocol/Raids.h"
#include "state/handlers/Handler.h"
#include "state/handlers/SharedBossHandlers.h"
#include "state/managers/Character.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/LoopBattleManager.h"
#include "state/managers/QuestManager.h"
#include "state/managers/RaidManager.h"

namespace game {

static void TakeReward(const Ref<RaidRewardData>& reward) {
    if (!reward) return;
    Service<RaidManager>().UpdateData(reward->UpdateContributions);
    Service<Character>().UpdateData(reward->UpdateAccount);
    Service<FatigueManager>().UpdateData(reward->UpdateFatigue);
    Service<CreateItemHandle>().UpdateData(reward->CreateItemUpdateData);
}

static bool SucceededOrEndLoop(const M2C_CreateRaid& recv) {
    if (recv.result == M2C_CreateRaid::ResultType::Success) return true;
    LoopBattleManager& loop = Service<LoopBattleManager>();
    if (loop.Looping()) loop.End();
    return false;
}

HANDLER(M2C_LoadRaid, Always, Apply(&RaidManager::LoadData, &M2C_LoadRaid::TeamDatas, &M2C_LoadRaid::ContributionDatas))
HANDLER(M2C_RaidEditTeam, Succeeded, Apply<RaidManager>(&RaidManager::UpdateData, One(&M2C_RaidEditTeam::Data)))
HANDLER(M2C_CreateRaid, SucceededOrEndLoop, Apply(&CreateItemHandle::UpdateData, &M2C_CreateRaid::CreateItemUpdateData),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_CreateRaid::UpdateQuest))
HANDLER(M2C_JoinRaid, Always, Apply(&FatigueManager::UpdateData, &M2C_JoinRaid::UpdateFatigueData),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_JoinRaid::UpdateQuest))
HANDLER(M2C_GetRaidReward, Always, [](const M2C_GetRaidReward& recv) { TakeReward(recv.reward); })
HANDLER(M2C_UpdateRaid, Always, Raise(M2C_UpdateRaidHandler::OnHandled))
HANDLER(M2C_EndRaid, Always, Apply(&HeroManager::UpdateHero, &M2C_EndRaid::UpdateHeros),
        [](const M2C_EndRaid& recv) { TakeReward(recv.reward); }, Raise(M2C_EndRaidHandler::OnHandled))

HANDLER(M2C_GetRaidList)
HANDLER(M2C_GetRaidRanking)
HANDLER(M2C_LoadRaidRanking)
HANDLER(M2C_UpdateRaidHelp)

}  // namespace game
