#pragma once

#include "timeline/clips/Settings.h"

// The clips that act on a group of effects: on the copies that are recorded under `ObjectId` as the clip starts.

namespace game::clips {

struct ObjectGroupAsset : NXPlayableAsset {
    Text ObjectId;
    RECORD(ObjectGroupAsset, NXPlayableAsset)
};

struct ObjectMove final : ObjectGroupAsset, PathChange {
    TimelineEnum::ObjectMoveType MoveType = TimelineEnum::ObjectMoveType::OffsetFromCurrent;
    /// True as a part of `ObjectCreate`: the start offset then counts also without `FollowTime`.
    bool IsPartOfCreation = false;
    CLIP(ObjectMove, ObjectGroupAsset)
};

struct ObjectRotation final : ObjectGroupAsset, RotationChange {
    ObjectRotation() { MirrorY = true; }
    CLIP(ObjectRotation, ObjectGroupAsset)
};

struct ObjectScale final : ObjectGroupAsset, ScaleChange {
    ObjectScale() { ScaleType = TimelineEnum::UnitScaleType::ScaleToSize; }
    CLIP(ObjectScale, ObjectGroupAsset)
};

struct ObjectFade final : ObjectGroupAsset, AlphaChange {
    CLIP(ObjectFade, ObjectGroupAsset)
};

}  // namespace game::clips
