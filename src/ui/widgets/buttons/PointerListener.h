#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// The base of components that react to the pointer on their object.
class PointerListener : public Component {
    COMPONENT(PointerListener)

protected:
    void OnCreated() override;

    virtual void OnPointerEnter(const PointerEvent& event) {}
    virtual void OnPointerExit(const PointerEvent& event) {}
    virtual void OnPointerDown(const PointerEvent& event) {}
    virtual void OnPointerUp(const PointerEvent& event) {}
    virtual void OnPointerClick(const PointerEvent& event) {}
};

}  // namespace game
