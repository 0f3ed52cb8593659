#include "ui/shared/stages/StageChallengeObj.h"

#include "core/Widgets.h"
#include "rules/events/ActivityAdd.h"
#include "rules/stages/StageRows.h"
#include "state/managers/StageManager.h"
#include "ui/shared/stages/StageInfoParts.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(StageChallengeObj, _title, _recommendPower, _icon, _apCost, _clearMark, _lockCover, _unlockAni)

void StageChallengeObj::SetData(Row<StageSetting> stageXml, const ActivityAddStageAdd& stageAdd) {
    const Row<StageAreaSetting> area = Tables().StageArea.Find(stageXml->AreaStage);
    _title->text = area ? area->Name + " - " + stageXml->Chapter : stageXml->Chapter;
    _recommendPower->text = Format("{0}", stageXml->RecommendPower);
    _apCost->SetData(stageXml, stageAdd);
    if (stageXml->FirstPassItems.IsEmpty()) {
        _icon->SetEmpty();
    } else {
        _icon->SetData(stageXml->FirstPassItems.First());
    }
    _clearMark->Show(Service<StageManager>().StageIsPass(stageXml->Id));
    _relock.Stop();
    _unlockAni->Hide();
    _lockCover->Show(Service<StageManager>().CheckStageBeforeLock(stageXml));
}

void StageChallengeObj::PlayRelockAni() {
    _relock.Stop();
    _relock = Start(Relock());
}

Routine StageChallengeObj::Relock() {
    _lockCover->Show();
    co_await Seconds {0.5};
    _lockCover->Hide();
    _unlockAni->Show();
    co_await Seconds {1};
    _unlockAni->Hide();
}

}  // namespace game
