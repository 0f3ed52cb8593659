/*
 * Fits the outermost canvas to the window, or to what its camera sees, and hands camera, layer and
 * order down its tree.
 */
#include "engine/ui/Canvas.h"

#include "engine/platform/Screen.h"

namespace engine {

COMPONENT_FIELDS(Canvas, sortLayer, sortOrder, camera, distance)

void Canvas::Change(DrawState& state) const {
    // The outermost canvas sets this even to none; an inner one without a camera keeps the outer
    // one's.
    if (!state.IsCanvas || camera) state.SeenBy = camera.Get();
    state.IsCanvas = true;
    if (state.IsGroup) return;
    state.Layer = sortLayer.value_or(state.Layer);
    state.Order = sortOrder.value_or(state.Order);
    if (sortOrder) state.HasOwnOrder = true;
}

Handle<Canvas> Canvas::Around(const SceneObject& object) {
    Handle<Canvas> canvas = object.Above<Canvas>();
    while (canvas && canvas->Object().Parent()) {
        Handle<Canvas> outer = canvas->Object().Parent()->Above<Canvas>();
        if (!outer) break;
        canvas = outer;
    }
    return canvas;
}

void Canvas::Fit() {
    SceneObject& object = Object();
    if (Around(object).Get() != this) return;
    Vector2 screen = Screen::Size();
    // A window of 1920 x 1080 gives 720 * 1920 / 1080 = 1280 units of width.
    object.SetSize({kCanvasHeight * screen.X / std::max(screen.Y, 1.0f), kCanvasHeight});
    if (!camera) return;
    View view = camera->GetView();
    // In perspective the visible height grows with the distance; at a distance equal to
    // `Perspective` it is twice `ViewSize`.
    float height = 2 * view.ViewSize * (view.Perspective > 0 ? distance / view.Perspective : 1);
    object.SetWorldRotation(view.Rotation);
    object.SetWorldPosition(view.Position + view.Rotation * Vector3(0, 0, distance));
    object.SetScale(Vector3::One * (height / kCanvasHeight));
}

}  // namespace engine
