#pragma once

#include "engine/ui/Control.h"

namespace engine {

/// A number that the player sets by pressing or dragging along its rectangle.
class Slider final : public Control {
    COMPONENT(Slider)

public:
    /// Whole numbers only.
    bool whole = false;
    /// Moves with the value.
    OptionalHandle<SceneObject> knob;
    /// Reaches from the left side to the value.
    OptionalHandle<SceneObject> bar;
    Event<float> Changed;

    float Value() const { return _value; }
    void SetValue(float value);
    void SetSilently(float value);
    float Min() const { return _min; }
    void SetMin(float min);
    float Max() const { return _max; }
    void SetMax(float max);

protected:
    void OnCreated() override;
    void OnPress(const PointerEvent& event) override;

private:
    float _min = 0, _max = 1, _value = 0;

    void Follow(const PointerEvent& event);
    void ShowValue();
};

}  // namespace engine
