#pragma once

#include "engine/ui/Control.h"

namespace engine {

/// What a button shows in place of its sprite; none: its sprite, a little darker while it is pressed or disabled.
struct ButtonSprites {
    Asset<Sprite> Highlighted, Pressed, Selected, Disabled;
};

///     _sureBtn->Click.Add({this, &AlertWnd::Sure});
class Button final : public Control {
    COMPONENT(Button)

public:
    Event<> Click;

    /// All four as one value, to be kept and put back.
    const ButtonSprites& StateSprites() const { return _sprites; }
    void SetStateSprites(const ButtonSprites& sprites) { _sprites = sprites; }

protected:
    void OnClick() override { Click.Raise(); }
    Asset<Sprite> SpriteFor(State state) const override;

private:
    ButtonSprites _sprites;
};

}  // namespace engine
