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

/// Lets drawables show only inside or outside of its rectangle, as their `maskMode` says. It reaches those that its camera sees, and inside
/// a `SortGroup` only those of the group. Cells that lie side by side keep their masks apart by a range of orders each.
class SpriteMask final : public Component {
    COMPONENT(SpriteMask)

public:
    /// The layer of the drawables that it reaches; none: any layer.
    std::optional<SortLayer> sortLayer;
    /// It reaches the orders above `backOrder`, up to `frontOrder` itself.
    int32_t backOrder = INT32_MIN, frontOrder = INT32_MAX;

    bool Reaches(SortLayer layer, int32_t order) const {
        return sortLayer.value_or(layer) == layer && order > backOrder && order <= frontOrder;
    }
};

}  // namespace engine
