#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

/// Fills its parent. Where that is smaller than what is laid out inside needs, the whole is drawn smaller.
class DesignArea final : public Component {
    COMPONENT(DesignArea)

public:
    Vector2 least {1280, 720};
    /// Kept free on each side of that.
    float margin = 0;

protected:
    void OnObjectShown() override { Fit(); }
    void OnLateFrame() override { Fit(); }

private:
    void Fit();
};

}  // namespace engine
