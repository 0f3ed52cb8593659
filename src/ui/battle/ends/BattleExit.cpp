#include "ui/battle/ends/BattleExit.h"

#include "core/GData.h"
#include "core/Game.h"
#include "core/PermanentControl.h"
#include "core/alerts/AlertWnd.h"
#include "core/audio/AudioManager.h"
#include "state/OpenStageMapInfo.h"
#include "state/managers/AutoNextBattleManager.h"
#include "ui/battle/commands/BattleAISetWnd.h"
#include "ui/battle/commands/BattleSwitch.h"
#include "ui/battle/ends/BattleMenu.h"
#include "ui/battle/ends/LoopBattleArea.h"
#include "ui/guild/GuildWarPoints.h"
#include "ui/guild/war/GuildBossWnd.h"
#include "ui/shared/Guide.h"

namespace game {

COMPONENT_FIELDS(BattleExit, _battleMenu, _speedControl, _loopBattleArea)

void BattleExit::Initialize(const BattleEntry& entry, Action<> releaseAction) {
    _fromWndData = entry.Back;
    Outcome.Battle = entry.Data;
    _releaseAction = std::move(releaseAction);
}

void BattleExit::ReleaseResource() {
    _isExitBattle = true;
    _releaseAction();
}

void BattleExit::ReturnToStage(OpenStageMapInfo info) {
    Outcome.StageMap = std::make_shared<OpenStageMapInfo>(std::move(info));
}

void BattleExit::ExitBattle() {
    if (!GData::PermanentControl) return;  // the client is closing, and so is a report that leads here
    if (std::exchange(_isExitBattle, true)) return;
    _loopBattleArea->LoopEnd();
    Service<AutoNextBattleManager>().End();
    CloseOtherOverlay();
    Clock::SetScale(1);
    GData::PermanentControl->IntoSoliderMask(Color::Black, {this, &BattleExit::OpenMainScene});
}

void BattleExit::Leave() {
    if (Guide::IsRunning()) return Guide::EndWithLogin();
    ExitBattle();
}

void BattleExit::OpenMainScene() {
    const Ref<ReturnTarget> back = _fromWndData;
    const BattleOutcome outcome = Outcome;
    ReleaseResource();
    Object().Destroy();
    GData::PermanentControl->OpenMainScene(back, outcome);
}

void BattleExit::ExitBattleToWnd(Ref<ReturnTarget> data) {
    if (Guide::IsRunning()) return Guide::EndWithLogin();
    _fromWndData = std::move(data);
    ExitBattle();
}

void BattleExit::SkipEndBattleWnd() {
    _fromWndData = nullptr;
    ExitBattle();
}

void BattleExit::MenuExitBattle(bool isAlertGuildWarPt) {
    if (!isAlertGuildWarPt || _loopBattleArea->Looping()) return ExitBattle();
    ShowAlertGuildWarPt({this, &BattleExit::ExitBattle});
}

void BattleExit::ShowAlertGuildWarPt(Action<> cancelAction) {
    if (!_loopBattleArea->Looping()) AskToVisitGuildWar({this, &BattleExit::GoToGuildBossWnd}, std::move(cancelAction));
}

void BattleExit::GoToGuildBossWnd() {
    ExitBattleToWnd(ReturnTo(&GuildBossWnd::OpenAfterBattle));
}

void BattleExit::AlertAndExit(const Text& comment) {
    if (_isExitBattle) return;
    Service<AutoNextBattleManager>().End();
    _exitAfterAlert = Start(ExitAfter(AlertWnd::Create({}, comment)));
}

Routine BattleExit::ExitAfter(Handle<AlertWnd> alert) {
    // Not by the alert's action: another alert, like that of a lost connection, would replace it.
    co_await Until {[&] { return !alert || !alert->IsShown(); }};
    Leave();
}

void BattleExit::TakeBackAlert() {
    if (!_exitAfterAlert.IsRunning()) return;
    _exitAfterAlert.Stop();
    if (AlertWnd::Instance) AlertWnd::Instance->Delete();
}

void BattleExit::CloseOtherOverlay() {
    if (const Handle<BattleAISetWnd> tactics = World::FindFirst<BattleAISetWnd>()) tactics->CloseWnd();
    if (_battleMenu->IsShown()) _battleMenu->Hide();
    if (Clock::Scale() == 0) _speedControl->SetSpeed();
    for (AudioPlayerType channel : {AudioPlayerType::Sound, AudioPlayerType::Voice}) {
        Service<AudioManager>().UnPause(channel);
    }
}

}  // namespace game
