// What the player can do during a battle: the menu, automatic or manual play, the targets. Then the tutorial's steps.

#include "core/Tables.h"
#include "settings/ParameterSetting.h"
#include "state/managers/AutoNextBattleManager.h"
#include "ui/battle/BattleWnd.h"
#include "ui/battle/commands/AutoBattleControl.h"
#include "ui/battle/commands/BattleSwitch.h"
#include "ui/battle/commands/BuffInfoWnd.h"
#include "ui/battle/commands/PVPUnitInfo.h"
#include "ui/battle/commands/RoundActionControl.h"
#include "ui/battle/commands/SelectTargetInfo.h"
#include "ui/battle/ends/BattleEnding.h"
#include "ui/battle/ends/BattleExit.h"
#include "ui/battle/ends/BattleMenu.h"
#include "ui/battle/ends/SharedFight.h"
#include "ui/battle/units/BattleField.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/shared/Guide.h"

namespace game {

namespace {

bool IsAlive(const Handle<UnitControl>& view) {
    return view && view->IsAlive();
}

Handle<UnitControl> FirstAlive(const Array<Handle<UnitControl>>& views) {
    auto found = std::ranges::find_if(views, IsAlive);
    return found == views.end() ? nullptr : *found;
}

}  // namespace

void BattleWnd::InitializeCommandPanels() {
    const Action<const Ref<BattleUnit>&> showBuffInfo {this, &BattleWnd::ShowBuffInfo};
    _selectTargetInfo->Initialize(Kind());
    _selectTargetInfo->ShowBuffInfoAction = showBuffInfo;

    _autoBattleControl->Initialize(Kind());
    _autoBattleControl->ClickAutoAction = {this, &BattleWnd::ClickAuto};

    _roundActionControl->Initialize();
    _roundActionControl->SetUnitActionEndAction = {this, &BattleWnd::SetUnitActionEnd};
    _roundActionControl->SelectUnitAction = {this, &BattleWnd::SetSelectUnit};
    _roundActionControl->ShowBuffInfoAction = showBuffInfo;
    _roundActionControl->AfterSelectOptionAction = {this, &BattleWnd::AfterSelectOperationOption};

    _pvpUnitInfo->Show(Kind() == BattleKind::PVP);
    if (_pvpUnitInfo->IsShown()) _pvpUnitInfo->Initialize();
    _pvpUnitInfo->ShowBuffInfoAction = showBuffInfo;
    _buffInfoWnd->Initialize();

    _menuBtn->Click.Add({this, &BattleWnd::ClickMenuBtn});
    _back = EscapeManager::Entry({this, &BattleWnd::PressBack});
    _battleMenu->Initialize(_entry.IsReplay, Kind());
    _battleMenu->ResumeAction = {this, &BattleWnd::TakeOptions};
    _battleMenu->ExitBattleAction = {_exit.Get(), &BattleExit::MenuExitBattle};
}

bool BattleWnd::AnswersPlayer() const {
    return _phase < Phase::Change && !_sharedFight->HasEnded() && !_exit->HasBegun();
}

void BattleWnd::ClickMenuBtn() {
    if (AnswersPlayer() && !_battleMenu->IsShown()) _battleMenu->Open();
}

void BattleWnd::TakeOptions() {
    _speedControl->TakeOption();
    _autoBattleControl->TakeOption();
}

void BattleWnd::PressBack() {
    if (IsInitialized() && !Service<AutoNextBattleManager>().Auto() && _menuBtn->IsShown()) ClickMenuBtn();
}

void BattleWnd::AfterSelectOperationOption() {
    if (_roundActionControl->Option == RoundActionControl::OperationOption::AutoBattle) {
        _roundActionControl->SetStopOperationBtn(true);
        return _roundActionControl->SetActionEnd();
    }
    _roundActionControl->SetStopOperationBtn(!Guide::IsRunning());
    CheckSelectTarget();
    _roundActionControl->SetUnitAction();
    GuideRoundStartAction();
}

void BattleWnd::ClickAuto(bool isAuto) {
    if (!IsInitialized() || !AnswersPlayer()) return;
    _roundActionControl->ClickAutoBtnProcess();
    if (isAuto && _phase == Phase::Commands) _roundActionControl->SetActionEnd();
}

// Targets.

void BattleWnd::ClickUnit(Handle<UnitControl> view) {
    if (_phase > Phase::Commands || !view || !view->Unit()) return;
    if (!view->IsLeft() && !view->IsAlive()) return;  // dead teammates can still be looked at
    MarkTarget(view);
    if (!_sharedFight->IsOn() || !view->IsLeft()) _selectTargetInfo->SetData(view->Unit());
}

void BattleWnd::MarkTarget(const Handle<UnitControl>& target) {
    for (const Handle<UnitControl>& view : _field->AllUnits()) view->SetTargetTip(view == target);
    _roundActionControl->SetSelectTarget(target);
}

void BattleWnd::CheckSelectTarget() {
    RoundActionControl& commands = *_roundActionControl;
    Handle<UnitControl> target = commands.SelectTarget();
    if (!IsAlive(target)) target = FirstAlive(_field->Units(/*isLeft=*/false));
    if (!target) return;  // other players have beaten a shared boss meanwhile
    MarkTarget(target);
    _selectTargetInfo->SetData(_sharedFight->IsOn() && target->IsLeft() ? _model->GetBoss() : target->Unit());
    if (!IsAlive(commands.SelectMember)) commands.SelectMember = FirstAlive(_field->Units(/*isLeft=*/true));
}

void BattleWnd::SetSelectUnit(const Guid& uniqueId) {
    for (const Handle<UnitControl>& view : _field->Units(/*isLeft=*/true)) {
        view->SetSelecting(view->UniqueId() == uniqueId);
        if (view->UniqueId() == uniqueId) view->PlaySelectVoice();
    }
}

void BattleWnd::ShowBuffInfo(const Ref<BattleUnit>& unit) {
    if (unit && _phase <= Phase::Commands) _buffInfoWnd->Open(unit);
}

// The tutorial.

bool BattleWnd::IsFirstBattle() const {
    return Guide::IsRunning() && _model->Parameter1() == _battle1_StageId;
}

void BattleWnd::GuideInitialize() {
    if (!Guide::IsRunning()) return;
    _battle1_StageId = GetParameter<uint32_t>(ParameterDefine::Guide_Main_Battle_1);
    if (!IsFirstBattle()) return;
    _speedControl->ShowMask();
    _autoBattleControl->ShowMask();
    _skillShowSkipControl->ShowMask();
    _roundActionControl->HideAISet();
}

void BattleWnd::GuideRoundStartAction() {
    Guide::RoundBegins(this, IsFirstBattle(), _model->Round);
}

void BattleWnd::GuideRoundEndAction() {
    // No step records this, which is why the first battle is never sent.
    if (!IsFirstBattle() || _model->Round != 1) return;
    if (Ref<BattleUnit> unit = _model->GetBattleUnit(/*isLeft=*/true, 0)) unit->SetST(unit->MaxST);
}

void BattleWnd::GuideBattleEnd() {
    if (IsFirstBattle()) return Guide::Next();
    _ending->SendBattleEnd();
}

void BattleWnd::Battle1_SelectNomarlATK() {
    _roundActionControl->SelectNormaATK();
}

void BattleWnd::Battle1_SelectSkill1() {
    _roundActionControl->SeletSkill1();
}

void BattleWnd::Battle1_SelectAceSkill() {
    _roundActionControl->SelectAceSkill();
}

void BattleWnd::Battle2_SelectTarget(int32_t index) {
    const BattleField::Views& enemies = _field->Units(/*isLeft=*/false);
    if (index >= 0 && std::cmp_less(index, enemies.Count())) ClickUnit(enemies[index]);
}

void BattleWnd::ExitBattle_1_ForGuide() {
    _exit->ExitBattle();
}

void BattleWnd::ExitBattle_2_ForGuide(Row<StageSetting>) {
    _exit->SkipEndBattleWnd();
}

}  // namespace game
