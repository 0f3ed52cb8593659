/*
 * Opens a help page on a click, reading group and page only then, so later changes to them count.
 */
#include "ui/widgets/buttons/HelpBtn.h"

#include "core/Doors.h"
#include "engine/ui/Button.h"

namespace game {

COMPONENT_FIELDS(HelpBtn, As("group", _groupValueType), PageId)

void HelpBtn::OnCreated() {
    if (Handle<Button> button = Object().Get<Button>()) button->Click.Add({this, [this] { Doors::Help(_groupValueType, PageId, {}); }});
}

}  // namespace game
