#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// Keeps its own size and is drawn as large as fits into its parent, so that a widget that was laid out once serves at any `size`.
class ScaleToFit final : public Component {
    COMPONENT(ScaleToFit)

protected:
    void OnLayout(Axis axis) override;
};

}  // namespace game
