/*
 * Takes the battle to its next wave or team behind a black wipe. Each of the four entry routines
 * names a list of steps, and ChangeField covers the field, runs the list without a pause, uncovers
 * the field and opens the round. The order of a list matters twice: the server replays the
 * recorded steps, and later steps show what earlier ones have put into the model. Clicks stay
 * locked until the round banner is over, and are not unlocked here if the round limit ends the
 * battle.
 */
#include "engine/tween/Tween.h"
#include "ui/battle/BattleWnd.h"
#include "ui/battle/commands/PVPUnitInfo.h"
#include "ui/battle/commands/RoundActionControl.h"
#include "ui/battle/shows/Banners.h"
#include "ui/battle/shows/TweenWaits.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/widgets/effects/Ramp.h"

namespace game {

/// What happens behind the wipe. The order of those that are recorded is the order in which the server replays them.
enum class BattleWnd::FieldStep : uint8_t {
    KeepTempleTeam,
    WaveReset,
    NextWave,  // recorded
    NextTeam,  // recorded
    ActionUnits,
    PvpStrip,
    RightViews,
    LeftViews,
    NewRound,  // recorded
    WaveBanner,
};

struct BattleWnd::FieldChange {
    // A view that owns nothing. The lists are static, so they are still there when ChangeField
    // reads them after its first waits.
    std::span<const FieldStep> Steps;
    bool HeroesGoOn = false;    // the same team runs on to new enemies, their boss and their music
    bool CommandStrip = false;  // a new team's is shown
};

Routine BattleWnd::NextRightWaveAnimation() {
    using enum FieldStep;
    // The same heroes go on, so there is no LeftViews step and their views keep their units.
    static constexpr FieldStep kSteps[] {WaveReset, NextWave, NewRound, RightViews, WaveBanner};
    return ChangeField({.Steps = kSteps, .HeroesGoOn = true});
}

Routine BattleWnd::PVPBattleNextTeam() {
    using enum FieldStep;
    static constexpr FieldStep kSteps[] {WaveReset, NextWave, NextTeam, ActionUnits, PvpStrip, RightViews, LeftViews, NewRound, WaveBanner};
    return ChangeField({.Steps = kSteps});
}

Routine BattleWnd::TempleBattleNextTeam() {
    using enum FieldStep;
    // KeepTempleTeam comes before the steps that move the model on, so it works on the team that
    // has just fought.
    static constexpr FieldStep kSteps[] {KeepTempleTeam, WaveReset, NextWave, NextTeam,  ActionUnits,
                                         RightViews,     LeftViews, NewRound, WaveBanner};
    return ChangeField({.Steps = kSteps, .CommandStrip = true});
}

Routine BattleWnd::ContinueBattleNextTeam() {
    using enum FieldStep;
    // The enemies stay as they are: without NextWave and RightViews the new team meets the same
    // wave.
    static constexpr FieldStep kSteps[] {NextTeam, NewRound, LeftViews, ActionUnits};
    return ChangeField({.Steps = kSteps, .CommandStrip = true});
}

Routine BattleWnd::ChangeField(FieldChange change) {
    _clickLock = true;
    CloseOtherOverlay();
    ResumeSound();
    co_await Seconds {0.5};
    // OutShow contains the wipe, so the field is covered either way before the steps run.
    co_await (change.HeroesGoOn ? OutShow() : WipeIn());

    bool isMaxRound = false;
    // The |= always calls RunFieldStep, so the steps after NewRound run even when the round limit
    // is reached, and the views are bound before the field is uncovered.
    for (FieldStep step : change.Steps) isMaxRound |= RunFieldStep(step);

    co_await IntoShow();
    if (change.HeroesGoOn) {
        if (Handle<UnitControl> boss = NowBoss()) co_await BossShow(boss);
        PlayBGM();
    }
    // Past the last round the routine ends in the ruling, with clicks still locked and no unit
    // asked to act.
    if (isMaxRound) co_return RulingShow();
    co_await RoundBanner();
    _clickLock = false;
    if (change.CommandStrip) _roundActionControl->InitializeShow();
    _roundActionControl->ResetOperationOption();
    UnitSetAction();
}

// Returns true only when NewRound finds that no further round may begin; the round display then
// keeps its old value.
bool BattleWnd::RunFieldStep(FieldStep step) {
    switch (step) {
        case FieldStep::KeepTempleTeam: _model->SetTempleLeftWaveInfo(); break;
        case FieldStep::WaveReset: _roundActionControl->WaveReset(); break;
        case FieldStep::NextWave:
            // The order is recorded before the model changes, here and in NextTeam, so whatever
            // the change records itself comes after it.
            _model->RecordBattleOrder(OrderType::Wave_Initialize);
            _model->WaveInitialize();
            break;
        case FieldStep::NextTeam:
            _model->RecordBattleOrder(OrderType::Next_Team);
            _model->SetNextTeam();
            break;
        case FieldStep::ActionUnits: InitializeActionUnits(); break;
        case FieldStep::PvpStrip: _pvpUnitInfo->InitializeUnit(*_model); break;
        case FieldStep::RightViews: BindUnits(false); break;
        case FieldStep::LeftViews: BindUnits(true); break;
        case FieldStep::NewRound:
            if (RoundInitialize()) return true;
            _waveAndRoundObj->UpdateData();
            break;
        case FieldStep::WaveBanner: WaveShow(); break;
    }
    return false;
}

void BattleWnd::BindUnits(bool isLeft) {
    int32_t slot = 0;
    // Slots count from 0 in the order of the views, so that order has to match the model's slots.
    for (const Handle<UnitControl>& view : isLeft ? _leftUnits : _rightUnits) view->SetData(_model->GetBattleUnit(isLeft, slot++));
}

void BattleWnd::BeginWipe() {
    // The mask comes in from the right and stops at the centre. IntoShow later carries it on from
    // the centre to the left.
    _blackMaskTweenP->from = _blackMaskRightPosition;
    _blackMaskTweenP->to = Vector3::Zero;
    _blackMask->Show();
    _blackMaskTweenP->Restart();
    _blackMaskTweenA->Restart();
}

Routine BattleWnd::WipeIn() {
    BeginWipe();
    co_await WhileTweensRun({_blackMaskTweenP, _blackMaskTweenA});
}

Routine BattleWnd::OutShow() {
    for (const Handle<UnitControl>& view : _leftUnits) {
        view->HideKeepBuffEffect();
        // The runs start on the views and are not awaited one by one, so heroes, camera and wipe
        // move together. The buff effects return only when all of them are done.
        view->Start(view->OutWave(_heroShowMoveDistance, _heroShowRunTime));
    }
    PlayCamera("OutWave");
    co_await WipeIn();
    co_await WaitForHeroesAndCamera();
    for (const Handle<UnitControl>& view : _leftUnits) view->ShowKeepBuffEffect();
}

Routine BattleWnd::IntoShow() {
    // Sets the heroes back while the mask still covers them. With an initial X of -3 and a
    // distance of 10, a hero starts his run at -13.
    for (const Handle<UnitControl>& view : _leftUnits)
        view->Object().SetPosition(view->InitialPosition - Vector3(_heroShowMoveDistance, 0));
    OpenBattleShowHeroRun();
    PlayCamera("IntoWave");
    _blackMaskTweenP->from = Vector3::Zero;
    _blackMaskTweenP->to = _blackMaskLeftPosition;
    _blackMaskTweenP->Restart(true, false);
    _blackMaskTweenA->Play(false);
    co_await WaitForHeroesAndCamera();
    _blackMask->Hide();
}

Routine BattleWnd::BossShow(Handle<UnitControl> boss) {
    // The camera's height comes from the offset alone; only the boss's X is followed.
    const Vector3 close = Vector3(boss->WorldPosition().X, 0) + _bossShowCameraOffset;
    co_await MoveCamera(Vector3::Zero, close);
    const Handle<SceneObject> effect = Duplicate(_bossShowParticle, boss);
    // The particle is optional: without a copy the boss still casts and the camera still moves.
    if (effect) {
        effect->SetLayerBelow(boss->Object().Layer());
        effect->SetWorldPosition(boss->SkeletonCenterWorldPosition());
        effect->Show();
    }
    // SetCast returns how long the pose lasts, and the camera stays close for that time.
    co_await Seconds {boss->SetCast()};
    if (effect) effect->Destroy();
    boss->SetWait();
    co_await MoveCamera(close, Vector3::Zero);
}

Routine BattleWnd::MoveCamera(Vector3 from, Vector3 to) {
    // The lambda may hold references to from and to, because this routine waits until Ramp is
    // done.
    co_await Ramp(_bossShowCameraTime, [&](float share) { SetCameraContorlLocalPosition(Mix(from, to, share)); });
}

void BattleWnd::WaveShow() {
    // Asks the views, not the model, so RightViews must come before WaveBanner, as it does in each
    // list that has both.
    const bool hasBoss = std::ranges::any_of(_rightUnits, [](const Handle<UnitControl>& view) { return view->IsBoss(); });
    hasBoss ? _waveShow->PlayBoss() : _waveShow->PlayWave(_model->NowWave());
}

}  // namespace game
