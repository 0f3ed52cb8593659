#pragma once

#include "tests/driver/Driver.h"

namespace game {

/// Waits for a step of the tutorial and does what it asks: a tap on its frame, a drag across it, or a tap anywhere. With the name of a
/// control it throws unless the frame lies on that, at every shape of the screen.
void ObeyTutorial(Driver& player, const Text& control);

}  // namespace game
