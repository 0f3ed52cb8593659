/*
 * Finds the event that belongs to a pointer kind, for adding handlers as well as raising them.
 */
#include "ui/widgets/buttons/ButtonEvent.h"

namespace game {

COMPONENT_FIELDS(ButtonEvent, Entered, Exited, Pressed, Released, Clicked)

Event<const PointerEvent&>& ButtonEvent::GetEventButtonEntry(PointerKind kind) {
    if (kind > PointerKind::Click) throw ArgumentError("A button has no such event.");
    // The array must follow the order of PointerKind, as the kind's value is the index.
    return *std::array {&Entered, &Exited, &Pressed, &Released, &Clicked}[static_cast<size_t>(kind)];
}

}  // namespace game
