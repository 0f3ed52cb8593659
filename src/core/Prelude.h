#pragma once

#include "engine/Prelude.h"
#include "settings/Prelude.h"

namespace game {

using namespace engine;
using NX::LogLevel;  // the engine log has levels of its own

}  // namespace game
