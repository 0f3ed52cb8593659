#pragma once

#include "engine/render/Sprite.h"
#include "ui/widgets/buttons/PointerListener.h"

namespace game {

/// The base of what stands beside a button and gives a part of it a look for each state.
class ButtonLook : public PointerListener {
    COMPONENT(ButtonLook)

public:
    enum class StatusType : uint8_t { Normal, Highlight, Press, Disable };

    /// That of the same object where the layout names none.
    OptionalHandle<Button> Btn;

    bool Interactable() const { return _interactable; }
    /// Also the button's.
    void SetInteractable(bool interactable);
    /// A value that is no state changes nothing.
    void SetStatus(StatusType status);

protected:
    Routine OnStart() override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

    /// The state is a place among the four.
    virtual void Wear(size_t state) {}
    Handle<Button> OwnButton() const;

private:
    bool _interactable = true, IsEnter = false, IsDown = false;

    bool IsOthersPress(const PointerEvent& event) const;
    void ShowWhenInteractable(StatusType status);
};

/// Moves a picture.
class ButtonImage final : public ButtonLook {
    COMPONENT(ButtonImage)

public:
    Handle<Image> Pic;
    Vector3 NormalPosition, HighlightPosition, PressPosition, DisablePosition;

protected:
    void Wear(size_t state) override;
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
    void Wear(size_t state) override;
};

}  // namespace game
