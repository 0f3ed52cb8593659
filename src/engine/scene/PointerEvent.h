#pragma once

#include "engine/scene/Fields.h"

namespace engine {

class Camera;

enum class PointerKind : uint8_t { Enter, Exit, Down, Up, Click, BeginDrag, Drag, EndDrag, Drop, Wheel };
ENUM(PointerKind)

/// What a mouse or a finger did to an object; see `SceneObject::Pointer`.
struct PointerEvent {
    PointerKind Kind = PointerKind::Click;
    Vector2 Position;             // in pixels
    Vector2 Delta;                // since the last event, in pixels
    Vector2 DeltaUnits;           // the same in units of the canvas
    bool Dragging = false;        // in `Up`, also true when the press was cut short
    Handle<SceneObject> Pressed;  // the object that got the press
    Handle<engine::Camera> Camera;
    int32_t Finger = 0;
};

}  // namespace engine
