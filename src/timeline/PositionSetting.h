#pragma once

#include "core/Prelude.h"
#include "engine/scene/Fields.h"

namespace game {

/// Where the units of both sides stand, as a data file holds it.
struct PositionSetting {
    Array<Vector3> LeftPosition, RightPosition;
    RECORD(PositionSetting)

    const Array<Vector3>& GetPositions(bool isLeft) const { return isLeft ? LeftPosition : RightPosition; }
};

}  // namespace game
