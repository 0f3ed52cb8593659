#pragma once

#include "engine/input/Keys.h"

namespace engine {

struct InputEvent {
    enum Kind : uint8_t {
        KeyDown,
        KeyUp,
        Repeat,  // of a key that is held
        Hover,   // the mouse moves, its left button up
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
    /// Later events wait for the next frame, so a key or finger that goes down and up within one is still seen as held.
    bool EndsFrame = false;
};

/// Adds an event for the next input step. For the window and for tests.
void PostInput(InputEvent event);
/// Begins anew: nothing is held, and no event waits.
void ResetInput();
/// Whether a press there counts at this moment.
bool TakesPress(Vector2 place);

}  // namespace engine
