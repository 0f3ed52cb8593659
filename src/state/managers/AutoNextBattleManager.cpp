/*
 * Registers the shared object that carries the mode from battle to battle.
 */
#include "state/managers/AutoNextBattleManager.h"

#include "core/Game.h"

namespace game {

static const AutoInjectService<AutoNextBattleManager> service;

}  // namespace game
