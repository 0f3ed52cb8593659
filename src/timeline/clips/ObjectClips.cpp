#include "timeline/clips/ObjectClips.h"

#include "timeline/clips/Bodies.h"

namespace game::clips {

RECORD_FIELDS("ObjectGroupAsset", ObjectGroupAsset, ObjectId)

namespace {

using Copy = std::shared_ptr<ObjectInfo>;

class ObjectMoveBehaviour final : public PathClip<ObjectMove, Copy> {
    ObjectGroup Subjects() const override { return Editor().GetObjectInfos(Clip().ObjectId); }
    Vector3 Read(ObjectInfo& copy) const override { return copy.WorldPosition(); }
    void Write(ObjectInfo& copy, Vector3 position) const override { copy.SetWorldPosition(position); }

    Vector3 GetStartOffset(const Copy&) const override {
        if (!Clip().FollowTime && !Clip().IsPartOfCreation) return Vector3::Zero;
        return MirroredX(Clip().StartOffset, Clip().Mirror && IsFlipShow());
    }
    Destination DestinationOf(const Copy&, uint32_t index, Vector3 start) const override {
        using Type = TimelineEnum::ObjectMoveType;
        using enum TimelineEnum::HeroType;
        switch (Clip().MoveType) {
            case Type::OffsetFromCurrent: return {start + AttackersOffset()};
            case Type::ToCaster: return ToUnitOrOrigin(Editor().Attacker());
            case Type::ToMainTarget: return ToUnitOrOrigin(Editor().UnitOf(MainTarget));
            case Type::ToEachAffected: return ToUnitOrOrigin(Editor().UnitOf(AffectedTargets, index));
            case Type::ToEachTarget: return ToUnitOrOrigin(Editor().UnitOf(MainAndAffectedTargets, index));
            case Type::ToTargetsCenter: return ToTargetsCenter();
            case Type::ToCasterAndMainTargetCenter: return ToCasterAndMainTargetCenter();
            case Type::ToPosition: return {AttackersOffset()};
        }
        return {};
    }
    Destination ToUnitOrOrigin(const Handle<SkillHero>& unit) const {
        if (unit) return ToUnit(unit);
        // Only a move that follows its target stops short of the origin, by `CastDirection`.
        if (Clip().FollowTime && Clip().DynamicFollow) return {.Point = [] { return Vector3::Zero; }};
        return {};
    }
};

class ObjectRotationBehaviour final : public VectorClip<ObjectRotation, Copy> {
    ObjectGroup Subjects() const override { return Editor().GetObjectInfos(Clip().ObjectId); }
    Vector3 Read(ObjectInfo& copy) const override { return copy.LocalRecordAngle(); }
    void Write(ObjectInfo& copy, Vector3 angle) const override { copy.SetLocalRecordAngle(angle); }
    Span Plan(Vector3 current) const override { return Clip().Plan(current, IsFlipShow()); }
};

class ObjectScaleBehaviour final : public VectorClip<ObjectScale, Copy> {
    ObjectGroup Subjects() const override { return Editor().GetObjectInfos(Clip().ObjectId); }
    Vector3 Read(ObjectInfo& copy) const override { return copy.LocalScale(); }
    void Write(ObjectInfo& copy, Vector3 scale) const override { copy.SetLocalScale(scale); }
    Span Plan(Vector3 current) const override { return Clip().Plan(current); }
};

class ObjectFadeBehaviour final : public NXPlayableBehaviour<ObjectFade> {
    ObjectGroup _objectInfos;

    bool Begin() override {
        _objectInfos = Editor().GetObjectInfos(Clip().ObjectId);
        Write(Clip().StartAlpha);
        return true;
    }
    void Advance(float progress) override { Write(Clip().AlphaAt(progress)); }
    void End() override { Advance(1); }
    void Write(float alpha) const {
        for (const Copy& copy : _objectInfos) copy->SetAlpha(alpha);
    }
};

struct ObjectRemove final : SwitchAsset {
    Text ObjectId;
    TimelineEnum::ObjectRemoveMode RemoveMode = TimelineEnum::ObjectRemoveMode::RemoveAtOnce;
    CLIP(ObjectRemove, SwitchAsset)
};
class ObjectRemoveBehaviour final : public SwitchClip<ObjectRemove> {
    void Act() override { Editor().ObjectRemove(Clip().ObjectId, Clip().RemoveMode); }
};
CLIP_FIELDS(ObjectRemove, ObjectId, RemoveMode)

}  // namespace

CLIP_FIELDS(ObjectMove, MoveType, PATH_FIELDS, SIDEWAYS_FIELDS)
CLIP_FIELDS(ObjectRotation, ROTATION_FIELDS, UseNearestAngle)
CLIP_FIELDS(ObjectScale, VECTOR_FIELDS, Scale)
CLIP_FIELDS(ObjectFade, StartAlpha, EndAlpha, Curve)

}  // namespace game::clips
