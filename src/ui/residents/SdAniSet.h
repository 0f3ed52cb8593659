#pragma once

#include "engine/scene/SceneObject.h"
#include "ui/residents/ResidentVectorCal.h"

namespace game {

class ResidentSDObj;
struct ResidentSetting;

/// A place in a room where a hero does something. The hero stands at its object.
class WorkPosAniSet final : public Component {
    COMPONENT(WorkPosAniSet)

public:
    Text _key;                           // of the hero events that allow the work here; empty: anybody works
    Text _animatorName;                  // how the figure is held, like "Sleep"
    Text _aniName;                       // what it plays each time
    float _playTime = 0, _waitTime = 0;  // seconds of the work, and before it; with a `_playTime` of 0 it never ends
    bool _sdSideLeft = false;

    /// Shows or hides what is seen only during the work.
    void SetWorking(bool working);
    /// Shows or hides what is seen only while this place is empty, but another one is taken.
    void SetLeftFree(bool leftFree);

private:
    Array<OptionalHandle<SceneObject>> _onObjs, _offObjs, _onObjs_Permanent, _offObjs_Permanent;
};

/// One hero in a room, who walks about or works at a place.
class SdAniSet final : public Component {
    COMPONENT(SdAniSet)

public:
    /// Runs when the player taps the hero, with the story's id.
    Action<SdAniSet&, uint32_t> SDClick;

    void SetData(uint32_t heroId, const Text& emoticons, uint32_t dialogId);
    void SetHide();
    /// Without `work` the hero walks. At a place with a `_key` the hero may stay idle.
    void RunMoveAndPos(const Array<MoveAreaSet>& moveAreas, const Handle<WorkPosAniSet>& work, Row<ResidentSetting> xml);
    /// Cheers, and then goes on.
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
