#include "ui/battle/units/UnitControl.h"

#include "core/LogManager.h"
#include "core/Widgets.h"
#include "engine/template/Template.h"
#include "engine/ui/Canvas.h"
#include "ui/battle/units/DamageValue.h"

namespace game {

RECORD_FIELDS("BattleJumpDamageInfo", BattleJumpDamageInfo, ElementRate)
COMPONENT_FIELDS(UnitControl, _damageValueTemplate, _canvas, _damageRectTransform, _selectArrow, _teamMemberTargetTip, _enemyTargetTip, _hp,
                 _hpBar, _showHPBar, _deadTip, _clickAreaBtn, _buffEffectParent, _keepBuffectParent, _hpShowSpeed, _jumpDamageYOffset,
                 _jumpDamageTimeInterval)

using Pose = TimelineEnum::ActionType;

namespace {
constexpr float kUnitsPerPixel = 0.01f;
}

Ref<BattleJumpDamageInfo> BattleJumpDamageInfo::Of(const DamageInfo& damage) {
    auto info = New<BattleJumpDamageInfo>();
    info->IsMiss = damage.IsMiss;
    info->IsCrit = damage.IsCrit;
    info->ElementRate = damage.ElementRate;
    return info;
}

void UnitControl::OnCreated() {
    _clickAreaBtn->Click.Add({this, &UnitControl::ClickUnit});
}

void UnitControl::Initialize(bool flipX, Vector3 position, std::shared_ptr<BattleLoadInfo> loadInfo, const Handle<Camera>& camera,
                             bool showHP) {
    Initialize(flipX);
    InitialPosition = position;
    Object().SetPosition(position);
    _loadInfo = std::move(loadInfo);
    _canvas->camera = _mainCamera = camera;
    _canvas->distance = 1;
    _showHP = showHP;
    _isInitialized = true;
}

void UnitControl::SetData(Ref<BattleUnit> unit) {
    Clear();
    _unit = std::move(unit);
    UpdateHPInfo();
    if (!IsAlive()) return;
    // Also without a figure it can be aimed at.
    _clickAreaBtn->Show();
    if (!MakeModel()) return;

    if (!_deadObj) _deadObj = Duplicate<SceneObject>(_loadInfo->DeadUnitObject, _deadTip);
    if (_deadObj) _deadObj->SetLayerBelow(_deadTip->Layer());
    SetSkeletonTopAndCenterYOffset();
    Reset();
    SetWait();
    AnchorMarks();
    ShowKeepBuffEffect();
    CheckKeepBuffEffect();
    ShadowPosition->Show();
    SetShadowBaseScale({_unit->ShadowScaleX, _unit->ShadowScaleY});
}

bool UnitControl::MakeModel() {
    _loadUnit = _loadInfo->GetUnit(UniqueId());
    PositionXZ->Show();
    if (_loadUnit) _skeletonSD = Duplicate<RigView>(_loadUnit->SkeletonSD, BaseScale);
    if (!_skeletonSD) {
        LogManager::LogWarningFormat("Unit {0} has no model at \"{1}\".", _unit->Id, _loadUnit ? _loadUnit->SkeletonSDPath() : Text());
        return false;
    }
    _skeletonSD->hit = true;
    _skeletonSD->Object().SetLayerBelow(Rotation->Layer());
    _skeletonSD->Object().SetScale(Vector3::One * kUnitsPerPixel);
    SetBaseLocalScale(Vector3::One * _unit->SDScale);
    _sdTopOffset = _unit->SDTopOffset;
    return true;
}

void UnitControl::SetSkeletonTopAndCenterYOffset() {
    SkillHero::SetSkeletonTopAndCenterYOffset();
    if (!_skeletonSD || !_skeletonSD->HasRig()) return;
    BaseSkeletonTopYOffset += _sdTopOffset;
    BaseSkeletonCenterYOffset = BaseSkeletonTopYOffset * 0.5f;
}

void UnitControl::UpdateData(Ref<BattleUnit> unit) {
    _unit = std::move(unit);
    if (!_unit) return Clear();
    _clickAreaBtn->Show();
    SetColor(Color::White);
    if (IsAlive()) SetWait();
    StopCostHP();
    UpdateHPInfo();
    CheckKeepBuffEffect();
}

void UnitControl::Clear() {
    if (_skeletonSD) _skeletonSD->Object().Destroy();
    _skeletonSD = {};
    _loadUnit = {};
    _unit = {};
    // Nothing of this unit may stay for the next one.
    ClearKeepBuffEffect();
    BeforeSkillShow();
    _clickAreaBtn->Hide();
    _deadTip->Hide();
    ShadowPosition->Hide();
    Rotation->SetPosition(Vector3::Zero);
    Scale->SetPosition(Vector3::Zero);
    SetLocalPosition(Vector3::Zero);
    SetLocalRecordAngle(Vector3::Zero);
    SetLocalScale(Vector3::One);
}

void UnitControl::SetSelecting(bool selecting) {
    _selectArrow->Show(selecting && IsAlive());
}

void UnitControl::SetTargetTip(bool isTarget) {
    _teamMemberTargetTip->Show(isTarget && IsAlive() && IsLeft());
    _enemyTargetTip->Show(isTarget && IsAlive() && !IsLeft());
}

void UnitControl::BeforeSkillShow() {
    SetSelecting(false);
    SetTargetTip(false);
}

void UnitControl::ClickUnit() {
    ClickAction(this);
}

void UnitControl::SkillShowCheckHide(const Handle<UnitControl>& attacker, const Array<Guid>& targets) {
    if (attacker && attacker != this && !targets.Contains(UniqueId())) PositionXZ->Hide();
}

void UnitControl::TimelineEnd() {
    if (!_unit) return;
    PositionXZ->Show();
    ShowKeepBuffEffect();
    Reset();
}

float UnitControl::SetRun() {
    return SetAnimation(SetAnimationInfo::Whole(Pose::wk, true));
}
float UnitControl::SetCast() {
    return SetAnimation(SetAnimationInfo::Whole(Pose::ct, false));
}
float UnitControl::SetHurt() {
    return SetAnimation(SetAnimationInfo::Whole(Pose::dg, false));
}

void UnitControl::PlayVoice(VoiceUse use) {
    const Asset<AudioClip> clip = _loadUnit ? _loadUnit->GetVoice(use) : nullptr;
    if (clip && PlayVoiceAction) PlayVoiceAction({.Type = TimelineEnum::AudioType::Voice, .Clip = clip});
}
void UnitControl::PlayHurtVoice() {
    PlayVoice(VoiceUse::Hit);
}
void UnitControl::PlayWinVoice() {
    PlayVoice(VoiceUse::BattleWin);
}
void UnitControl::PlaySelectVoice() {
    PlayVoice(VoiceUse::Choose);
}

void UnitControl::OnLateFrame() {
    AnchorMarks();
}

// Hiding has stopped the bar's routines.
void UnitControl::OnHidden() {
    if (!_hp) return;
    _hp->Hide();
    _showHPBar->fill = _hpBar->fill;
}

void UnitControl::AnchorMarks() {
    for (const auto* mark : {&_selectArrow, &_hp}) {
        if ((*mark)->IsShown()) (*mark)->SetAnchorPosition(GetScreenPosition(SkeletonTopWorldPosition()));
    }
    for (const auto* mark : {&_teamMemberTargetTip, &_enemyTargetTip}) {
        if ((*mark)->IsShown()) (*mark)->SetAnchorPosition(GetScreenPosition(SkeletonCenterWorldPosition()));
    }
}

Vector2 UnitControl::GetScreenPosition(Vector3 world) const {
    if (!_mainCamera) return {};
    return (_mainCamera->ToViewport(world).XY() - Vector2 {0.5f, 0.5f}) * _canvas->Object().Size();
}

}  // namespace game
