/*
 * Binds the pointer events of the component's object to virtual methods, so a subclass overrides
 * just those it needs. A subclass with its own `OnCreated` must call this one too, or its handlers
 * stay unbound.
 */
#include "ui/widgets/buttons/PointerListener.h"

namespace game {

COMPONENT_FIELDS(PointerListener)

void PointerListener::OnCreated() {
    Object().Pointer(PointerKind::Enter).Bind({this, &PointerListener::OnPointerEnter});
    Object().Pointer(PointerKind::Exit).Bind({this, &PointerListener::OnPointerExit});
    Object().Pointer(PointerKind::Down).Bind({this, &PointerListener::OnPointerDown});
    Object().Pointer(PointerKind::Up).Bind({this, &PointerListener::OnPointerUp});
    Object().Pointer(PointerKind::Click).Bind({this, &PointerListener::OnPointerClick});
}

}  // namespace game
