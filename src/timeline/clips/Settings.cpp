#include "timeline/clips/Settings.h"

#include <numbers>

namespace game::clips {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;

/// The same angle from -180 to 180.
float CalculationNearestAngle(float angle) {
    float rest = std::fmod(angle, 360.0f);
    if (rest > 180) return rest - 360;
    return rest < -180 ? rest + 360 : rest;
}

}  // namespace

Vector3 Direction(Vector3 from, Vector3 to) {
    Vector3 way = to - from;
    return way.Length() > 1e-5f ? way / way.Length() : Vector3::Zero;
}

Vector3 UsedAxes::OnUsedAxes(Vector3 value, Vector3 otherwise) const {
    return {UseX ? value.X : otherwise.X, UseY ? value.Y : otherwise.Y, UseZ ? value.Z : otherwise.Z};
}

Vector3 VectorChange::Between(const Span& span, float progress) const {
    return span.From + (span.To - span.From) * Vector3(ShareAt(CurveX, progress), ShareAt(CurveY, progress), ShareAt(CurveZ, progress));
}

Span RotationChange::Plan(Vector3 current, bool flip) const {
    auto sign = [flip](bool mirror) { return flip && mirror ? -1.0f : 1.0f; };
    const Vector3 offset = Offset * Vector3(sign(MirrorX), sign(MirrorY), sign(MirrorZ));
    Vector3 end;
    switch (RotationType) {
        case TimelineEnum::RotationType::RotateFromCurrent: end = current + offset; break;
        case TimelineEnum::RotationType::RotateToAngle: end = offset; break;
        case TimelineEnum::RotationType::BackToOriginal:
            if (!UseNearestAngle) break;
            current = {CalculationNearestAngle(current.X), CalculationNearestAngle(current.Y), CalculationNearestAngle(current.Z)};
    }
    return {current, OnUsedAxes(end, current)};
}

Span ScaleChange::Plan(Vector3 current) const {
    Vector3 end = Vector3::One;
    if (ScaleType == TimelineEnum::UnitScaleType::ScaleFromCurrent) end = current * Scale;
    if (ScaleType == TimelineEnum::UnitScaleType::ScaleToSize) end = Scale;
    return {current, OnUsedAxes(end, current)};
}

Vector3 ReferPoint::GetReferPoint(const Handle<SkillHero>& unit) const {
    return unit ? unit->GetReferPoint(TargetReferPoint, TargetReferBone) : Vector3::Zero;
}

bool PathChange::IsMirrored(const Handle<SkillHero>& unit, bool flip) const {
    return ReferTargetMirror ? unit && unit->InitialFlipX : Mirror && flip;
}

Vector3 PathChange::GetOffset(const Handle<SkillHero>& unit, bool flip) const {
    Vector3 offset = MirroredX(Offset, IsMirrored(unit, flip));
    return unit ? offset * unit->GetBaseScaleReference(ReferTargetBaseScaleX, ReferTargetBaseScaleY) : offset;
}

float PathChange::ArcAt(float peak, const Curve& curve, float progress) const {
    if (ChangeMode == TimelineEnum::ChangeMode::Curve) return curve.At(progress);
    if (progress < peak && peak > 0) return std::sin(progress / peak * (kPi / 2));
    return progress < 1 ? std::cos((progress - peak) / (1 - peak) * (kPi / 2)) : 0;
}

Vector3 PathChange::PositionAt(const Span& span, float progress, bool flip) const {
    Vector3 arc {Shift * ArcAt(ShiftPower, CurveShift, progress), Hight * ArcAt(HightPower, CurveHight, progress)};
    arc = MirroredX(arc, Mirror && flip);
    if (ChangeMode == TimelineEnum::ChangeMode::Curve) return Between(span, progress) + arc;
    return span.From + (span.To - span.From) * std::clamp(std::pow(progress, Power), 0.0f, 1.0f) + arc;
}

Vector3 ShakeChange::OffsetAt(float progress, bool flip, const Curve& curveX, const Curve& curveY) const {
    float degrees = std::fmod(static_cast<float>(Speed) * 360 * std::clamp(progress, 0.0f, 1.0f), 360.0f);
    bool byCurves = AmplitudeType == TimelineEnum::ShakeAmplitudeType::Curve;
    Vector3 amplitude = byCurves ? Vector3(curveX.At(progress), curveY.At(progress)) : Vector3(AmplitudeX, AmplitudeY);
    return MirroredX(amplitude, Mirror && flip) * std::sin(degrees / 180 * kPi);
}

}  // namespace game::clips
