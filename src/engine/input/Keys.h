#pragma once

#include "engine/Forward.h"
#include "engine/Geometry.h"

namespace engine {

/// Keys by their places on the keyboard, not by what is printed there. The numbers are SDL's scan codes.
// clang-format off
enum class Key : uint16_t {
    None,
    A = 4, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Digit0,
    Enter, Escape, Backspace, Tab, Space,
    F1 = 58, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Home = 74, PageUp, Delete, End, PageDown, Right, Left, Down, Up,
    KeypadEnter = 88,
    LeftControl = 224, LeftShift, LeftAlt, LeftCommand, RightControl, RightShift, RightAlt, RightCommand,
    PhoneBack = 270,
};
// clang-format on

/// A finger on the screen, or a pressed mouse button.
struct Touch {
    int32_t Number = 0;     // fingers count from 0, mouse buttons are below it
    Vector2 Position;       // in pixels from the left bottom corner
    bool HasMoved = false;  // in this frame

    static constexpr int32_t kLeftButton = -1, kRightButton = -2, kMiddleButton = -3;
};

/// The state of keys and mouse wheel in this frame.
class Keys {
public:
    static bool WentDown(Key key);
    static bool WentUp(Key key);
    static bool IsDown(Key key);
    /// Any key, button or finger.
    static bool AnyWentDown();
    /// Escape or the phone's back button.
    static bool BackWentUp() { return WentUp(Key::Escape) || WentUp(Key::PhoneBack); }
    /// Steps of the mouse wheel, upwards above 0.
    static float Wheel();
};

/// Those that are down now, the oldest first.
const std::vector<Touch>& Touches();
/// Whether only the first finger presses widgets. `Touches` lists all of them in any case.
void SetSinglePress(bool single);
/// For an object that does something else now, or for another price: a press that is under way becomes no click, and quick presses that go
/// on at the same place are ignored, for a second at most. Does nothing when they began outside of `within`.
void EndPressRun(const SceneObject& within);
/// For an object that replaces the pressed one and is the same to the player: quick presses at the same place count on it, too.
void MovePressRun(SceneObject& to);
/// For what appears by itself: ignores all presses for `seconds`, since nobody reads faster. Whoever was pressing at one place must then
/// pause there before a press counts: for `pause` seconds and at least 0.4. From 2.5 seconds after the rest on, 0.4 are enough.
void RestPresses(double seconds = 0.25, double pause = 1);

}  // namespace engine
