#include "core/GData.h"
#include "core/PermanentControl.h"
#include "engine/animation/StatePlayer.h"
#include "ui/battle/BattleWnd.h"
#include "ui/battle/commands/RoundActionControl.h"
#include "ui/battle/loading/BattleLoadScreen.h"
#include "ui/battle/shows/Banners.h"
#include "ui/battle/units/UnitControl.h"

namespace game {

Routine BattleWnd::EndLoad(Handle<UnitControl> boss) {
    PlayBGM();
    co_await WhiteMask(true);
    if (_loadScreen) _loadScreen->Close();
    if (boss && boss->DebutTimeline()) {
        SetCameraContorlLocalPosition(boss->GetReferPoint(SkillHero::ReferType::UnitBottom) + _bossStartShowCameraOffset);
        boss->SetWorldPosition(boss->WorldPosition() + _bossStartShowPositionOffset);
    } else {
        SetCameraContorlLocalPosition(_openBattleCameraPosition);
    }
    co_await WhiteMask(false);
}

Routine BattleWnd::WhiteMask(bool into) {
    auto isDone = std::make_shared<bool>();
    Action<> done {this, [isDone] { *isDone = true; }};
    into ? GData::PermanentControl->IntoSoliderMask(Color::White, done) : GData::PermanentControl->OutSoliderMask(done);
    co_await Until {[&] { return *isDone; }};
}

void BattleWnd::OpenBattleShowBoss(const Handle<UnitControl>& boss) {
    const Handle<TimelineEditor> debut = boss && boss->DebutTimeline() ? CopyTimeline(boss->DebutTimeline(), "the debut") : nullptr;
    if (!debut) {
        Start(OpenBattleNormal());
        return;
    }
    debut->EndAction = {this, [this](TimelineEditor&) {
                            if (_isExitBattle) return;
                            Reset();
                            Start(OpenBattleShowCommon());
                        }};
    PlayTimeline(debut, TimelineParamter(boss));
    Start(OpenBattleShowBossWaitHeroRun());
}

Routine BattleWnd::OpenBattleShowBossWaitHeroRun() {
    co_await Seconds {_bossShowHeroRunInWaitTime};
    OpenBattleShowHeroRun();
}

Routine BattleWnd::OpenBattleNormal() {
    Start(OpenBattleNormalCameraAnimation());
    co_await OpenBattleShowCommon();
}

Routine BattleWnd::OpenBattleNormalCameraAnimation() {
    PlayCamera("OpenBattle");
    OpenBattleShowHeroRun();
    co_await WaitForHeroesAndCamera();
}

void BattleWnd::OpenBattleShowHeroRun() {
    for (const Handle<UnitControl>& view : _leftUnits) view->Start(view->IntoWave(_heroShowRunTime));
}

Routine BattleWnd::OpenBattleShowCommon() {
    co_await Seconds {_openBattleWaitTime};
    WaveShow();
    if (Kind() != BattleKind::PVP) _roundActionControl->InitializeShow();
    co_await Seconds {0.5};
    co_await RoundBanner();
    UnitSetAction();
    _initialized = true;
}

void BattleWnd::PlayCamera(const Text& state) {
    if (!_cameraAnimator) return;
    _cameraAnimator->Enable();
    _cameraAnimator->Play(state);
}

void BattleWnd::StopCamera() {
    if (_cameraAnimator) _cameraAnimator->Enable(false);
    SetCameraContorlLocalPosition(Vector3::Zero);
}

Routine BattleWnd::WaitForHeroesAndCamera() {
    co_await Until {[this] { return std::ranges::none_of(_leftUnits, [](const Handle<UnitControl>& view) { return view->Playing(); }); }};
    co_await Until {[this] { return !_cameraAnimator || !_cameraAnimator->file || _cameraAnimator->Progress() >= 1; }};
    StopCamera();
}

}  // namespace game
