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

namespace game {

using Option = RoundActionControl::OperationOption;

static Guid IdOf(const Ref<BattleUnit>& unit) {
    return unit ? unit->UniqueId : Guid();
}

// Skills that were triggered are used before the commands too. A side that falls ends the actions, and is replaced after the round.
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
    const bool isMaxRound = _model->TakeStep(OrderType::Round_Initialize) != RulingResult::None;
    if (!isMaxRound) _waveAndRoundObj->UpdateData();
    return isMaxRound;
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
        if (_roundActionControl->Option == Option::ManualOperation) {
            AfterSelectOperationOption();
        } else {
            _roundActionControl->SetOperationOptionBtn(true);
        }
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
    _model->TakeStep(OrderType::Set_Unit_Use_Skill, _roundActionControl->GetUnitUseSkillDatas());
    for (const Handle<UnitControl>& view : _field->AllUnits()) view->BeforeSkillShow();
}

// Actions.

Routine BattleWnd::PerformActions() {
    _phase = Phase::Actions;
    while (HasNextAction()) co_await SkillAnimation();
}

bool BattleWnd::HasNextAction() const {
    if (_model->Result != RulingResult::None) return false;
    return _model->HaveTriggerSkill() || (_ruling == RulingResult::None && _model->UnitUseSkillDataCount() > 0);
}

Routine BattleWnd::SkillAnimation() {
    // Waits for good once the battle is left or an end screen is open.
    co_await Until {[this] { return !_exit->HasBegun() && !_sharedFight->HasEndScreen(); }};
    _ruling = RulingResult::None;
    const bool isCommand = !_model->HaveTriggerSkill();
    _model->TakeStep(OrderType::Unit_Use_Skill);
    const BattleModel::PerformedAction action = _model->LastAction();
    const Guid attacker = IdOf(action.Attacker);
    if (isCommand) _roundActionControl->SetSkillShowing(attacker);
    if (!action.Skill) LogManager::LogWarning("UnitUseSkillData, skill is null.");
    if (!action.TookTurn()) co_return;
    if (action.Result) {
        co_await _skillShow->Play({GetUnitControl(attacker), action.Skill, IdOf(action.Target), action.Result->DamageInfos});
        _model->TakeStep(OrderType::After_Unit_Use_Skill);
    }
    UpdateAllUnit();
    co_await CheckDead(OrderType::After_Action_Get_Dead_Info);
    _roundActionControl->SetSkillShowEnd(attacker, action.Skill);
    _ruling = _model->TakeStep(OrderType::After_Action_Ruling);
}

Routine BattleWnd::CheckDead(OrderType step) {
    _model->TakeStep(step);
    const DeadInfo deadInfo = _model->LastDeadInfo();
    co_await _skillShow->DeadAnimation(deadInfo.DeadUnits);
    _skillShow->FightAgainAnimation(deadInfo.FightAgainInfos);
    if (!deadInfo.DeadUnits.IsEmpty()) UpdateAllUnit();
}

void BattleWnd::UpdateAllUnit() {
    for (bool isLeft : {true, false}) {
        int32_t slot = 0;
        for (const Handle<UnitControl>& view : _field->Units(isLeft)) {
            const Ref<BattleUnit> unit = _model->GetBattleUnit(isLeft, slot);
            ++slot;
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
    _model->TakeStep(OrderType::Round_End);
    co_await _skillShow->RoundBuffAnimation(_model->LastRoundEnd().BuffInfos);
    GuideRoundEndAction();
    UpdateAllUnit();
    co_await CheckDead(OrderType::Round_End_Get_Dead_Info);
    _ruling = _model->TakeStep(OrderType::Round_End_Ruling);
}

Routine BattleWnd::NextRound() {
    _phase = Phase::Change;
    const bool isMaxRound = RoundInitialize();
    if (!isMaxRound) co_await RoundBanner();
}

Routine BattleWnd::FollowRuling() {
    if (_model->Result != RulingResult::None) co_return;
    if (Kind() == BattleKind::PVP) {
        co_await PVPBattleNextTeam();
    } else if (Kind() == BattleKind::Temple) {
        co_await TempleBattleNextTeam();
    } else if (_ruling == RulingResult::Next_Right_Wave) {
        co_await NextRightWaveAnimation();
    } else {
        co_await ContinueBattleNextTeam();
    }
}

// The order of the steps is that in which the server replays them.
Routine BattleWnd::ChangeField(bool newWave, bool newTeam) {
    _phase = Phase::Change;
    _exit->CloseOtherOverlay();
    co_await Seconds {0.5};
    co_await (newTeam ? _fieldShow->WipeIn() : _fieldShow->OutShow());

    if (Kind() == BattleKind::Temple) _model->SetTempleLeftWaveInfo();
    if (newWave) {
        _roundActionControl->WaveReset();
        _model->TakeStep(OrderType::Wave_Initialize);
        _field->BindUnits(*_model, /*isLeft=*/false);
        WaveShow();
    }
    if (newTeam) {
        _model->TakeStep(OrderType::Next_Team);
        _field->BindUnits(*_model, /*isLeft=*/true);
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
    auto isBoss = [](const Handle<UnitControl>& view) { return view->IsBoss(); };
    if (std::ranges::any_of(_field->Units(/*isLeft=*/false), isBoss)) return _waveShow->PlayBoss();
    _waveShow->PlayWave(_model->NowWave());
}

Routine BattleWnd::RoundBanner() {
    _roundShow->Play(_model->Round);
    co_await Seconds {1};
}

void BattleWnd::RulingShow() {
    _phase = Phase::Over;
    _exit->CloseOtherOverlay();
    // Otherwise the speed button would also speed up the end screens.
    _speedControl->SetNeedChangeSpeed(false);
    Clock::SetScale(1);
    if (_exit->HasBegun()) return;  // the server has closed the battle already
    GuideBattleEnd();
}

}  // namespace game
