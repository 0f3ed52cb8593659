#pragma once

#include "core/Prelude.h"
#include "engine/scroll/ScrollList.h"

namespace game {

class ActivityAddStageAdd;
class StageApCost;
class SuperIcon;
struct StageSetting;

/// A stage in the list of an area.
class StageChallengeObj : public ListCell {
    COMPONENT(StageChallengeObj)

public:
    void SetData(Row<StageSetting> stageXml, const ActivityAddStageAdd& stageAdd);
    /// Plays how the stage's lock comes off.
    void PlayRelockAni();

private:
    Handle<Label> _title, _recommendPower;
    Handle<SuperIcon> _icon;
    Handle<StageApCost> _apCost;
    Handle<SceneObject> _clearMark, _lockCover, _unlockAni;
    RoutineHandle _relock;

    Routine Relock();
};

}  // namespace game
