#include "tests/engine/render/Box.h"

namespace engine {

COMPONENT_FIELDS(Box)
COMPONENT_FIELDS(Frame, isCanvas, alpha)

}  // namespace engine
