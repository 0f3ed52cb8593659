#pragma once

#include "engine/input/Keys.h"

namespace engine {

/// One thing that the player did.
struct InputEvent {
    enum Kind : uint8_t {
        KeyDown,
        KeyUp,
        Repeat,  // of a key that is held
        Hover,   // of a mouse
        TouchDown,
        TouchMove,
        TouchUp,
        Wheel,  // by `Position.Y`
        Typed,
        Composing,
        Lost,  // the player went to another program: nothing is held any more
    } Is;
    engine::Key Key = Key::None;
    int32_t Touch = 0;
    Vector2 Position;
    NX::Text Text;
    /// What follows waits for the next frame. So a tap or a short cut that is over within a frame is still seen as held.
    bool EndsFrame = false;
};

/// Takes part in the next input step. The window brings events here, and so do tests.
void PostInput(InputEvent event);
/// Forgets all that is held and waits.
void ResetInput();
/// Whether a press there counts at this moment.
bool TakesPress(Vector2 place);

}  // namespace engine
