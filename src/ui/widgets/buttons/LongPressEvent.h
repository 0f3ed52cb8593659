#pragma once

#include "ui/widgets/buttons/PointerListener.h"

namespace game {

/// Tells a click from a long press, which is reported once, after half a second of real time. A press that becomes a drag is neither.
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
