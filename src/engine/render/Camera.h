#pragma once

#include "engine/render/Drawing.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Camera;

/// The cameras that are drawn over another one, the last on top.
class CameraStack {
public:
    bool Contains(const Handle<Camera>& camera) const { return _cameras.Contains(camera); }
    /// An index past the end appends.
    void Insert(int index, const Handle<Camera>& camera);
    void Append(const Handle<Camera>& camera) { _cameras.Add(camera); }
    void Remove(const Handle<Camera>& camera);
    int Count() const { return static_cast<int>(_cameras.Count()); }
    const Array<Handle<Camera>>& All() const { return _cameras; }

private:
    Array<Handle<Camera>> _cameras;
};

/// Every canvas is this many units high; its width follows the window.
inline constexpr float kCanvasHeight = 720;

/// How a place in the world gets onto the screen.
struct View {
    Vector3 Position;
    Quaternion Rotation;
    float ViewSize = 360;        // half the height that is seen, in units
    float Perspective = 0;       // the distance at which `ViewSize` holds; 0: at every distance
    Vector2 Screen {1280, 720};  // in pixels

    /// In pixels from the left bottom corner, and the distance from the viewer.
    Vector3 ToScreen(Vector3 point) const;
    Vector3 ToWorld(Vector2 pixel, float distance) const;
    /// Finds how the flat space of an object lies on the screen, given its matrix to the world. False when it lies behind a viewer with
    /// perspective.
    bool Find(const Matrix& world, PixelMap& map) const;

private:
    float PixelsPerUnit(float distance) const;
};

/// Looks at the world along its z axis. Only the main camera and those in its stack are drawn.
///
/// It sees the canvases that name it, and everything outside canvases that lies on the camera's own layer. Layer 31 is never drawn.
class Camera final : public Component {
    COMPONENT(Camera)

public:
    /// Half the height that it sees, in units.
    float ViewSize = kCanvasHeight / 2;
    /// The distance at which `ViewSize` holds, things farther away being smaller; 0: all keep their size.
    float Perspective = 0;

    CameraStack& Overlays() { return _overlays; }

    /// In pixels from the left bottom corner of the screen; z is the distance from the camera.
    Vector3 ToScreen(Vector3 point) const { return GetView().ToScreen(point); }
    /// Like `ToScreen`, but x and y are shares of the screen, 0 to 1.
    Vector3 ToViewport(Vector3 point) const;
    Vector3 ToWorld(Vector2 pixel, float distance) const { return GetView().ToWorld(pixel, distance); }

    View GetView() const;

private:
    CameraStack _overlays;
};

}  // namespace engine
