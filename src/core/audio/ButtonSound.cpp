#include "core/audio/ButtonSound.h"

#include "core/Game.h"
#include "core/audio/AudioManager.h"

namespace game {

COMPONENT_FIELDS(ButtonSound, Sound)

void ButtonSound::OnCreated() {
    Object().Pointer(PointerKind::Down).Bind({this, [this](const PointerEvent&) { _isPress = true; }});
    Object().Pointer(PointerKind::Up).Bind({this, &ButtonSound::OnPointerUp});
}

void ButtonSound::OnPointerUp(const PointerEvent& event) {
    if (_isPress && !event.Dragging && Sound) Service<AudioManager>().PlaySound(Sound);
}

}  // namespace game
