#include "libs/utilities/Format.h"
#include "timeline/clips/Bodies.h"

namespace game::clips {
namespace {

using Unit = Handle<SkillHero>;

struct UnitMove final : UnitChangeAsset, PathChange {
    TimelineEnum::UnitMoveType MoveType = TimelineEnum::UnitMoveType::OffsetFromCurrent;
    Text ObjectId;
    CLIP(UnitMove, UnitChangeAsset)
    UnitChange Change() const override { return UnitChange::Move; }
};
class UnitMoveBehaviour final : public PathClip<UnitMove, Unit> {
    using Type = TimelineEnum::UnitMoveType;

    Array<Unit> Subjects() const override { return Units(); }
    Vector3 Read(SkillHero& unit) const override { return unit.WorldPosition(); }
    void Write(SkillHero& unit, Vector3 position) const override { unit.SetWorldPosition(position); }

    Vector3 GetStartOffset(const Unit& unit) const override {
        if (!Clip().FollowTime || Clip().MoveType == Type::BackToOrigin) return Vector3::Zero;
        return MirroredX(Clip().StartOffset, Clip().IsMirrored(unit, IsFlipShow()));
    }
    Destination DestinationOf(const Unit& unit, uint32_t, Vector3 start) const override {
        switch (Clip().MoveType) {
            case Type::OffsetFromCurrent: return {start + AttackersOffset()};
            case Type::ToCaster: return ToUnit(Editor().Attacker());
            case Type::ToMainTarget: return ToMainTarget();
            case Type::ToTargetsCenter: return ToTargetsCenter();
            case Type::ToCasterAndMainTargetCenter: return ToCasterAndMainTargetCenter();
            case Type::ToWorldPosition: return {AttackersOffset()};
            case Type::ToObjectPosition: return ToObject();
            case Type::BackToOrigin: return {unit->GetOriginWorldPosition()};
        }
        return {};
    }
    Destination ToMainTarget() const {
        Unit target = Editor().UnitOf(TimelineEnum::HeroType::MainTarget);
        Destination destination = ToUnit(target);
        if (!target) destination.Offset = Clip().Offset;
        return destination;
    }
};
CLIP_FIELDS(UnitMove, MoveType, ObjectId, PATH_FIELDS, SIDEWAYS_FIELDS)

/// Pushes all targets back, as far as the timeline's owner says.
struct UnitRepel final : NXPlayableAsset, VectorChange {
    CLIP(UnitRepel, NXPlayableAsset)
};
class UnitRepelBehaviour final : public VectorClip<UnitRepel, Unit> {
    Array<Unit> Subjects() const override { return Editor().UnitsOf(TimelineEnum::HeroType::MainAndAffectedTargets); }
    Vector3 Read(SkillHero& unit) const override { return unit.WorldPosition(); }
    void Write(SkillHero& unit, Vector3 position) const override { unit.SetRepelPosition(position); }
    Span Plan(Vector3 current) const override { return {current, current + Vector3(Editor().GetRepelX(), 0)}; }
    bool IsPreparing() const override { return true; }
};
CLIP_FIELDS(UnitRepel, CurveX)

/// Blows the units away from a point.
struct UnitDiffusion final : UnitChangeAsset, VectorChange {
    TimelineEnum::UnitDiffusionTarget TargetType = TimelineEnum::UnitDiffusionTarget::Caster;
    Vector3 Position;
    Text ObjectId;
    float Distance = 0;
    /// Not clamped: above 1 it overshoots, below 0 it pulls.
    engine::Curve Curve = engine::Curve::Linear();
    CLIP(UnitDiffusion, UnitChangeAsset)
    UnitChange Change() const override { return UnitChange::Move; }
};
class UnitDiffusionBehaviour final : public VectorClip<UnitDiffusion, Unit> {
    Vector3 _center;

    bool Prepare() override {
        _center = Center();
        return VectorClip::Prepare();
    }
    Array<Unit> Subjects() const override { return Units(); }
    Vector3 Read(SkillHero& unit) const override { return unit.WorldPosition(); }
    void Write(SkillHero& unit, Vector3 position) const override { unit.SetWorldPosition(position); }
    Span Plan(Vector3 current) const override { return {current, current + Direction(_center, current) * Clip().Distance}; }
    Vector3 Between(const Span& way, float progress) const override { return way.From + (way.To - way.From) * Clip().Curve.At(progress); }
    bool IsPreparing() const override { return true; }

    Vector3 Center() const {
        using enum TimelineEnum::UnitDiffusionTarget;
        switch (Clip().TargetType) {
            case Caster: return PositionOf(Editor().Attacker());
            case MainTarget: return PositionOf(Editor().UnitOf(TimelineEnum::HeroType::MainTarget));
            case CasterAndMainTargetCenter: return Editor().GetAttackerAndMainTargetWorldCenter();
            case TargetsCenter: return Editor().GetTargetWorldCenter();
            case WorldPosition: return Clip().Position;
            case ObjectPosition: return Editor().GetObjectPosition(Clip().ObjectId);
        }
        Log::Warning(Format("Unknow UnitDiffusionTarget, type = {0}", Clip().TargetType));
        return Vector3::Zero;
    }
};
CLIP_FIELDS(UnitDiffusion, TargetType, Position, ObjectId, Distance, FollowTime, Curve)

}  // namespace
}  // namespace game::clips
