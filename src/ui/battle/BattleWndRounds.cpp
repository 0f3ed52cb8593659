#include "core/Tables.h"
#include "core/audio/AudioManager.h"
#include "ui/battle/BattleWnd.h"
#include "ui/battle/commands/AutoBattleControl.h"
#include "ui/battle/commands/BattleSwitch.h"
#include "ui/battle/commands/RoundActionControl.h"
#include "ui/battle/commands/SelectTargetInfo.h"
#include "ui/battle/shows/Banners.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/shared/Guide.h"

// No wait may stand between a call to the model and the record of its step: the damage of other players can be recorded in any frame.

namespace game {

using Option = RoundActionControl::OperationOption;

bool BattleWnd::RoundInitialize() {
    _needSetAction = _needRoundEnd = true;
    _model->RecordBattleOrder(OrderType::Round_Initialize);
    return _model->RoundInitialize();
}

void BattleWnd::UnitSetAction() {
    _roundActionControl->ResetSelectSkill();
    if (PerformTriggerSkill()) return;
    _needSetAction = _battlePlaying = false;
    if (_autoBattleControl->IsAutoBattle() || _roundActionControl->Option == Option::AutoBattle) return _roundActionControl->SetActionEnd();

    _speedControl->SetNeedChangeSpeed(false);
    PlayCamera("Wait");
    if (Guide::IsRunning()) _roundActionControl->Option = Option::ManualOperation;
    if (_roundActionControl->Option == Option::ManualOperation) return AfterSelectOperationOption();
    _roundActionControl->SetOperationOptionBtn(true);
}

void BattleWnd::SetUnitActionEnd() {
    if (_isExitBattle || _clickLock || _raidEnd || _battlePlaying) return;
    _battlePlaying = true;
    StopCamera();
    _selectTargetInfo->SetData(IsSharedBoss() ? _model->GetBoss() : nullptr);
    SetUnitUseSkillData();
}

void BattleWnd::SetUnitUseSkillData() {
    const Array<UnitUseSkillData> datas = _roundActionControl->GetUnitUseSkillDatas();
    _model->RecordBattleOrder(OrderType::Set_Unit_Use_Skill, datas);
    _model->SetUnitActionEnd(datas);
    for (const Handle<UnitControl>& view : AllUnits()) view->BeforeSkillShow();
    NextUnitUseSkill();
}

bool BattleWnd::PerformTriggerSkill() {
    const std::optional<TriggerSkillInfo> trigger = _model->GetNextTriggerSkill();
    if (!trigger) return false;
    _battlePlaying = true;
    Start(SkillAnimation(trigger->ToAction()));
    return true;
}

void BattleWnd::NextUnitUseSkill() {
    if (PerformTriggerSkill()) return;
    if (std::optional<UnitUseSkillData> data = _model->GetUnitUseSkillData()) {
        _roundActionControl->SetSkillShowing(data->Attacker);
        Start(SkillAnimation(*std::move(data)));
    } else if (_needSetAction) {
        UnitSetAction();
    } else {
        Start(RoundEnd());
    }
}

Routine BattleWnd::CheckDead(bool isAfterAction) {
    const DeadInfo deadInfo = _model->GetDeadInfo();
    _model->RecordBattleOrder(isAfterAction ? OrderType::After_Action_Get_Dead_Info : OrderType::Round_End_Get_Dead_Info);
    co_await DeadAnimation(deadInfo.DeadUnits);
    FightAgainAnimation(deadInfo.FightAgainInfos);
    if (!deadInfo.DeadUnits.IsEmpty()) UpdateAllUnit();
}

void BattleWnd::FightAgainAnimation(const Array<DamageInfo>& infos) {
    for (const DamageInfo& info : infos) {
        if (Handle<UnitControl> view = GetUnitControl(info.TargetUID())) view->FightAgain();
    }
}

void BattleWnd::AfterActionRuling() {
    _model->RecordBattleOrder(OrderType::After_Action_Ruling);
    const RulingResult ruling = _model->Ruling();
    if (ruling == RulingResult::None) return NextUnitUseSkill();
    // A side that has more to come is replaced only after the triggers and the end of the round.
    if (_model->Result == RulingResult::None) {
        if (PerformTriggerSkill()) return;
        if (_needRoundEnd) {
            Start(RoundEnd());
            return;
        }
    }
    FollowRuling(ruling);
}

Routine BattleWnd::RoundEnd() {
    _needRoundEnd = false;
    _model->RecordBattleOrder(OrderType::Round_End);
    co_await RoundBuffAnimation(_model->RoundEnd().BuffInfos);
    GuideRoundEndAction();
    UpdateAllUnit();
    co_await CheckDead(false);
    AfterRoundEndRuling();
}

void BattleWnd::AfterRoundEndRuling() {
    _model->RecordBattleOrder(OrderType::Round_End_Ruling);
    const RulingResult ruling = _model->Ruling();
    if (ruling != RulingResult::None) return FollowRuling(ruling);
    Start(NextRound());
}

// One side is beaten.
void BattleWnd::FollowRuling(RulingResult ruling) {
    const bool leftHasWon = ruling == RulingResult::Left_Win || ruling == RulingResult::Next_Right_Wave;
    if (Kind() == BattleKind::PVP) _model->PVPWaveResult.Add(leftHasWon);
    if (_model->Result != RulingResult::None) return RulingShow();
    Start(Kind() == BattleKind::PVP      ? PVPBattleNextTeam()
          : Kind() == BattleKind::Temple ? TempleBattleNextTeam()
          : leftHasWon                   ? NextRightWaveAnimation()
                                         : ContinueBattleNextTeam());
}

Routine BattleWnd::NextRound() {
    _clickLock = true;
    if (RoundInitialize()) co_return RulingShow();
    _waveAndRoundObj->UpdateData();
    co_await RoundBanner();
    _clickLock = false;
    UnitSetAction();
}

Routine BattleWnd::RoundBanner() {
    _roundShow->Play(_model->Round);
    co_await Seconds {1};
}

void BattleWnd::RulingShow() {
    _clickLock = true;
    CloseOtherOverlay();
    // Else a press on the speed would hurry the end screens.
    _speedControl->SetNeedChangeSpeed(false);
    Clock::SetScale(1);
    ResumeSound();
    if (_isExitBattle) return;  // the server has closed the battle already
    Guide::IsRunning() ? GuideBattleEnd() : SendBattleEnd();
}

void BattleWnd::ResumeSound() {
    for (AudioPlayerType channel : {AudioPlayerType::Sound, AudioPlayerType::Voice})
        Game::GetRequiredService<AudioManager>().UnPause(channel);
}

}  // namespace game
