#pragma once

#include "core/Prelude.h"

namespace game {

/// Reports a pinch of two fingers as steps of a zoom: above 0 while they spread, below 0 while they close, and 0 when they stop. Equal
/// steps in a row are reported once.
class ScrollWheelUpdate {
public:
    ScrollWheelUpdate(float mouseRadio, float phoneRadio) : MouseRadio(mouseRadio), PhoneRadio(phoneRadio) {}

    /// For owners that read the wheel themselves.
    float MouseRadio;
    /// The step for each pixel.
    float PhoneRadio;
    /// True while two fingers pinch.
    bool IsMutiTouch = false;
    /// True from the first pinch until all fingers are lifted.
    bool IsTouch = false;

    void SetAction(Action<float> changeBack) { _changeBack = std::move(changeBack); }
    /// Call it once a frame.
    void Update();

private:
    Action<float> _changeBack;
    float _lastScroll = 0, _lastDist = 0;

    float PinchChange();
};

}  // namespace game
