#include "engine/render/Camera.h"

#include "engine/render/Surface.h"
#include "engine/scene/World.h"

namespace engine {

COMPONENT_FIELDS(Camera, As("viewSize", ViewSize), As("perspective", Perspective))

Handle<Camera> World::MainCamera() {
    Handle<SceneObject> object = FindTagged("MainCamera");
    return object ? object->Get<Camera>() : Handle<Camera>();
}

void CameraStack::Insert(int index, const Handle<Camera>& camera) {
    _cameras.Insert(static_cast<size_t>(std::clamp(index, 0, Count())), camera);
}

void CameraStack::Remove(const Handle<Camera>& camera) {
    _cameras.RemoveIf([&](const Handle<Camera>& other) { return other == camera; });
}

float View::PixelsPerUnit(float distance) const {
    float scale = Screen.Y / 2 / std::max(ViewSize, 1e-6f);
    return Perspective > 0 ? scale * Perspective / distance : scale;
}

Vector3 View::ToScreen(Vector3 point) const {
    Vector3 seen = Rotation.Inverse() * (point - Position);
    float scale = PixelsPerUnit(std::max(seen.Z, 1e-3f));
    return {Screen.X / 2 + seen.X * scale, Screen.Y / 2 + seen.Y * scale, seen.Z};
}

Vector3 View::ToWorld(Vector2 pixel, float distance) const {
    Vector2 seen = (pixel - Screen / 2) / PixelsPerUnit(std::max(distance, 1e-3f));
    return Position + Rotation * Vector3(seen, distance);
}

bool View::Find(const Matrix& world, PixelMap& map) const {
    Quaternion back = Rotation.Inverse();
    Vector3 origin = back * (world.Origin - Position);
    if (Perspective > 0 && origin.Z <= 1e-3f) return false;
    float scale = PixelsPerUnit(origin.Z);
    auto toPixels = [&](Vector3 way) { return Vector2 {way.X * scale, -way.Y * scale}; };
    map = {toPixels(back * world.AxisX), toPixels(back * world.AxisY), Screen / 2 + toPixels(origin)};
    return true;
}

View Camera::GetView() const {
    PixelRect screen = ScreenArea();
    return {Object().WorldPosition(), Object().WorldRotation(), ViewSize, Perspective, {float(screen.Width()), float(screen.Height())}};
}

Vector3 Camera::ToViewport(Vector3 point) const {
    View view = GetView();
    Vector3 pixel = view.ToScreen(point);
    return {pixel.X / view.Screen.X, pixel.Y / view.Screen.Y, pixel.Z};
}

}  // namespace engine
