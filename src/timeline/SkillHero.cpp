#include "timeline/SkillHero.h"

#include "core/extensions/EngineExtension.h"
#include "libs/utilities/Format.h"
#include "timeline/SkeletonOutline.h"
#include "timeline/TimelineEditor.h"

namespace game {

COMPONENT_FIELDS(SkillHero, PositionXZ, PositionY, Shake, Scale, Rotation, BaseScale, ShadowPosition, ShadowScale, ShadowBase, ShadowPic,
                 InitialFlipX, _skeletonSD)

namespace {

using ActionType = TimelineEnum::ActionType;

constexpr float kFramesPerSecond = 30;

float WithSign(float value, bool negative) {
    return negative ? -std::abs(value) : std::abs(value);
}

/// Changes the point about which `outer` turns and grows, without moving anything on the screen.
void MovePivot(SceneObject& outer, SceneObject& inner, Vector3 by) {
    outer.SetPosition(outer.Position() + by);
    inner.SetPosition(inner.Position() - by);
}

bool HasReferPivot(SkillHero::ReferType type, std::string_view caller) {
    if (type <= SkillHero::ReferType::NamedBone) return type != SkillHero::ReferType::UnitBottom;
    Log::Warning(Format("{0}, Unknow ReferType = {1}", caller, type));
    return false;
}

}  // namespace

SetAnimationInfo SetAnimationInfo::Whole(ActionType action, bool loop) {
    return {.EndFrame = -1, .ActionName = AnimationName(action), .Loop = loop};
}

bool SetAnimationInfo::PlayActionRepeatJudge(const SetAnimationInfo& other) const {
    return *this == other && (ActionName == AnimationName(ActionType::fp) || ActionName == AnimationName(ActionType::wk));
}

bool UnitActionInfo::RepeatJudge(const Ref<NXPlayableAsset>& recordAsset, const SetAnimationInfo& recordAction) const {
    return recordAsset && recordAsset == Asset && recordAction.ActionName == AnimationInfo.ActionName;
}

void SkillHero::Initialize(bool flipX) {
    InitialFlipX = flipX;
    Reset();
}

Vector3 SkillHero::WorldPosition() const {
    Vector3 ground = PositionXZ->WorldPosition();
    return {ground.X, PositionY->WorldPosition().Y, ground.Z};
}

void SkillHero::SetWorldPosition(Vector3 position) {
    TransformExtension::AdjustPosition(*PositionXZ, position.X, {}, position.Z);
    TransformExtension::AdjustPosition(*PositionY, {}, position.Y);
}

Vector3 SkillHero::LocalPosition() const {
    Vector3 ground = PositionXZ->Position();
    return {ground.X, PositionY->Position().Y, ground.Z};
}

void SkillHero::SetLocalPosition(Vector3 position) {
    TransformExtension::AdjustLocalPosition(*PositionXZ, position.X, {}, position.Z);
    TransformExtension::AdjustLocalPosition(*PositionY, {}, position.Y);
}

void SkillHero::SetRepelFinalPosition(float) {
    Log::Info("Please override 'SetRepelFinalPosition' Function.");
}

void SkillHero::SetLocalRecordAngle(Vector3 degrees) {
    _localRecordAngle = degrees;
    Rotation->SetAngles(degrees);
}

void SkillHero::SetLocalScale(Vector3 scale) {
    Scale->SetScale(scale);
    SetShadowClipScale(_shadowClipScale);
}

void SkillHero::SetBaseLocalScale(Vector3 scale) {
    BaseScale->SetScale(scale);
    SetSkeletonTopAndCenterYOffset();
    SetShadowBaseScale(_shadowBaseScale);
}

Vector3 SkillHero::GetBaseScaleReference(bool referX, bool referY) const {
    Vector3 scale = BaseLocalScale();
    return {referX ? scale.X : 1, referY ? scale.Y : 1, 1};
}

void SkillHero::SetSkeletonTopAndCenterYOffset() {
    BaseSkeletonTopYOffset = _skeletonSD ? _skeletonSD->SetupHeight() * BaseLocalScale().Y * _skeletonSD->Object().Scale().Y : 0;
    BaseSkeletonCenterYOffset = BaseSkeletonTopYOffset * 0.5f;
}

Vector3 SkillHero::TakeReferPivot(ReferType type, const Text& boneName, std::string_view caller) {
    if (!HasReferPivot(type, caller)) return Vector3::Zero;
    std::optional<Vector3> point = type == ReferType::NamedBone ? GetBoneWorldPosition(boneName) : GetReferPoint(type);
    if (!point) return Vector3::Zero;
    ++_referPivotCount;
    if (_referPivotCount > 1) return Vector3::Zero;
    _referPivotOffset = BaseScale->ToLocal(*point);
    return _referPivotOffset;
}

Vector3 SkillHero::ReturnReferPivot(ReferType type, std::string_view caller) {
    if (!HasReferPivot(type, caller) || _referPivotCount == 0) return Vector3::Zero;
    --_referPivotCount;
    return _referPivotCount == 0 ? _referPivotOffset : Vector3::Zero;
}

void SkillHero::SetRotationPivot(Vector3 offset, ReferType type, const Text& boneName) {
    MovePivot(*Rotation, *BaseScale, offset + TakeReferPivot(type, boneName, "SetRotationPivot"));
}

void SkillHero::RestoreRotationPivot(Vector3 offset, ReferType type) {
    MovePivot(*Rotation, *BaseScale, -(offset + ReturnReferPivot(type, "RestoreRotationPivot")));
}

void SkillHero::SetScalePivot(Vector3 offset, ReferType type, const Text& boneName) {
    MovePivot(*Scale, *Rotation, offset + TakeReferPivot(type, boneName, "SetScalePivot"));
}

void SkillHero::RestoreScalePivot(Vector3 offset, ReferType type) {
    MovePivot(*Scale, *Rotation, -(offset + ReturnReferPivot(type, "RestoreScalePivot")));
}

void SkillHero::ClearUnusedPivot() {
    if (_referPivotCount > 0) return;
    BaseScale->SetPosition(Vector3::Zero);
    _referPivotOffset = Vector3::Zero;
}

Vector3 SkillHero::GetReferPoint(ReferType type, const Text& boneName) const {
    switch (type) {
        case ReferType::UnitBottom: return WorldPosition();
        case ReferType::ImageCenter: return SkeletonCenterWorldPosition();
        case ReferType::ImageTop: return SkeletonTopWorldPosition();
        case ReferType::SkeletonCenter: return CenterWorldPosition();
        case ReferType::SkeletonTop: return TopWorldPosition();
        case ReferType::NamedBone: return GetBoneWorldPosition(boneName).value_or(WorldPosition());
    }
    Log::Warning(Format("GetReferPoint unknow targetReferPointType, type = {0}", type));
    return WorldPosition();
}

Vector3 SkillHero::CenterWorldPosition() const {
    Handle<SceneObject> bone = GetBone("Center");
    return bone ? bone->WorldPosition() : SkeletonCenterWorldPosition();
}

Vector3 SkillHero::TopWorldPosition() const {
    Handle<SceneObject> bone = GetBone("Top");
    return bone ? bone->WorldPosition() : SkeletonTopWorldPosition();
}

Handle<SceneObject> SkillHero::GetBone(const Text& boneName) const {
    return _skeletonSD ? _skeletonSD->Bone(boneName) : nullptr;
}

std::optional<Vector3> SkillHero::GetBoneWorldPosition(const Text& boneName) const {
    if (Handle<SceneObject> bone = GetBone(boneName)) return bone->WorldPosition();
    Log::Warning("GetBoneWorldPosition fail. boneName = " + boneName);
    return std::nullopt;
}

float SkillHero::SetAnimation(const SetAnimationInfo& info) {
    if (!_skeletonSD) return 0;
    // A model that has just replaced another one does not play the recorded animation yet.
    if (_recordAnimationInfo.PlayActionRepeatJudge(info) && _skeletonSD->Current() == info.ActionName) return 0;
    _recordAnimationInfo = info;
    _skeletonSD->loop = info.Loop;
    _skeletonSD->speed = info.TimeScale;
    if (!_skeletonSD->Animations().Contains(info.ActionName)) {
        Log::Warning(Format("{0} has no animation \"{1}\".", Object().Name(), info.ActionName));
        return 0;
    }
    RigEntry& entry = _skeletonSD->Track(0).Play(info.ActionName, info.Loop);
    if (info.StartFrame >= 1) entry.From = static_cast<float>(info.StartFrame) / kFramesPerSecond;
    if (info.EndFrame >= 0) entry.To = static_cast<float>(info.EndFrame) / kFramesPerSecond;
    return entry.To - entry.From;
}

bool SkillHero::IsCasterOfAnother(const Handle<TimelineEditor>& editor) const {
    return std::ranges::any_of(_actionInfos, [&](const HeldAction& held) {
        return held.Role == TimelineEnum::HeroType::Caster && held.Editor && held.Editor != editor && !held.Editor->IsHalted();
    });
}

void SkillHero::SetUnitAction(const Handle<TimelineEditor>& editor, const UnitActionInfo& info) {
    if (!editor || (info.HeroType != TimelineEnum::HeroType::Caster && IsCasterOfAnother(editor))) return;
    if (_recordEditor == editor && info.RepeatJudge(_recordAsset, _recordAnimationInfo)) return;
    _recordEditor = editor;
    _recordAsset = info.Asset;
    SetAnimation(info.AnimationInfo);
    SetFlip(info.FlipX, info.FlipY);
    SkillHero::RemoveUnitAction(editor);
    _actionInfos.Add({editor, info.HeroType});
}

void SkillHero::RemoveUnitAction(const Handle<TimelineEditor>& editor) {
    _actionInfos.RemoveIf([&](const HeldAction& held) { return held.Editor == editor; });
}

void SkillHero::SetInitialFlipX(bool flip) {
    InitialFlipX = flip;
    SetSkeletonFlipX(flip);
}

void SkillHero::SetFlip(bool flipX, bool flipY) {
    if (!_skeletonSD) return;
    SetSkeletonFlipX(InitialFlipX != flipX);
    _skeletonSD->ScaleY = WithSign(_skeletonSD->ScaleY, flipY);
}

void SkillHero::SetSkeletonFlipX(bool isFlip) {
    if (_skeletonSD) _skeletonSD->ScaleX = WithSign(_skeletonSD->ScaleX, isFlip);
}

void SkillHero::SetColor(const Color& color) {
    if (_skeletonSD) _skeletonSD->color = color;
    SetShadowAlpha(color.A);
}

void SkillHero::LookAtCamera(const Handle<Camera>& camera) {
    if (!_skeletonSD || !camera) return;
    SceneObject& model = _skeletonSD->Object();
    Vector3 view = camera->Object().WorldRotation().Angles();
    if (view.Y > 90 && view.Y < 270) view.Y -= 180;  // it never shows its back
    model.SetWorldRotation(Quaternion::FromAngles({view.X, view.Y, model.WorldRotation().Angles().Z}));
}

Handle<GhostTrail> SkillHero::CreatGhost(float spawnInterval, int32_t maximumGhosts, float fadeSpeed, const Color& color) {
    if (!_skeletonSD) return {};
    constexpr float kFadeAtSpeedOne = 3;  // seconds
    Handle<GhostTrail> ghost = _skeletonSD->Object().Add<GhostTrail>();
    ghost->interval = spawnInterval;
    ghost->number = maximumGhosts;
    ghost->fade = kFadeAtSpeedOne / std::max(fadeSpeed, 0.0f);
    ghost->color = color;
    ghost->SetSortOrder(_skeletonSD->SortOrder() - 1);
    return ghost;
}

Handle<SkeletonOutline> SkillHero::CreateOutline(const Handle<SceneObject>& outlineParent, const Color& color, Vector3 offsetPos,
                                                 float drawDelta, const Text& ghostShader, float textureFade) {
    if (!_skeletonSD) return {};
    Handle<SkeletonOutline> outline = _skeletonSD->Object().Add<SkeletonOutline>();
    outline->outlineParent = outlineParent;
    outline->color = color;
    outline->offsetPos = offsetPos;
    outline->drawDelta = drawDelta;
    outline->ghostShader = ghostShader;
    outline->textureFade = textureFade;
    return outline;
}

void SkillHero::SetShadowAlpha(float alpha) {
    if (ShadowPic) ShadowPic->color.A = alpha;
}

void SkillHero::SetShadowBaseScale(Vector2 scale) {
    _shadowBaseScale = scale;
    ShadowBase->SetScale({BaseLocalScale().XY() * scale, 1});
}

void SkillHero::SetShadowClipScale(Vector2 scale) {
    _shadowClipScale = scale;
    ShadowScale->SetScale({LocalScale().XY() * scale, 1});
}

void SkillHero::PlayJumpDamage(int64_t, int32_t, bool, const Ref<JumpDamageInfo>&) {
    Log::Warning("Please override PlayJumpDamage Function.");
}

void SkillHero::PlayRecoverHP(int64_t, int32_t, bool, const Ref<JumpDamageInfo>&) {
    Log::Warning("Please override PlayRecoverHP Function.");
}

void SkillHero::PlayHurtVoice() {
    Log::Warning("Please override PlayHurtVoice Function.");
}

void SkillHero::Reset() {
    _referPivotCount = 0;
    ResetAction();
    ResetColor();
    ResetMove(0);
    ResetRotation();
    ResetScale();
    ResetShadowAlpha();
    ResetShadowMove();
    ResetShadowScale();
    // Shake and camera clips undo these themselves, unless their timeline is stopped.
    SetShake(Vector3::Zero);
    if (_skeletonSD) _skeletonSD->Object().SetRotation({});
}

void SkillHero::ResetAction() {
    if (_actionInfos.IsEmpty()) SetWait();
    SetFlip(false, false);
}

void SkillHero::ResetMove(float repelDistance) {
    if (_skeletonSD) _skeletonSD->Object().SetPosition(Vector3::Zero);
    SetLocalPosition({repelDistance, 0, 0});
}

void SkillHero::ResetRotation() {
    SetLocalRecordAngle(Vector3::Zero);
    Rotation->SetPosition(Vector3::Zero);
    ClearUnusedPivot();
}

void SkillHero::ResetScale() {
    SetLocalScale(Vector3::One);
    Scale->SetPosition(Vector3::Zero);
    ClearUnusedPivot();
}

}  // namespace game
