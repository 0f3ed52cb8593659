#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// The sparks that follow a finger or the pressed mouse. The object lies in the middle of a canvas over everything.
class ScreenClickEffect final : public Component {
    COMPONENT(ScreenClickEffect)

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    Handle<Particles> _particle, _nowParticle;
    bool _isDown = false;
    bool _isPaused = false;
    RoutineHandle _resuming;

    void EndSparks();
    Routine Resume();
};

}  // namespace game
