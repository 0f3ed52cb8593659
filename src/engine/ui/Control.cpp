/*
 * Turns pointer events into a state and gives the object's image the look of that state.
 * `OnPointer` only keeps flags and calls the hooks; `OnLateFrame` reads them through `GetState`,
 * so changes to `interactable` show without an event.
 */
#include "engine/ui/Control.h"

namespace engine {

COMPONENT_FIELDS(Control, interactable, veil)

namespace {

// Shared by all controls, so a press on another one ends the selected look of this one.
Handle<Control> lastPressed;

}  // namespace

void Control::OnAdded() {
    Object().GetOrAdd<Image>();
}

void Control::OnCreated() {
    // Bound like the actions of templates, so that clearing the object's events leaves them.
    using enum PointerKind;
    for (PointerKind kind : {Enter, Exit, Down, Up, Click}) Object().Pointer(kind).Bind({this, &Control::OnPointer});
}

Routine Control::OnStart() {
    if (veil) veil->Show(!interactable);  // any later, it would miss the first frame
    return {};
}

void Control::OnHidden() {
    _isInside = _isDown = false;
}

void Control::OnPointer(const PointerEvent& event) {
    switch (event.Kind) {
        case PointerKind::Enter: _isInside = true; break;
        case PointerKind::Exit: _isInside = false; break;
        case PointerKind::Up: _isDown = false; break;
        case PointerKind::Down:
            // Kept even while it is not interactable, so the flag is right if that changes during
            // the press.
            _isDown = true;
            if (!interactable) break;
            lastPressed = this;
            OnPress(event);
            break;
        default:
            if (interactable && IsEnabled()) OnClick();
            break;
    }
}

Control::State Control::GetState() const {
    if (!interactable) return State::Disabled;
    // The pointer counts before the selection: a press dragged off the control shows as selected,
    // and as pressed again on return.
    if (_isInside) return _isDown ? State::Pressed : State::Highlighted;
    return lastPressed.Get() == this ? State::Selected : State::Normal;
}

Color Control::TintOf(State state) {
    switch (state) {
        case State::Highlighted: return {0.93f, 0.93f, 0.93f};
        case State::Pressed: return {0.8f, 0.8f, 0.8f};
        case State::Disabled: return {0.7f, 0.7f, 0.7f, 0.6f};
        default: return Color::White;
    }
}

void Control::OnLateFrame() {
    if (veil) veil->Show(!interactable);
    Handle<Image> image = Object().Get<Image>();
    if (!image) return;
    State state = GetState();
    Asset<Sprite> instead = SpriteFor(state);
    // A sprite of its own or the veil already shows the state, so no tint is added.
    image->SetState(instead, instead || (veil && !interactable) ? Color::White : TintOf(state));
}

}  // namespace engine
