#include "ui/battle/shows/FieldShow.h"

#include "core/GData.h"
#include "core/LogManager.h"
#include "core/PermanentControl.h"
#include "engine/animation/StatePlayer.h"
#include "engine/tween/Tween.h"
#include "ui/battle/loading/BattleLoadScreen.h"
#include "ui/battle/shows/TimelineSound.h"
#include "ui/battle/shows/TweenWaits.h"
#include "ui/battle/units/BattleField.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/shared/battle/SkillTimelines.h"
#include "ui/widgets/effects/Ramp.h"

namespace game {

COMPONENT_FIELDS(FieldShow, _field, _cameraController, _openBattleCameraPosition, _bossStartShowCameraOffset, _bossStartShowPositionOffset,
                 _openBattleWaitTime, _bossShowHeroRunInWaitTime, _heroShowMoveDistance, _heroShowRunTime, _blackMask, _bossShowParticle,
                 _blackMaskTweenP, _blackMaskTweenA, _blackMaskRightPosition, _blackMaskLeftPosition, _bossShowCameraOffset,
                 _bossShowCameraTime)

void FieldShow::Initialize() {
    const Handle<SceneObject> rig = _field->Map().CameraControlParent;
    if (!rig) return;
    _cameraAnimator = rig->Add<StatePlayer>();
    _cameraAnimator->file = _cameraController;
    StopCamera();
}

// The opening.

Routine FieldShow::EndLoad(Handle<BattleLoadScreen> loadScreen, Handle<UnitControl> boss) {
    PlaceHeroesOutside();
    co_await WhiteMask(/*covers=*/true);
    if (loadScreen) loadScreen->Close();
    Vector3 camera = _openBattleCameraPosition;
    if (boss && boss->DebutTimeline()) {
        camera = boss->GetReferPoint(SkillHero::ReferType::UnitBottom) + _bossStartShowCameraOffset;
        boss->SetWorldPosition(boss->WorldPosition() + _bossStartShowPositionOffset);
    }
    _field->Map().SetCameraContorlLocalPosition(camera);
    co_await WhiteMask(/*covers=*/false);
}

Routine FieldShow::WhiteMask(bool covers) {
    auto isDone = std::make_shared<bool>();
    Action<> done {this, [isDone] { *isDone = true; }};
    if (covers) {
        GData::PermanentControl->IntoSoliderMask(Color::White, done);
    } else {
        GData::PermanentControl->OutSoliderMask(done);
    }
    co_await Until {[&] { return *isDone; }};
}

Routine FieldShow::OpenBattleShowBoss(Handle<UnitControl> boss) {
    const Asset<Template> pattern = boss ? boss->DebutTimeline() : nullptr;
    const Handle<TimelineEditor> debut = pattern ? CopyTimeline(pattern, *this) : nullptr;
    if (pattern && !debut) LogManager::Log("There is no timeline to play for the debut.");
    if (debut) {
        Start(OpenBattleShowBossWaitHeroRun());
        co_await PlayTimeline(*this, debut, AudibleCast(_field->Map(), boss), &TimelineEditor::EndAction);
        _field->Map().Reset();
    } else {
        Start(OpenBattleNormalCameraAnimation());
    }
    co_await Seconds {_openBattleWaitTime};
}

Routine FieldShow::OpenBattleShowBossWaitHeroRun() {
    co_await Seconds {_bossShowHeroRunInWaitTime};
    OpenBattleShowHeroRun();
}

Routine FieldShow::OpenBattleNormalCameraAnimation() {
    PlayCamera("OpenBattle");
    OpenBattleShowHeroRun();
    co_await WaitForHeroesAndCamera();
}

void FieldShow::OpenBattleShowHeroRun() {
    for (const Handle<UnitControl>& view : _field->Units(/*isLeft=*/true)) view->Start(view->IntoWave(_heroShowRunTime));
}

// Changes.

Routine FieldShow::WipeIn() {
    _blackMaskTweenP->from = _blackMaskRightPosition;
    _blackMaskTweenP->to = Vector3::Zero;
    _blackMask->Show();
    _blackMaskTweenP->Restart();
    _blackMaskTweenA->Restart();
    co_await WhileTweensRun({_blackMaskTweenP, _blackMaskTweenA});
}

Routine FieldShow::OutShow() {
    for (const Handle<UnitControl>& view : _field->Units(/*isLeft=*/true)) {
        view->HideKeepBuffEffect();
        view->Start(view->OutWave(_heroShowMoveDistance, _heroShowRunTime));
    }
    PlayCamera("OutWave");
    co_await WipeIn();
    co_await WaitForHeroesAndCamera();
    for (const Handle<UnitControl>& view : _field->Units(/*isLeft=*/true)) view->ShowKeepBuffEffect();
}

Routine FieldShow::IntoShow() {
    PlaceHeroesOutside();
    OpenBattleShowHeroRun();
    PlayCamera("IntoWave");
    _blackMaskTweenP->from = Vector3::Zero;
    _blackMaskTweenP->to = _blackMaskLeftPosition;
    _blackMaskTweenP->Restart(true, false);
    _blackMaskTweenA->Play(false);
    co_await WaitForHeroesAndCamera();
    _blackMask->Hide();
}

void FieldShow::PlaceHeroesOutside() {
    for (const Handle<UnitControl>& view : _field->Units(/*isLeft=*/true)) {
        view->Object().SetPosition(view->InitialPosition - Vector3(_heroShowMoveDistance, 0));
    }
}

Routine FieldShow::BossShow(Handle<UnitControl> boss) {
    const Vector3 close = Vector3(boss->WorldPosition().X, 0) + _bossShowCameraOffset;
    co_await MoveCamera(Vector3::Zero, close);
    const Handle<SceneObject> effect = Duplicate(_bossShowParticle, boss);
    if (effect) {
        effect->SetLayerBelow(boss->Object().Layer());
        effect->SetWorldPosition(boss->SkeletonCenterWorldPosition());
        effect->Show();
    }
    co_await Seconds {boss->SetCast()};
    if (effect) effect->Destroy();
    boss->SetWait();
    co_await MoveCamera(close, Vector3::Zero);
}

// The camera.

Routine FieldShow::MoveCamera(Vector3 from, Vector3 to) {
    co_await Ramp(_bossShowCameraTime, [&](float share) { _field->Map().SetCameraContorlLocalPosition(Mix(from, to, share)); });
}

void FieldShow::PlayCamera(const Text& state) {
    if (!_cameraAnimator) return;
    _cameraAnimator->Enable();
    _cameraAnimator->Play(state);
}

void FieldShow::StopCamera() {
    if (_cameraAnimator) _cameraAnimator->Enable(false);
    _field->Map().SetCameraContorlLocalPosition(Vector3::Zero);
}

Routine FieldShow::WaitForHeroesAndCamera() {
    auto isRunning = [](const Handle<UnitControl>& view) { return view->Playing(); };
    co_await Until {[&] { return std::ranges::none_of(_field->Units(/*isLeft=*/true), isRunning); }};
    co_await Until {[this] { return !_cameraAnimator || !_cameraAnimator->file || _cameraAnimator->Progress() >= 1; }};
    StopCamera();
}

}  // namespace game
