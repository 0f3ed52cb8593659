#include "ui/widgets/selectors/ChoiceGroup.h"

#include "core/Widgets.h"

namespace game {

COMPONENT_FIELDS(ChoiceButton, _btn, _selectObj)

void ChoiceButton::OnClick(Action<> click) {
    _btn->Click.Add(std::move(click));
}

int64_t ChoiceRule::AfterPress(int64_t value, int64_t pressed) const {
    if (All == 0 || pressed == All || value == All) return pressed;
    const int64_t changed = (value & pressed) == pressed ? value & ~pressed : value | pressed;
    if (changed != 0 || WhenEmptied == Emptied::StaysEmpty) return changed;
    return WhenEmptied == Emptied::BackToAll ? All : value;
}

bool ChoiceRule::IsMarked(int64_t value, int64_t button, bool hasAllButton) const {
    if (All == 0 || (hasAllButton && (value & All) == All)) return button == value;
    return (value & button) == button;
}

}  // namespace game
