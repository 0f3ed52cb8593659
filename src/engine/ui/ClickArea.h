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

/// The same in the world, outside of canvases.
class HitBox final : public Drawable {
    COMPONENT(HitBox)

public:
    HitBox() { hit = true; }

    /// Around the object's origin; 0 0: where the other drawables of the object are.
    Vector2 size;

    void Draw(Pen&) override {}
    bool Covers(Vector2 point) const override;
};

}  // namespace engine
