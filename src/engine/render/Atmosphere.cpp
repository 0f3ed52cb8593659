#include "engine/render/Atmosphere.h"

namespace engine {

ENUM_NAMES("FogFormula", FogFormula, Linear, Exponential, ExponentialSquared)
COMPONENT_FIELDS(Light, color, strength, indirect)

Fog Fog::Current;

}  // namespace engine
