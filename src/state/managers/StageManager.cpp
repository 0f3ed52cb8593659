#include "state/managers/StageManager.h"

#include "core/Game.h"

namespace game {

static const AutoInjectService<StageManager> service;

bool StageManager::StageIsPass(uint32_t stageId) const {
    return std::ranges::any_of(Stages, [&](const Ref<StageData>& stage) { return stage->StageId == stageId && stage->WinTimes > 0; });
}

}  // namespace game
