#pragma once

#include "rules/expeditions/ExpeditionRows.h"
#include "settings/GameSettingContext.h"

namespace game {

/// An expedition's daily entries, and where a route of choices leads.
struct ExpeditionProcess {
    static int32_t GetUseTimes(int32_t useTimes, DateTime useTimesUpdateTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
        return SinceReset(useTimes, Period::Daily, useTimesUpdateTime, utcNow, refreshTimeSpan);
    }

    /// Whether the route has come to its end. `logs` holds a choice for each node that was left, -1 for left and 1 for right;
    /// `logStages` gets the nodes of the route.
    static bool IsExpeditionLogFinal(const GameSettingContext& settings, uint32_t expeditionId, const Array<int32_t>& logs,
                                     Array<Row<ExpeditionStageSetting>>& logStages);
};

}  // namespace game
