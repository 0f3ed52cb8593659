#include "engine/scene/Lifetime.h"

#include "engine/scene/SceneObject.h"

namespace engine {

COMPONENT_FIELDS(Lifetime, seconds)

void Lifetime::OnCreated() {
    Object().Destroy(seconds);
}

}  // namespace engine
