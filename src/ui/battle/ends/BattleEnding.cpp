#include "ui/battle/ends/BattleEnding.h"

#include "core/Ask.h"
#include "core/GData.h"
#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "libs/utilities/RandomOne.h"
#include "network/Network.h"
#include "protocol/Arrives.h"
#include "protocol/DamageBattles.h"
#include "protocol/GuildWars.h"
#include "protocol/Raids.h"
#include "rules/battle/BattleModel.h"
#include "rules/towers/TowerRows.h"
#include "state/OpenStageMapInfo.h"
#include "state/extensions/BattleExtensions.h"
#include "state/handlers/SharedBossHandlers.h"
#include "state/managers/AutoNextBattleManager.h"
#include "state/managers/Character.h"
#include "ui/battle/commands/AutoBattleControl.h"
#include "ui/battle/ends/BattleExit.h"
#include "ui/battle/ends/BattleLoseShow.h"
#include "ui/battle/ends/BattleReport.h"
#include "ui/battle/ends/BossResults.h"
#include "ui/battle/ends/LoopBattleArea.h"
#include "ui/battle/ends/NextBattle.h"
#include "ui/battle/ends/SharedFight.h"
#include "ui/battle/units/BattleField.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/raids/RaidBossBattleReportWnd.h"
#include "ui/shared/Guide.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"

namespace game {

COMPONENT_FIELDS(BattleEnding, _field, _sharedFight, _nextBattle, _exit, _autoBattleControl, _loopBattleArea, _controls,
                 _battleReportTemplate, _battleLoseShowTemplate, _damageBattleReportWndTemplate, _guildBossDamageResultWndTemplate)

namespace {

using EndResult = M2C_BattleEnd::ResultType;

constexpr uint32_t kSendAgainQuestion = 129;
constexpr double kConnectionSeconds = 25;  // two tries to resume

Text RefusalText(EndResult result) {
    if (result == EndResult::Runing) LogManager::LogWarning("Battle Result Error. Runing");
    if (const Text message = BattleExtensions::ToMessage(result); !message.IsEmpty()) return message;
    LogManager::LogWarningFormat("M2C_BattleEnd Unknow Result, Result = {0}", result);
    return FormatString(kAlertFailure, result);
}

/// The picture of who dealt the most damage in the first team that isn't empty, or 0.
uint32_t PictureOfMvp(const BattleModel& model) {
    for (const UnitWaveInfo& team : model.LeftWaves) {
        auto best = std::ranges::max_element(team.Units, {}, [](const Ref<BattleUnit>& unit) { return unit->CumulativeDamage; });
        if (best != team.Units.end()) return (*best)->PicId;
    }
    return 0;
}

}  // namespace

void BattleEnding::Initialize(std::shared_ptr<const BattleModel> model, const BattleEntry& entry) {
    _model = std::move(model);
    _isReplay = entry.IsReplay;
    _attackerId = entry.AttackerId;
    _createArriveBossBattle = Ref<M2C_CreateArriveBossBattle>::From(entry.BeginReply);
    _createDamageBattle = Ref<M2C_CreateDamageBattle>::From(entry.BeginReply);
    if (_createDamageBattle) _exit->Outcome.SelfRanking = _createDamageBattle->selfRanking;  // until the end brings a newer one
    if (_model->Kind() == BattleKind::Raid) M2C_EndRaidHandler::OnHandled.Add({this, &BattleEnding::EndRaidHandled});
    if (_model->Kind() == BattleKind::GuildWar) M2C_EndGuildWarRaidHandler::onHandled.Add({this, &BattleEnding::EndGuildWarRaidHandled});
}

template <class Request>
Routine BattleEnding::Submit(Ref<Request> request, void (BattleEnding::*recv)(Ref<typename Request::Reply>)) {
    request->IsWin = _model->GetBattleEndResult() == EndResult::Win;
    request->Orders = _model->BattleOrders;
    const RoutineHandle verdict = Start(AwaitVerdict(std::move(request), recv));
    co_await verdict;
    if (verdict.Outcome() == RoutineOutcome::Failed) _exit->Leave();  // the menu no longer opens
}

template <class Request>
Routine BattleEnding::AwaitVerdict(Ref<Request> request, void (BattleEnding::*recv)(Ref<typename Request::Reply>)) {
    Network::Instance->EndDoubt();  // the player did not press for this request, so it may wait for the resume
    RoutineHandle limit = Start(LimitWaitForConnection());
    Ref<typename Request::Reply> reply = co_await Ask(request, {.ShowsTimeOut = false});
    limit.Stop();
    if (_exit->HasBegun() || Network::IsSessionOver()) co_return;
    if (reply) {
        (this->*recv)(reply);
    } else {
        SendBattleEndTimeouts();
    }
}

Routine BattleEnding::LimitWaitForConnection() {
    co_await AwakeSeconds {kConnectionSeconds};
    // The question whether to send it again replaces the connection's alert.
    if (Network::Instance->AbandonQueue() && AlertWnd::Instance) AlertWnd::Instance->Delete();
}

void BattleEnding::SendBattleEnd() {
    const BattleKind kind = _model->Kind();
    const bool isAuto = _autoBattleControl->IsAutoBattle();
    if (_sharedFight->IsOn()) {
        _sharedFight->SendEnd();
    } else if (kind == BattleKind::ArriveBoss) {
        const M2C_CreateArriveBossBattle& begin = *_createArriveBossBattle;
        Start(Submit(
            New<C2M_VerifyArriveBossBattle>({.bossData = begin.bossData, .battleData = begin.battleData, .otherHash = begin.otherHash}),
            &BattleEnding::VerifyArriveBossHandled));
    } else if (kind == BattleKind::DamageBattle) {
        const M2C_CreateDamageBattle& begin = *_createDamageBattle;
        Start(Submit(New<C2M_VerifyDamageBattle>({.IsAuto = isAuto, .battleData = begin.battleData, .otherHash = begin.otherHash}),
                     &BattleEnding::VerifyDamageBattleHandled));
    } else if (_isReplay) {
        EndReplay();
    } else {
        Start(Submit(New<C2M_BattleEnd>({.Kind = kind, .IsAuto = isAuto}), &BattleEnding::BattleEnd));
    }
}

void BattleEnding::SendBattleEndTimeouts() {
    AlertYesNoWnd::Create(GetString(kAlertTitle), GetString(kSendAgainQuestion), GetString(kAlertSure), GetString(kAlertCancel),
                          {this, &BattleEnding::SendBattleEnd}, {_exit.Get(), &BattleExit::Leave}, {});
}

void BattleEnding::EndReplay() {
    const Character& player = Service<Character>();
    auto end = New<M2C_BattleEnd>({.Result = _model->GetBattleEndResult(),
                                   .Kind = _model->Kind(),
                                   .Parameter1 = _model->Parameter1(),
                                   .Parameter2 = _model->Parameter2(),
                                   .OldLevel = player.Level()});
    // The attacker stands on the left, whoever watches.
    const bool hasViewerWon = (end->Result == EndResult::Win) == (_attackerId == player.AccountId());
    if (!hasViewerWon) return BattleLoseShow();
    OpenNormalBattleReport(end);
}

// The server's verdicts.

void BattleEnding::BattleEnd(Ref<M2C_BattleEnd> recv) {
    if (recv->Result == EndResult::Lose) return BattleLoseShow();
    if (recv->Result != EndResult::Win) return _exit->AlertAndExit(RefusalText(recv->Result));
    const uint32_t story = StoryAfterWin(*recv);
    if (story == 0) return OpenNormalBattleReport(recv);
    NextBattle::PlayStory(story, {this, [this, recv] { OpenNormalBattleReport(recv); }});
}

uint32_t BattleEnding::StoryAfterWin(const M2C_BattleEnd& recv) const {
    if (recv.Kind == BattleKind::Tower && !recv.UpdateActivityDialogRecord.IsEmpty()) {
        Row<TowerStageSetting> floor = Tables().TowerStage.Find(_model->Parameter1());
        if (floor && floor->EndDialog) return floor->EndDialog;
    }
    return recv.IsFirstPass && !Service<AutoNextBattleManager>().Auto() ? _model->EndDialog() : 0;
}

void BattleEnding::VerifyArriveBossHandled(Ref<M2C_VerifyArriveBossBattle> protocol) {
    if (protocol->result != M2C_VerifyArriveBossBattle::ResultType::Success) {
        LogManager::LogWarningFormat("M2C_VerifyArriveBossBattle resutl error, result : {0}", protocol->result);
        return _exit->AlertAndExit(FormatString(kAlertFailure, protocol->result));
    }
    if (!protocol->playerWin) return BattleLoseShow();
    BattleReportInfo info(BattleKind::ArriveBoss);
    info.ShowGetResults = protocol->ShowResult;
    OpenReport(info, {}, {_exit.Get(), &BattleExit::ExitBattle});
}

void BattleEnding::VerifyDamageBattleHandled(Ref<M2C_VerifyDamageBattle> protocol) {
    if (protocol->result != M2C_VerifyDamageBattle::ResultType::Success) {
        LogManager::LogWarningFormat("M2C_VerifyDamageBattle resutl error, result : {0}", protocol->result);
        return _exit->AlertAndExit(FormatString(kAlertFailure, protocol->result));
    }
    _exit->Outcome.SelfRanking = protocol->selfRanking;
    HideControls();
    DamageBattleReportWnd::Create(_damageBattleReportWndTemplate, {_exit.Get(), &BattleExit::ExitBattle}, protocol, PictureOfMvp(*_model),
                                  _model->LeftActionUnits);
}

void BattleEnding::EndRaidHandled(const Ref<M2C_EndRaid>& protocol) {
    if (_exit->HasBegun()) return;
    if (std::exchange(_isRaidReportOpen, true)) return;
    _sharedFight->StopForEndScreen();
    const Ref<RaidClient>& raid = _sharedFight->Raid();
    if (!raid || raid->KillTime == DateTime()) _loopBattleArea->LoopEnd();
    RaidBossBattleReportWnd::Create(raid, protocol->ShowAddProficiencyResult, protocol->reward, _model->LeftActionUnits,
                                    {_exit.Get(), &BattleExit::ExitBattle}, {_nextBattle.Get(), &NextBattle::LoopBattleStartWait});
}

void BattleEnding::EndGuildWarRaidHandled(const Ref<M2C_EndGuildWarRaid>& protocol) {
    if (_exit->HasBegun()) return;
    _sharedFight->StopForEndScreen();
    const Action<> exit {_exit.Get(), &BattleExit::ExitBattle};
    if (protocol->bossHP > 0) return GuildBossDamageResultWnd::Create(_guildBossDamageResultWndTemplate, exit, protocol);
    BattleReportInfo info(BattleKind::GuildWar);
    info.RewardsAreInMail = !protocol->test;
    auto showDamage = [this, protocol] { GuildBossDamageResultWnd::Create(_guildBossDamageResultWndTemplate, {}, protocol); };
    OpenReport(info, {this, showDamage}, exit);
}

// The panels.

void BattleEnding::HideControls() {
    for (const Handle<SceneObject>& control : _controls) control->Hide();
}

void BattleEnding::OpenNormalBattleReport(const Ref<M2C_BattleEnd>& recv) {
    const BattleReportInfo info(recv);
    auto& run = Service<AutoNextBattleManager>();
    const bool hasUnlocks = !info.Unlocks().IsEmpty();
    const bool repeats = run.Auto() || _loopBattleArea->Looping();
    const bool endsRun = (repeats && hasUnlocks) || (run.Auto() && NextBattle::HasNewOffers(recv->CreateItemUpdateData));
    if (endsRun) {
        run.End();
        _loopBattleArea->LoopEnd();
    }
    auto opened = [this, info, recv, endsRun] {
        if (endsRun) AlertWnd::Create(TextId("BattleEnd.RunEnds"));
        CheckShowAlertGuildWarPt(info);
        if (recv->HasIAPOpenTimes()) IAPBuyConfirmWnd::Create({}, recv->CreateItemUpdateData->UpdateIAPOpenTimes);
    };
    OpenReport(info, {this, opened}, {this, [this, recv] { ReportBack(recv); }});
}

void BattleEnding::CheckShowAlertGuildWarPt(const BattleReportInfo& info) {
    if (info.IsAlertGuildWarPt() && !Service<AutoNextBattleManager>().Auto()) _exit->ShowAlertGuildWarPt({});
}

void BattleEnding::OpenReport(const BattleReportInfo& info, Action<> openEndAction, Action<> backAction) {
    BattleField::Views heroes = _field->Units(/*isLeft=*/true);
    heroes.RemoveIf([](const Handle<UnitControl>& view) { return !view->Unit(); });
    // A replay opens the report for a defender, too, whose beaten attackers stand on the left.
    const bool haveLost = _isReplay && _model->GetBattleEndResult() != EndResult::Win;
    if (!heroes.IsEmpty() && !haveLost) RandomOne(heroes)->PlayWinVoice();
    HideControls();

    Handle<BattleReport> report = Duplicate(_battleReportTemplate, GData::MainCanvas);
    report->ReportInfo = info;
    report->PVPRankAtlas = PVPRankAtlas;
    report->IsReplay = _isReplay;
    report->OpenEndAction = std::move(openEndAction);
    report->BackAction = std::move(backAction);
    report->BattleAgainAction = {_nextBattle.Get(), &NextBattle::BattleAgain};
    report->NextStageAction = {_nextBattle.Get(), &NextBattle::NextStage};
    report->LoopBattleStartWaitAction = {_nextBattle.Get(), &NextBattle::LoopBattleStartWait};
    report->AutoNextBattleStartWaitAction = {_nextBattle.Get(), &NextBattle::AutoNextBattleStartWait};
    if (_isReplay) return;
    for (const Handle<UnitControl>& hero : heroes) hero->HideKeepBuffEffect();
    report->Heros = heroes;
}

void BattleEnding::ReportBack(const Ref<M2C_BattleEnd>& recv) {
    if (Guide::IsRunning()) return Guide::EndWithLogin();
    _exit->Outcome.Result = recv;
    if (!_exit->Outcome.StageMap) _exit->ReturnToStage({.IsFirstPass = recv->IsFirstPass, .StageId = recv->Parameter1});
    _exit->ExitBattle();
}

void BattleEnding::BattleLoseShow() {
    HideControls();
    Handle<game::BattleLoseShow> panel = Duplicate(_battleLoseShowTemplate, GData::MainCanvas);
    panel->Kind = _model->Kind();
    panel->IsReplay = _isReplay;
    panel->ToWndAction = {_exit.Get(), &BattleExit::ExitBattleToWnd};
    panel->BackAction = {_exit.Get(), &BattleExit::Leave};
    panel->BattleAgainAction = {this, [this] {
        if (Guide::IsRunning()) return Guide::EndWithLogin();
        _nextBattle->BattleAgain();
    }};
    _loopBattleArea->LoopEnd();
    Service<AutoNextBattleManager>().End();
}

}  // namespace game
