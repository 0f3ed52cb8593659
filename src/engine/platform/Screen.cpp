#include "engine/platform/Screen.h"

namespace engine {

ENUM_NAMES("engine.ScreenOrientation", ScreenOrientation, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight)

Event<> Screen::Changed;
Vector2 Screen::_size {1280, 720};
Rect Screen::_safeArea {0, 0, 1280, 720};
ScreenOrientation Screen::_orientation = ScreenOrientation::LandscapeLeft;

void Screen::Set(Vector2 size, std::optional<Rect> safeArea, std::optional<ScreenOrientation> orientation) {
    Rect safe = safeArea.value_or(Rect {0, 0, size.X, size.Y});
    ScreenOrientation turned = orientation.value_or(size.X >= size.Y ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait);
    if (size == _size && safe == _safeArea && turned == _orientation) return;
    _size = size;
    _safeArea = safe;
    _orientation = turned;
    Changed.Raise();
}

}  // namespace engine
