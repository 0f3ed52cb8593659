#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Destroys its object after some seconds, like an effect that nobody else ends.
class Lifetime final : public Component {
    COMPONENT(Lifetime)

public:
    float seconds = 1;

protected:
    void OnCreated() override;
};

}  // namespace engine
