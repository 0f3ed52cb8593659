/*
 * Carries the results of battles into every manager they touch, from stages and fatigue to towers,
 * expeditions and items. The steps of a handler run in the order listed, and a condition among
 * them holds back the steps after it, so its position matters. Ending a battle stores its records
 * first and only then asks whether it was won. Passing stages without a fight needs two
 * conditions, one on the creation of the battle and one on the reply itself.
 */
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Battles.h"
#include "state/handlers/Handler.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/ActivityDialogRecordManager.h"
#include "state/managers/Character.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/ExpeditionManager.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/LoopBattleManager.h"
#include "state/managers/PVPManager.h"
#include "state/managers/StageManager.h"
#include "state/managers/TowerManager.h"

namespace game {

namespace {

// The argument `checkTip` of `StageManager::UpdateData`.
constexpr auto WithTips = [](const AnyRef&) { return true; };
// Apply calls this with the reply just as it would read a field, which lets a constant fill the
// first argument. Skipped stages use this one, a battle that was played uses the other.
constexpr auto WithoutTips = [](const AnyRef&) { return false; };

// Stops the automatic repeat when the server refuses the next battle. It must stand before
// Succeeded in the handler, since that condition would hold it back in just the cases it is for.
// Without a running loop it does nothing.
void EndLoopIfRefused(const M2C_CreateBattle& recv) {
    LoopBattleManager& loop = Service<LoopBattleManager>();
    if (recv.Result != CreateBattleResultType::Success && loop.Looping()) loop.End();
}

// PVPInfo is null for battles that are not against players. The single record is wrapped as an
// array to pick the matching overload.
void UpdateRating(const M2C_BattleEnd& recv) {
    if (recv.PVPInfo) Service<PVPManager>().UpdateData(Array<Ref<PVPPlayerData>> {recv.PVPInfo->PlayerData});
}

// Marks what the stage has unlocked, on the first pass only. Clearing the same stage again marks
// nothing.
void MarkUnlocked(const M2C_BattleEnd& recv) {
    if (recv.IsFirstPass && recv.UpdateStage) PlayerPrefsManager::SetGameNewTagForStageEnd(recv.UpdateStage->StageId);
}

}  // namespace

// In M2C_BattleEnd the records are stored for a loss as well, because the test for Win comes after
// them; only the rating and the new marks depend on it. M2C_FastPass brings one stage and one
// area, so it needs One, while M2C_WeekAreaSkip already brings lists.
HANDLER(M2C_CreateBattle, EndLoopIfRefused, Succeeded,
        Apply(&ActivityDialogRecordManager::UpdateData, &M2C_CreateBattle::UpdateActivityDialogRecord),
        Apply(&CreateItemHandle::UpdateData, &M2C_CreateBattle::CreateItemUpdateData))
HANDLER(M2C_BattleEnd, Always, Apply<Character>(&Character::UpdateData, &M2C_BattleEnd::UpdateAccount),
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_BattleEnd::AccountExtension),
        Apply(&FatigueManager::UpdateData, &M2C_BattleEnd::UpdateFatigueData),
        Apply(&StageManager::UpdateData, WithTips, One(&M2C_BattleEnd::UpdateStage)),
        Apply(&StageManager::UpdateAreaData, One(&M2C_BattleEnd::UpdateStageArea)),
        Apply(&CreateItemHandle::UpdateData, &M2C_BattleEnd::CreateItemUpdateData),
        Apply<TowerManager>(&TowerManager::UpdateData, One(&M2C_BattleEnd::UpdateTower)),
        Apply<TowerManager>(&TowerManager::UpdateData, &M2C_BattleEnd::UpdateTowerHeroStates),
        Apply<TowerManager>(&TowerManager::UpdateData, &M2C_BattleEnd::UpdateTowerMonsterStates),
        Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_BattleEnd::UpdateExpeditions),
        Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_BattleEnd::UpdateExpeditionHeroStates),
        Apply<ExpeditionManager>(&ExpeditionManager::UpdateData, &M2C_BattleEnd::UpdateExpeditionMonsterStates),
        Apply(&ActivityDialogRecordManager::UpdateData, &M2C_BattleEnd::UpdateActivityDialogRecord),
        When(&M2C_BattleEnd::Result, M2C_BattleEnd::ResultType::Win), UpdateRating, MarkUnlocked)
HANDLER(M2C_ExitBattle, Always, Apply(&FatigueManager::UpdateData, &M2C_ExitBattle::UpdateFatigue))
HANDLER(M2C_FastPass, When(&M2C_FastPass::CreateResult, CreateBattleResultType::Success), Succeeded,
        Apply<Character>(&Character::UpdateData, &M2C_FastPass::UpdateAccount),
        Apply(&FatigueManager::UpdateData, &M2C_FastPass::UpdateFatigueData),
        Apply(&StageManager::UpdateData, WithoutTips, One(&M2C_FastPass::UpdateStage)),
        Apply(&StageManager::UpdateAreaData, One(&M2C_FastPass::UpdateStageArea)),
        Apply(&CreateItemHandle::UpdateData, &M2C_FastPass::CreateItemUpdateData))
HANDLER(M2C_WeekAreaSkip, When(&M2C_WeekAreaSkip::CreateResult, CreateBattleResultType::Success), Succeeded,
        Apply<Character>(&Character::UpdateData, &M2C_WeekAreaSkip::UpdateAccount),
        Apply(&FatigueManager::UpdateData, &M2C_WeekAreaSkip::UpdateFatigueData),
        Apply(&StageManager::UpdateData, WithoutTips, &M2C_WeekAreaSkip::UpdateStages),
        Apply(&StageManager::UpdateAreaData, &M2C_WeekAreaSkip::UpdateStageAreas),
        Apply(&CreateItemHandle::UpdateData, &M2C_WeekAreaSkip::CreateItemUpdateData))

}  // namespace game
