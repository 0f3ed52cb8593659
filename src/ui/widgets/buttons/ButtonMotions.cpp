/*
 * Picks one of three positions or scales for a target, depending on how the pointer touches the
 * component's object. The handlers go through `Change`, which remembers the touch so that hiding
 * the object resets only a target that is not at rest.
 */
#include "ui/widgets/buttons/ButtonMotions.h"

namespace game {

COMPONENT_FIELDS(ButtonMotion, _target)
COMPONENT_FIELDS(ButtonPosition, _normalPosition, _pressPosition, _hoverPosition)
COMPONENT_FIELDS(ButtonScale, _normalScale, _pressScale, _hoverScale)

void ButtonMotion::Change(Touched touched) {
    _touched = touched;
    Apply(_target ? *_target : Object(), touched);
}

void ButtonMotion::OnHidden() {
    if (_touched != Touched::Not) Change(Touched::Not);
}

void ButtonPosition::Apply(SceneObject& target, Touched touched) {
    // The order follows `Touched`, with hover before press, unlike the order of the fields.
    target.SetAnchorPosition(std::array {_normalPosition, _hoverPosition, _pressPosition}[static_cast<size_t>(touched)]);
}

void ButtonScale::SetScales(Vector3 normal, Vector3 press, Vector3 hover) {
    _normalScale = normal;
    _pressScale = press;
    _hoverScale = hover;
}

void ButtonScale::Apply(SceneObject& target, Touched touched) {
    target.SetScale(std::array {_normalScale, _hoverScale, _pressScale}[static_cast<size_t>(touched)]);
}

}  // namespace game
