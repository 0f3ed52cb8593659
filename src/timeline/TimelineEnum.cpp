/*
 * Lists the member names of the enums in `TimelineEnum`, each list under the name of its type, and
 * turns an action into the name of an animation. The lists follow the order of the declarations in
 * the header. For `ActionType` the spelling matters beyond this program, because the member names
 * are also the names of animations in the models.
 */
#include "timeline/TimelineEnum.h"

#include "libs/utilities/Format.h"

namespace game {

// The quoted name joins the outer and the nested type with a plus sign, as .NET writes nested
// types, while the second argument is the C++ type. A member that is added, moved or renamed in
// the header has to be changed in its list here as well.
ENUM_NAMES("TimelineEnum+HeroType", TimelineEnum::HeroType, Caster, MainTarget, AffectedTargets, MainAndAffectedTargets)
ENUM_NAMES("TimelineEnum+RotationType", TimelineEnum::RotationType, RotateFromCurrent, RotateToAngle, BackToOriginal)
ENUM_NAMES("TimelineEnum+ChangeMode", TimelineEnum::ChangeMode, Power, Curve)
ENUM_NAMES("TimelineEnum+PositionType", TimelineEnum::PositionType, CasterPosition, MainTargetPosition, AffectedPosition,
           EachTargetPosition, TargetsCenter, CasterAndMainTargetCenter, CameraPosition, WorldPosition, ObjectPosition)
ENUM_NAMES("TimelineEnum+ObjectAmountType", TimelineEnum::ObjectAmountType, CasterCount, MainTargetCount, AffectedCount, AllTargetsCount,
           FixedCount)
ENUM_NAMES("TimelineEnum+ObjectMoveType", TimelineEnum::ObjectMoveType, OffsetFromCurrent, ToCaster, ToMainTarget, ToEachAffected,
           ToEachTarget, ToTargetsCenter, ToCasterAndMainTargetCenter, ToPosition)
ENUM_NAMES("TimelineEnum+ObjectRemoveMode", TimelineEnum::ObjectRemoveMode, RemoveAtOnce, FadeOut)
ENUM_NAMES("TimelineEnum+CameraMoveType", TimelineEnum::CameraMoveType, OffsetFromCurrent, FollowCaster, FollowMainTarget,
           FollowTargetsCenter, FollowCasterAndMainTargetCenter, FollowObject, BackToOrigin, ToWorldPosition)
ENUM_NAMES("TimelineEnum+ShakeTargetType", TimelineEnum::ShakeTargetType, Caster, MainTarget, AffectedTargets, MainAndAffectedTargets)
ENUM_NAMES("TimelineEnum+ShakeAmplitudeType", TimelineEnum::ShakeAmplitudeType, Fixed, Curve)
ENUM_NAMES("TimelineEnum+UnitMoveType", TimelineEnum::UnitMoveType, OffsetFromCurrent, ToCaster, ToMainTarget, ToTargetsCenter,
           ToCasterAndMainTargetCenter, ToWorldPosition, ToObjectPosition, BackToOrigin)
ENUM_NAMES("TimelineEnum+UnitScaleType", TimelineEnum::UnitScaleType, ScaleFromCurrent, ScaleToSize, BackToOriginal)
ENUM_NAMES("TimelineEnum+ActionType", TimelineEnum::ActionType, fp, at1, at2, at3, sk, ct, vic, dg, wk, Custom)
ENUM_NAMES("TimelineEnum+PanoramicImageType", TimelineEnum::PanoramicImageType, SetForeground, SetBackground)
ENUM_NAMES("TimelineEnum+PlayMode", TimelineEnum::PlayMode, AtStart, AtEnd)
ENUM_NAMES("TimelineEnum+DamageType", TimelineEnum::DamageType, Damage, RecoverHP)
ENUM_NAMES("TimelineEnum+DamageTargetType", TimelineEnum::DamageTargetType, MainTarget, AffectedTargets, AllTargets)
ENUM_NAMES("TimelineEnum+FogControllerType", TimelineEnum::FogControllerType, FogOff, Adjust)
ENUM_NAMES("TimelineEnum+AudioType", TimelineEnum::AudioType, Sound, Voice)
ENUM_NAMES("TimelineEnum+ShadowMoveType", TimelineEnum::ShadowMoveType, OffsetFromCurrent, BackToOrigin)
ENUM_NAMES("TimelineEnum+ScaleReferType", TimelineEnum::ScaleReferType, ByAmountType, ByCaster, ByTarget)
ENUM_NAMES("TimelineEnum+TargetReferPointType", TimelineEnum::TargetReferPointType, UnitBottom, ImageCenter, ImageTop, SkeletonCenter,
           SkeletonTop, NamedBone)
ENUM_NAMES("TimelineEnum+UnitDiffusionTarget", TimelineEnum::UnitDiffusionTarget, Caster, MainTarget, CasterAndMainTargetCenter,
           TargetsCenter, WorldPosition, ObjectPosition)

Text AnimationName(TimelineEnum::ActionType action) {
    // The name of the enum member is the result, so `at1` gives "at1", and renaming a member would
    // ask the models for another animation. `Custom` has no special case and gives just its own
    // name, so a caller that allows it has to find the real animation name elsewhere.
    return Format("{0}", action);
}

}  // namespace game
