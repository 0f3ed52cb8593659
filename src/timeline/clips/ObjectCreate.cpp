#include "timeline/clips/NXPlayableBehaviour.h"
#include "timeline/clips/ObjectClips.h"

namespace game::clips {
namespace {

using HeroType = TimelineEnum::HeroType;
using Place = TimelineEnum::PositionType;

/// Makes copies of an effect and records them under `ObjectId`; they stay after the clip. It can also do what the clips of ObjectClips.h
/// do.
struct ObjectCreate final : ObjectGroupAsset, UsedAxes, ReferPoint {
    /// An object of the timeline's template.
    Handle<SceneObject> Obj;
    TimelineEnum::ObjectAmountType AmountType = TimelineEnum::ObjectAmountType::CasterCount;
    int32_t Amount = 0;
    Place PositionType = Place::CasterPosition;
    Text PositionObjectId;
    Vector3 Offset;
    /// The copies move with what they are placed at.
    bool FollowParent = false;
    bool PositionMirror = true, AngleMirror = true, IsUseStartRotation3DX = true;
    /// The offset grows with the unit.
    bool IsReferHeroBaseScale = true;
    TimelineEnum::ScaleReferType ScaleRefer = TimelineEnum::ScaleReferType::ByAmountType;
    /// With `FollowParent`, copies at a unit grow with its scale clips.
    bool LayerIsScale = true;

    bool UseMove = false, UseRotation = false, UseScale = false, UseFade = false;
    ObjectMove Move;
    ObjectRotation Rotation;
    ObjectScale Size;
    ObjectFade Fade;

    ObjectCreate() { Move.IsPartOfCreation = true; }
    CLIP(ObjectCreate, ObjectGroupAsset)

    bool IsAtUnits() const { return PositionType <= Place::EachTargetPosition; }
};

class ObjectCreateBehaviour final : public NXPlayableBehaviour<ObjectCreate> {
    std::vector<std::unique_ptr<ClipBehaviour>> _parts;

    bool Begin() override {
        if (!Clip().Obj || Clip().ObjectId.IsEmpty()) return false;
        ObjectGroup copies;
        for (uint32_t i = 0, count = Count(); i < count; ++i) copies.Add(MakeCopy(i));
        Editor().RecordObject(Clip().ObjectId, std::move(copies));
        if (Clip().UseMove) StartPart(Clip().Move);
        if (Clip().UseRotation) StartPart(Clip().Rotation);
        if (Clip().UseScale) StartPart(Clip().Size);
        if (Clip().UseFade) StartPart(Clip().Fade);
        return true;
    }
    void Advance(float progress) override {
        for (const auto& part : _parts) part->OnProcess(progress, 1);
    }
    void End() override {
        for (const auto& part : _parts) part->OnClipEnd();
    }

    template <class Part>
    void StartPart(const Part& settings) {
        Ref<Part> part = New(settings);
        part->ObjectId = Clip().ObjectId;
        _parts.push_back(part->Make(part, Editor().Object()));
        _parts.back()->OnClipStart();
    }

    uint32_t Count() const {
        using enum TimelineEnum::ObjectAmountType;
        switch (Clip().AmountType) {
            case AffectedCount: return Editor().AffectedTargets().Count();
            case AllTargetsCount: return Editor().Targets().Count();
            case FixedCount: return static_cast<uint32_t>(std::max(Clip().Amount, 0));
            default: return 1;
        }
    }

    std::shared_ptr<ObjectInfo> MakeCopy(uint32_t index) const {
        Handle<SkillHero> unit = UnitAt(index);
        Handle<SceneObject> parent = Clip().FollowParent ? Followed(unit) : nullptr;
        if (!parent) parent = Editor().BattlePlayerTransform();
        const bool needMirror = Clip().AngleMirror && IsFlipShow();
        auto copy = std::make_shared<ObjectInfo>(Clip().ObjectId, Editor().Object().Layer(), parent, BaseScale(index), Clip().Obj,
                                                 needMirror, Clip().IsUseStartRotation3DX);
        if (Clip().IsAtUnits() && !unit) return copy;
        Vector3 offset = MirroredX(Clip().Offset, Clip().PositionMirror && IsFlipShow());
        if (unit && Clip().IsReferHeroBaseScale) offset = offset * unit->GetBaseScaleReference(true, true);
        const Vector3 point = unit ? Clip().GetReferPoint(unit) : Point();
        copy->SetWorldPosition(Clip().OnUsedAxes(point + offset, Vector3::Zero));
        return copy;
    }

    Handle<SkillHero> UnitAt(uint32_t index) const {
        switch (Clip().PositionType) {
            case Place::CasterPosition: return Editor().Attacker();
            case Place::MainTargetPosition: return Editor().UnitOf(HeroType::MainTarget);
            case Place::AffectedPosition: return Editor().UnitOf(HeroType::AffectedTargets, index);
            case Place::EachTargetPosition: return Editor().UnitOf(HeroType::MainAndAffectedTargets, index);
            default: return {};
        }
    }

    Vector3 Point() const {
        switch (Clip().PositionType) {
            case Place::TargetsCenter: return Editor().GetTargetWorldCenter();
            case Place::CasterAndMainTargetCenter: return Editor().GetAttackerAndMainTargetWorldCenter();
            case Place::CameraPosition: return Editor().CameraTransform() ? Editor().CameraTransform()->WorldPosition() : Vector3::Zero;
            case Place::ObjectPosition: return Editor().GetObjectPosition(Clip().PositionObjectId);
            default: return Vector3::Zero;
        }
    }

    Handle<SceneObject> Followed(const Handle<SkillHero>& unit) const {
        if (unit) return Clip().LayerIsScale ? unit->Scale : unit->Scale->Parent();
        if (Clip().PositionType == Place::CameraPosition) return Editor().CameraTransform();
        if (Clip().PositionType == Place::ObjectPosition) return Editor().GetObjectParent(Clip().PositionObjectId);
        return {};
    }

    Vector3 BaseScale(uint32_t index) const {
        using enum TimelineEnum::ScaleReferType;
        bool isCasters = Clip().ScaleRefer == ByCaster ||
                         (Clip().ScaleRefer == ByAmountType && Clip().AmountType == TimelineEnum::ObjectAmountType::CasterCount);
        Handle<SkillHero> unit = isCasters ? Editor().Attacker() : Editor().UnitOf(HeroType::MainAndAffectedTargets, index);
        return unit && Clip().IsAtUnits() ? unit->BaseLocalScale() : Vector3::One;
    }
};

// clang-format off
CLIP_FIELDS(ObjectCreate, Obj, AmountType, Amount, PositionType, TargetReferPoint, TargetReferBone, PositionObjectId,
    Named("CreateUseX", UseX), Named("CreateUseY", UseY), Named("CreateUseZ", UseZ), Offset, FollowParent, PositionMirror, AngleMirror,
    IsUseStartRotation3DX, IsReferHeroBaseScale, ScaleRefer, LayerIsScale,

    UseFade, Named("StartAlpha", Fade.StartAlpha), Named("EndAlpha", Fade.EndAlpha), Named("FadeCurve", Fade.Curve),

    UseMove, Named("MoveDynamicFollow", Move.DynamicFollow), Named("MoveType", Move.MoveType),
    Named("MoveTargetReferPoint", Move.TargetReferPoint), Named("MoveTargetReferBone", Move.TargetReferBone),
    Named("MoveStartOffset", Move.StartOffset), Named("MoveOffset", Move.Offset), Named("CastDirection", Move.CastDirection),
    Named("MoveFollowTime", Move.FollowTime), Named("MoveChangeMode", Move.ChangeMode), Named("Power", Move.Power),
    Named("MoveCurveX", Move.CurveX), Named("MoveCurveY", Move.CurveY), Named("MoveCurveZ", Move.CurveZ),
    Named("Shift", Move.Shift), Named("ShiftPower", Move.ShiftPower), Named("CurveShift", Move.CurveShift),
    Named("Hight", Move.Hight), Named("HightPower", Move.HightPower), Named("CurveHight", Move.CurveHight),
    Named("MoveMirror", Move.Mirror), Named("MoveReferTargetMirror", Move.ReferTargetMirror),
    Named("MoveReferTargetBaseScaleX", Move.ReferTargetBaseScaleX), Named("MoveReferTargetBaseScaleY", Move.ReferTargetBaseScaleY),

    UseRotation, Named("RotationUseX", Rotation.UseX), Named("RotationUseY", Rotation.UseY), Named("RotationUseZ", Rotation.UseZ),
    Named("RotationType", Rotation.RotationType), Named("RotationOffset", Rotation.Offset),
    Named("RotationFollowTime", Rotation.FollowTime), Named("UseNearestAngle", Rotation.UseNearestAngle),
    Named("RotationCurveX", Rotation.CurveX), Named("RotationCurveY", Rotation.CurveY), Named("RotationCurveZ", Rotation.CurveZ),
    Named("RotationMirrorX", Rotation.MirrorX), Named("RotationMirrorY", Rotation.MirrorY), Named("RotationMirrorZ", Rotation.MirrorZ),

    UseScale, Named("ScaleUseX", Size.UseX), Named("ScaleUseY", Size.UseY), Named("ScaleUseZ", Size.UseZ), Named("Scale", Size.Scale),
    Named("ScaleFollowTime", Size.FollowTime), Named("ScaleCurveX", Size.CurveX), Named("ScaleCurveY", Size.CurveY),
    Named("ScaleCurveZ", Size.CurveZ))
// clang-format on

}  // namespace
}  // namespace game::clips
