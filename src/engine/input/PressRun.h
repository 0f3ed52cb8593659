#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

/// The buttons inside its object take turns at one place and are one to the player, so quick presses go on from each to the next.
class PressRun final : public Component {
    COMPONENT(PressRun)
};

}  // namespace engine
