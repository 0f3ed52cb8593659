#pragma once

#include "engine/render/Drawable.h"

namespace engine {

/// A sprite in the world, outside of canvases.
class SpriteView final : public Drawable {
    COMPONENT(SpriteView)

public:
    Asset<Sprite> sprite;
    /// In units; 0 0: that of the sprite.
    Vector2 size;

    void Draw(Pen& pen) override;
    bool Covers(Vector2 point) const override { return Area().Contains(point); }
    /// Around its origin.
    Rect Area() const;
};

/// Lets drawables show only inside or outside of its rectangle, as their `maskMode` says.
class SpriteMask final : public Component {
    COMPONENT(SpriteMask)
};

}  // namespace engine
