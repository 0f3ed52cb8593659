#pragma once

#include "engine/Event.h"
#include "engine/Geometry.h"

namespace engine {

enum class ScreenOrientation : uint8_t { Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight };
ENUM(ScreenOrientation)

/// What the player sees the program on: the window's inside, or the whole screen of a phone.
class Screen {
public:
    /// In pixels.
    static Vector2 Size() { return _size; }
    /// The part that no notch or rounded corner covers, in pixels.
    static Rect SafeArea() { return _safeArea; }
    static ScreenOrientation Orientation() { return _orientation; }

    static Event<> Changed;

    /// For the window and for tests. By default the whole screen is safe. Its shape decides the orientation.
    static void Set(Vector2 size, std::optional<Rect> safeArea = {});

private:
    static Vector2 _size;
    static Rect _safeArea;
    static ScreenOrientation _orientation;
};

}  // namespace engine
