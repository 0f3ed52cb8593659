#include "engine/ui/AlphaGroup.h"
#include "engine/ui/ClickArea.h"
#include "engine/ui/ClipArea.h"
#include "engine/ui/Panel.h"
#include "engine/ui/PressStop.h"
#include "engine/ui/Shape.h"

namespace engine {

COMPONENT_FIELDS(Panel)
COMPONENT_FIELDS(PressStop)
COMPONENT_FIELDS(AlphaGroup, alpha)
COMPONENT_FIELDS(ClipArea)
COMPONENT_FIELDS(ClickArea)
COMPONENT_FIELDS(HitBox, size)
COMPONENT_FIELDS(Shape, sprite, leftBottom, leftTop, rightTop, rightBottom)

bool HitBox::Covers(Vector2 point) const {
    if (!(size == Vector2::Zero)) return Rect {-size.X / 2, -size.Y / 2, size.X, size.Y}.Contains(point);
    return std::ranges::any_of(Object().RawComponents(), [&](auto& component) {
        auto* drawable = dynamic_cast<Drawable*>(component.get());
        return drawable && drawable != this && drawable->Covers(point);
    });
}

}  // namespace engine
