#pragma once

#include "engine/Prelude.h"
#include "settings/Prelude.h"

namespace game {

using namespace engine;

}  // namespace game
