#pragma once

#include "core/Prelude.h"

namespace game {

/// Turns a pinch of two fingers into steps of a zoom: above 0 while they spread, and one 0 when they stop. Only changes are reported.
class ScrollWheelUpdate {
public:
    ScrollWheelUpdate(float mouseRadio, float phoneRadio) : MouseRadio(mouseRadio), PhoneRadio(phoneRadio) {}

    /// For owners that read the wheel themselves.
    float MouseRadio;
    /// The step for each pixel.
    float PhoneRadio;
    /// Two fingers are pinching.
    bool IsMutiTouch = false;
    /// A distance was taken since all fingers were last lifted.
    bool IsTouch = false;

    void SetAction(Action<float> changeBack) { _changeBack = std::move(changeBack); }
    /// Once a frame.
    void Update();

private:
    Action<float> _changeBack;
    float _lastScroll = 0, _lastDist = 0;

    float PinchChange();
};

}  // namespace game
