/*
 * Runs the phase in which the player gives the units their skills. SetUnitAction unlocks the strip
 * and selects a unit; SelectSkill stores the choice on its icon and goes on to the next icon that
 * still needs one, until SetActionEnd locks the strip and fires SetUnitActionEndAction.
 * GetUnitUseSkillDatas collects the commands in the order of _actionUnits, which dragging
 * rearranges. Selecting and dragging both obey the lock _isSkillShowing, of which the icons hold
 * copies. Initialize and InitializeActionUnits must run before the phase.
 */
#include "ui/battle/commands/RoundActionControl.h"

#include "core/Ask.h"
#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Heroes.h"
#include "rules/battle/BattleUnit.h"
#include "rules/battle/skills/TargetSelection.h"
#include "ui/battle/BattleWnd.h"
#include "ui/battle/commands/ActionUnits.h"
#include "ui/battle/commands/BattleAISetWnd.h"
#include "ui/battle/commands/BattleUnitSkill.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/shared/Guide.h"

namespace game {

COMPONENT_FIELDS(RoundActionControl, _unitSkills, _aceSkill, _actionUnitTemplate, _actionUnitArea, _actionUnitParent, _operationOptionArea,
                 _selectActionUnit, _oneWaveAutoBattleBtn, _manualOperationBtn, _stopOperationBtn, _aiSetBtn, _unitXSpacing)

namespace {

using SaveResult = M2C_SetHeroCommandCustom::ResultType;
const ResultTexts<M2C_SetHeroCommandCustom> kSetHeroCommandCustom {
    {SaveResult::Load_Db_Fail, 9321}, {SaveResult::Account_Not_Find, 9322}, {SaveResult::Hero_Not_Find, 9325}};

void RecvSetHeroCommandCustom(Ref<M2C_SetHeroCommandCustom> reply) {
    kSetHeroCommandCustom.ShowError(reply);
}

// Searches in strip order and returns null when nothing fits. Through std::invoke the test can be
// a lambda or a member function such as &BattleActionUnit::Select.
Handle<BattleActionUnit> FirstThat(const Array<Handle<BattleActionUnit>>& icons, auto fits) {
    auto found = std::ranges::find_if(icons, [&](const Handle<BattleActionUnit>& icon) { return std::invoke(fits, *icon); });
    return found == icons.end() ? nullptr : *found;
}

}  // namespace

void RoundActionControl::Initialize() {
    Option = OperationOption::None;
    _selectActionUnit->Initialize({this, [this](const Ref<BattleUnit>& unit) { ShowBuffInfoAction(unit); }},
                                  {this, &RoundActionControl::ClickCoverAttackBtn});
    _selectActionUnit->Hide();
    for (const Handle<BattleUnitSkill>& button : _unitSkills) button->Initialize({this, &RoundActionControl::SelectSkill});
    _aceSkill->Initialize({this, &RoundActionControl::SelectSkill});

    _oneWaveAutoBattleBtn->Click.Add({this, [this] { ClickOperationOption(OperationOption::AutoBattle); }});
    _manualOperationBtn->Click.Add({this, [this] { ClickOperationOption(OperationOption::ManualOperation); }});
    _stopOperationBtn->Click.Add({this, &RoundActionControl::ClickStopOperation});
    _aiSetBtn->Click.Add({this, &RoundActionControl::ClickAISet});
    SetOperationOptionBtn(false);
    SetStopOperationBtn(false);
}

// The strip.

void RoundActionControl::InitializeActionUnits(const Array<Ref<BattleUnit>>& units) {
    Array<Ref<BattleUnit>> present = units;
    // Closes the gaps, so that the units A, null, B take slots 0 and 1.
    present.RemoveIf([](const Ref<BattleUnit>& unit) { return !unit; });
    while (_actionUnits.Count() < present.Count()) AddActionUnit();
    // Icons are reused and stay in the array: if five exist and three units come, slots 3 and 4
    // get null and become spare.
    for (uint32_t slot = 0; slot < _actionUnits.Count(); ++slot)
        _actionUnits[slot]->SetData(slot < present.Count() ? present[slot] : nullptr);
    _actionUnitArea->Hide();
    SetIsSkillShowing(true);
}

void RoundActionControl::AddActionUnit() {
    Handle<BattleActionUnit> icon = Duplicate(_actionUnitTemplate, _actionUnitParent);
    icon->Initialize();
    // The icon is not in the array yet, so the count is its own slot. The third icon gets slot 2,
    // at x = 2 * 180 = 360 with the default spacing.
    icon->PlaceAt(SlotPosition(static_cast<int>(_actionUnits.Count())));
    icon->IsSkillShowing = _isSkillShowing;
    icon->SelectAction = {this, &RoundActionControl::SelectUnit};
    icon->BeginDragAction = {this, &RoundActionControl::BeginDragUnit};
    icon->EndDragAction = {this, &RoundActionControl::EndDragUnit};
    icon->DropAction = {this, &RoundActionControl::DropUnit};
    _actionUnits.Add(icon);
}

void RoundActionControl::InitializeShow() {
    _actionUnitArea->Show();
}

void RoundActionControl::SetIsSkillShowing(bool locked) {
    _isSkillShowing = locked;
    for (const Handle<BattleActionUnit>& icon : _actionUnits) icon->IsSkillShowing = locked;
}

Handle<BattleActionUnit> RoundActionControl::FindActionUnit(const Guid& uniqueId) const {
    // Spare icons are passed over before the ids are compared, so an empty id cannot find one of
    // them.
    return FirstThat(_actionUnits, [&](const BattleActionUnit& icon) { return icon.Unit() && icon.UniqueId() == uniqueId; });
}

Handle<BattleActionUnit> RoundActionControl::SelectedActionUnit() const {
    return FirstThat(_actionUnits, &BattleActionUnit::Select);
}

void RoundActionControl::ResetSelectSkill() {
    for (const Handle<BattleActionUnit>& icon : _actionUnits) icon->SetSelectSkill(nullptr);
}

void RoundActionControl::WaveReset() {
    ResetSelectSkill();
    for (const Handle<BattleActionUnit>& icon : _actionUnits) {
        icon->SetMask(false);
        icon->SetSelect(false);
    }
}

// Automatic or by hand.

void RoundActionControl::SetOperationOptionBtn(bool shown) {
    _operationOptionArea->Show(shown);
}

void RoundActionControl::SetStopOperationBtn(bool shown) {
    _stopOperationBtn->Show(shown);
}

void RoundActionControl::ClickOperationOption(OperationOption option) {
    // Set before AfterSelectOptionAction fires, so that its handler can read the choice.
    Option = option;
    SetOperationOptionBtn(false);
    AfterSelectOptionAction();
}

void RoundActionControl::ClickStopOperation() {
    Option = OperationOption::None;
    SetStopOperationBtn(false);
    // SetActionEnd hides _selectActionUnit, so if it is hidden no command is being chosen and
    // clearing Option is enough. Otherwise the choices made so far are dropped and the options are
    // offered again, with the strip unlocked.
    if (!_selectActionUnit->IsShown()) return;
    _selectActionUnit->Hide();
    SetOperationOptionBtn(true);
    SetIsSkillShowing(false);
    WaveReset();
}

void RoundActionControl::ClickAutoBtnProcess() {
    Option = OperationOption::None;
    SetOperationOptionBtn(false);
    SetStopOperationBtn(false);
}

void RoundActionControl::ResetOperationOption() {
    // AutoBattle passes through untouched and carries on into the next wave; only a manual choice
    // falls back to None.
    if (Option != OperationOption::ManualOperation) return;
    Option = OperationOption::None;
    SetStopOperationBtn(false);
}

// The choice.

void RoundActionControl::SetUnitAction() {
    SetIsSkillShowing(false);
    for (const Handle<BattleActionUnit>& icon : _actionUnits) icon->SetSelect(false);
    // These are two different tests. The phase ends at once if no unit can act, but the selection
    // starts with the first living unit. The dereference relies on a unit that can act also being
    // alive.
    if (!FirstThat(_actionUnits, &BattleActionUnit::CanAct)) return SetActionEnd();
    SelectUnit(*FirstThat(_actionUnits, &BattleActionUnit::IsAlive));
}

void RoundActionControl::SelectUnit(BattleActionUnit& icon) {
    // After "stop" the player is asked how to go on. A tap on a unit means to play by hand.
    if (_operationOptionArea->IsShown()) ClickOperationOption(OperationOption::ManualOperation);
    // Tested only after the option click, because the handler that the click runs can change the
    // lock.
    if (_isSkillShowing) return;
    // Selecting a unit that already has a command takes that command back, so it must be given
    // anew.
    icon.SetMask(false);
    icon.SetSelectSkill(nullptr);
    // Fires before SetSkills, which passes _selectTarget to the buttons. A target that the handler
    // sets through SetSelectTarget is therefore already in use there.
    SelectUnitAction(icon.UniqueId());
    for (const Handle<BattleActionUnit>& other : _actionUnits) other->SetSelect(other.Get() == &icon);
    _selectActionUnit->SetData(icon.Unit(), icon.CoverAttack());
    SetSkills(icon);
}

// The ace skill goes to its own button and the others fill _unitSkills in order. With four buttons
// and three such skills the fourth button gets null; with five skills the last one gets no button
// and a warning is logged.
void RoundActionControl::SetSkills(const BattleActionUnit& icon) {
    Ref<SkillInfo> ace;
    Array<Ref<SkillInfo>> others;
    for (const Ref<SkillInfo>& skill : icon.Unit()->GetBattleSkills()) {
        if (skill->Type() == SkillType::AceSkill) {
            ace = skill;
        } else {
            others.Add(skill);
        }
    }
    if (others.Count() > _unitSkills.Count()) LogManager::LogWarning("UnitSkill amount is not enough.");
    for (uint32_t i = 0; i < _unitSkills.Count(); ++i) {
        _unitSkills[i]->SetData(icon.Unit(), i < others.Count() ? others[i] : nullptr, _selectTarget);
    }
    _aceSkill->SetData(icon.Unit(), ace, _selectTarget);
}

void RoundActionControl::SetSelectTarget(const Handle<UnitControl>& target) {
    _selectTarget = target;
    if (target) {
        // A reference, so the assignment changes the member itself. Picking an enemy leaves the
        // remembered teammate in place, and a null target clears neither of them.
        Handle<UnitControl>& lastOfSide = target->IsLeft() ? SelectMember : SelectEnemy;
        lastOfSide = target;
    }
    for (const Handle<BattleUnitSkill>& button : _unitSkills) button->SetTarget(target);
    _aceSkill->SetTarget(target);
}

// The skill decides the side, not the latest pick: a skill for teammates takes SelectMember even
// if an enemy was picked afterwards. A target that is missing or no longer alive gives an empty
// Guid.
Guid RoundActionControl::TargetOf(const SkillInfo& skill, const BattleActionUnit& icon) const {
    if (skill.TargetType() == SkillTargetType::Self) return icon.UniqueId();
    const Handle<UnitControl>& view = SideOf(skill.TargetType()) == TargetSide::Teammates ? SelectMember : SelectEnemy;
    return view && view->IsAlive() ? view->UniqueId() : Guid();
}

void RoundActionControl::SelectSkill(const Ref<SkillInfo>& skill) {
    Handle<BattleActionUnit> icon = SelectedActionUnit();
    if (!icon || !skill) return;
    icon->SetSelect(false);
    icon->SetMask(true);
    // The target is fixed at this moment. A later pick does not change a command already given.
    icon->SetSelectSkill(skill, TargetOf(*skill, *icon));
    // The search starts at the front of the strip and not behind this icon. If the player commands
    // slot 2 first, slot 0 comes next if it still needs a command.
    Handle<BattleActionUnit> next = FirstThat(_actionUnits, std::not_fn(&BattleActionUnit::SelectSkillEnd));
    if (!next) return SetActionEnd();
    SelectUnit(*next);
}

void RoundActionControl::ClickCoverAttackBtn(const Ref<BattleUnit>& unit) {
    Handle<BattleActionUnit> icon = FindActionUnit(unit->UniqueId);
    if (!icon) return;
    // The icon in the strip owns this setting. The card of the selected unit only gets a copy to
    // show, here and in SelectUnit.
    icon->SwitchCoverAttack();
    _selectActionUnit->SetCoverAttack(icon->CoverAttack());
}

void RoundActionControl::SetActionEnd() {
    // Locks the strip before the action fires, so that taps and drags cannot change the commands
    // while its handler works with them.
    SetIsSkillShowing(true);
    for (const Handle<BattleUnitSkill>& button : _unitSkills) button->Hide();
    _selectActionUnit->Hide();
    SetUnitActionEndAction();
}

Array<UnitUseSkillData> RoundActionControl::GetUnitUseSkillDatas() {
    Array<UnitUseSkillData> datas = Empty;
    for (const Handle<BattleActionUnit>& icon : _actionUnits) {
        // The test is whether the unit can act now, not whether it was given a skill, so units
        // without a command are included too.
        if (icon->CanAct()) datas.Add(icon->GetUseSkillData());
    }
    return datas;
}

// While the actions are shown.

void RoundActionControl::SetSkillShowing(const Guid& attacker) {
    // Lifts the mask that SelectSkill put on when the command was given.
    if (auto icon = FindActionUnit(attacker)) icon->SetMask(false);
}

void RoundActionControl::SetSkillShowEnd(const Guid& attacker, const Ref<SkillInfo>& skill) {
    using enum SkillType;
    const SkillType type = skill ? skill->Type() : None;
    Handle<BattleActionUnit> icon = FindActionUnit(attacker);
    // Any other type, and a missing skill, which counts as None, leaves the chosen skill on the
    // icon.
    if (icon && (type == NormalAtk || type == ActiveSkill || type == AceSkill)) icon->SetSelectSkill(nullptr);
}

void RoundActionControl::UpdateUnitData(const Ref<BattleUnit>& unit) {
    Handle<BattleActionUnit> icon = unit ? FindActionUnit(unit->UniqueId) : nullptr;
    if (!icon) return;
    icon->UpdateData();
    // The skill buttons belong to the selected unit, so an update of another unit leaves them
    // alone.
    if (icon->Select()) SetSkills(*icon);
}

// The order.

void RoundActionControl::BeginDragUnit(BattleActionUnit& icon) {
    if (!_isSkillShowing) _dragUnit = icon;
}

void RoundActionControl::DropUnit(BattleActionUnit& dropIcon) {
    if (!_dragUnit || _isSkillShowing || dropIcon.Moving()) return;
    // Both indices are taken before the removal, and the dragged icon ends up at "to" in either
    // direction. In A B C D, dropping A on C gives from 0 and to 2: removal leaves B C D,
    // insertion makes B C A D, and B and C slide to slots 0 and 1.
    const int from = _actionUnits.IndexOf(_dragUnit), to = _actionUnits.IndexOf(dropIcon);
    _actionUnits.RemoveAt(from);
    _actionUnits.Insert(to, _dragUnit);
    for (int slot = std::min(from, to); slot <= std::max(from, to); ++slot) {
        if (slot != to) _actionUnits[slot]->SlideTo(SlotPosition(slot));
    }
    _dragUnit->PlaceAt(SlotPosition(to));
    ChangePositionEnd();
}

void RoundActionControl::EndDragUnit(BattleActionUnit& icon) {
    _dragUnit = nullptr;
    // The current index is the new slot after a successful drop and the old one otherwise, so a
    // missed drop sends the icon back. DropUnit must run before this method, since it needs
    // _dragUnit.
    icon.PlaceAt(SlotPosition(_actionUnits.IndexOf(icon)));
}

// The settings for automatic play.

void RoundActionControl::ClickAISet() {
    Array<BattleAISetWnd::UnitSettings> units;
    for (const Handle<BattleActionUnit>& icon : _actionUnits) {
        if (icon->Unit()) units.Add({icon->Unit(), icon->CommandCustom()});
    }
    BattleAISetWnd::Create(units, &RoundActionControl::SetUnitCommandCustom);
}

void RoundActionControl::HideAISet() {
    _aiSetBtn->Hide();
}

// Static, so the callback does not depend on the control that opened the settings. Icons of the
// current battle take the new values without waiting for the reply, and the records are sent even
// if no battle is found.
void RoundActionControl::SetUnitCommandCustom(Array<Ref<SetHeroCommandCustom>> records) {
    if (records.IsEmpty()) return;
    // The next battle may have begun while the player chose.
    const auto battle = World::FindFirst<BattleWnd>();
    if (const auto now = battle ? battle->Object().Below<RoundActionControl>(true) : nullptr) {
        for (const Ref<SetHeroCommandCustom>& record : records) {
            if (auto icon = now->FindActionUnit(record->Id)) icon->SetCommandCustom(record->CommandCustom);
        }
    }
    Ask(New<C2M_SetHeroCommandCustom>({.Datas = records}), &RecvSetHeroCommandCustom);
}

// The tutorial.

Ref<BattleUnit> RoundActionControl::SelectedUnit() const {
    Handle<BattleActionUnit> icon = SelectedActionUnit();
    if (!icon || !icon->Unit()) LogManager::LogWarningFormat("{0} is null.", icon ? "BattleUnit" : "ActionUnit");
    return icon ? icon->Unit() : nullptr;
}

void RoundActionControl::SelectNormaATK() {
    if (Ref<BattleUnit> unit = SelectedUnit()) SelectSkill(unit->NormalAtk);
}

void RoundActionControl::SeletSkill1() {
    Ref<BattleUnit> unit = SelectedUnit();
    if (!unit) return;
    // Takes the first active skill that is open for use; if there is none, no command is given.
    auto open = std::ranges::find_if(unit->ActiveSkills(), [](const Ref<SkillInfo>& skill) { return skill->IsOpenUse(); });
    if (open != unit->ActiveSkills().end()) SelectSkill(*open);
}

void RoundActionControl::SelectAceSkill() {
    // SelectSkill ignores null, so a unit without an ace skill simply stays selected.
    if (Ref<BattleUnit> unit = SelectedUnit()) SelectSkill(unit->AceSkill);
}

void RoundActionControl::ChangePositionEnd() {
    Guide::PositionChanged();
}

}  // namespace game
