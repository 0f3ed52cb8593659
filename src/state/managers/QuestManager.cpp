#include "state/managers/QuestManager.h"

#include "core/Game.h"

namespace game {

static const AutoInjectService<QuestManager> service;

}  // namespace game
