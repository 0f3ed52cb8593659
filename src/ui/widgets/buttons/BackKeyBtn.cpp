/*
 * Turns the back key into a click on the object's own Button, so both run the same handlers.
 */
#include "ui/widgets/buttons/BackKeyBtn.h"

#include "engine/ui/Button.h"

namespace game {

COMPONENT_FIELDS(BackKeyBtn)

void BackKeyBtn::Press() {
    Object().Get<Button>()->Click.Raise();
}

}  // namespace game
