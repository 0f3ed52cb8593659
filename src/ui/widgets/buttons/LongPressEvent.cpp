/*
 * Starts a timer on each press; whichever comes first, its end or the release, decides between
 * long press and click.
 */
#include "ui/widgets/buttons/LongPressEvent.h"

namespace game {

COMPONENT_FIELDS(LongPressEvent)

static constexpr double kLongPressSeconds = 0.5;

void LongPressEvent::OnPointerDown(const PointerEvent&) {
    _pointerDownRoutine.Stop();  // another finger may have begun one
    _pointerDownRoutine = Start(WaitForLongPress());
}

Routine LongPressEvent::WaitForLongPress() {
    co_await RealSeconds {kLongPressSeconds};
    LongPressAction();
}

void LongPressEvent::OnPointerUp(const PointerEvent& event) {
    // Once the long press was reported the routine has ended, so its release is not also a click.
    if (!_pointerDownRoutine.IsRunning()) return;
    _pointerDownRoutine.Stop();
    if (!event.Dragging) ClickAction();
}

}  // namespace game
