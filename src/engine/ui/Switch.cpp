/*
 * Keeps a flag and shows its mark while that is set; SetOn raises Changed for a real change,
 * SetSilently never.
 */
#include "engine/ui/Switch.h"

namespace engine {

COMPONENT_FIELDS(Switch, As("on", _on), mark, Changed)

void Switch::OnCreated() {
    Control::OnCreated();
    SetSilently(_on);
}

void Switch::SetOn(bool on) {
    if (_on == on) return;
    SetSilently(on);
    Changed.Raise(on);
}

void Switch::SetSilently(bool on) {
    _on = on;
    if (mark) mark->Show(on);
}

}  // namespace engine
