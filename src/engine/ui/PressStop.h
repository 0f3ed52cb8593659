#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

/// Keeps the presses that fall on its object from the button around it. Drags still reach a list.
class PressStop final : public Component {
    COMPONENT(PressStop)

protected:
    void OnCreated() override {
        Object().Pointer(PointerKind::Click).Bind({this, [](const PointerEvent&) {}});
    }
};

}  // namespace engine
