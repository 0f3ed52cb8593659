/*
 * Turns pointer events and the interactable flag into one of four states, which a subclass draws
 * by picking from its arrays. The pointer handlers keep `_isEntered` and `_isDown` up to date even
 * while the flag is off, but draw only while it is on. All changes of state reach the subclass
 * through `SetStatus` and then `ShowState`.
 */
#include "ui/widgets/buttons/ButtonLooks.h"

#include "core/Widgets.h"

namespace game {

COMPONENT_FIELDS(ButtonLook, Btn, _interactable)
COMPONENT_FIELDS(ButtonImage, Pic, NormalPosition, HighlightPosition, PressPosition, DisablePosition)
COMPONENT_FIELDS(ButtonText, Word, WordOutline, NormalPosition, NormalColor, NormalOutlineColor, HighlightPosition, HighlightColor,
                 HighlightOutlineColor, PressPosition, PressColor, PressOutlineColor, DisablePosition, DisableColor, DisableOutlineColor)

Handle<Button> ButtonLook::OwnButton() const {
    return Btn ? Handle<Button>(Btn) : Object().Get<Button>();
}

Routine ButtonLook::OnStart() {
    // The component's own flag overrides the one on the button from the start. No state is drawn
    // here.
    if (Handle<Button> button = OwnButton()) button->interactable = _interactable;
    return {};
}

void ButtonLook::SetInteractable(bool interactable) {
    _interactable = interactable;
    if (Handle<Button> button = OwnButton()) button->interactable = interactable;
    if (!interactable) {
        SetStatus(StatusType::Disable);
    } else if (!_isEntered && !_isDown) {
        SetStatus(StatusType::Normal);
    }
}

void ButtonLook::SetStatus(StatusType status) {
    // `Disable` is 3, the last index of the four-entry arrays in the subclasses, so this check
    // keeps a larger number from reading past their end.
    if (status <= StatusType::Disable) ShowState(static_cast<size_t>(status));
}

void ButtonLook::ShowWhenInteractable(StatusType status) {
    if (_interactable) SetStatus(status);
}

bool ButtonLook::IsPressedElsewhere(const PointerEvent& event) const {
    // While another object holds the press, enter and exit are ignored, so a drag that began on a
    // neighbour does not highlight this button.
    return event.Pressed && event.Pressed.Get() != &Object();
}

void ButtonLook::OnPointerEnter(const PointerEvent& event) {
    if (IsPressedElsewhere(event)) return;
    _isEntered = true;
    ShowWhenInteractable(_isDown ? StatusType::Press : StatusType::Highlight);
}

void ButtonLook::OnPointerExit(const PointerEvent& event) {
    if (IsPressedElsewhere(event)) return;
    _isEntered = false;
    // A held button that the pointer has left drops to the highlight, and goes back to the pressed
    // look if the pointer returns.
    ShowWhenInteractable(_isDown ? StatusType::Highlight : StatusType::Normal);
}

void ButtonLook::OnPointerDown(const PointerEvent&) {
    _isDown = true;
    ShowWhenInteractable(StatusType::Press);
}

void ButtonLook::OnPointerUp(const PointerEvent&) {
    _isDown = false;
    ShowWhenInteractable(_isEntered ? StatusType::Highlight : StatusType::Normal);
}

void ButtonImage::ShowState(size_t state) {
    // The order must follow `StatusType`: state 2 is `Press` and picks the third entry.
    Pic->Object().SetAnchorPosition(std::array {NormalPosition, HighlightPosition, PressPosition, DisablePosition}[state]);
}

void ButtonText::ShowState(size_t state) {
    Word->Object().SetAnchorPosition(std::array {NormalPosition, HighlightPosition, PressPosition, DisablePosition}[state]);
    Word->color = std::array {NormalColor, HighlightColor, PressColor, DisableColor}[state];
    if (WordOutline) Word->outline = std::array {NormalOutlineColor, HighlightOutlineColor, PressOutlineColor, DisableOutlineColor}[state];
}

Text& ButtonText::text() const {
    return Word->text;
}

Handle<Image> ButtonText::image() const {
    return OwnButton()->Object().Get<Image>();
}

}  // namespace game
