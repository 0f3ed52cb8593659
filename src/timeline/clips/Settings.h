#pragma once

#include "engine/tween/Curve.h"
#include "timeline/SkillHero.h"

// Settings that several clip kinds have, with the arithmetic that belongs to them. A kind derives from those that it needs and lists in
// its table the fields that authors may set.

namespace game::clips {

struct Span {
    Vector3 From, To;
};

/// The curve's value, from 0 to 1.
inline float ShareAt(const Curve& curve, float progress) {
    return std::clamp(curve.At(progress), 0.0f, 1.0f);
}

inline Vector3 MirroredX(Vector3 value, bool mirror) {
    return {mirror ? -value.X : value.X, value.Y, value.Z};
}

/// Of length 1; zero when both points are the same.
Vector3 Direction(Vector3 from, Vector3 to);

struct UsedAxes {
    bool UseX = true, UseY = true, UseZ = true;

    Vector3 OnUsedAxes(Vector3 value, Vector3 otherwise) const;
};

/// A change of three numbers, each along its own curve.
struct VectorChange : UsedAxes {
    /// Off: it jumps to its end as the clip starts.
    bool FollowTime = true;
    Curve CurveX = Curve::Linear(), CurveY = Curve::Linear(), CurveZ = Curve::Linear();

    Vector3 Between(const Span& span, float progress) const;
};

struct ColorChange {
    bool FollowTime = true;
    Color StartColor, EndColor;
    engine::Curve Curve = engine::Curve::Linear();

    Color ColorAt(float progress) const { return Mix(StartColor, EndColor, ShareAt(Curve, progress)); }
};

struct AlphaChange {
    float StartAlpha = 1, EndAlpha = 1;
    engine::Curve Curve = engine::Curve::Linear();

    float AlphaAt(float progress) const { return Mix(StartAlpha, EndAlpha, ShareAt(Curve, progress)); }
};

/// Angles are plain numbers in degrees, so that a turn may go round several times.
struct RotationChange : VectorChange {
    TimelineEnum::RotationType RotationType = TimelineEnum::RotationType::RotateFromCurrent;
    Vector3 Offset;
    /// The way back to zero is the short one.
    bool UseNearestAngle = true;
    bool MirrorX = false, MirrorY = false, MirrorZ = false;

    Span Plan(Vector3 current, bool flip) const;
};

struct ScaleChange : VectorChange {
    TimelineEnum::UnitScaleType ScaleType = TimelineEnum::UnitScaleType::ScaleFromCurrent;
    Vector3 Scale = Vector3::One;

    Span Plan(Vector3 current) const;
};

/// A point of a unit.
struct ReferPoint {
    TimelineEnum::TargetReferPointType TargetReferPoint = TimelineEnum::TargetReferPointType::UnitBottom;
    Text TargetReferBone;

    /// The world's origin without a unit.
    Vector3 GetReferPoint(const Handle<SkillHero>& unit) const;
};

/// A move: eased, with an arc sideways and one upward, to a place that may itself move.
struct PathChange : VectorChange, ReferPoint {
    /// The destination is found anew in every frame.
    bool DynamicFollow = true;
    Vector3 StartOffset, Offset;
    /// How far it stops short of the point that it heads for, on each axis.
    Vector3 CastDirection;
    TimelineEnum::ChangeMode ChangeMode = TimelineEnum::ChangeMode::Power;
    float Power = 1;
    // The arcs, sideways and upward: how far they reach, and the progress at their peak or their curve, as `ChangeMode` says.
    float Shift = 0, ShiftPower = 0.5f;
    Curve CurveShift = Bump();
    float Hight = 0, HightPower = 0.5f;
    Curve CurveHight = Bump();
    bool Mirror = true;
    /// Offsets are mirrored for a unit that looks to the left at rest, whatever `Mirror` says.
    bool ReferTargetMirror = false;
    bool ReferTargetBaseScaleX = true, ReferTargetBaseScaleY = true;

    bool IsMirrored(const Handle<SkillHero>& unit, bool flip) const;
    /// Mirrored and scaled for the unit.
    Vector3 GetOffset(const Handle<SkillHero>& unit, bool flip) const;
    Vector3 PositionAt(const Span& span, float progress, bool flip) const;

private:
    static Curve Bump() { return Curve({{0, 0}, {0.5f, 1}, {1, 0}}); }
    float ArcAt(float peak, const Curve& curve, float progress) const;
};

/// Sine waves.
struct ShakeChange {
    /// How many the clip holds.
    int32_t Speed = 1;
    TimelineEnum::ShakeAmplitudeType AmplitudeType = TimelineEnum::ShakeAmplitudeType::Fixed;
    float AmplitudeX = 0, AmplitudeY = 0;
    Curve AmplitudeCurveX, AmplitudeCurveY;
    bool Mirror = true;

    Vector3 OffsetAt(float progress, bool flip, const Curve& curveX, const Curve& curveY) const;
};

}  // namespace game::clips

#define VECTOR_FIELDS UseX, UseY, UseZ, FollowTime, CurveX, CurveY, CurveZ
#define COLOR_FIELDS FollowTime, StartColor, EndColor, Curve
#define ROTATION_FIELDS VECTOR_FIELDS, RotationType, Offset, MirrorX, MirrorY, MirrorZ
#define PATH_FIELDS                                                                                                                      \
    DynamicFollow, TargetReferPoint, TargetReferBone, StartOffset, Offset, FollowTime, ChangeMode, Power, CurveX, CurveY, CurveZ, Hight, \
        HightPower, CurveHight, ReferTargetMirror, ReferTargetBaseScaleX, ReferTargetBaseScaleY
#define SIDEWAYS_FIELDS CastDirection, Shift, ShiftPower, CurveShift, Mirror
#define SHAKE_FIELDS Speed, AmplitudeType, AmplitudeX, AmplitudeY, AmplitudeCurveX, AmplitudeCurveY, Mirror
