#pragma once

#include "tests/driver/Driver.h"

namespace game {

/// Waits for a step of the tutorial and does what it asks: a tap on its frame, a drag across it, or a tap anywhere. If `control` names
/// something, it throws unless the frame lies on that, at three shapes of the screen.
void ObeyTutorial(Driver& player, const Text& control);

}  // namespace game
