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
    /// Both play the same resting or walking, which then does not begin anew.
    bool PlayActionRepeatJudge(const SetAnimationInfo& other) const;
};

/// What an action clip asks of a unit.
struct UnitActionInfo {
    TimelineEnum::HeroType HeroType = TimelineEnum::HeroType::Caster;
    SetAnimationInfo AnimationInfo;
    bool FlipX = false, FlipY = false;
    Ref<NXPlayableAsset> Asset;

    /// The same clip has asked for the same animation.
    bool RepeatJudge(const Ref<NXPlayableAsset>& recordAsset, const SetAnimationInfo& recordAction) const;
};

/// A unit as skill timelines move and animate it. Each kind of change has an object of its own, so that clips never fight:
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
    /// At rest it looks to the left.
    bool InitialFlipX = false;
    // Above the ground point, before clips scale it.
    float BaseSkeletonCenterYOffset = 0, BaseSkeletonTopYOffset = 0;

    /// Destroys the unit.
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

    /// As it was set, also beyond a full turn.
    Vector3 LocalRecordAngle() const { return _localRecordAngle; }
    void SetLocalRecordAngle(Vector3 degrees);
    Vector3 LocalScale() const { return Scale->Scale(); }
    void SetLocalScale(Vector3 scale);
    Vector3 BaseLocalScale() const { return BaseScale->Scale(); }
    void SetBaseLocalScale(Vector3 scale);
    /// Factors for an offset that grows with the unit, on the axes that are asked for.
    Vector3 GetBaseScaleReference(bool referX, bool referY) const;

    // The point about which it turns or grows. Clips that overlap share the reference point of the first one.
    virtual void SetRotationPivot(Vector3 offset, ReferType type, const Text& boneName);
    virtual void RestoreRotationPivot(Vector3 offset, ReferType type);
    virtual void SetScalePivot(Vector3 offset, ReferType type, const Text& boneName);
    virtual void RestoreScalePivot(Vector3 offset, ReferType type);

    // Points of the unit, in the world

    virtual Vector3 GetReferPoint(ReferType type, const Text& boneName = {}) const;
    // By the model's height.
    Vector3 SkeletonCenterWorldPosition() const { return Above(BaseSkeletonCenterYOffset); }
    Vector3 SkeletonTopWorldPosition() const { return Above(BaseSkeletonTopYOffset); }
    // By its bones, where it has them.
    Vector3 CenterWorldPosition() const;
    Vector3 TopWorldPosition() const;
    Handle<SceneObject> GetBone(const Text& boneName) const;
    /// Warns of a bone that is missing.
    std::optional<Vector3> GetBoneWorldPosition(const Text& boneName) const;

    // The model

    /// Gives the seconds that it will play; 0 when nothing has begun.
    virtual float SetAnimation(const SetAnimationInfo& info);
    virtual void SetWait() { SetAnimation(SetAnimationInfo::WaitAnimationInfo()); }
    /// Holds an action for a timeline. A unit that is the caster of one timeline is not interrupted as the target of another.
    virtual void SetUnitAction(const Handle<TimelineEditor>& editor, const UnitActionInfo& info);
    virtual void RemoveUnitAction(const Handle<TimelineEditor>& editor);
    virtual void SetInitialFlipX(bool flip);
    /// `flipX` counts from the way it looks at rest.
    virtual void SetFlip(bool flipX, bool flipY);
    /// The shadow takes the alpha too.
    virtual void SetColor(const Color& color);
    virtual void LookAtCamera(const Handle<Camera>& camera);
    // Whoever adds one of these removes it. Empty without a model.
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
    // What was begun last, and by whom.
    SetAnimationInfo _recordAnimationInfo;
    Handle<TimelineEditor> _recordEditor;
    Ref<NXPlayableAsset> _recordAsset;
    Array<HeldAction> _actionInfos;

    Vector3 Above(float height) const { return WorldPosition() + Vector3(0, height * LocalScale().Y); }
    bool IsCasterOfAnother(const Handle<TimelineEditor>& editor) const;
    // The reference point's part of a pivot; `caller` is for the warning.
    Vector3 TakeReferPivot(ReferType type, const Text& boneName, std::string_view caller);
    Vector3 ReturnReferPivot(ReferType type, std::string_view caller);
    void ClearUnusedPivot();
};

/// The world's origin without a unit.
inline Vector3 PositionOf(const Handle<SkillHero>& unit) {
    return unit ? unit->WorldPosition() : Vector3::Zero;
}

}  // namespace game
