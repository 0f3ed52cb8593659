#pragma once

#include "ui/widgets/buttons/PointerListener.h"

namespace game {

/// Tells a click from a long press, which fires once, half a second of real time into the hold. A press that turns into a drag is neither.
class LongPressEvent final : public PointerListener {
    COMPONENT(LongPressEvent)

public:
    Action<> ClickAction, LongPressAction;

protected:
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

private:
    RoutineHandle _pointerDownRoutine;

    Routine WaitForLongPress();
};

}  // namespace game
