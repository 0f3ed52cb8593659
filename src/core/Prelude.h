#pragma once

#include "engine/Forward.h"
#include "engine/Prelude.h"
#include "engine/scene/OptionalHandle.h"
#include "settings/Prelude.h"

namespace game {

using namespace engine;

}  // namespace game
