#pragma once

#include "libs/utilities/Action.h"
#include "libs/utilities/Values.h"

/// Scene, routines, interface, assets, sound, input and platform: what every screen stands on.
namespace engine {

using namespace NX;

}  // namespace engine
