#include "timeline/DamageValueBase.h"

#include "engine/scene/SceneObject.h"

namespace game {

COMPONENT_FIELDS(DamageValueBase)

}  // namespace game
