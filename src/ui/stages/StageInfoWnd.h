#pragma once

#include "core/Prelude.h"

namespace game {

struct StageSetting;

/// Tells about a stage, and starts its battle.
class StageInfoWnd {
public:
    using GoBattle = Action<Row<StageSetting>, uint32_t>;  // with the team's number

    /// `skipUpdate` gets the stage's id after a fast pass.
    static void Create(Row<StageSetting> stageXml, GoBattle goBattleBack, Action<uint32_t> skipUpdate);
    /// Marks the drops that an event raises.
    static void Create(Row<StageSetting> stageXml, Array<uint32_t> eventBuffUpItems, GoBattle goBattleBack, Action<uint32_t> skipUpdate);
};

}  // namespace game
