#include "state/managers/Character.h"

#include "core/Game.h"

namespace game {

static const AutoInjectService<Character> service;

}  // namespace game
