#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/extensions/GUIExtensions.h"
#include "ui/battle/BattleWnd.h"
#include "ui/battle/commands/AutoBattleControl.h"
#include "ui/battle/commands/BattleSwitch.h"
#include "ui/battle/commands/PVPUnitInfo.h"
#include "ui/battle/commands/RoundActionControl.h"
#include "ui/battle/commands/SelectTargetInfo.h"
#include "ui/battle/ends/BattleExit.h"
#include "ui/battle/ends/SharedFight.h"
#include "ui/battle/shows/Banners.h"
#include "ui/battle/shows/FieldShow.h"
#include "ui/battle/shows/SkillShow.h"
#include "ui/battle/units/BattleField.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/shared/Guide.h"

// No wait may stand between a call to the model and the record of its step: the damage of other players can be recorded in any frame.

namespace game {

using Option = RoundActionControl::OperationOption;

// What triggers goes before the commands too. A side that falls ends the actions, and is replaced after the end of the round.
Routine BattleWnd::PlayRound() {
    using enum RulingResult;
    _roundActionControl->ResetSelectSkill();
    if (_model->HaveTriggerSkill()) co_await PerformActions();
    if (_ruling == None) {
        co_await UnitSetAction();
        co_await PerformActions();
    }
    if (_model->Result == None) co_await RoundEnd();
    co_await (_ruling == None ? NextRound() : FollowRuling());
}

bool BattleWnd::RoundInitialize() {
    _ruling = RulingResult::None;
    _model->RecordBattleOrder(OrderType::Round_Initialize);
    if (_model->RoundInitialize()) return true;
    _waveAndRoundObj->UpdateData();
    return false;
}

// Commands.

Routine BattleWnd::UnitSetAction() {
    _phase = Phase::Commands;
    if (_autoBattleControl->IsAutoBattle() || _roundActionControl->Option == Option::AutoBattle) {
        _roundActionControl->SetActionEnd();
    } else {
        _speedControl->SetNeedChangeSpeed(false);
        _fieldShow->PlayCamera("Wait");
        if (Guide::IsRunning()) _roundActionControl->Option = Option::ManualOperation;
        const bool isChosen = _roundActionControl->Option == Option::ManualOperation;
        isChosen ? AfterSelectOperationOption() : _roundActionControl->SetOperationOptionBtn(true);
    }
    co_await Until {[this] { return _phase != Phase::Commands; }};
}

void BattleWnd::SetUnitActionEnd() {
    if (_phase != Phase::Commands || !AnswersPlayer()) return;
    _phase = Phase::Actions;
    _fieldShow->StopCamera();
    _selectTargetInfo->SetData(_sharedFight->IsOn() ? _model->GetBoss() : nullptr);
    SetUnitUseSkillData();
}

void BattleWnd::SetUnitUseSkillData() {
    const Array<UnitUseSkillData> datas = _roundActionControl->GetUnitUseSkillDatas();
    _model->RecordBattleOrder(OrderType::Set_Unit_Use_Skill, datas);
    _model->SetUnitActionEnd(datas);
    for (const Handle<UnitControl>& view : _field->AllUnits()) view->BeforeSkillShow();
}

// Actions.

Routine BattleWnd::PerformActions() {
    _phase = Phase::Actions;
    while (std::optional<UnitUseSkillData> action = NextUnitUseSkill()) co_await SkillAnimation(*std::move(action));
}

std::optional<UnitUseSkillData> BattleWnd::NextUnitUseSkill() {
    if (_model->Result != RulingResult::None) return {};
    if (const std::optional<TriggerSkillInfo> trigger = _model->GetNextTriggerSkill()) return trigger->ToAction();
    if (_ruling != RulingResult::None) return {};
    std::optional<UnitUseSkillData> data = _model->GetUnitUseSkillData();
    if (data) _roundActionControl->SetSkillShowing(data->Attacker);
    return data;
}

Routine BattleWnd::SkillAnimation(UnitUseSkillData data) {
    // Once the battle is left, or its end screen stands, it never goes on.
    co_await Until {[this] { return !_exit->IsExitBattle() && !_sharedFight->HasEndScreen(); }};
    _ruling = RulingResult::None;
    _model->RecordBattleOrder(OrderType::Unit_Use_Skill);
    const Handle<UnitControl> attacker = GetUnitControl(data.Attacker);
    const Ref<SkillInfo> skill = data.Skill;
    if (!skill || !attacker) {
        LogManager::LogWarning(skill ? "Attacker is null." : "UnitUseSkillData, skill is null.");
        co_return;
    }
    const CheckSkillResult check = _model->CanUseSkillAndCost(attacker->Unit(), skill);
    if (check == CheckSkillResult::Success) {
        const Array<DamageInfo> infos = _model->CalculateUseSkill(skill, data.Attacker, data.Target, data.IsCoverAttack).DamageInfos;
        co_await _skillShow->Play({attacker, skill, data.Target, infos});
        _model->AfterUseSkill(attacker->Unit(), skill, infos, data.IsCoverAttack);
        _model->RecordBattleOrder(OrderType::After_Unit_Use_Skill);
    } else if (check == CheckSkillResult::SealSkill || check == CheckSkillResult::Dont_Active) {
        _model->AfterUseSkillWithDontActive(attacker->Unit(), skill);
    } else {
        co_return;
    }
    UpdateAllUnit();
    co_await CheckDead(true);
    _roundActionControl->SetSkillShowEnd(data.Attacker, skill);
    AfterActionRuling();
}

void BattleWnd::AfterActionRuling() {
    _model->RecordBattleOrder(OrderType::After_Action_Ruling);
    _ruling = _model->Ruling();
}

Routine BattleWnd::CheckDead(bool isAfterAction) {
    const DeadInfo deadInfo = _model->GetDeadInfo();
    _model->RecordBattleOrder(isAfterAction ? OrderType::After_Action_Get_Dead_Info : OrderType::Round_End_Get_Dead_Info);
    co_await _skillShow->DeadAnimation(deadInfo.DeadUnits);
    _skillShow->FightAgainAnimation(deadInfo.FightAgainInfos);
    if (!deadInfo.DeadUnits.IsEmpty()) UpdateAllUnit();
}

void BattleWnd::UpdateAllUnit() {
    for (bool isLeft : {true, false}) {
        int32_t slot = 0;
        for (const Handle<UnitControl>& view : _field->Units(isLeft)) {
            const Ref<BattleUnit> unit = _model->GetBattleUnit(isLeft, slot++);
            view->UpdateData(unit);
            if (isLeft) _roundActionControl->UpdateUnitData(unit);
            if (Kind() == BattleKind::PVP) _pvpUnitInfo->UpdateUnitData(isLeft, unit);
        }
    }
    _selectTargetInfo->UpdateBossHP();
    if (Kind() == BattleKind::DamageBattle) UpdateDamageBattleScore();
}

void BattleWnd::UpdateDamageBattleScore() {
    _damageBattleScore->text = GUIExtensions::Thousands(_model->DamageBattleScore());
}

// The end of the round, and what follows it.

Routine BattleWnd::RoundEnd() {
    _model->RecordBattleOrder(OrderType::Round_End);
    co_await _skillShow->RoundBuffAnimation(_model->RoundEnd().BuffInfos);
    GuideRoundEndAction();
    UpdateAllUnit();
    co_await CheckDead(false);
    _model->RecordBattleOrder(OrderType::Round_End_Ruling);
    _ruling = _model->Ruling();
}

Routine BattleWnd::NextRound() {
    _phase = Phase::Change;
    if (!RoundInitialize()) co_await RoundBanner();
}

Routine BattleWnd::FollowRuling() {
    const bool leftHasWon = _ruling == RulingResult::Left_Win || _ruling == RulingResult::Next_Right_Wave;
    if (Kind() == BattleKind::PVP) _model->PVPWaveResult.Add(leftHasWon);
    if (_model->Result != RulingResult::None) co_return;
    co_await (Kind() == BattleKind::PVP      ? PVPBattleNextTeam()
              : Kind() == BattleKind::Temple ? TempleBattleNextTeam()
              : leftHasWon                   ? NextRightWaveAnimation()
                                             : ContinueBattleNextTeam());
}

// The order of the recorded steps is that in which the server replays them.
Routine BattleWnd::ChangeField(bool newWave, bool newTeam) {
    _phase = Phase::Change;
    _exit->CloseOtherOverlay();
    co_await Seconds {0.5};
    co_await (newTeam ? _fieldShow->WipeIn() : _fieldShow->OutShow());

    if (Kind() == BattleKind::Temple) _model->SetTempleLeftWaveInfo();
    if (newWave) {
        _roundActionControl->WaveReset();
        _model->RecordBattleOrder(OrderType::Wave_Initialize);
        _model->WaveInitialize();
        _field->BindUnits(*_model, false);
        WaveShow();
    }
    if (newTeam) {
        _model->RecordBattleOrder(OrderType::Next_Team);
        _model->SetNextTeam();
        _field->BindUnits(*_model, true);
        _roundActionControl->InitializeActionUnits(_model->LeftActionUnits);
        if (Kind() == BattleKind::PVP) _pvpUnitInfo->InitializeUnit(*_model);
    }
    const bool isMaxRound = RoundInitialize();

    co_await _fieldShow->IntoShow();
    if (!newTeam) {
        if (Handle<UnitControl> boss = _field->NowBoss()) co_await _fieldShow->BossShow(boss);
        PlayBGM();
    }
    if (isMaxRound) co_return;
    co_await RoundBanner();
    if (newTeam && Kind() != BattleKind::PVP) _roundActionControl->InitializeShow();
    _roundActionControl->ResetOperationOption();
}

void BattleWnd::WaveShow() {
    const bool hasBoss = std::ranges::any_of(_field->Units(false), [](const Handle<UnitControl>& view) { return view->IsBoss(); });
    hasBoss ? _waveShow->PlayBoss() : _waveShow->PlayWave(_model->NowWave());
}

Routine BattleWnd::RoundBanner() {
    _roundShow->Play(_model->Round);
    co_await Seconds {1};
}

void BattleWnd::RulingShow() {
    _phase = Phase::Over;
    _exit->CloseOtherOverlay();
    // Else a press on the speed would hurry the end screens.
    _speedControl->SetNeedChangeSpeed(false);
    Clock::SetScale(1);
    if (_exit->IsExitBattle()) return;  // the server has closed the battle already
    GuideBattleEnd();
}

}  // namespace game
