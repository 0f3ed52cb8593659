/*
 * Compares the distance between the first two fingers with that of the frame before, scales the
 * change and passes it on when it differs from the last value.
 */
#include "ui/widgets/buttons/ScrollWheelUpdate.h"

#include "engine/input/Keys.h"

namespace game {

void ScrollWheelUpdate::Update() {
    const float scroll = PinchChange() * PhoneRadio;
    if (scroll == _lastScroll) return;
    _lastScroll = scroll;
    _changeBack(scroll);
}

float ScrollWheelUpdate::PinchChange() {
    std::vector<Touch> fingers = Touches();
    std::erase_if(fingers, [](const Touch& touch) { return touch.Number < 0; });  // buttons of the mouse
    if (fingers.size() < 2) {
        IsMutiTouch = false;
        if (fingers.empty()) IsTouch = false;
        return 0;
    }
    if (!fingers[0].HasMoved && !fingers[1].HasMoved) return 0;
    const float distance = (fingers[0].Position - fingers[1].Position).Length();
    // The first movement has no earlier distance to compare with, so it counts as 0; going from
    // 100 to 130 afterwards gives 30.
    const float change = IsTouch ? distance - _lastDist : 0;
    IsTouch = IsMutiTouch = true;
    _lastDist = distance;
    return change;
}

}  // namespace game
