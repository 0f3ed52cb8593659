#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Destroys its object after a while: for effects that nobody looks after.
class Lifetime final : public Component {
    COMPONENT(Lifetime)

public:
    float seconds = 1;

protected:
    void OnCreated() override;
};

}  // namespace engine
