#include "engine/render/SpriteView.h"

namespace engine {

COMPONENT_FIELDS(SpriteView, sprite, size)
COMPONENT_FIELDS(SpriteMask, sortLayer, backOrder, frontOrder)

Rect SpriteView::Area() const {
    Vector2 whole = size == Vector2::Zero && sprite ? sprite->Size() : size;
    return {-whole.X / 2, -whole.Y / 2, whole.X, whole.Y};
}

void SpriteView::Draw(Pen& pen) {
    if (sprite) pen.Put(*sprite, Area(), color);
}

}  // namespace engine
