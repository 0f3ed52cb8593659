#include "libs/utilities/Probability.h"
#include "timeline/clips/Bodies.h"

namespace game::clips {
namespace {

using Unit = Handle<SkillHero>;

/// The point about which a unit turns or grows.
struct PivotPoint : ReferPoint {
    /// From the reference point.
    Vector3 Pivot;
    bool PivotMirrorX = true;
};
#define PIVOT_FIELDS TargetReferPoint, TargetReferBone, Pivot, PivotMirrorX

/// Moves the units' pivots for as long as it changes them.
template <class T, auto SetPivot, auto RestorePivot>
class PivotClip : public VectorClip<T, Unit> {
    Vector3 _pivot;

    Array<Unit> Subjects() const final { return this->Units(); }
    bool Prepare() final {
        const T& clip = this->Clip();
        VectorClip<T, Unit>::Prepare();
        _pivot = MirroredX(clip.Pivot, clip.PivotMirrorX && this->IsFlipShow());
        for (const auto& leg : this->_legs) (*leg.Who.*SetPivot)(_pivot, clip.TargetReferPoint, clip.TargetReferBone);
        return true;
    }
    void Finish() final {
        for (const auto& leg : this->_legs) {
            if (leg.Who) (*leg.Who.*RestorePivot)(_pivot, this->Clip().TargetReferPoint);
        }
    }
};

struct UnitRotation final : UnitChangeAsset, RotationChange, PivotPoint {
    UnitRotation() { MirrorZ = true; }
    CLIP(UnitRotation, UnitChangeAsset)
    UnitChange Change() const override { return UnitChange::Rotation; }
};
class UnitRotationBehaviour final : public PivotClip<UnitRotation, &SkillHero::SetRotationPivot, &SkillHero::RestoreRotationPivot> {
    Vector3 Read(SkillHero& unit) const override { return unit.LocalRecordAngle(); }
    void Write(SkillHero& unit, Vector3 angle) const override { unit.SetLocalRecordAngle(angle); }
    Span Plan(Vector3 current) const override { return Clip().Plan(current, IsFlipShow()); }
};
CLIP_FIELDS(UnitRotation, ROTATION_FIELDS, UseNearestAngle, PIVOT_FIELDS)

struct UnitScale final : UnitChangeAsset, ScaleChange, PivotPoint {
    CLIP(UnitScale, UnitChangeAsset)
    UnitChange Change() const override { return UnitChange::Scale; }
};
class UnitScaleBehaviour final : public PivotClip<UnitScale, &SkillHero::SetScalePivot, &SkillHero::RestoreScalePivot> {
    Vector3 Read(SkillHero& unit) const override { return unit.LocalScale(); }
    void Write(SkillHero& unit, Vector3 scale) const override { unit.SetLocalScale(scale); }
    Span Plan(Vector3 current) const override { return Clip().Plan(current); }
};
CLIP_FIELDS(UnitScale, VECTOR_FIELDS, ScaleType, Scale, PIVOT_FIELDS)

struct UnitShake final : NXPlayableAsset, ShakeChange {
    TimelineEnum::ShakeTargetType TargetType = TimelineEnum::ShakeTargetType::Caster;
    /// Each unit takes a random curve of each list, in place of the single curve.
    Array<Curve> AmplitudeCurveXs, AmplitudeCurveYs;
    CLIP(UnitShake, NXPlayableAsset)
};
class UnitShakeBehaviour final : public NXPlayableBehaviour<UnitShake> {
    struct Curves {
        const Curve &X, &Y;
    };
    std::map<uint32_t, Curves> _curvesOfUnits;

    void Advance(float progress) override {
        Editor().SetUnitShake(Clip().TargetType, [&](uint32_t unit) {
            const Curves& curves = GetCurve(unit);
            return Clip().OffsetAt(progress, IsFlipShow(), curves.X, curves.Y);
        });
    }
    void End() override {
        Editor().SetUnitShake(Clip().TargetType, [](uint32_t) { return Vector3::Zero; });
    }

    const Curves& GetCurve(uint32_t unit) {
        if (auto drawn = _curvesOfUnits.find(unit); drawn != _curvesOfUnits.end()) return drawn->second;
        Curves curves {Draw(Clip().AmplitudeCurveXs, Clip().AmplitudeCurveX), Draw(Clip().AmplitudeCurveYs, Clip().AmplitudeCurveY)};
        return _curvesOfUnits.emplace(unit, curves).first->second;
    }
    static const Curve& Draw(const Array<Curve>& curves, const Curve& otherwise) {
        return curves.IsEmpty() ? otherwise : curves[Probability::GetRandomInt(0, static_cast<int>(curves.Count()) - 1)];
    }
};
CLIP_FIELDS(UnitShake, TargetType, SHAKE_FIELDS, AmplitudeCurveXs, AmplitudeCurveYs)

}  // namespace
}  // namespace game::clips
