/*
 * Scales itself down to fit its parent, and enlarges its size by the same factor to still fill it.
 */
#include "engine/ui/DesignArea.h"

namespace engine {

COMPONENT_FIELDS(DesignArea, least, margin)

void DesignArea::Fit() {
    Handle<SceneObject> parent = Object().Parent();
    if (!parent) return;
    Vector2 room = parent->Size();
    // A parent of 960 x 720 gives 960 / 1280 = 0.75, and so a size of 1280 x 960.
    float scale = std::min({room.X / (least.X + 2 * margin), room.Y / (least.Y + 2 * margin), 1.0f});
    if (!(scale > 0)) return;
    Object().SetScale({scale, scale, 1});
    Object().SetSize(room / scale);
}

}  // namespace engine
