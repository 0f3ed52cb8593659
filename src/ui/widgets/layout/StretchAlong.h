#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

#include <numbers>

namespace game {

/// Makes a line as long as the vector `way` and turns it in that direction.
inline void StretchAlong(SceneObject& line, Vector2 way) {
    line.SetWidth(std::hypot(way.X, way.Y));
    line.SetAngles({0, 0, std::atan2(way.Y, way.X) * 180 / std::numbers::pi_v<float>});
}

}  // namespace game
