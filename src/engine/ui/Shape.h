#pragma once

#include "engine/render/Drawable.h"

namespace engine {

/// A sprite or a plain colour on any four corners.
class Shape final : public Drawable {
    COMPONENT(Shape)

public:
    Asset<Sprite> sprite;
    Vector2 leftBottom, leftTop, rightTop, rightBottom;

    void Draw(Pen& pen) override { pen.Stretch(sprite.Get(), {leftBottom, leftTop, rightTop, rightBottom}, color); }
};

}  // namespace engine
