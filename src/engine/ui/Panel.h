#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

/// An empty rectangle.
class Panel final : public Component {
    COMPONENT(Panel)
};

}  // namespace engine
