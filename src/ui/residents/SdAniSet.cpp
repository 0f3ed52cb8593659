#include "ui/residents/SdAniSet.h"

#include "core/Widgets.h"
#include "engine/tween/Tween.h"
#include "rules/residents/ResidentProcess.h"
#include "ui/residents/ResidentSDObj.h"

namespace game {

COMPONENT_FIELDS(WorkPosAniSet, _key, _animatorName, _aniName, _playTime, _waitTime, _sdSideLeft, _onObjs, _offObjs, _onObjs_Permanent,
                 _offObjs_Permanent)
COMPONENT_FIELDS(SdAniSet, _residentSDObj, _tp)

namespace {

using Objects = Array<OptionalHandle<SceneObject>>;

void Switch(const Objects& on, const Objects& off, bool isOn) {
    for (const Handle<SceneObject>& object : on) object->Show(isOn);
    for (const Handle<SceneObject>& object : off) object->Show(!isOn);
}

}  // namespace

void WorkPosAniSet::SetWorking(bool working) {
    Switch(_onObjs, _offObjs, working);
}

void WorkPosAniSet::SetLeftFree(bool leftFree) {
    Switch(_onObjs_Permanent, _offObjs_Permanent, leftFree);
}

void SdAniSet::OnCreated() {
    _residentSDObj->Init({this, [this](uint32_t dialogId) { SDClick(*this, dialogId); }}, {this, &SdAniSet::SdLoadFinBack});
}

void SdAniSet::SetData(uint32_t heroId, const Text& emoticons, uint32_t dialogId) {
    _running.Stop();
    Show();
    _residentSDObj->SetData(heroId, emoticons, dialogId);
}

void SdAniSet::SetHide() {
    _running.Stop();
    Hide();
}

void SdAniSet::RunMoveAndPos(const Array<MoveAreaSet>& moveAreas, const Handle<WorkPosAniSet>& work, Row<ResidentSetting> xml) {
    _running.Stop();
    _tp->Stop();
    _moveAreas = moveAreas;
    _workPosAniSet = nullptr;
    if (!work) {
        _running = Start(PlayMove(0));
        return;
    }
    Object().SetPosition(work->Object().Position());
    if (!work->_key.IsEmpty()) {
        const bool works = ResidentProcess::DrawSpecialEvent(Tables(), xml->ShowType, _residentSDObj->HeroId, work->_key);
        if (!works) return;
    }
    _workPosAniSet = work;
    _running = Start(PlayPosAni(0));
}

Routine SdAniSet::PlayMove(float waitTime) {
    if (_moveAreas.IsEmpty()) co_return;
    if (waitTime > 0) co_await Seconds {waitTime};
    const ResidentVectorCal floor(_moveAreas);
    ResidentVectorCal::Way way = floor.GetRandomVector3();
    Object().SetPosition(way.Points.First());
    while (true) {
        way = floor.RandomVector3s(way.AreaId);
        for (const Vector3& point : way.Points) co_await WalkTo(point);
        _residentSDObj->PlayWait();
        co_await Seconds {1};
    }
}

Routine SdAniSet::WalkTo(Vector3 point) {
    constexpr float kUnitsPerSecond = 80;
    const Vector3 from = Object().Position();
    _residentSDObj->SetSide(point.X > from.X);
    _residentSDObj->PlayMove();
    _tp->from = from;
    _tp->to = point;
    _tp->duration = std::hypot(point.X - from.X, point.Y - from.Y) / kUnitsPerSecond;
    _tp->Restart();
    co_await Until {[this] { return !_tp->IsRunning(); }};
}

Routine SdAniSet::PlayPosAni(float waitTime) {
    const Handle<WorkPosAniSet> work = _workPosAniSet;
    _residentSDObj->SetSide(!work->_sdSideLeft);
    if (!work->_animatorName.IsEmpty()) _residentSDObj->PlayAnimatior(work->_animatorName);
    if (work->_playTime <= 0) {
        work->SetWorking(true);
        co_return;
    }
    if (waitTime > 0) co_await Seconds {waitTime};
    while (true) {
        if (work->_waitTime > 0) co_await Seconds {work->_waitTime};
        if (!work->_aniName.IsEmpty()) _residentSDObj->PlayAniToWait(work->_aniName);
        work->SetWorking(true);
        co_await Seconds {work->_playTime};
        work->SetWorking(false);
    }
}

void SdAniSet::PlayWin() {
    const bool wasMoving = _running.IsRunning();
    _running.Stop();
    if (!wasMoving && !_workPosAniSet) {
        _residentSDObj->PlayWin();
        return;
    }
    _tp->Stop();
    _residentSDObj->PlayAnimatior("Empty");
    const float seconds = _residentSDObj->PlayWin();
    _running = Start(_workPosAniSet ? PlayPosAni(seconds) : PlayMove(seconds));
}

void SdAniSet::SdLoadFinBack() {
    if (_running.IsRunning() && !_workPosAniSet) _residentSDObj->PlayMove();
}

}  // namespace game
