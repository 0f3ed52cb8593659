#pragma once

#include "engine/scene/SceneObject.h"
#include "ui/residents/ResidentVectorCal.h"

namespace game {

class ResidentSDObj;
struct ResidentSetting;

/// A place in a room where a hero does something. Whoever takes it stands at its object.
class WorkPosAniSet final : public Component {
    COMPONENT(WorkPosAniSet)

public:
    Text _key;                           // of the hero events that allow the work here; empty: anybody works
    Text _animatorName;                  // how the figure is held, like "Sleep"
    Text _aniName;                       // what it plays each time
    float _playTime = 0, _waitTime = 0;  // seconds of a piece of work, and before it; without the first it is done all the time
    bool _sdSideLeft = false;

    /// Shows what is seen only while the work is done.
    void SetWorking(bool working);
    /// Shows what is seen while nobody is here, but somebody at another place.
    void SetLeftFree(bool leftFree);

private:
    Array<OptionalHandle<SceneObject>> _onObjs, _offObjs, _onObjs_Permanent, _offObjs_Permanent;
};

/// What one hero in a room does: walk about, or work at a place.
class SdAniSet final : public Component {
    COMPONENT(SdAniSet)

public:
    /// Hears of a tap, with the story that it begins.
    Action<SdAniSet&, uint32_t> SDClick;

    void SetData(uint32_t heroId, const Text& emoticons, uint32_t dialogId);
    void SetHide();
    /// Without a place of work the hero walks.
    void RunMoveAndPos(const Array<MoveAreaSet>& moveAreas, const Handle<WorkPosAniSet>& work, Row<ResidentSetting> xml);
    /// Rejoices, and then goes on.
    void PlayWin();

protected:
    void OnCreated() override;

private:
    Handle<ResidentSDObj> _residentSDObj;
    Handle<PositionTween> _tp;
    Array<MoveAreaSet> _moveAreas;
    Handle<WorkPosAniSet> _workPosAniSet;  // at which the hero works now
    RoutineHandle _running;

    Routine PlayMove(float waitTime);
    Routine WalkTo(Vector3 point);
    Routine PlayPosAni(float waitTime);
    void SdLoadFinBack();
};

}  // namespace game
