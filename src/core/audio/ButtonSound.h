#pragma once

#include "core/Prelude.h"
#include "engine/audio/AudioClip.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// Plays a sound when a press on its object is released, unless that turned into a drag.
class ButtonSound final : public Component {
    COMPONENT(ButtonSound)

public:
    Asset<AudioClip> Sound;

protected:
    void OnCreated() override;

private:
    bool _isPress = false;

    void OnPointerUp(const PointerEvent& event);
};

}  // namespace game
