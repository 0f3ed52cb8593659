#pragma once

#include "core/Prelude.h"
#include "protocol/records/Stages.h"

namespace game {

/// The stages that the player has played.
class StageManager {
public:
    Array<Ref<StageData>> Stages;

    /// It was won at least once.
    bool StageIsPass(uint32_t stageId) const;
};

}  // namespace game
