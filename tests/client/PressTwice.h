#pragma once

#include "engine/ui/Button.h"
#include "tests/driver/Driver.h"

namespace game {

/// Both presses come before anything can cover the button.
inline void PressTwice(Driver& client, const Handle<SceneObject>& object) {
    const Handle<Button> button = object->Get<Button>();
    for (int i = 0; i < 2 && button; ++i) button->Click.Raise();
    client.Settle();
}

}  // namespace game
