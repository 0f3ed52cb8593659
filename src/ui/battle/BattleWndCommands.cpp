// The window's part in the command phase: the choice between automatic and manual play, the targets, and the tutorial's hooks.

#include "core/Tables.h"
#include "settings/ParameterSetting.h"
#include "ui/battle/BattleWnd.h"
#include "ui/battle/commands/AutoBattleControl.h"
#include "ui/battle/commands/BuffInfoWnd.h"
#include "ui/battle/commands/PVPUnitInfo.h"
#include "ui/battle/commands/RoundActionControl.h"
#include "ui/battle/commands/SelectTargetInfo.h"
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
    if (_isExitBattle || _clickLock || _raidEnd || !_initialized) return;
    _roundActionControl->ClickAutoBtnProcess();
    if (isAuto && !_battlePlaying) _roundActionControl->SetActionEnd();
}

// Targets.

void BattleWnd::ClickUnit(const Handle<UnitControl>& view) {
    if (_battlePlaying || !view || !view->Unit() || (!view->IsLeft() && !view->IsAlive())) return;
    MarkTarget(view);
    if (!IsSharedBoss() || !view->IsLeft()) _selectTargetInfo->SetData(view->Unit());
}

void BattleWnd::MarkTarget(const Handle<UnitControl>& target) {
    for (const Handle<UnitControl>& view : AllUnits()) view->SetTargetTip(view == target);
    _roundActionControl->SetSelectTarget(target);
}

void BattleWnd::CheckSelectTarget() {
    RoundActionControl& commands = *_roundActionControl;
    const Handle<UnitControl> target = IsAlive(commands.SelectTarget()) ? commands.SelectTarget() : FirstAlive(_rightUnits);
    if (!target) return;  // other players have beaten a shared boss meanwhile
    MarkTarget(target);
    _selectTargetInfo->SetData(IsSharedBoss() && target->IsLeft() ? _model->GetBoss() : target->Unit());
    if (!IsAlive(commands.SelectMember)) commands.SelectMember = FirstAlive(_leftUnits);
}

void BattleWnd::SetSelectUnit(const Guid& uniqueId) {
    for (const Handle<UnitControl>& view : _leftUnits) {
        view->SetSelecting(view->UniqueId() == uniqueId);
        if (view->UniqueId() == uniqueId) view->PlaySelectVoice();
    }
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
}

void BattleWnd::GuideRoundStartAction() {
    Guide::RoundBegins(this, IsFirstBattle(), _model->Round);
}

void BattleWnd::GuideRoundEndAction() {
    // No step records this, which is why the first battle is never sent.
    if (!IsFirstBattle() || _model->Round != 1) return;
    if (Ref<BattleUnit> unit = _model->GetBattleUnit(true, 0)) unit->SetST(unit->MaxST);
}

void BattleWnd::GuideBattleEnd() {
    IsFirstBattle() ? Guide::Next() : SendBattleEnd();
}

void BattleWnd::Battle2_End() {
    Guide::EndWithLogin();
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
    if (index >= 0 && std::cmp_less(index, _rightUnits.Count())) ClickUnit(_rightUnits[index]);
}

void BattleWnd::ExitBattle_1_ForGuide() {
    ExitBattle();
}

void BattleWnd::ExitBattle_2_ForGuide(Row<StageSetting>) {
    SkipEndBattleWnd();
}

}  // namespace game
