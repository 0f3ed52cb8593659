#include "engine/scene/Anchor.h"

namespace engine {

ENUM_NAMES("Anchor", Anchor, As("center", Center), As("left", Left), As("right", Right), As("top", Top), As("bottom", Bottom),
           As("top-left", TopLeft), As("top-right", TopRight), As("bottom-left", BottomLeft), As("bottom-right", BottomRight))

}  // namespace engine
