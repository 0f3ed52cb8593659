// From the ruling to the panel that tells the result.

#include "core/Ask.h"
#include "core/Doors.h"
#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "libs/utilities/RandomOne.h"
#include "network/Network.h"
#include "protocol/Arrives.h"
#include "protocol/DamageBattles.h"
#include "rules/towers/TowerRows.h"
#include "state/OpenStageMapInfo.h"
#include "state/extensions/BattleExtensions.h"
#include "state/managers/Character.h"
#include "state/managers/IAPShopManager.h"
#include "ui/battle/BattleWnd.h"
#include "ui/battle/commands/AutoBattleControl.h"
#include "ui/battle/commands/BattleSwitch.h"
#include "ui/battle/commands/BuffInfoWnd.h"
#include "ui/battle/commands/PVPUnitInfo.h"
#include "ui/battle/commands/RoundActionControl.h"
#include "ui/battle/commands/SelectTargetInfo.h"
#include "ui/battle/ends/BattleLoseShow.h"
#include "ui/battle/ends/BattleRaidInfo.h"
#include "ui/battle/ends/BattleReport.h"
#include "ui/battle/ends/BossResults.h"
#include "ui/battle/ends/LoopBattleArea.h"
#include "ui/battle/shows/Banners.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/shared/Guide.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"

namespace game {

namespace {

using EndResult = M2C_BattleEnd::ResultType;

constexpr uint32_t kSendAgainQuestion = 129, kBattleIsNotOver = 197;
constexpr double kConnectionSeconds = 25;  // two tries to resume

Text RefusalText(EndResult result) {
    if (result == EndResult::Runing) LogManager::LogWarning("Battle Result Error. Runing");
    if (const Text message = BattleExtensions::ToMessage(result); !message.IsEmpty()) return message;
    LogManager::LogWarningFormat("M2C_BattleEnd Unknow Result, Result = {0}", result);
    return Format("{0}", result);
}

/// Of the first team that has anybody; 0 without one.
uint32_t PictureOfMvp(const BattleModel& model) {
    for (const UnitWaveInfo& team : model.LeftWaves) {
        auto best = std::ranges::max_element(team.Units, {}, [](const Ref<BattleUnit>& unit) { return unit->CumulativeDamage; });
        if (best != team.Units.end()) return (*best)->PicId;
    }
    return 0;
}

}  // namespace

template <class Request>
Routine BattleWnd::Submit(Ref<Request> request, void (BattleWnd::*recv)(Ref<typename Request::Reply>)) {
    request->IsWin = _model->GetBattleEndResult() == EndResult::Win;
    request->Orders = _model->BattleOrders;
    RoutineHandle limit = Start(LimitWaitForConnection());
    Ref<typename Request::Reply> reply = co_await Ask(request, {.ShowsTimeOut = false});
    limit.Stop();
    if (!_isExitBattle) reply ? (this->*recv)(reply) : SendBattleEndTimeouts();
}

Routine BattleWnd::LimitWaitForConnection() {
    co_await RealSeconds {kConnectionSeconds};
    // The question whether to send it again takes the place of the connection's alert.
    if (Network::Instance->AbandonQueue() && AlertWnd::Instance) AlertWnd::Instance->Delete();
}

void BattleWnd::SendBattleEnd() {
    if (_protocolLock || _raidEnd || _isExitBattle) return;
    _protocolLock = true;
    const bool isAuto = _autoBattleControl->IsAutoBattle();
    if (IsSharedBoss()) {
        SendUpdateSharedBoss(true) ? AwaitEndNotice() : AlertAndExit(GetString(kBattleIsNotOver));
    } else if (Kind() == BattleKind::ArriveBoss) {
        const M2C_CreateArriveBossBattle& begin = *_createArriveBossBattle;
        Start(Submit(
            New<C2M_VerifyArriveBossBattle>({.bossData = begin.bossData, .battleData = begin.battleData, .otherHash = begin.otherHash}),
            &BattleWnd::VerifyArriveBossHandled));
    } else if (Kind() == BattleKind::DamageBattle) {
        const M2C_CreateDamageBattle& begin = *_createDamageBattle;
        Start(Submit(New<C2M_VerifyDamageBattle>({.IsAuto = isAuto, .battleData = begin.battleData, .otherHash = begin.otherHash}),
                     &BattleWnd::VerifyDamageBattleHandled));
    } else if (_isReplay) {
        EndReplay();
    } else {
        Start(Submit(New<C2M_BattleEnd>({.Kind = Kind(), .IsAuto = isAuto}), &BattleWnd::BattleEnd));
    }
}

void BattleWnd::SendBattleEndTimeouts() {
    _protocolLock = false;
    AlertYesNoWnd::Create(GetString(kAlertTitle), GetString(kSendAgainQuestion), GetString(kAlertSure), GetString(kAlertCancel),
                          {this, &BattleWnd::SendBattleEnd}, {this, &BattleWnd::ExitBattle}, {});
}

void BattleWnd::EndReplay() {
    const Character& player = Service<Character>();
    auto end = New<M2C_BattleEnd>({.Result = _model->GetBattleEndResult(),
                                   .Kind = _battleData->Kind,
                                   .Parameter1 = _battleData->Parameter1,
                                   .Parameter2 = _battleData->Parameter2,
                                   .OldLevel = player.Level()});
    // The attacker stands on the left, whoever watches.
    const bool hasViewerWon = (end->Result == EndResult::Win) == (_attackerId == player.AccountId());
    hasViewerWon ? OpenNormalBattleReport(end) : BattleLoseShow();
}

// The server's verdicts.

void BattleWnd::BattleEnd(Ref<M2C_BattleEnd> recv) {
    _protocolLock = false;
    if (recv->Result == EndResult::Lose) return BattleLoseShow();
    if (recv->Result != EndResult::Win) return AlertAndExit(RefusalText(recv->Result));
    const uint32_t story = EndStory(*recv);
    story ? PlayStory(story, {this, [this, recv] { OpenNormalBattleReport(recv); }}) : OpenNormalBattleReport(recv);
}

uint32_t BattleWnd::EndStory(const M2C_BattleEnd& recv) const {
    if (recv.Kind == BattleKind::Tower && !recv.UpdateActivityDialogRecord.IsEmpty()) {
        Row<TowerStageSetting> floor = Tables().TowerStage.Find(_battleData->Parameter1);
        if (floor && floor->EndDialog) return floor->EndDialog;
    }
    return recv.IsFirstPass && !_autoNextBattleScreen ? _model->EndDialog() : 0;
}

void BattleWnd::PlayStory(uint32_t group, Action<> end) {
    constexpr int kOverTheBattle = 1;  // in the stack of cameras
    Doors::Story(group, kOverTheBattle, std::move(end));
}

void BattleWnd::VerifyArriveBossHandled(Ref<M2C_VerifyArriveBossBattle> protocol) {
    if (protocol->result != M2C_VerifyArriveBossBattle::ResultType::Success) {
        LogManager::LogWarningFormat("M2C_VerifyArriveBossBattle resutl error, result : {0}", protocol->result);
        return AlertAndExit(Format("{0}", protocol->result));
    }
    if (!protocol->playerWin) return BattleLoseShow();
    BattleReportInfo info(BattleKind::ArriveBoss);
    info.ShowGetResults = protocol->ShowResult;
    OpenReport(info, {}, {this, &BattleWnd::ExitBattle});
}

void BattleWnd::VerifyDamageBattleHandled(Ref<M2C_VerifyDamageBattle> protocol) {
    if (protocol->result != M2C_VerifyDamageBattle::ResultType::Success) {
        LogManager::LogWarningFormat("M2C_VerifyDamageBattle resutl error, result : {0}", protocol->result);
        return AlertAndExit(Format("{0}", protocol->result));
    }
    _outcome.SelfRanking = protocol->selfRanking;
    HideControls();
    DamageBattleReportWnd::Create(_damageBattleReportWndTemplate, {this, &BattleWnd::ExitBattle}, protocol, PictureOfMvp(*_model),
                                  _model->LeftActionUnits);
}

// The panels.

void BattleWnd::HideControls() {
    for (const Handle<SceneObject>& control :
         std::initializer_list<Handle<SceneObject>> {_waveAndRoundObj, _raidInfo, _selectTargetInfo, _autoBattleControl, _speedControl,
                                                     _menuBtn, _roundActionControl, _skillShowSkipControl, _pvpUnitInfo, _buffInfoWnd}) {
        control->Hide();
    }
}

bool BattleWnd::HasNewOffers(const Ref<CreateItemUpdateData>& update) {
    return update && !Service<IAPShopManager>().GetShowOpenTimeDatas(GData::ServerTime(), update->UpdateIAPOpenTimes).IsEmpty();
}

void BattleWnd::OpenNormalBattleReport(const Ref<M2C_BattleEnd>& recv) {
    const BattleReportInfo info(recv);
    if (_autoNextBattleScreen && (!info.Unlocks().IsEmpty() || HasNewOffers(recv->CreateItemUpdateData))) StopAutoNext();
    auto opened = [this, info, recv] {
        CheckShowAlertGuildWarPt(info);
        if (recv->HasIAPOpenTimes()) IAPBuyConfirmWnd::Create({}, recv->CreateItemUpdateData->UpdateIAPOpenTimes);
    };
    OpenReport(info, {this, opened}, {this, [this, recv] { ReportBack(recv); }});
}

void BattleWnd::CheckShowAlertGuildWarPt(const BattleReportInfo& info) {
    if (info.IsAlertGuildWarPt() && !_autoNextBattleScreen) ShowAlertGuildWarPt({});
}

void BattleWnd::OpenReport(const BattleReportInfo& info, Action<> openEndAction, Action<> backAction) {
    Units heroes = _leftUnits;
    heroes.RemoveIf([](const Handle<UnitControl>& view) { return !view->Unit(); });
    if (!heroes.IsEmpty()) RandomOne(heroes)->PlayWinVoice();
    HideControls();

    Handle<BattleReport> report = Duplicate(_battleReportTemplate, _uiParent);
    report->ReportInfo = info;
    report->PVPRankAtlas = _pvpRankAtlas;
    report->IsReplay = _isReplay;
    report->OpenEndAction = std::move(openEndAction);
    report->BackAction = std::move(backAction);
    report->BattleAgainAction = {this, &BattleWnd::BattleAgain};
    report->NextStageAction = {this, &BattleWnd::NextStage};
    report->LoopBattleStartWaitAction = {this, &BattleWnd::LoopBattleStartWait};
    report->AutoNextBattleStartWaitAction = {this, &BattleWnd::AutoNextBattleStartWait};
    if (_isReplay) return;
    for (const Handle<UnitControl>& hero : heroes) hero->HideKeepBuffEffect();
    report->Heros = heroes;
}

void BattleWnd::ReportBack(const Ref<M2C_BattleEnd>& recv) {
    if (Guide::IsRunning()) return Battle2_End();
    _outcome.Result = recv;
    if (!_outcome.StageMap) ReturnToStage({.IsFirstPass = recv->IsFirstPass, .StageId = recv->Parameter1});
    ExitBattle();
}

void BattleWnd::ReturnToStage(OpenStageMapInfo info) {
    _outcome.StageMap = std::make_shared<OpenStageMapInfo>(std::move(info));
}

void BattleWnd::BattleLoseShow() {
    HideControls();
    Handle<game::BattleLoseShow> panel = Duplicate(_battleLoseShowTemplate, _uiParent);
    panel->Kind = Kind();
    panel->IsReplay = _isReplay;
    panel->ToWndAction = {this, &BattleWnd::ExitBattleToWnd};
    // The tutorial's records are made up, and only a fresh login discards them.
    panel->BackAction = {this, [this] { Guide::IsRunning() ? Battle2_End() : ExitBattle(); }};
    panel->BattleAgainAction = {this, [this] { Guide::IsRunning() ? Battle2_End() : BattleAgain(); }};
    _loopBattleArea->LoopEnd();
    StopAutoNext();
}

}  // namespace game
