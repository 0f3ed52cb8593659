/*
 * Adds press handling to an icon once something listens. A click goes first to the subclass
 * through `Report` and then to the callback from `OnClick`; a long press goes to `Report` alone.
 */
#include "ui/widgets/icons/Icon.h"

#include "core/audio/ButtonSound.h"
#include "engine/ui/ClickArea.h"
#include "libs/utilities/Format.h"
#include "ui/widgets/buttons/ButtonMotions.h"
#include "ui/widgets/buttons/LongPressEvent.h"

namespace game {

COMPONENT_FIELDS(Icon, _clickSound)

static constexpr float kPressedScale = 0.94f;

void Icon::OnClick(Action<> click) {
    _click = std::move(click);
    TakePresses();
}

void Icon::TakePresses() {
    // Both a subclass and `OnClick` may call this. Running once means the resting scale is read
    // only once, not during a press.
    if (std::exchange(_takesPresses, true)) return;
    SceneObject& object = Object();
    object.GetOrAdd<ClickArea>();
    object.GetOrAdd<ButtonSound>()->Sound = _clickSound;
    object.GetOrAdd<ButtonScale>()->SetScales(object.Scale(), object.Scale() * kPressedScale, object.Scale());

    Handle<LongPressEvent> longPressEvent = object.GetOrAdd<LongPressEvent>();
    longPressEvent->LongPressAction = {this, [this] { Report(ActionType::LongPress); }};
    // `_click` is read at the moment of the click, so a callback that is set or replaced later
    // still counts.
    longPressEvent->ClickAction = {this, [this] {
        Report(ActionType::Click);
        _click();
    }};
}

Text Icon::AmountOrNothing(int64_t amount) {
    return amount == 0 ? Text("") : Format("{0}", amount);
}

}  // namespace game
