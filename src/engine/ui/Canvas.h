#pragma once

#include "engine/render/Camera.h"
#include "engine/render/Drawable.h"
#include "engine/scene/OptionalHandle.h"

namespace engine {

/// What widgets lie on. It is always 720 units high and as wide as the window makes it. One inside another keeps its own size, and only
/// changes the order, layer or camera of its tree.
class Canvas final : public DrawScope {
    COMPONENT(Canvas)

public:
    // Without a value, that of the canvas around it counts.
    std::optional<SortLayer> sortLayer;
    std::optional<int32_t> sortOrder;
    /// The camera that sees it, from `distance`. Without one it lies over everything.
    OptionalHandle<Camera> camera;
    float distance = 100;

    /// The outermost one around an object, which fills the screen.
    static Handle<Canvas> Around(const SceneObject& object);

    void Change(DrawState& state) const override;

protected:
    void OnObjectShown() override { Fit(); }
    void OnLateFrame() override { Fit(); }

private:
    /// Fills the screen, or what the camera sees.
    void Fit();
};

}  // namespace engine
