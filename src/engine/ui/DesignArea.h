#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

/// Fills its parent, and draws its content smaller where the parent is smaller than `least`.
class DesignArea final : public Component {
    COMPONENT(DesignArea)

public:
    Vector2 least {1280, 720};
    /// Kept free on each side of `least`.
    float margin = 0;

protected:
    void OnObjectShown() override { Fit(); }
    void OnLateFrame() override { Fit(); }

private:
    void Fit();
};

}  // namespace engine
