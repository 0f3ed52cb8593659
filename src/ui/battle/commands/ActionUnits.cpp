#include "ui/battle/commands/ActionUnits.h"

#include "core/Widgets.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "rules/battle/BattleUnit.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(BattleActionUnit, _collider, _mask, _selectingObj, _selectSkillObj, _skillName, _tweenP)
COMPONENT_FIELDS(SelectActionUnit, _hpValue, _stValue, _showBuffInfoBtn, _coverAttackBtn, _coverAttackOn, _deadColor)

namespace {

constexpr uint32_t kHPOfMax = 175, kSTOfMax = 176;

bool CanCover(const BattleUnit& unit) {
    return std::ranges::any_of(unit.Buffs(),
                               [](const Ref<Buff>& buff) { return buff->Effect() == BuffEffect::CoverAttack && buff->HaveTimes(); });
}

}  // namespace

void BattleActionUnit::Initialize() {
    SetMask(false);
    SetSelect(false);
    SetSelectSkill(nullptr);
    Object().Pointer(PointerKind::Click).Add({this, &BattleActionUnit::OnClick});
    Object().Pointer(PointerKind::BeginDrag).Add({this, &BattleActionUnit::OnBeginDrag});
    Object().Pointer(PointerKind::Drag).Add({this, &BattleActionUnit::OnDrag});
    Object().Pointer(PointerKind::EndDrag).Add({this, &BattleActionUnit::OnEndDrag});
    Object().Pointer(PointerKind::Drop).Add({this, &BattleActionUnit::OnDrop});
}

void BattleActionUnit::SetData(const Ref<BattleUnit>& unit) {
    if (unit != _unit) _commandCustom = nullptr;  // the next team must not inherit the settings of the last
    _unit = unit;
    Show(bool(unit));
    if (!unit) return;
    ShowPortrait(Format("{0}", unit->PicId));
    SetSelect(false);
    SetMask(false);  // a team may fall before all its turns have come
    UpdateData();
}

void BattleActionUnit::UpdateData() {
    _coverAttack = _unit->ToCoverAttack;
    if (!CanAct()) {
        SetSelect(false);
        SetSelectSkill(nullptr);
    }
    ShowState();
}

void BattleActionUnit::SetSelect(bool select) {
    _select = select;
    _selectingObj->Show(select);
}

void BattleActionUnit::SetMask(bool shown) {
    _mask->Show(shown);
}

void BattleActionUnit::SetSelectSkill(const Ref<SkillInfo>& skill, const Guid& target) {
    _selectSkill = skill;
    _target = target;
    _selectSkillObj->Show(bool(skill));
    _skillName->text = skill ? skill->Xml().Name : Text();
}

bool BattleActionUnit::CanAct() const {
    return IsAlive() && !_unit->DontActive();
}

Ref<BattleUnitCommandCustom> BattleActionUnit::CommandCustom() const {
    if (_commandCustom) return _commandCustom;
    return _unit ? _unit->CommandCustom() : nullptr;
}

UnitUseSkillData BattleActionUnit::GetUseSkillData() {
    SetSelect(false);
    SetMask(true);
    return {.Attacker = UniqueId(),
            .Skill = _selectSkill,
            .Target = _target,
            .ToCoverAttack = _coverAttack,
            .SetCommandCustom = true,
            .CommandCustom = CommandCustom()};
}

bool BattleActionUnit::Moving() const {
    return _tweenP->IsRunning();
}

void BattleActionUnit::SlideTo(Vector3 position) {
    _tweenP->StartHere();
    _tweenP->to = position;
    _tweenP->Restart();
}

void BattleActionUnit::PlaceAt(Vector3 position) {
    _tweenP->Stop();
    Object().SetPosition(position);
}

void BattleActionUnit::OnClick(const PointerEvent&) {
    if (!IsSkillShowing && !_isDrag) SelectAction(*this);
}

void BattleActionUnit::OnBeginDrag(const PointerEvent& event) {
    if (IsSkillShowing || Moving()) return;
    _isDrag = true;
    _collider->hit = false;  // so that the icon below takes the drop
    Object().MoveToLast();
    OnDrag(event);
    BeginDragAction(*this);
}

void BattleActionUnit::OnDrag(const PointerEvent& event) {
    if (!_isDrag) return;
    const Vector2 screen = Screen::Size();
    const Vector2 onCanvas = (event.Position - screen / 2) * (kCanvasHeight / screen.Y);
    Object().SetWorldPosition(Canvas::Around(Object())->Object().ToWorld({onCanvas.X, onCanvas.Y, 0}));
}

void BattleActionUnit::OnEndDrag(const PointerEvent&) {
    if (!std::exchange(_isDrag, false)) return;
    _collider->hit = true;
    EndDragAction(*this);
}

void BattleActionUnit::OnDrop(const PointerEvent&) {
    if (!IsSkillShowing) DropAction(*this);
}

void SelectActionUnit::Initialize(Action<const Ref<BattleUnit>&> clickShowBuffInfoAction, Action<const Ref<BattleUnit>&> clickCoverAttack) {
    _showBuffInfoBtn->Click.Add({this, [=, this] { clickShowBuffInfoAction(_unit); }});
    _coverAttackBtn->Click.Add({this, [=, this] { clickCoverAttack(_unit); }});
}

void SelectActionUnit::SetData(const Ref<BattleUnit>& unit, bool coverAttack) {
    _unit = unit;
    Hide();
    if (!unit) return;
    ShowPortrait(UnitPicName(*unit));
    _heroIcon->color = unit->IsAlive() ? Color::White : _deadColor;
    _coverAttackBtn->Show(CanCover(*unit));
    SetCoverAttack(coverAttack);
    ShowState();
    _hpValue->text = FormatString(kHPOfMax, unit->HP(), unit->MaxHP());
    _stValue->text = FormatString(kSTOfMax, unit->ST(), unit->MaxST);
    Show();
}

}  // namespace game
