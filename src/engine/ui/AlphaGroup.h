#pragma once

#include "engine/render/Drawable.h"
#include "engine/ui/Share.h"

namespace engine {

/// Fades its whole tree.
class AlphaGroup final : public DrawScope {
    COMPONENT(AlphaGroup)

public:
    Share alpha = 1;

    void Change(DrawState& state) const override { state.Alpha *= alpha; }
};

}  // namespace engine
