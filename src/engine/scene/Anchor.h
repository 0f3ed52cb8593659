#pragma once

#include "engine/Geometry.h"

namespace engine {

/// A place on a rectangle, like "top-left" in template files.
enum class Anchor : uint8_t { Center, Left, Right, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight };
ENUM(Anchor)

/// Where it lies, as shares of the width from the left and of the height from the bottom.
constexpr Vector2 ShareOf(Anchor anchor) {
    using enum Anchor;
    float x = anchor == Left || anchor == TopLeft || anchor == BottomLeft      ? 0
              : anchor == Right || anchor == TopRight || anchor == BottomRight ? 1
                                                                               : 0.5f;
    float y = anchor == Bottom || anchor == BottomLeft || anchor == BottomRight ? 0
              : anchor == Top || anchor == TopLeft || anchor == TopRight        ? 1
                                                                                : 0.5f;
    return {x, y};
}

}  // namespace engine
