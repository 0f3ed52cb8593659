#include "ui/widgets/layout/ScaleToFit.h"

namespace game {

COMPONENT_FIELDS(ScaleToFit)

void ScaleToFit::OnLayout(Axis axis) {
    Handle<SceneObject> parent = Object().Parent();
    if (axis != Axis::Vertical || !parent) return;
    const Vector2 room = parent->Size(), own = Object().Size();
    if (own.X <= 0 || own.Y <= 0) return;
    const float scale = std::max(std::min(room.X / own.X, room.Y / own.Y), 0.0f);
    Object().SetScale({scale, scale, 1});
}

}  // namespace game
