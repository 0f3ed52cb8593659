/*
 * Lists a button's fields and picks the sprite for each state. For the normal state it returns
 * none, so `Control` keeps the image's usual sprite.
 */
#include "engine/ui/Button.h"

namespace engine {

COMPONENT_FIELDS(Button, Click, As("highlighted", _sprites.Highlighted), As("pressed", _sprites.Pressed), As("selected", _sprites.Selected),
                 As("disabled", _sprites.Disabled))

Asset<Sprite> Button::SpriteFor(State state) const {
    switch (state) {
        case State::Highlighted: return _sprites.Highlighted;
        case State::Pressed: return _sprites.Pressed;
        case State::Selected: return _sprites.Selected;
        case State::Disabled: return _sprites.Disabled;
        default: return {};
    }
}

}  // namespace engine
