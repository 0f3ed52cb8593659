#include "ui/widgets/layout/Quadrangle.h"

#include "engine/render/Sprite.h"

namespace game {

COMPONENT_FIELDS(Quadrangle, positionLeftTop, positionRightTop, positionRightBottom, positionLeftBottom, m_image)

void Quadrangle::Draw(Pen& pen) {
    pen.Stretch(m_image.Get(), {positionLeftBottom, positionLeftTop, positionRightTop, positionRightBottom}, color, Pen::Diagonal::Falling);
}

}  // namespace game
