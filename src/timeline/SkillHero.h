#pragma once

#include "engine/render/Camera.h"
#include "engine/render/SpriteView.h"
#include "engine/scene/OptionalHandle.h"
#include "engine/skeleton/RigView.h"
#include "timeline/NXPlayableAsset.h"
#include "timeline/TargetInfo.h"

namespace game {

class SkeletonOutline;
class TimelineEditor;

/// An animation to play. Frames count at 30 a second.
struct SetAnimationInfo {
    int32_t StartFrame = 0;
    int32_t EndFrame = 0;  // -1: to its end
    Text ActionName;
    bool Loop = false;
    float TimeScale = 1;

    friend bool operator==(const SetAnimationInfo&, const SetAnimationInfo&) = default;
    /// From its first frame to its last.
    static SetAnimationInfo Whole(TimelineEnum::ActionType action, bool loop);
    static SetAnimationInfo WaitAnimationInfo() { return Whole(TimelineEnum::ActionType::fp, true); }
    /// True when both play the same resting or walking animation, so that it need not start again.
    bool PlayActionRepeatJudge(const SetAnimationInfo& other) const;
};

/// What an action clip asks of a unit.
struct UnitActionInfo {
    TimelineEnum::HeroType HeroType = TimelineEnum::HeroType::Caster;
    SetAnimationInfo AnimationInfo;
    bool FlipX = false, FlipY = false;
    Ref<NXPlayableAsset> Asset;

    /// True when the record is of this clip and this animation.
    bool RepeatJudge(const Ref<NXPlayableAsset>& recordAsset, const SetAnimationInfo& recordAction) const;
};

/// A unit as skill timelines move and animate it. Each kind of change has an object of its own, so that clips don't overwrite each other:
///
///     PositionXZ > PositionY > Shake > Scale > Rotation > BaseScale > the model
///     PositionXZ > ShadowPosition > ShadowScale > ShadowBase > ShadowPic
///
/// A derived class puts the model below `BaseScale` and shows the numbers. Without a model everything else still works.
class SkillHero : public Component {
    COMPONENT(SkillHero)

public:
    using ReferType = TimelineEnum::TargetReferPointType;

    Handle<SceneObject> PositionXZ, PositionY, Shake, Scale, Rotation, BaseScale;
    Handle<SceneObject> ShadowPosition, ShadowScale, ShadowBase;
    OptionalHandle<SpriteView> ShadowPic;
    /// True when the unit looks to the left at rest.
    bool InitialFlipX = false;
    // Heights above the ground, before clips scale the unit.
    float BaseSkeletonCenterYOffset = 0, BaseSkeletonTopYOffset = 0;

    virtual void Clear() { Object().Destroy(); }

    // Place, turn and size

    Vector3 WorldPosition() const;
    void SetWorldPosition(Vector3 position);
    Vector3 LocalPosition() const;
    void SetLocalPosition(Vector3 position);
    /// The place to which a clip moves it back.
    virtual Vector3 GetOriginWorldPosition() const { return WorldPosition(); }
    virtual void SetRepelPosition(Vector3 position) { SetWorldPosition(position); }
    virtual void SetRepelFinalPosition(float repelDistance);
    virtual void SetShake(Vector3 offset) { Shake->SetPosition(offset); }

    /// In degrees as it was set, so 720 stays 720.
    Vector3 LocalRecordAngle() const { return _localRecordAngle; }
    void SetLocalRecordAngle(Vector3 degrees);
    Vector3 LocalScale() const { return Scale->Scale(); }
    void SetLocalScale(Vector3 scale);
    Vector3 BaseLocalScale() const { return BaseScale->Scale(); }
    void SetBaseLocalScale(Vector3 scale);
    /// Offsets are multiplied by this to grow with the unit, on the chosen axes.
    Vector3 GetBaseScaleReference(bool referX, bool referY) const;

    // Set and restore the point about which the unit turns or grows. While clips overlap, only the first one's reference point counts.
    virtual void SetRotationPivot(Vector3 offset, ReferType type, const Text& boneName);
    virtual void RestoreRotationPivot(Vector3 offset, ReferType type);
    virtual void SetScalePivot(Vector3 offset, ReferType type, const Text& boneName);
    virtual void RestoreScalePivot(Vector3 offset, ReferType type);

    // Points of the unit, in the world

    virtual Vector3 GetReferPoint(ReferType type, const Text& boneName = {}) const;
    // By the model's height.
    Vector3 SkeletonCenterWorldPosition() const { return Above(BaseSkeletonCenterYOffset); }
    Vector3 SkeletonTopWorldPosition() const { return Above(BaseSkeletonTopYOffset); }
    // The bones "Center" and "Top", else the points above.
    Vector3 CenterWorldPosition() const;
    Vector3 TopWorldPosition() const;
    Handle<SceneObject> GetBone(const Text& boneName) const;
    /// Logs a warning when there is no such bone.
    std::optional<Vector3> GetBoneWorldPosition(const Text& boneName) const;

    // The model

    /// Returns its seconds at normal speed; 0 when nothing has started.
    virtual float SetAnimation(const SetAnimationInfo& info);
    virtual void SetWait() { SetAnimation(SetAnimationInfo::WaitAnimationInfo()); }
    /// Plays an action, unless the unit is only a target here and the caster in another running timeline. Until `RemoveUnitAction`,
    /// `ResetAction` leaves the animation alone.
    virtual void SetUnitAction(const Handle<TimelineEditor>& editor, const UnitActionInfo& info);
    virtual void RemoveUnitAction(const Handle<TimelineEditor>& editor);
    virtual void SetInitialFlipX(bool flip);
    /// With `flipX` the unit looks the other way than at rest.
    virtual void SetFlip(bool flipX, bool flipY);
    /// The shadow takes the alpha too.
    virtual void SetColor(const Color& color);
    virtual void LookAtCamera(const Handle<Camera>& camera);
    // The caller removes what these add. Empty without a model.
    virtual Handle<GhostTrail> CreatGhost(float spawnInterval, int32_t maximumGhosts, float fadeSpeed, const Color& color);
    virtual Handle<SkeletonOutline> CreateOutline(const Handle<SceneObject>& outlineParent, const Color& color, Vector3 offsetPos,
                                                  float drawDelta, const Text& ghostShader, float textureFade);

    // The shadow

    virtual void SetShadowAlpha(float alpha);
    Vector2 ShadowBaseScale() const { return _shadowBaseScale; }
    void SetShadowBaseScale(Vector2 scale);
    Vector2 ShadowClipScale() const { return _shadowClipScale; }
    void SetShadowClipScale(Vector2 scale);

    // What a target shows of a skill

    virtual void PlayJumpDamage(int64_t damage, int32_t hit, bool isLastHit, const Ref<JumpDamageInfo>& info);
    virtual void PlayRecoverHP(int64_t recoverHP, int32_t hit, bool isLastHit, const Ref<JumpDamageInfo>& info);
    virtual void PlayHurtVoice();

    // Back to rest: everything, or one kind of change

    virtual void Reset();
    virtual void ResetAction();
    virtual void ResetColor() { SetColor(Color::White); }
    virtual void ResetMove(float repelDistance);
    virtual void ResetRotation();
    virtual void ResetScale();
    virtual void ResetShadowAlpha() { SetShadowAlpha(1); }
    virtual void ResetShadowMove() { ShadowPosition->SetPosition(Vector3::Zero); }
    virtual void ResetShadowScale() { SetShadowClipScale(Vector2::One); }

protected:
    OptionalHandle<RigView> _skeletonSD;

    virtual void Initialize(bool flipX);
    virtual void SetSkeletonTopAndCenterYOffset();
    virtual void SetSkeletonFlipX(bool isFlip);

private:
    struct HeldAction {
        Handle<TimelineEditor> Editor;
        TimelineEnum::HeroType Role;
    };

    Vector3 _localRecordAngle;
    Vector2 _shadowBaseScale = Vector2::One, _shadowClipScale = Vector2::One;
    Vector3 _referPivotOffset;  // in the space of `BaseScale`
    uint32_t _referPivotCount = 0;
    // The last animation, and the timeline and clip that last asked for one.
    SetAnimationInfo _recordAnimationInfo;
    Handle<TimelineEditor> _recordEditor;
    Ref<NXPlayableAsset> _recordAsset;
    Array<HeldAction> _actionInfos;

    Vector3 Above(float height) const { return WorldPosition() + Vector3(0, height * LocalScale().Y); }
    bool IsCasterOfAnother(const Handle<TimelineEditor>& editor) const;
    // How far the reference point shifts a pivot: zero but for the first clip that takes it, and the last that returns it.
    Vector3 TakeReferPivot(ReferType type, const Text& boneName, std::string_view caller);
    Vector3 ReturnReferPivot(ReferType type, std::string_view caller);
    void ClearUnusedPivot();
};

/// The world's origin without a unit.
inline Vector3 PositionOf(const Handle<SkillHero>& unit) {
    return unit ? unit->WorldPosition() : Vector3::Zero;
}

}  // namespace game
