#include "engine/platform/Screen.h"

namespace engine {

ENUM_NAMES("engine.ScreenOrientation", ScreenOrientation, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight)

Event<> Screen::Changed;
Vector2 Screen::_size {1280, 720};
Rect Screen::_safeArea {0, 0, 1280, 720};
ScreenOrientation Screen::_orientation = ScreenOrientation::LandscapeLeft;

void Screen::Set(Vector2 size, std::optional<Rect> safeArea) {
    Rect safe = safeArea.value_or(Rect {0, 0, size.X, size.Y});
    if (size == _size && safe == _safeArea) return;
    _size = size;
    _safeArea = safe;
    _orientation = size.X >= size.Y ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait;
    Changed.Raise();
}

}  // namespace engine
