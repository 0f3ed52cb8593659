#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// Scales its object to fit into the parent, while its size stays. So a widget with one layout can have any `size`.
class ScaleToFit final : public Component {
    COMPONENT(ScaleToFit)

protected:
    void OnLayout(Axis axis) override;
};

}  // namespace game
