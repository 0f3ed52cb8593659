#pragma once

#include "engine/ui/Control.h"

namespace engine {

/// What a button shows in place of its sprite in each state. Without one it shows its own, tinted by the state.
struct ButtonSprites {
    Asset<Sprite> Highlighted, Pressed, Selected, Disabled;
};

///     _sureBtn->Click.Add({this, &AlertWnd::SureBtnClick});
class Button final : public Control {
    COMPONENT(Button)

public:
    Event<> Click;

    const ButtonSprites& StateSprites() const { return _sprites; }
    void SetStateSprites(const ButtonSprites& sprites) { _sprites = sprites; }

protected:
    void OnClick() override { Click.Raise(); }
    Asset<Sprite> SpriteFor(State state) const override;

private:
    ButtonSprites _sprites;
};

}  // namespace engine
