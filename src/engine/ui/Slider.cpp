/*
 * Turns a press or drag into a number between two limits and shows it with a knob and a bar.
 * Follow maps the pointer to a value, SetValue raises Changed when the value really moved, and
 * SetSilently, through which both pass, rounds, limits and shows it.
 */
#include "engine/ui/Slider.h"

#include "engine/render/Stage.h"

namespace engine {

COMPONENT_FIELDS(Slider, As("min", _min), As("max", _max), As("value", _value), whole, knob, bar, Changed)

void Slider::OnCreated() {
    Control::OnCreated();
    Object().Pointer(PointerKind::Drag).Bind({this, &Slider::Follow});
    SetSilently(_value);
}

void Slider::OnPress(const PointerEvent& event) {
    Follow(event);
}

void Slider::SetValue(float value) {
    // The comparison uses the limited value, so dragging on beyond an end raises nothing more.
    float before = _value;
    SetSilently(value);
    if (_value != before) Changed.Raise(_value);
}

void Slider::SetSilently(float value) {
    if (whole) value = std::round(value);
    // The lower limit wins: with _min 5 and _max 3 the value is 5.
    _value = value > _min ? std::min(value, std::max(_max, _min)) : _min;
    ShowValue();
}

void Slider::SetMin(float min) {
    _min = min;
    SetValue(_value);
}

void Slider::SetMax(float max) {
    _max = max;
    SetValue(_value);
}

void Slider::Follow(const PointerEvent& event) {
    std::optional<Vector2> point = interactable ? FindPoint(Object(), event.Position) : std::nullopt;
    if (!point) return;
    Rect area = Object().Bounds();
    float share = area.Width > 0 ? std::clamp((point->X - area.X) / area.Width, 0.0f, 1.0f) : 0;
    SetValue(Mix(_min, _max, share));
}

void Slider::ShowValue() {
    // Equal limits would divide by zero.
    float share = _max > _min ? (_value - _min) / (_max - _min) : 0;
    if (knob) knob->SetAnchors({share, knob->AnchorFrom().Y}, {share, knob->AnchorTo().Y});
    if (bar) bar->SetAnchors({0, bar->AnchorFrom().Y}, {share, bar->AnchorTo().Y});
}

}  // namespace engine
