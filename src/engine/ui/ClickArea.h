#pragma once

#include "engine/render/Drawable.h"

namespace engine {

/// An invisible rectangle that takes presses, on a canvas.
class ClickArea final : public Drawable {
    COMPONENT(ClickArea)

public:
    ClickArea() { hit = true; }
    void Draw(Pen&) override {}
};

}  // namespace engine
