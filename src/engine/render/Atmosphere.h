#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace engine {

enum class FogFormula : uint8_t { Linear, Exponential, ExponentialSquared };
ENUM(FogFormula)

/// The fog of the scene. Timelines set it; drawing does not show it.
struct Fog {
    bool IsOn = false;
    FogFormula Formula = FogFormula::ExponentialSquared;
    Color FogColor {0.5f, 0.5f, 0.5f, 1};
    float Start = 0, End = 300, Density = 0.01f;

    static Fog Current;
};

class Light final : public Component {
    COMPONENT(Light)

public:
    Color color;
    float strength = 1;
    float indirect = 1;
};

}  // namespace engine
