#pragma once

#include "engine/render/Drawable.h"

namespace engine {

/// Takes presses unseen, on a canvas.
class ClickArea final : public Drawable {
    COMPONENT(ClickArea)

public:
    ClickArea() { hit = true; }
    void Draw(Pen&) override {}
};

}  // namespace engine
