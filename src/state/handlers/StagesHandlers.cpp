#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Stages.h"
#include "state/handlers/Handler.h"
#include "state/managers/Character.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/StageManager.h"

namespace game {

static void StoreStory(const M2C_StageStoryRead& recv) {
    Service<StageManager>().UpdateData(/*checkTip=*/true, {recv.UpdateStage});
}

static void MarkWhatStoryOpens(const M2C_StageStoryRead& recv) {
    PlayerPrefsManager::SetGameNewTagForStageEnd(recv.UpdateStage ? recv.UpdateStage->StageId : 0);
}

static void UpdateStages(const M2C_UpdateStage& recv) {
    Service<StageManager>().UpdateData(/*checkTip=*/false, recv.UpdateDatas);
    Service<StageManager>().RemoveData(recv.RemoveDatas, /*areaIds=*/nullptr);
}

HANDLER(M2C_LoadStage, Always, Apply(&StageManager::LoadData, &M2C_LoadStage::Datas, &M2C_LoadStage::AreaDatas))
HANDLER(M2C_UpdateStage, Always, UpdateStages)
HANDLER(M2C_StageStoryRead, When(&M2C_StageStoryRead::CreateResult, CreateBattleResultType::Success), Succeeded,
        Apply<Character>(&Character::UpdateData, &M2C_StageStoryRead::UpdateAccount), StoreStory,
        Apply(&CreateItemHandle::UpdateData, &M2C_StageStoryRead::CreateItemUpdateData), MarkWhatStoryOpens)

}  // namespace game
