#pragma once

#include "core/Prelude.h"
#include "engine/render/Drawable.h"

namespace game {

/// Draws a sprite, or a plain colour, between any four corners.
class Quadrangle final : public Drawable {
    COMPONENT(Quadrangle)

public:
    Vector2 positionLeftTop, positionRightTop, positionRightBottom, positionLeftBottom;
    Asset<Sprite> m_image;

    void Draw(Pen& pen) override;
};

}  // namespace game
