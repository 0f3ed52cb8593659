#pragma once

#include "engine/render/Sprite.h"
#include "ui/widgets/buttons/PointerListener.h"

namespace game {

/// The base of components that change a part of a button with its state.
class ButtonLook : public PointerListener {
    COMPONENT(ButtonLook)

public:
    enum class StatusType : uint8_t { Normal, Highlight, Press, Disable };

    /// Without one, the button on the same object.
    OptionalHandle<Button> Btn;

    bool Interactable() const { return _interactable; }
    /// Also sets it on the button.
    void SetInteractable(bool interactable);
    /// An invalid value changes nothing.
    void SetStatus(StatusType status);

protected:
    Routine OnStart() override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

    /// `state` is a `StatusType` as a number.
    virtual void ShowState(size_t state) {}
    Handle<Button> OwnButton() const;

private:
    bool _interactable = true, _isEntered = false, _isDown = false;

    bool IsPressedElsewhere(const PointerEvent& event) const;
    void ShowWhenInteractable(StatusType status);
};

/// Moves a picture.
class ButtonImage final : public ButtonLook {
    COMPONENT(ButtonImage)

public:
    Handle<Image> Pic;
    Vector3 NormalPosition, HighlightPosition, PressPosition, DisablePosition;

protected:
    void ShowState(size_t state) override;
};

/// Moves and colours a label.
class ButtonText final : public ButtonLook {
    COMPONENT(ButtonText)

public:
    Handle<Label> Word;
    /// Whether the label's outline takes the outline colours.
    bool WordOutline = false;
    Vector3 NormalPosition, HighlightPosition, PressPosition, DisablePosition;
    Color NormalColor, HighlightColor, PressColor, DisableColor;
    Color NormalOutlineColor, HighlightOutlineColor, PressOutlineColor, DisableOutlineColor;

    Text& text() const;
    /// The button's picture.
    Handle<Image> image() const;

protected:
    void ShowState(size_t state) override;
};

}  // namespace game
