#pragma once

#include "engine/render/Drawable.h"

namespace engine {

/// Nothing of its tree is drawn or pressed outside of its rectangle.
class ClipArea final : public DrawScope {
    COMPONENT(ClipArea)

public:
    void Change(DrawState& state) const override { state.ClipTo(Object().Bounds()); }
};

}  // namespace engine
