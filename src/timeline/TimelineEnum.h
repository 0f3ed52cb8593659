/*
 * Defines the fixed choices that clips offer in their settings, such as whom they act on, where a
 * move ends and when a single act happens. Clip behaviours, `TimelineEditor` and
 * `TimelineEndHandle` switch on these values to pick units, destinations and times. Each enum is
 * declared inside the struct, named again in an `ENUM` line below it, and has its members listed
 * in the matching source file, so these places have to change together.
 */
#pragma once

#include "core/Prelude.h"

namespace game {

/// The choices in the settings of clips, and the kinds of floating numbers.
struct TimelineEnum {
    // `Caster` stands for the attacker. The numbers must agree with `ShakeTargetType`, because
    // `TimelineEditor::SetUnitShake` casts that type to this one.
    enum class HeroType : uint8_t { Caster, MainTarget, AffectedTargets, MainAndAffectedTargets };
    enum class RotationType : uint8_t { RotateFromCurrent, RotateToAngle, BackToOriginal };
    enum class ChangeMode : uint8_t { Power, Curve };
    enum class PositionType : uint8_t {
        CasterPosition,
        MainTargetPosition,
        AffectedPosition,
        EachTargetPosition,
        TargetsCenter,
        CasterAndMainTargetCenter,
        CameraPosition,
        WorldPosition,
        ObjectPosition
    };
    enum class ObjectAmountType : uint8_t { CasterCount, MainTargetCount, AffectedCount, AllTargetsCount, FixedCount };
    enum class ObjectMoveType : uint8_t {
        OffsetFromCurrent,
        ToCaster,
        ToMainTarget,
        ToEachAffected,
        ToEachTarget,
        ToTargetsCenter,
        ToCasterAndMainTargetCenter,
        ToPosition
    };
    enum class ObjectRemoveMode : uint8_t { RemoveAtOnce, FadeOut };
    // The `Follow` choices look up their point when the clip starts, and look it up again during
    // the clip only if its `DynamicFollow` is set.
    enum class CameraMoveType : uint8_t {
        OffsetFromCurrent,
        FollowCaster,
        FollowMainTarget,
        FollowTargetsCenter,
        FollowCasterAndMainTargetCenter,
        FollowObject,
        BackToOrigin,
        ToWorldPosition
    };
    // Must keep the members and the order of `HeroType`: `AffectedTargets` is 2 in both. A member
    // inserted in only one of them would make shakes hit the wrong units.
    enum class ShakeTargetType : uint8_t { Caster, MainTarget, AffectedTargets, MainAndAffectedTargets };
    enum class ShakeAmplitudeType : uint8_t { Fixed, Curve };
    // Not numbered like `CameraMoveType`: `BackToOrigin` is 7 here and 6 there, so a value must
    // not be cast between them.
    enum class UnitMoveType : uint8_t {
        OffsetFromCurrent,
        ToCaster,
        ToMainTarget,
        ToTargetsCenter,
        ToCasterAndMainTargetCenter,
        ToWorldPosition,
        ToObjectPosition,
        BackToOrigin
    };
    enum class UnitScaleType : int32_t { ScaleFromCurrent, ScaleToSize, BackToOriginal };
    /// The names of a model's animations: rest, three attacks, skill, cast, victory, hurt and walk.
    enum class ActionType : uint8_t { fp, at1, at2, at3, sk, ct, vic, dg, wk, Custom };
    enum class PanoramicImageType : uint8_t { SetForeground, SetBackground };
    /// When a clip that acts once does so.
    enum class PlayMode : uint8_t { AtStart, AtEnd };
    enum class DamageType : uint8_t { Damage, RecoverHP };
    // Has no caster, so `MainTarget` is 0 here but 1 in `HeroType`. The two cannot be cast to each
    // other.
    enum class DamageTargetType : uint8_t { MainTarget, AffectedTargets, AllTargets };
    enum class FogControllerType : uint8_t { FogOff, Adjust };
    enum class AudioType : uint8_t { Sound, Voice };
    enum class ShadowMoveType : uint8_t { OffsetFromCurrent, BackToOrigin };
    enum class ScaleReferType : uint8_t { ByAmountType, ByCaster, ByTarget };
    /// `Image`: by the model's height; `Skeleton`: the bones "Center" and "Top", where the model has them.
    enum class TargetReferPointType : uint8_t { UnitBottom, ImageCenter, ImageTop, SkeletonCenter, SkeletonTop, NamedBone };
    enum class UnitDiffusionTarget : uint8_t {
        Caster,
        MainTarget,
        CasterAndMainTargetCenter,
        TargetsCenter,
        WorldPosition,
        ObjectPosition
    };
};
// These lines stand outside the struct, where the nested enums need their full names.
ENUM(TimelineEnum::HeroType)
ENUM(TimelineEnum::RotationType)
ENUM(TimelineEnum::ChangeMode)
ENUM(TimelineEnum::PositionType)
ENUM(TimelineEnum::ObjectAmountType)
ENUM(TimelineEnum::ObjectMoveType)
ENUM(TimelineEnum::ObjectRemoveMode)
ENUM(TimelineEnum::CameraMoveType)
ENUM(TimelineEnum::ShakeTargetType)
ENUM(TimelineEnum::ShakeAmplitudeType)
ENUM(TimelineEnum::UnitMoveType)
ENUM(TimelineEnum::UnitScaleType)
ENUM(TimelineEnum::ActionType)
ENUM(TimelineEnum::PanoramicImageType)
ENUM(TimelineEnum::PlayMode)
ENUM(TimelineEnum::DamageType)
ENUM(TimelineEnum::DamageTargetType)
ENUM(TimelineEnum::FogControllerType)
ENUM(TimelineEnum::AudioType)
ENUM(TimelineEnum::ShadowMoveType)
ENUM(TimelineEnum::ScaleReferType)
ENUM(TimelineEnum::TargetReferPointType)
ENUM(TimelineEnum::UnitDiffusionTarget)

/// The animation's name in the models.
Text AnimationName(TimelineEnum::ActionType action);

}  // namespace game
