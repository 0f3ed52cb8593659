#include "state/managers/LoopBattleManager.h"

#include "core/Game.h"

namespace game {

static const AutoInjectService<LoopBattleManager> service;

void LoopBattleManager::Start(int32_t times) {
    if (times <= 0) return;
    _times = times;
    _pausing = false;
}

void LoopBattleManager::End() {
    _times = _waitSeconds = 0;
    _pausing = true;
}

void LoopBattleManager::DecTimes() {
    if (_times <= 1) return End();
    --_times;
}

}  // namespace game
