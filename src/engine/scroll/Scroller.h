#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

/// The base of what the player moves by dragging and by the wheel. It takes presses on its whole rectangle and cuts off what lies outside.
class Scroller : public Component {
    COMPONENT(Scroller)

protected:
    void OnCreated() override;
    void OnShown() override;
    void OnFrame() override;
    void OnHidden() override;

    /// What lies outside of this object's rectangle is cut off.
    virtual SceneObject& View() const { return Object(); }
    /// Moves what is shown, in units of the canvas. It stops at its ends.
    virtual void MoveBy(Vector2 way) = 0;
    /// Once a frame, when all sizes are known.
    virtual void Settle() = 0;
    /// Ends the movement that goes on after a drag.
    void Rest() { _speed = {}; }

private:
    friend struct ScrollStep;

    Vector2 _speed;  // units a second
    double _lastMove = 0;
    bool _isDragged = false;

    void OnPointer(const PointerEvent& event);
};

}  // namespace engine
