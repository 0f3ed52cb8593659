// The menu, and the one way out of a battle.

#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "state/managers/AutoNextBattleManager.h"
#include "ui/battle/BattleWnd.h"
#include "ui/battle/commands/BattleSwitch.h"
#include "ui/battle/ends/AutoNextBattleScreen.h"
#include "ui/battle/ends/BattleMenu.h"
#include "ui/battle/ends/LoopBattleArea.h"
#include "ui/guild/GuildBossWnd.h"
#include "ui/guild/GuildWarPoints.h"
#include "ui/shared/Guide.h"

namespace game {

static constexpr uint32_t kAutoNextTip = 170;

void BattleWnd::InitializeEndPanels() {
    InitializeRaidInfo();

    _loopBattleArea->Initialize();
    _loopBattleArea->BattleAgainAction = {this, &BattleWnd::BattleAgain};
    if (_loopBattleArea->Looping()) PlayerPrefsManager::AutoBattle.Set(true);

    _menuBtn->Click.Add({this, &BattleWnd::ClickMenuBtn});
    _back = EscapeManager::Entry({this, &BattleWnd::PressBack});
    _battleMenu->Initialize(_isReplay, Kind());
    _battleMenu->ExitBattleAction = {this, &BattleWnd::MenuExitBattle};

    if (!Game::GetRequiredService<AutoNextBattleManager>().Auto()) return;
    _autoNextBattleScreen = Duplicate(_autoNextBattleScreenTemplate, GData::AlertCanvas);
    _autoNextBattleScreen->Object().MoveToFirst();  // below the mask that still covers the screen
    _autoNextBattleScreen->NextAgainAction = {this, &BattleWnd::AutoNextStage};
    _autoNextBattleScreen->tip->text = FormatString(kAutoNextTip, _model->StageChapter());
}

void BattleWnd::ClickMenuBtn() {
    if (!_clickLock && !_raidEnd && !_isExitBattle && !_battleMenu->IsShown()) _battleMenu->Open();
}

void BattleWnd::PressBack() {
    if (_initialized && !_autoNextBattleScreen && _menuBtn->IsShown()) ClickMenuBtn();
}

void BattleWnd::CloseOtherOverlay() {
    if (!_battleMenu->IsShown()) return;
    _battleMenu->Hide();
    _speedControl->SetSpeed();
}

void BattleWnd::MenuExitBattle(bool isAlertGuildWarPt) {
    const bool asks = isAlertGuildWarPt && !_loopBattleArea->Looping();
    asks ? ShowAlertGuildWarPt({this, &BattleWnd::ExitBattle}) : ExitBattle();
}

void BattleWnd::ShowAlertGuildWarPt(Action<> cancelAction) {
    if (!_loopBattleArea->Looping()) AskToVisitGuildWar({this, &BattleWnd::GoToGuildBossWnd}, std::move(cancelAction));
}

void BattleWnd::GoToGuildBossWnd() {
    ExitBattleToWnd(ReturnTo(&GuildBossWnd::OpenAfterBattle));
}

void BattleWnd::ExitBattleToWnd(Ref<ReturnTarget> data) {
    if (Guide::IsRunning()) return Battle2_End();
    _fromWndData = std::move(data);
    ExitBattle();
}

void BattleWnd::SkipEndBattleWnd() {
    _fromWndData = nullptr;
    ExitBattle();
}

void BattleWnd::AlertAndExit(const Text& comment) {
    StopAutoNext();
    _exitAfterAlert = Start(ExitAfter(AlertWnd::Create({}, comment)));
}

Routine BattleWnd::ExitAfter(Handle<AlertWnd> alert) {
    // Not by its action, which another alert would replace, as that of a lost connection does.
    co_await Until {[&] { return !alert || !alert->IsShown(); }};
    ExitBattle();
}

void BattleWnd::ExitBattle() {
    if (!GData::PermanentControl) return;  // the client ends, and a report over the battle with it
    if (std::exchange(_isExitBattle, true)) return;
    _loopBattleArea->LoopEnd();
    StopAutoNext();
    DeleteProtocolHandler();
    _endNoticeTimeOut.Stop();
    _battleMenu->Hide();
    Clock::SetScale(1);
    ResumeSound();
    GData::PermanentControl->IntoSoliderMask(Color::Black, {this, &BattleWnd::OpenMainScene});
}

void BattleWnd::OpenMainScene() {
    const Ref<ReturnTarget> back = _fromWndData;
    const BattleOutcome outcome = _outcome;
    ReleaseResource();
    Object().Destroy();
    GData::PermanentControl->OpenMainScene(back, outcome);
}

}  // namespace game
