#pragma once

#include "core/Prelude.h"

namespace game {

/// The map of a running expedition.
class ExpeditionMapWnd {
public:
    /// `errorBack` runs instead when it does not run.
    static void Create(uint32_t expeditionId, bool playStartDialog, bool playFinishDialog, bool battleBack, Action<> errorBack);
    /// That of an event, which is started if need be.
    static void CreateForActivityCheck(uint32_t expeditionId);
};

}  // namespace game
